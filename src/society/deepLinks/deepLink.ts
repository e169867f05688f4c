/*
 * Translates an address into a `DeepLink`, a plain description of what to open, without opening
 * anything. `deepLinkOf` tries the cases in a fixed order, from a returning login through the
 * query values down to the path, and the first match wins. `attributedLink` comes before it for
 * links that an attribution service reports: it picks the address that is then read.
 */
import { queryValue, unescaped } from '../../app/requests/linkAddress';
import type { LoginReturn } from '../../auth/outsideLogin/externalLogin';
import type { DeepLinkTarget } from '../../app/storage/linkedTargets';
import type { AttributedLink } from '../../platform/services/linkAttribution';

export type DeepLink =
  | { opens: 'event'; eventId: string; target: DeepLinkTarget }
  | { opens: 'user'; userId: string }
  | { opens: 'newPassword' | 'confirmation' | 'invite'; token: string }
  | ({ opens: 'login' } & LoginReturn)
  | { opens: 'nothing' };

const NOTHING: DeepLink = { opens: 'nothing' };

/**
 * The group catches the path with its leading slash, up to a `?` or `#`: `/reset` for a link that
 * ends in `/reset?token=t1`, and an empty text for a bare host.
 */
const WEB_LINK = /^https?:\/\/[^/?#]+([^?#]*)/i;

/** By the app's own scheme, or in browsers by its address. */
const LOGIN_RETURN = /^(?:https?:\/\/[^/?#]+\/|[^:/?#]+:\/\/)handleCustomLogin\?(.*)$/is;

/** The answer is not escaped: it goes on to the end of the link. */
const restAfter = (text: string, name: string) =>
  unescaped(text.split(`${name}=`).slice(1).join(`${name}=`));

/**
 * A code wins over an error. `restAfter` takes all that follows the first `code=`, so
 * `code=eyhttp=` gives `eyhttp=` with its last sign intact.
 */
function loginReturn(query: string): DeepLink {
  const code = restAfter(query, 'code');
  const error = code ? '' : restAfter(query, 'error');
  return code || error ? { opens: 'login', code, error } : NOTHING;
}

const ACCOUNT_PATHS: Record<string, 'newPassword' | 'confirmation' | 'invite' | undefined> = {
  '/reset': 'newPassword',
  '/account-confirmation': 'confirmation',
  '/invites': 'invite',
};

function accountLink(link: string): DeepLink {
  const opens = ACCOUNT_PATHS[WEB_LINK.exec(link)?.[1] ?? ''];
  const token = queryValue(link, 'token');
  return opens && token ? { opens, token } : NOTHING;
}

/**
 * Only account paths are read from a fallback address, and invites among them are dropped.
 */
function fallbackLink(link: string): DeepLink {
  const found = accountLink(link);
  return found.opens === 'invite' ? NOTHING : found;
}

function eventLink(eventId: string, link: string): DeepLink {
  const [object, page, user] = ['object', 'page', 'user'].map((key) => queryValue(link, key));
  // The type prefers the user, the key prefers the object: `object=o1&user=7` gives key `o1` with
  // type `user-id`, as the tests expect.
  const type = user ? 'user-id' : object ? 'object-id' : 'page';
  const key = object || page || user || undefined;
  return { opens: 'event', eventId, target: { isObject: type !== 'page', key, type } };
}

/** What a link that reached the app asks for. */
export function deepLinkOf(link: string): DeepLink {
  // Comes before the check for a web address, which a link with the app's own scheme would not
  // pass.
  const login = LOGIN_RETURN.exec(link);
  if (login) return loginReturn(login[1]!);
  if (!WEB_LINK.test(link)) return NOTHING;
  const event = queryValue(link, 'event');
  // Comes before `user`, because a link to an event may carry a user as well.
  if (event) return eventLink(event, link);
  const user = queryValue(link, 'user');
  if (user) return { opens: 'user', userId: user };
  const invite = queryValue(link, 'deeplink_path');
  // Cuts up to the first slash only: `invites/t/1` gives `t/1`. Without a slash `indexOf` gives
  // -1, so the cut starts at 0 and `t1` stays whole.
  if (invite) return { opens: 'invite', token: invite.slice(invite.indexOf('/') + 1) };
  const fallback = queryValue(link, '$fallback_url');
  return fallback ? fallbackLink(fallback) : accountLink(link);
}

/** The link that an attribution service has found, if any. */
export function attributedLink({ url, params }: AttributedLink): string | undefined {
  if (url) return url;
  const { '+non_branch_link': plain, '+clicked_branch_link': wasClicked } = params ?? {};
  const found =
    plain || (wasClicked && (params?.['~referring_link'] || params?.['$canonical_url']));
  // The parameters come from outside, so anything but a text, such as the `false` of a link not
  // clicked, counts as no link.
  return typeof found === 'string' ? found : undefined;
}
