/*
 * Maps the two British codes, in any letter case, to "en-gb" and everything else, a missing code
 * included, to "en".
 */
import { COUNTRY_LOCALES } from '../constants';

const BRITISH = [COUNTRY_LOCALES.UK, COUNTRY_LOCALES.GB].map((locale) => locale.toLowerCase());

export const getMomentLocale = (code?: string): 'en' | 'en-gb' =>
  code && BRITISH.includes(code.toLowerCase()) ? 'en-gb' : 'en';
