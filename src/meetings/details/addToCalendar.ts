/*
 * Saves a meeting to the device's calendar, notes the new entry's id on the stored appointment and
 * then confirms it with a message. An error from the calendar or the database ends in the same
 * alert.
 */
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { setSnackbarMessage } from '../../app/uiState';
import { showAlert } from '../../platform/dialogs/dialog';
import { saveItemToCalendar } from '../../reminders/deviceCalendar';
import { openDatabaseOf, updateAppointment } from '../appointments';
import type { AppointmentDetails } from './appointmentDetails';
import { toHeaderItem } from './shownAppointment';

export async function addToCalendar(appointment: AppointmentDetails): Promise<void> {
  const item = toHeaderItem(appointment);
  try {
    const entry = await saveItemToCalendar(item);
    // No entry means nothing to link and nothing to confirm.
    if (!entry) return;
    // When the device keeps the meeting, its entry follows later changes.
    const database = await openDatabaseOf(item.ownerId ?? item.event);
    // A meeting that this database doesn't hold is passed over, and the confirmation still
    // follows.
    if (database) updateAppointment(database, item.id, { calendarEventId: entry });
    store.dispatch(setSnackbarMessage(translate('calendar_added')));
  } catch (error) {
    showAlert('', (error as Error).message);
  }
}
