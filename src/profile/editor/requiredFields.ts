import { checkIfStringNotEmpty } from '../../app/texts/validation';
import type { ProfileFields } from '../editedProfile';

export type TextField =
  'title' | 'firstName' | 'lastName' | 'companyName' | 'jobTitle' | 'headline';

const REQUIRED: TextField[] = ['firstName', 'lastName', 'companyName', 'jobTitle'];

/** Nobody can fill in a field here that an outside organisation keeps. */
export const findMissingFields = (
  profile: Pick<ProfileFields, TextField>,
  lockedFields: readonly string[],
): TextField[] =>
  REQUIRED.filter((name) => !lockedFields.includes(name) && !checkIfStringNotEmpty(profile[name]));
