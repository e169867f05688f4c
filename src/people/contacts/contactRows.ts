import { getUserFullNameWithTitle, holdsTyped } from '../../app/texts/texts';
import { translate } from '../../app/texts/TranslationService';
import type { ContactEntry } from './contactsApi';
import type { ContactRequest, Contacts } from './contactsState';

export type ContactRow =
  | { type: 'heading'; key: string; title: string }
  | { type: 'request'; key: string; entry: ContactRequest }
  | { type: 'contact'; key: string; entry: ContactEntry };

const SEARCHED = [
  'title',
  'firstName',
  'lastName',
  'email',
  'jobTitle',
  'companyName',
  'headline',
  'additionalInfo',
] as const;

/** Whether the text stands in the whole name, or in something else that is known of the person. */
function matches(entry: ContactEntry, text: string): boolean {
  const values = [getUserFullNameWithTitle(entry), ...SEARCHED.map((field) => entry[field])];
  return values.some((value) => holdsTyped(value, text));
}

const heading = (key: string, eventName = ''): ContactRow => {
  const pairs = [{ key: '__eventName__', value: eventName }];
  return { type: 'heading', key, title: translate(key, undefined, pairs) };
};

const rowsOf = (entries: ContactEntry[]): ContactRow[] =>
  entries.map((entry) => ({ type: 'contact', key: `contact ${entry.id}`, entry }));

/** Contacts stand apart by event when there are both kinds; alone in the list they need no heading. */
function contactRows(attending: ContactEntry[], other: ContactEntry[], rest: RowsOptions) {
  if (attending.length && other.length) {
    return [
      heading('contactsListSameEvent', rest.eventName),
      ...rowsOf(attending),
      heading('contactsListOtherEvent'),
      ...rowsOf(other),
    ];
  }
  const rows = rowsOf([...attending, ...other]);
  return rows.length && rest.hasRequests ? [heading('contactsListContacts'), ...rows] : rows;
}

type RowsOptions = { eventName?: string; hasRequests: boolean };

/** The list of contacts, requests first, narrowed by what the member searches for. */
export function getContactRows(
  { pending, attending, other }: Contacts,
  { search = '', eventName }: { search?: string; eventName?: string } = {},
): ContactRow[] {
  const text = search.trim();
  const found = <Entry extends ContactEntry>(entries: Entry[]) =>
    text ? entries.filter((entry) => matches(entry, text)) : entries;
  const requests = found(pending).map((entry): ContactRow => ({
    type: 'request',
    key: `request ${entry.id}`,
    entry,
  }));
  const hasRequests = requests.length > 0;
  return [
    ...(hasRequests ? [heading('contactsListRequests'), ...requests] : []),
    ...contactRows(found(attending), found(other), { eventName, hasRequests }),
  ];
}
