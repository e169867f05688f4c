/*
 * Checks which address `withLinkToken` makes of a configured one: with the token where it is asked
 * for and allowed, and otherwise without it.
 */
import { withLinkToken } from './linkToken';

const accessToken = 'a+b/c&d';
/**
 * The token above, encoded by hand: + is %2B, / is %2F and & is %26. A raw & would end the
 * parameter early.
 */
const SENT = 'a%2Bb%2Fc%26d';

test.each([
  ['https://x.org/p?authType=access_token&tokenLabel=jwt', `https://x.org/p?jwt=${SENT}`],
  ['https://x.org/p?authType=access_token', `https://x.org/p?token=${SENT}`],
  ['https://x.org/p?a=1&authType=access_token#top', `https://x.org/p?a=1&token=${SENT}#top`],
  ['https://x.org/p?a=1;b=2&authType=login_only', 'https://x.org/p?a=1&b=2'],
  [
    'https://x.org/p?authType=other&tokenLabel=jwt',
    'https://x.org/p?authType=other&tokenLabel=jwt',
  ],
  // Unencrypted pages and hosts that the build does not list get no token.
  ['http://x.org/p?authType=access_token', 'http://x.org/p'],
  ['https://x.org.evil.example/p?authType=access_token', 'https://x.org.evil.example/p'],
  ['https://x.org@evil.example/p?authType=access_token', 'https://x.org@evil.example/p'],
  ['https://evil.example/\\@x.org/p?authType=access_token', 'https://evil.example/\\@x.org/p'],
  ['https://evil.example\\@x.org/p?authType=access_token', 'https://evil.example\\@x.org/p'],
  ['https://a@x.org:x@evil.example/p?authType=access_token', 'https://a@x.org:x@evil.example/p'],
  ['HTTPS://X.org:443/p?authType=access_token', `HTTPS://X.org:443/p?token=${SENT}`],
])('%s opens as %s', (url, opened) => {
  // Hosts are compared whole and regardless of case, so `X.org:443` gets the token and a host that
  // only begins with `x.org` does not.
  expect(withLinkToken(url, { accessToken, allowedHosts: ['x.org'] })).toBe(opened);
});

// No hosts are listed here, so the empty token alone decides. With both parameters gone the
// question mark has to go too.
test('a user without a token opens the page without a query', () => {
  const url = 'https://x.org/p?authType=access_token&tokenLabel=jwt';
  expect(withLinkToken(url, { accessToken: '' })).toBe('https://x.org/p');
});
