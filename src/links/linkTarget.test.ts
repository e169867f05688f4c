/*
 * Pins down what a link opens and how a letter is added to a mail address. The first table feeds
 * `targetOf` a link and its wishes; the second passes the address that `targetOf` returns on to
 * `withLetter`, so it covers both steps.
 */
import { targetOf, withLetter, type LinkTarget } from './linkTarget';

const nothing = { opens: 'nothing' };
const paged = (name: string, more = {}) => ({ opens: 'page', name, ...more });
const personal = { stackName: 'PersonalScreenStack' };

test.each<[string, object, LinkTarget | object]>([
  ['www.example.org', {}, { opens: 'browser', address: 'http://www.example.org' }],
  ['https://example.org/a', {}, { opens: 'browser', address: 'https://example.org/a' }],
  ['HTTPS://example.org', {}, { opens: 'browser', address: 'HTTPS://example.org' }],
  ['https://example.org/a', { external: true }, { opens: 'system' }],
  ['https://example.org/a?b=1', { external: true }, { opens: 'browser' }],
  ['https://example.org/a?openlinkType=external', {}, { opens: 'system' }],
  ['https://example.org/a.pdf', {}, { opens: 'pdf' }],
  ['https://example.org/a.PDF', {}, { opens: 'browser' }],
  ['https://example.org/a.pdf', { external: true }, { opens: 'system' }],
  ['https://example.org/poster', { forcePdf: true }, { opens: 'pdf' }],
  ['mailto://ada@example.org', {}, { opens: 'mail', address: 'mailto:ada@example.org' }],
  ['qz://object?objectId=12', {}, { opens: 'object', id: '12' }],
  ['qz://object?objectId=12&a=b', {}, { opens: 'object', id: '12&a=b' }],
  ['qz://speakers?x=1', {}, paged('speakers')],
  ['qz://my-profile', {}, paged('Personal', personal)],
  ['qz://my-programme', {}, paged('MyProgramme', personal)],
  ['qz://floorplan?toPlace=7', {}, paged('floorplan', { placeId: '7' })],
  ['QZ://speakers', {}, nothing],
  ['example.org', {}, nothing],
  ['javascript:alert(1)', {}, nothing],
  ['intent://pay#Intent;scheme=bank;end', {}, nothing],
  ['file:///etc/hosts', {}, nothing],
  ['', {}, nothing],
])('%s %j', (url, wishes, target) => {
  // Compares only the keys that a row names: one with `opens` alone leaves the address unchecked.
  expect(targetOf(url, wishes)).toMatchObject(target);
});

// An address that already has a query gets the subject after `&` instead of `?`; one with its own
// subject or body, even written `Body`, stays as it is.
test.each([
  ['mailto://ada@example.org', 'mailto:ada@example.org?subject=News&body=Hello'],
  [
    'mailto:ada@example.org?cc=b@x.org',
    'mailto:ada@example.org?cc=b@x.org&subject=News&body=Hello',
  ],
  ['mailto:ada@example.org?subject=Badge', 'mailto:ada@example.org?subject=Badge'],
  [
    'mailto:ada@example.org?cc=b@x.org&Body=See https://x.org/a?b',
    'mailto:ada@example.org?cc=b@x.org&Body=See https://x.org/a?b',
  ],
])('the letter of %s', (url, letter) => {
  const target = targetOf(url) as { address: string };
  expect(withLetter(target.address, 'News', 'Hello')).toBe(letter);
});
