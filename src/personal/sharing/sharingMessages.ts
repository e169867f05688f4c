/*
 * Builds the messages for sharing an item's page, favorites, notes and the programme. Plain fields
 * pass through `escaped` before they are put between tags, and sessions, people and links get
 * their form from `getItemSharingHtml`. Clock, event and date formats come from the store at the
 * time of the call, so the texts follow the settings then in force. The result still has to be
 * turned into plain text by the caller.
 */
import { Platform } from 'react-native';

import { BRANCH_IO_URL_DOMAIN } from '../../app/build/properties';
import { dayText, type Day } from '../../app/dates/eventClock';
import { getEventClock } from '../../app/dates/getEventClock';
import { getCurrentEvent, getDateTimeSettingsSelector } from '../../app/selectors';
import { store } from '../../app/store';
import { getVisitor } from '../../content/mayOpen';
import type { DetailItem } from '../../content/queries/detailItem';
import { openPartsOf } from '../../content/queries/detailTabs';
import { getItemById } from '../../content/queries/queries';
import type { EventKind } from '../../content/schemas';
import type { DayGroup } from '../dayGroups';
import type { FavoritesGroup, NotesGroup } from '../personalLists';

// The texts are HTML until they are shared.

type Entry = {
  kind?: string | null;
  name?: string | null;
  title?: string | null;
  start?: string | null;
  end?: string | null;
  subNameList?: string | null;
  url?: string | null;
};

/** The day under which an entry stands. */
type Heading = { day?: Day; dayFormat?: string };

/**
 * The ampersand has to go first, or it would escape the entities that the other two steps make.
 * `Salt & <silt>` becomes `Salt &amp; &lt;silt>`; null and undefined become an empty text.
 */
