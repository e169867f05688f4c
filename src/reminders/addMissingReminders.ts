import { getCurrentEvent } from '../app/selectors';
import type { AppThunk } from '../app/store';
import { DatabaseManager } from '../content/DatabaseManager';
import type { CurrentEvent } from '../content/eventConfigurationState';
import { REMINDERS } from '../news/centre/notificationState';
import { copyOf } from '../platform/objectDatabase/objectDatabase';
import { reminders } from '../platform/services/reminders';
import { addReminder } from './reminderActions';

/**
 * The device keeps a session, its reminder and the record of that one after the other. An app that is
 * closed in between keeps only some of them.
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
  const ids = new Set(waiting.map(({ id }) => id));
  const reminded = new Set(
    records.flatMap(({ id, timeslotId }) => (ids.has(id) ? timeslotId : [])),
  );
  const sessions = database.objects('Timeslot', { isFavorite: true });
  const meetings = database.objects('Appointment', undefined, ({ deleted }) => deleted !== true);
  for (const item of [...sessions, ...meetings])
    if (!reminded.has(item.id)) void dispatch(addReminder(copyOf(item), true));
};
