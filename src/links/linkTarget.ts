import type { StackName } from '../app/routes';
import { queryValue } from '../app/requests/linkAddress';

/** What a link's text asks for. */
export type LinkTarget =
  | { opens: 'mail' | 'pdf' | 'browser' | 'system'; address: string }
  | { opens: 'object'; id: string }
  | { opens: 'page'; name: string; stackName?: StackName; placeId?: string }
  | { opens: 'nothing' };

const OBJECT = 'qz://object?objectId=';
const APP = 'qz://';
const PLACE = 'floorplan?toPlace=';

/** Screens of the personal area, by the text that names them in a link. */
const PERSONAL_SCREENS = [
  ['my-profile', 'Personal'],
  ['my-programme', 'MyProgramme'],
] as const;

export const schemeOf = (text: string) =>
  /^([a-z][a-z\d+.-]*:)/i.exec(text.trim())?.[1]!.toLowerCase();

const after = (text: string, part: string) => text.slice(text.indexOf(part) + part.length);

function appTarget(link: string): LinkTarget {
  if (link.includes(OBJECT)) return { opens: 'object', id: after(link, OBJECT) };
  if (!link.includes(APP)) return { opens: 'nothing' };
  const name = after(link, APP).split('?')[0]!;
  const personal = PERSONAL_SCREENS.find(([text]) => name.includes(text));
  if (personal) {
    return {
      opens: 'page',
      name: name.replace(personal[0], personal[1]),
      stackName: 'PersonalScreenStack',
    };
  }
  return link.includes(PLACE)
    ? { opens: 'page', name, placeId: after(link, PLACE) }
    : { opens: 'page', name };
}

/** Only the address of a letter loses stray slashes: its text may hold links. */
function mailTarget(url: string): LinkTarget {
  const [address, ...texts] = url.split('?');
  return { opens: 'mail', address: [address.replaceAll('/', ''), ...texts].join('?') };
}

/** The society's subject and text, in a letter for which the link's author has written neither. */
export function withLetter(address: string, subject: string, body: string): string {
  if (/[?&](subject|body)=/i.test(address)) return address;
  return `${address}${address.includes('?') ? '&' : '?'}subject=${subject}&body=${body}`;
}

type Wishes = { external?: boolean; forcePdf?: boolean };

function webTarget(address: string, { external = false, forcePdf = false }: Wishes): LinkTarget {
  if ((address.endsWith('.pdf') || forcePdf) && !external) return { opens: 'pdf', address };
  const isExternal = address.includes('?')
    ? queryValue(address, 'openlinkType') === 'external'
    : external;
  return { opens: isExternal ? 'system' : 'browser', address };
}

/** Any scheme but these opens nothing: content must not reach other apps or run a script. */
export function targetOf(url: string, wishes: Wishes = {}): LinkTarget {
  const address = /^www\./i.test(url) ? `http://${url}` : url;
  switch (schemeOf(address)) {
    case 'http:':
    case 'https:':
      return webTarget(address, wishes);
    case 'mailto:':
      return mailTarget(url);
    case 'qz:':
      return appTarget(url);
    default:
      return { opens: 'nothing' };
  }
}

export const checkIfLinkIsQZ = async (link: string): Promise<boolean> => schemeOf(link) === 'qz:';
