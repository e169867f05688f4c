import { queryValue } from '../../app/requests/linkAddress';
import type { DeepLinkTarget } from '../links/storedTargets';

export type DeepLink =
  | { opens: 'event'; eventId: string; target: DeepLinkTarget }
  | { opens: 'user'; userId: string }
  | { opens: 'newPassword' | 'confirmation'; token: string }
  | { opens: 'nothing' };

const NOTHING: DeepLink = { opens: 'nothing' };

const WEB_LINK = /^https?:\/\/[^/?#]+([^?#]*)/i;

function accountLink(link: string): DeepLink {
  const path = WEB_LINK.exec(link)?.[1];
  const token = queryValue(link, 'token');
  if (!token) return NOTHING;
  if (path === '/reset') return { opens: 'newPassword', token };
  return path === '/account-confirmation' ? { opens: 'confirmation', token } : NOTHING;
}

function eventLink(eventId: string, link: string): DeepLink {
  const [object, page, user] = ['object', 'page', 'user'].map((key) => queryValue(link, key));
  const type = user ? 'user-id' : object ? 'object-id' : 'page';
  const key = object || page || user || undefined;
  return { opens: 'event', eventId, target: { isObject: type !== 'page', key, type } };
}

/** What a web link that reached the app asks for. */
export function deepLinkOf(link: string): DeepLink {
  if (!WEB_LINK.test(link)) return NOTHING;
  const event = queryValue(link, 'event');
  if (event) return eventLink(event, link);
  const user = queryValue(link, 'user');
  if (user) return { opens: 'user', userId: user };
  return accountLink(queryValue(link, '$fallback_url') || link);
}
