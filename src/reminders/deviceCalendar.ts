import { BRANCH_IO_URL_DOMAIN } from '../app/build/properties';
import { OBJECT_KIND } from '../app/constants';
import { clockOf, getEventClock } from '../app/dates/getEventClock';
import { store } from '../app/store';
import { stripWithoutNewlines } from '../app/texts/texts';
import { translate } from '../app/texts/TranslationService';
import { showAlert } from '../platform/dialogs/dialog';
import { calendar, type CalendarEntry } from '../platform/services/calendar';

/** A session or a meeting, its times as stored. */
export type CalendarItem = {
  id: string;
  kind?: string | null;
  event?: string | null;
  start?: string | number | null;
  end?: string | number | null;
  name?: string | null;
  title?: string | null;
  /** HTML. */
  info?: string | null;
  /** HTML; of a meeting what a member has typed. */
  description?: string | null;
  location?: string | null;
  /** The entry that stands for it already. */
  calendarEventId?: string | null;
};

const DEFAULT_ZONE = 'Europe/London';

function getClock() {
  const clock = getEventClock(store.getState());
  return clock.timezone || clock.timeOffset ? clock : clockOf({ ...clock, timezone: DEFAULT_ZONE });
}

function notesOf({ id, kind, event, info, description }: CalendarItem): string {
  const link = `https://${BRANCH_IO_URL_DOMAIN}/?event=${event ?? ''}&amp;object=${id}`;
  const wayBack = BRANCH_IO_URL_DOMAIN ? `<br><p>View in mobile app<br>${link}</p>` : '';
  if (kind !== OBJECT_KIND.APPOINTMENT)
    return stripWithoutNewlines((info || description || '') + wayBack);
  return [description, stripWithoutNewlines(wayBack)].filter(Boolean).join('\n');
}

function toEntry(item: CalendarItem): CalendarEntry {
  const clock = getClock();
  const start = clock.instantOf(item);
  const end = clock.instantOf(item, 'end');
  return {
    itemId: item.id,
    title: item.name || item.title || '',
    startDate: new Date(start),
    endDate: new Date(end >= start ? end : start),
    notes: notesOf(item),
    ...(item.location && { location: item.location }),
  };
}

/**
 * Answers the entry's id, to be kept in `calendarEventId`. Null: it has begun, which the user is
 * told, or the device keeps no entry. Fails with a text for the user when they refuse access.
 */
export async function saveItemToCalendar(item: CalendarItem): Promise<string | null> {
  const entry = toEntry(item);
  if (!(entry.startDate.getTime() >= Date.now())) {
    showAlert(translate('calendar'), translate('calendar_past'));
    return null;
  }
  if (!(await calendar.hasAccess()))
    throw new Error("Cannot add event, check your calendar's permissions");
  const { calendarEventId } = item;
  const isChanged = !!calendarEventId && (await calendar.change(calendarEventId, entry));
  return isChanged ? calendarEventId : calendar.add(entry);
}

/** For a change that the user has not asked to put there: an entry that they deleted stays away. */
export async function followInCalendar(item: CalendarItem): Promise<void> {
  if (!item.calendarEventId) return;
  try {
    if (await calendar.hasAccess()) await calendar.change(item.calendarEventId, toEntry(item));
  } catch {
    // The calendar keeps the old entry.
  }
}

export async function removeItemFromCalendar({ calendarEventId }: CalendarItem): Promise<void> {
  if (calendarEventId) await calendar.remove(calendarEventId);
}