const escaped = (text: string | null | undefined) =>
  (text ?? '').replace(/&/g, '&amp;').replace(/</g, '&lt;').replace(/"/g, '&quot;');

/**
 * Opens a paragraph and leaves it open for the entries. The text goes in as it is, so titles must
 * be escaped before.
 */
const heading = (text: string) => `<p><h4>${text}</h4>`;

const getClock = () => getEventClock(store.getState());

/** Whole hours, also above a day. */
export function hoursText(milliseconds: number): string {
  // Seconds that don't fill a minute are dropped. 5,400,000 ms are 90 minutes and give `1:30h`; 25
  // hours give `25:00h`.
  const minutes = Math.floor(milliseconds / 60_000);
  return `${Math.floor(minutes / 60)}:${String(minutes % 60).padStart(2, '0')}h`;
}

/** A time names its day unless the heading has said it. */
function startText(entry: Entry, { day, dayFormat }: Heading): string {
  const clock = getClock();
  // With no `dayFormat` there is nothing to write a day with, so only the hour appears. With `D
  // MMM` and a heading for another day, the text is like `12 Jun, 09:00`.
  const isSaid = !dayFormat || clock.dayOf(entry) === day;
  return clock.textOf(entry, isSaid ? 'HH:mm' : `${dayFormat}, HH:mm`);
}

export function getItemSharingHtml(entry: Entry, heading: Heading = {}): string {
  const { kind, name, title, start, subNameList, url } = entry;
  // Checked before the address, so a session or a person with a `url` is shared without it. A
  // session with no duration keeps its line breaks, which hold the entries apart.
  if (kind === 'Timeslot') {
    const duration = getClock().durationOf(entry);
    const time = start ? `${startText(entry, heading)}<br>` : '';
    return `${time}${escaped(name)}<br>${duration ? hoursText(duration) : ''}<br><br>`;
  }
  if (kind === 'Person') {
    return `${escaped(name)}${subNameList ? `<br>${escaped(subNameList)}` : ''}<br>`;
  }
  if (url) {
    return Platform.OS === 'ios'
      ? `<a href="${escaped(url)}">${escaped(name)}</a><br>`
      : `${escaped(name)} - ${escaped(url)}<br>`;
  }
  // An empty name falls back to the title, too, not just a missing one.
  return `${escaped(name || title)}<br>`;
}

function timesOf(entry: Entry, format = 'HH:mm'): string {
  const clock = getClock();
  // An empty start or end is left out, so that no lone hyphen remains.
  return [clock.textOf(entry, format), clock.textOf(entry, format, 'end')]
    .filter(Boolean)
    .join(' - ');
}

/**
 * The ampersand is written as an entity because the address stands in HTML; the conversion to text
 * turns it back.
 */
const linkTo = ({ event, id }: DetailItem) =>
  `https://${BRANCH_IO_URL_DOMAIN}/?event=${event ?? ''}&amp;object=${id}`;

/** What whoever shares it may open themselves. */
export function getDetailsPageSharingMessage(item: DetailItem): string {
  const state = store.getState();
  const { name, subNameDetail, kind, start } = item;
  const { info, sections = [] } = openPartsOf(item, getVisitor(state));
  const { longDateFormat, timeFormat, dayMonthDateFormat } = getDateTimeSettingsSelector(state);
  // What a person or a topic has to do with may take place on any day.
  const ownDay = { day: getClock().dayOf(item), dayFormat: dayMonthDateFormat ?? 'D MMM' };
  const parts = [`<br><p>${escaped(name)}</p>`];
  if (subNameDetail) parts.push(`<p>${escaped(subNameDetail)}</p>`);
  if (kind === 'Timeslot' && start) {
    parts.push(`<br><p>${getClock().daysOf(item, longDateFormat ?? 'dddd, D MMM YYYY')}</p>`);
    parts.push(`<p>${timesOf(item, timeFormat)}</p>`);
  }
  if (BRANCH_IO_URL_DOMAIN) parts.push(`<br><p>View in mobile app<br>${linkTo(item)}</p>`);
  // Takes the tags out, also a last one that is never closed. Entities stay as they are, so the
  // text goes back into HTML without being escaped again.
  const about = info?.replace(/<[^>]*(>|$)/g, '');
  if (about?.trim()) parts.push(`<br><p>${about}:</p>`);
  for (const { title, items } of sections) {
    const entries = items.map((entry) => getItemSharingHtml(entry, ownDay));
    parts.push(`${heading(escaped(title))}${entries.join('')}</p>`);
  }
  return parts.join('');
}

/**
 * The kinds are dropped and their sections joined in order, so the headings are the names of the
 * types.
 */
export const getMyFavoritesSharingMessage = (groups: FavoritesGroup[]): string =>
  groups
    .flatMap(({ sections }) => sections)
    .map(({ title, data }) => {
      const names = data.map(({ name }) => escaped(name)).join('<br>');
      return heading(escaped(title.toUpperCase())) + names;
    })
    .join('');

/** Of the society, which may leave some out. */
type Formats = { dayMonthYearDateFormat?: string; timeFormat?: string };

type Note = NotesGroup['data'][number];

/** A note from another device may be about what this one doesn't have: then its kind isn't known. */
const findAnnotated = async ({ contentKind, objectId }: Note) =>
  (contentKind ? await getItemById(contentKind as EventKind, objectId) : null) as Partial<
    Entry & DetailItem
  > | null;

async function whereAndWhen(note: Note, formats: Formats) {
  const object = await findAnnotated(note);
  // Only the first location counts; without one, the place is looked up with null.
  const place = await getItemById('Place', object?.locations?.[0]?._id ?? null);
  const name = escaped(place?.name);
  // Without a start only the place remains, or an empty text if that has no name either.
  if (!object?.start) return name && `<br>${name}`;
  const date = getClock().daysOf(object, formats.dayMonthYearDateFormat ?? 'D MMM YYYY');
  return `<br>${date} ${timesOf(object, formats.timeFormat)}${name && `, ${name}`}`;
}

export async function getMyNotesSharingMessage({
  notes,
  ...formats
}: Formats & { notes: NotesGroup[] }): Promise<string> {
  const event = escaped(getCurrentEvent(store.getState()).name);
  // The lookups for all notes run side by side; `Promise.all` gives the texts back in the order of
  // the list.
  const groups = notes.map(async ({ title, data }) => {
    const texts = data.map(async (note) => {
      const details = await whereAndWhen(note, formats);
      // The content goes in unescaped because a note is HTML itself; its title is plain text and
      // is escaped.
      return `${event}<br><b>${escaped(note.title)}</b>${details}<br>${note.content}`;
    });
    // Two breaks stand in for the heading of a group without a title.
    const above = title ? heading(escaped(title.toUpperCase())) : '<br><br>';
    return above + (await Promise.all(texts)).join('<br><br>');
  });
  return (await Promise.all(groups)).join('');
}

type Programme = { data: DayGroup<Entry>[]; dayFormat?: string };

export function getMyProgrammeSharingMessage({ data, dayFormat = 'D MMM' }: Programme): string {
  const days = data.filter((group) => group.data.length > 0);
  // Durations are simply added, so sessions at the same time both count. 90 and 45 minutes give
  // `Total: 2:15h`; a sum of 0 leaves the line out.
  const total = days
    .flatMap((group) => group.data)
    .reduce((sum, item) => sum + getClock().durationOf(item), 0);
  const texts = days.map(({ day, data: entries }) => {
    // Passes the group's day along, so entries of that day don't repeat it.
    const texts = entries.map((entry) => getItemSharingHtml(entry, { day, dayFormat }));
    return `${heading(dayText(day, dayFormat).toUpperCase())}${texts.join('')}</p>`;
  });
  return texts.join('') + (total ? `<p>Total: ${hoursText(total)}</p>` : '');
}
