import { placeInAlphabet } from '../../platform/objectDatabase/foldAccents';
import { readInstant } from '../dates/eventClock';
import { htmlToText } from './plainText';

type Named = {
  firstName?: string | null;
  lastName?: string | null;
  title?: string | null;
  displayName?: string | null;
};

export const getUserFullNameWithTitle = ({ title, firstName, lastName }: Named): string =>
  [title, firstName, lastName].filter(Boolean).join(' ');

export const getUserDisplayName = (user?: Named | null): string =>
  user ? user.displayName || getUserFullNameWithTitle(user) : '';

/** The plain text of a piece of HTML, without a line break at its end. */
export const stripWithoutNewlines = <T extends string | null | undefined>(html: T): T | string =>
  html ? htmlToText(html) : html;

/** Numbers are seconds since 1970. */
type Time = string | number | Date;

const inSeconds = (time: Time) =>
  typeof time === 'number' ? Math.floor(time) : readInstant(time) / 1000;

/** For instance "1h 30m"; started minutes count. */
export function getAppointmentDuration({ start, end }: { start: Time; end: Time }): string {
  const length = Math.ceil((inSeconds(end) - inSeconds(start)) / 60);
  if (!(length > 0)) return '';
  const hours = Math.floor(length / 60);
  const minutes = length % 60;
  return [hours && `${hours}h`, minutes && `${minutes}m`].filter(Boolean).join(' ');
}

/** In the form in which texts and what members type are compared: "josé" is "Jose". */
export const plainForm = (text: string): string => placeInAlphabet(text).toLowerCase();

/** An empty text holds only nothing. */
export const holdsTyped = (text: string | null | undefined, typed: string): boolean =>
  plainForm(text ?? '').includes(plainForm(typed.trim()));

const SEARCHED_FIELDS = [
  'lastName',
  'firstName',
  'name',
  'subNameDetail',
  'subNameList',
  'params.searchableText',
  'info',
];

const fieldAt = (item: object, path: string) =>
  path
    .split('.')
    .reduce<unknown>((value, name) => (value as Record<string, unknown>)?.[name], item);

/** Whether one field holds the whole query; a dotted path reads a nested field. */
export function searchQueryMatchesData(
  item: object,
  query: string,
  fields: string[] = SEARCHED_FIELDS,
): boolean {
  const wanted = query.replace(/[*+?^${}()|[\]/\\]/g, '');
  return fields.some((field) => holdsTyped(String(fieldAt(item, field) ?? ''), wanted));
}
