/*
 * Checks the looser rules for existing passwords and the stricter ones for new passwords.
 */
import { getPasswordValidation, validatePassword } from './passwordRules';

it.each([
  ['aB!', true],
  ['aB1', true],
  ['ab1', false],
  ['AB1', false],
  ['aB', false],
])('%s may be a password: %s', (password, isAccepted) => {
  expect(validatePassword(password)).toBe(isAccepted);
});

it('names each rule that a new password breaks', () => {
  expect(getPasswordValidation('abcdefgh')).toEqual({
    isValid: false,
    errorMessage: 'Password must contain numbers\nPassword must contain uppercase letters',
  });
  expect(getPasswordValidation('abcD1234')).toEqual({ isValid: true, errorMessage: '' });
  // Seven characters that pass the other three rules, so the minimum of 8 alone refuses it.
  expect(getPasswordValidation('abD1234').isValid).toBe(false);
});
