/*
 * Pins down in two tables what a link asks for and which address of an attribution counts. The
 * rows cover the order of precedence between query values, the unescaping, and near misses that
 * must open nothing. Both functions under test are pure, so neither a store nor a server is
 * needed.
 */
import { attributedLink, deepLinkOf } from './deepLink';

const at = (path: string) => `https://app.orvane.example.org/${path}`;
const inEvent = (target: object) => ({ opens: 'event', eventId: 'e1', target });
const nothing = { opens: 'nothing' };
/**
 * The inner link is escaped as a whole, so that its own `?` and `=` stay within one value:
 * `reset?token=t1` ends as `reset%3Ftoken%3Dt1`.
 */
const fallback = (path: string) => at(`?$fallback_url=${encodeURIComponent(at(path))}`);

// `reset/` and `Reset` lead to nothing because paths are compared exactly. The `javascript:` row
// carries an event, yet fails for not being a web address.
test.each([
  [at('?event=e1&object=o1'), inEvent({ isObject: true, key: 'o1', type: 'object-id' })],
  [at('?event=e1&page=p%201'), inEvent({ isObject: false, key: 'p 1', type: 'page' })],
  [at('?event=e1&object=o1&user=7'), inEvent({ isObject: true, key: 'o1', type: 'user-id' })],
  [at('?event=e1'), inEvent({ isObject: false, key: undefined, type: 'page' })],
  [at('?user=7&deeplink_path=invites/t1'), { opens: 'user', userId: '7' }],
  [at('?deeplink_path=invites%2Ft%2F1'), { opens: 'invite', token: 't/1' }],
  [at('?deeplink_path=t1'), { opens: 'invite', token: 't1' }],
  [at('invites?token=t1'), { opens: 'invite', token: 't1' }],
  [at('reset?token=t%2B1'), { opens: 'newPassword', token: 't+1' }],
  [at('account-confirmation?token=t1'), { opens: 'confirmation', token: 't1' }],
  [fallback('reset?token=t1'), { opens: 'newPassword', token: 't1' }],
  [fallback('invites?token=t1'), nothing],
  [at('reset'), nothing],
  [at('reset/?token=t1'), nothing],
  [at('Reset?token=t1'), nothing],
  [at(''), nothing],
  ['org.orvane://handleCustomLogin?code=eyhttp=', { opens: 'login', code: 'eyhttp=', error: '' }],
  [at('handleCustomLogin?code=eyI%3D'), { opens: 'login', code: 'eyI=', error: '' }],
  ['org.orvane://handleCustomLogin?error=no%20way', { opens: 'login', code: '', error: 'no way' }],
  ['org.orvane://handleCustomLogin', nothing],
  ['org.orvane://other?code=x', nothing],
  ['javascript:alert(1)//?event=e1', nothing],
  ['no link', nothing],
])('%s', (link, expected) => expect(deepLinkOf(link)).toEqual(expected));

const clicked = { '+clicked_branch_link': true };

// The letters follow the precedence: `a` beats `b`, `b` beats `c`, and `c` beats `d`. The fifth
// row shows that a referring link without the clicked flag does not count.
test.each([
  [{ url: 'a', params: { '+non_branch_link': 'b' } }, 'a'],
  [{ params: { ...clicked, '+non_branch_link': 'b', '~referring_link': 'c' } }, 'b'],
  [{ params: { ...clicked, '~referring_link': 'c', $canonical_url: 'd' } }, 'c'],
  [{ params: { ...clicked, $canonical_url: 'd' } }, 'd'],
  [{ params: { '~referring_link': 'c' } }, undefined],
  [{ error: 'No connection' }, undefined],
])('attribution %j leads to %s', (found, link) => expect(attributedLink(found)).toBe(link));
