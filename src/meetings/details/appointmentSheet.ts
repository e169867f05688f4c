/*
 * Offers what can be done with one meeting. Labels and actions come from a single list, so the
 * index that the action sheet reports finds its action. Editing hands over to the editor and
 * deleting to a question first; both leave the details once they are done.
 */
import { Platform } from 'react-native';

import { isSameId } from '../../app/isSameId';
import { NavigationService } from '../../app/NavigationService';
import { screenInFront } from '../../app/screenInFront';
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { showActionSheet, showAlert } from '../../platform/dialogs/dialog';
import { deleteAppointment } from '../appointmentActions';
import { openAppointmentEditor } from '../openAppointmentEditor';
import type { AppointmentRecord } from '../saveAppointment';
import { addToCalendar } from './addToCalendar';
import type { AppointmentDetails } from './appointmentDetails';

/** Android's way out of a sheet is its back key. */
const HAS_CANCEL = Platform.OS !== 'android';

function askToDelete({ id, pravikId }: AppointmentDetails): void {
  const remove = async () => {
    // Taken before the wait, while the details are in front; afterwards it could be another
    // screen. A deletion that rejects leaves them open.
    const details = screenInFront();
    await store.dispatch(deleteAppointment({ id: id!, pravikId }));
    details.close();
  };
  showAlert(
    translate('appointmentDeleteDialogTitle'),
    translate('appointmentDeleteDialogMessage'),
    [
      { text: translate('appointmentCancelButtonTitle'), style: 'cancel' },
      {
        text: translate('appointmentDeleteButtonTitle'),
        style: 'destructive',
        onPress: () => void remove(),
      },
    ],
  );
}

/** A chat with somebody who is no longer invited closes, too. */
const leaveAfterEdit =
  ({ to }: AppointmentDetails) =>
  ({ buddyId }: AppointmentRecord) => {
    NavigationService.goBack();
    // With `to` 7 and a new buddy '8' it goes back twice; the same person, or a missing id on
    // either side, leaves it at once.
    if (to && buddyId && !isSameId(to, buddyId)) NavigationService.goBack();
  };

type Entry = { text: string; run: () => void };

export function openAppointmentSheet(appointment: AppointmentDetails, isEditable: boolean): void {
  const edit = () =>
    openAppointmentEditor({ appointment, onAppointmentSaved: leaveAfterEdit(appointment) });
  const own: Entry[] = [
    { text: 'personalAppointmentSheetEdit', run: edit },
    { text: 'personalAppointmentSheetDelete', run: () => askToDelete(appointment) },
  ];
  // The order counts: for an editable meeting the calendar is 0, editing 1, deleting 2 and
  // cancelling 3. The fixed destructive index relies on deleting being third, and the cancel index
  // on cancelling being last.
  const entries: Entry[] = [
    { text: 'addToCalendar', run: () => void addToCalendar(appointment) },
    ...(isEditable ? own : []),
    ...(HAS_CANCEL ? [{ text: 'messageCancel', run: () => undefined }] : []),
  ];
  showActionSheet(
    {
      title: translate('appointmentTitle'),
      options: entries.map(({ text }) => translate(text)),
      ...(HAS_CANCEL && { cancelButtonIndex: entries.length - 1 }),
      ...(isEditable && { destructiveButtonIndex: 2 }),
    },
    (index) => entries[index].run(),
  );
}
