import { getCurrentEvent } from '../app/selectors';
import type { AppThunk } from '../app/store';
import { DatabaseManager } from '../content/DatabaseManager';
import type { CurrentEvent } from '../content/eventConfigurationState';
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
  for (const { id, data } of waiting) {
    const isOfEvent = (data.event as CurrentEvent | undefined)?.id === eventId;
    if (isOfEvent && !records.some((record) => record.id === id)) reminders.cancel(id);
  }
  const ids = new Set(waiting.map(({ id }) => id));
  const reminded = new Set(
    records.flatMap(({ id, timeslotId }) => (ids.has(id) ? timeslotId : [])),
  );
  const sessions = database.objects('Timeslot', { isFavorite: true });
  for (const item of [...sessions, ...database.objects('Appointment')])
    if (!reminded.has(item.id)) void dispatch(addReminder(copyOf(item), true));
};
