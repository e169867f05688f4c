/*
 * Runs each validator over texts it must accept and refuse.
 */
import { validateEmail, validatePhoneCountryCode, validateUrl } from './validation';

// '0031' passes as four bare digits; '+0031' fails, as a plus allows three at most.
it.each([
  [
    validateEmail,
    ['ada@orvane.org', 'a.b+c@x-y.co.uk', '"a b"@x.org', 'a@[10.0.0.1]'],
    ['a@b', 'a..b@x.org', 'a b@x.org', 'a@x.org '],
  ],
  [validateUrl, ['orvane.org', 'https://orvane.org/a?b=c', 'x.nl'], ['orvane', 'orvane.']],
  [validatePhoneCountryCode, ['+31', '1', '0031'], ['+0031', '31 ', '']],
])('%p accepts and refuses', (validate, accepted, refused) => {
  expect(accepted.filter((text) => !validate(text))).toEqual([]);
  expect(refused.filter((text) => validate(text))).toEqual([]);
});
