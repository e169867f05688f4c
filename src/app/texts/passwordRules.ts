import { translate } from './TranslationService';

const containsUppercase = (text: string): boolean => /[A-Z]/.test(text);
const containsLowercase = (text: string): boolean => /[a-z]/.test(text);
const containsDigit = (text: string): boolean => /\d/.test(text);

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
