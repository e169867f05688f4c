import { translate } from './TranslationService';

const EMAIL =
  /^([^\s@"<>()[\]\\.,;:]+(\.[^\s@"<>()[\]\\.,;:]+)*|".+")@(\[\d{1,3}(\.\d{1,3}){3}\]|([a-z\d-]+\.)+[a-z]{2,})$/i;
const WEB_ADDRESS = /[a-z\d@:%._+~#=-]{1,256}\.[a-z\d()]{1,6}\b/i;

export const validateEmail = (text: string): boolean => EMAIL.test(text);

/** Looks for a name, a dot and an ending anywhere in the text. */
export const validateUrl = (text: string): boolean => WEB_ADDRESS.test(text);

export const validatePhoneCountryCode = (text: string): boolean =>
  /^(\+?\d{1,3}|\d{4})$/m.test(text);

export const validatePhoneNumber = (text: string): boolean => /^\d+$/.test(text);

export const checkIfStringNotEmpty = (text?: string | null): boolean => !!text && /\S/.test(text);

export const stringStartsWithChar = (text: string | null | undefined, char: string): boolean =>
  !!text && text[0] === char;

export const containsUppercase = (text: string): boolean => /[A-Z]/.test(text);
export const containsLowercase = (text: string): boolean => /[a-z]/.test(text);
export const containsDigit = (text: string): boolean => /\d/.test(text);

/** For passwords that exist already: older rules let them be short and without a digit. */
export const validatePassword = (text: string): boolean =>
  containsLowercase(text) && containsUppercase(text) && /[^a-z]/i.test(text);

/** For new passwords: a message on each line for every rule that the password breaks. */
export function getPasswordValidation(password: string) {
  const rules: [boolean, string][] = [
    [containsDigit(password), 'createAccountPasswordRulesNumber'],
    [containsUppercase(password), 'createAccountPasswordRulesUppercase'],
    [containsLowercase(password), 'createAccountPasswordRulesLowercase'],
    [password.length >= 8, 'createAccountPasswordRulesLength'],
  ];
  const broken = rules.filter(([passes]) => !passes);
  return {
    isValid: broken.length === 0,
    errorMessage: broken.map(([, key]) => translate(key)).join('\n'),
  };
}
