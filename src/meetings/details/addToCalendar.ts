import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { setSnackbarMessage } from '../../app/uiState';
import { DatabaseManager } from '../../content/DatabaseManager';
import { showAlert } from '../../platform/dialogs/dialog';
import { saveItemToCalendar } from '../deviceCalendar';
import type { AppointmentDetails } from './appointmentDetails';
import { toHeaderItem } from './shownAppointment';

/** The entry follows later changes when the device keeps the meeting. */
async function rememberEntry(id: string, calendarEventId: string): Promise<void> {
  const database = await DatabaseManager.getInstance();
  if (!database.object('Appointment', id)) return;
  database.write(() => database.create('Appointment', { id, calendarEventId }));
}

export async function addToCalendar(appointment: AppointmentDetails): Promise<void> {
  const item = toHeaderItem(appointment);
  try {
    const entry = await saveItemToCalendar(item);
    if (!entry) return;
    await rememberEntry(item.id, entry);
    store.dispatch(setSnackbarMessage(translate('calendar_added')));
  } catch (error) {
    showAlert('', (error as Error).message);
  }
}
