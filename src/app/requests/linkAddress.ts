// Phone keyboards begin an address with a capital.
const WEB = /^https?:\/\//i;

/** Addresses that users and organisers type often lack the scheme. */
export const parseCommonUrl = (url: string) => (WEB.test(url) ? url : `http://${url}`);

/** The same for what may also be a link into the app. */
export const withScheme = (url: string) => (/^[a-z]+:/i.test(url) ? url : parseCommonUrl(url));

const HOST = /^https?:\/\/([a-z\d.-]+)(?::\d+)?(?:[/?#]|$)/i;

/**
 * The host of a web address. None for one that servers, browsers and phones read differently, as
 * with "\\" or "@" before the host; what a phone offers as `URL` is misled by these.
 */
export const hostOf = (url: string): string | undefined => HOST.exec(url)?.[1]!.toLowerCase();

/** Takes every entry of that name out of the query; the others come back joined with "&". */
export function removeURLParameter(url: string, name: string): string {
  const [address = '', query] = url.split('?');
  if (query === undefined) return url;
  const start = `${encodeURIComponent(name)}=`;
  const kept = query.split(/[&;]/).filter((entry) => !entry.startsWith(start));
  return kept.length ? `${address}?${kept.join('&')}` : address;
}

/** Text that is not escaped stays as it is. */
export function unescaped(text: string): string {
  try {
    return decodeURIComponent(text);
  } catch {
    return text;
  }
}

/** The decoded value of a query entry, "" when there is none. */
export function queryValue(url: string, name: string): string {
  const query = url.split('#')[0]!.split('?').slice(1).join('?');
  const entry = query.split(/[&;?]/).find((part) => part.startsWith(`${name}=`));
  return unescaped(entry?.slice(name.length + 1).replace(/\+/g, ' ') ?? '');
}
