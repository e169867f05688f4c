import { translate } from '../../app/texts/TranslationService';
import type { RequestStatus } from '../authState';

/** What servers and networks say of a failure is not always meant for people. */
export const requestError = ({ error }: RequestStatus): string =>
  /^\s*[{<[]/.test(error) ? translate('apiErrorMessage') : error;
