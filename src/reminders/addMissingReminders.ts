import { getEventClock } from '../app/dates/getEventClock';
import { getCurrentEvent } from '../app/selectors';
import type { AppThunk } from '../app/store';
import { DatabaseManager } from '../content/DatabaseManager';
import type { CurrentEvent } from '../content/eventConfigurationState';
import { REMINDERS, type RemindedItem, type Reminder } from '../news/centre/notificationState';
import { copyOf } from '../platform/objectDatabase/objectDatabase';
import { reminders } from '../platform/services/reminders';
import { addReminder, getRingTime } from './reminderActions';

/** Phones ring a moment late what is due at once. */
const TOLERANCE = 60_000;

/**
 * The device keeps a session, its reminder and the record of that one after the other. An app that is
 * closed in between keeps only some of them. Those that would ring at another time than the event's
 * clock now says are set anew, too: organisers correct their event's time zone.
 */
export const addMissingReminders = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { id: eventId } = getCurrentEvent(getState());
  if (!eventId) return;
  const database = await DatabaseManager.getInstanceByEventId(eventId, 'Timeslot', 'Appointment');
  const waiting = await reminders.getWaiting();
  if (getCurrentEvent(getState()).id !== eventId) return;
  const records = getState().notification.reminders;
  // Who gives up a session while it runs is still asked about it, without a record.
  const isLastQuestion = ({ reminderType, timeslotId }: Record<string, unknown>) =>
    reminderType === REMINDERS.EVALUATION &&
    !database.object('Timeslot', String(timeslotId))?.isFavorite;
  const isLeftOver = ({ id, data }: (typeof waiting)[number]) =>
    (data.event as CurrentEvent | undefined)?.id === eventId &&
    !records.some((record) => record.id === id) &&
    !isLastQuestion(data);
  for (const one of waiting) if (isLeftOver(one)) reminders.cancel(one.id);
  const clock = getEventClock(getState());
  const times = new Map(waiting.map(({ id, time }) => [id, time]));
  const isSet = (item: RemindedItem) => {
    const own = records.filter(({ id, timeslotId }) => timeslotId === item.id && times.has(id));
    const isOnTime = ({ id, type }: Reminder) =>
      Math.abs(times.get(id)! - getRingTime(item, type, clock)) < TOLERANCE;
    return own.length > 0 && own.every(isOnTime);
  };
  const sessions = database.objects('Timeslot', { isFavorite: true });
  const meetings = database.objects('Appointment', undefined, ({ deleted }) => deleted !== true);
  for (const item of [...sessions, ...meetings].map(copyOf))
    if (!isSet(item)) void dispatch(addReminder(item, true));
};
