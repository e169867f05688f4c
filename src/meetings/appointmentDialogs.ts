/*
 * Puts a yes-or-no question to the member in an alert and hands the answer back as a promise of a
 * boolean. Callers name their texts by translation keys, which are looked up when the question is
 * asked.
 */
import { translate } from '../app/texts/TranslationService';
import { showAlert } from '../platform/dialogs/dialog';

type Question = { title: string; message: string; yes: string; no: string };

const ask = ({ title, message, yes, no }: Question): Promise<boolean> =>
  new Promise((resolve) => {
    // The promise settles only through one of these two buttons: yes gives true, no gives false.
    const buttons = [
      { text: translate(yes), onPress: () => resolve(true) },
      { text: translate(no), onPress: () => resolve(false), style: 'cancel' as const },
    ];
    showAlert(translate(title), translate(message), buttons);
  });

/** Whether the other one should hear of a change. */
export const showResendInvitationAlert = () =>
  ask({
    title: 'appointmentEditEntry',
    message: 'appointmentResendInvitation',
    yes: 'appointmentResendInivitationAcceptButton',
    no: 'appointmentResendInivitationDenyButton',
  });

export const showSaveToCalendarAlert = () =>
  ask({
    title: 'addAppointmentPhoneCalendarTitle',
    message: 'addAppointmentPhoneCalendarText',
    yes: 'addAppointmentPhoneCalendarAcceptButton',
    no: 'addAppointmentPhoneCalendarDenyButton',
  });
