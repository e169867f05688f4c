import { hostOf, queryValue, removeURLParameter } from '../../app/requests/linkAddress';

/** What a link's address asks for: the user's access token, a signed-in user, or nothing known. */
export const authTypeOf = (url: string) => queryValue(url, 'authType');

type TokenRule = { accessToken?: string; allowedHosts?: string[] };

const splitFragment = (url: string): [string, string] => {
  const at = url.indexOf('#');
  return at < 0 ? [url, ''] : [url.slice(0, at), url.slice(at)];
};

/** The token goes over encrypted connections only, and where a build lists hosts only to them. */
function mayReceiveToken(url: string, allowedHosts: string[] = []) {
  const host = /^https:/i.test(url) ? hostOf(url) : undefined;
  if (!host) return false;
  return !allowedHosts.length || allowedHosts.some((allowed) => allowed.toLowerCase() === host);
}

/** The address to open for a signed-in user: with the token it asks for, without its questions. */
export function withLinkToken(url: string, { accessToken, allowedHosts }: TokenRule): string {
  const authType = authTypeOf(url);
  if (authType !== 'access_token' && authType !== 'login_only') return url;
  const [page, fragment] = splitFragment(url);
  const plain = removeURLParameter(removeURLParameter(page, 'authType'), 'tokenLabel');
  const gives = authType === 'access_token' && accessToken && mayReceiveToken(url, allowedHosts);
  if (!gives) return plain + fragment;
  const label = encodeURIComponent(queryValue(url, 'tokenLabel') || 'token');
  const joint = plain.includes('?') ? '&' : '?';
  return `${plain}${joint}${label}=${encodeURIComponent(accessToken)}${fragment}`;
}
