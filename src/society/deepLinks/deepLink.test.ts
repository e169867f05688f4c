import { deepLinkOf } from './deepLink';

const at = (path: string) => `https://app.orvane.example.org/${path}`;
const inEvent = (target: object) => ({ opens: 'event', eventId: 'e1', target });
const nothing = { opens: 'nothing' };

test.each([
  [at('?event=e1&object=o1'), inEvent({ isObject: true, key: 'o1', type: 'object-id' })],
  [at('?event=e1&page=p%201'), inEvent({ isObject: false, key: 'p 1', type: 'page' })],
  [at('?event=e1&object=o1&user=7'), inEvent({ isObject: true, key: 'o1', type: 'user-id' })],
  [at('?event=e1'), inEvent({ isObject: false, key: undefined, type: 'page' })],
  [at('?user=7'), { opens: 'user', userId: '7' }],
  [at('reset?token=t%2B1'), { opens: 'newPassword', token: 't+1' }],
  [at('account-confirmation?token=t1'), { opens: 'confirmation', token: 't1' }],
  [
    at(`?$fallback_url=${encodeURIComponent(at('reset?token=t1'))}`),
    { opens: 'newPassword', token: 't1' },
  ],
  [at('reset'), nothing],
  [at('reset/?token=t1'), nothing],
  [at('Reset?token=t1'), nothing],
  [at(''), nothing],
  ['orvane://handleCustomLogin?code=x', nothing],
  ['javascript:alert(1)//?event=e1', nothing],
  ['no link', nothing],
])('%s', (link, expected) => expect(deepLinkOf(link)).toEqual(expected));
