import { ownMember } from '../app/ownMember';
import type { SocietyGridEntry } from './societyState';

type Fields = Record<string, unknown>;
/** Answers nothing for what no screen could draw. */
type Read = (value: unknown) => unknown;

const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const text: Read = (value) =>
  typeof value === 'string' ? value : typeof value === 'number' ? String(value) : undefined;

const listOf = (isMember: (value: unknown) => boolean) => (value: unknown) =>
  Array.isArray(value) ? value.filter(isMember) : undefined;

const isCount = (value: unknown, most: number) =>
  value === undefined || (Number.isInteger(value) && Number(value) >= 0 && Number(value) < most);

const grid: Read = (value) =>
  isRecord(value)
    ? Object.fromEntries(
        Object.entries(value).filter(
          ([, place]) => isRecord(place) && isCount(place.row, 1000) && isCount(place.col, 12),
        ),
      )
    : undefined;

const TEXTS = [
  ...['_id', 'id', 'name', 'subtitle', 'info', 'content', 'size', 'url', 'hiddenKey'],
  ...['icon', 'iconMd', 'iconLg', 'banner', 'webIcon', 'topicsIntro', 'timezoneSelection'],
  ...['appName', 'locale', 'dateTimeFormat', 'membershipUrl', 'membershipRenewalUrl'],
  'hiddenPassword',
];

const READ: Record<string, Read> = {
  ...Object.fromEntries(TEXTS.map((name) => [name, text])),
  grid,
  tags: listOf((tag) => typeof tag === 'string'),
  topics: listOf(isRecord),
  unreadCount: (value) => (typeof value === 'number' ? value : undefined),
};

/**
 * The entries of the society's grid or event list, without the fields that hold something else
 * than the screens draw. They are kept on the device: one wrong name would break every later start.
 */
export const readEntries = <Entry extends SocietyGridEntry | Fields>(entries: unknown[]): Entry[] =>
  entries.filter(isRecord).map((entry) => {
    const fields = Object.entries(entry).map(([name, value]) => {
      const read = ownMember(READ, name);
      return [name, read ? read(value) : value] as const;
    });
    return Object.fromEntries(fields.filter(([, value]) => value !== undefined)) as Entry;
  });
