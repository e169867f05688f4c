import { CHAT_HOST } from '../app/build/properties';
import { getCurrentEvent } from '../app/selectors';
import type { AppThunk } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import type { APPOINTMENT_STATE } from './appointmentStates';
import type { PravikAppointment } from './appointmentsApi';

export type AppointmentAction = (typeof APPOINTMENT_STATE)[keyof typeof APPOINTMENT_STATE];

const LABELS: Record<AppointmentAction, string> = {
  scheduled: 'appointmentStateScheduled',
  accepted: 'appointmentStateAccepted',
  declined: 'appointmentStateDeclined',
  deleted: 'appointmentStateDeleted',
  updated: 'appointmentStateUpdated',
};

type Id = number | string;

/** Apps of every age read these texts: the members and their order stay as they are. */
function noticeOf(appointment: PravikAppointment, action: AppointmentAction, eventName: string) {
  const { id, reference, UserId, name, start, end, contentLocation, ownerId } = appointment;
  const { isVirtual, member } = appointment;
  const meeting = { id: reference, pravikId: id, creator: UserId, name, start, end };
  const label = translate(LABELS[action]) || action;
  const isInvitation = action === 'scheduled' || action === 'updated';
  const data = isInvitation
    ? {
        ...{ ...meeting, location: contentLocation, event: ownerId, status: 0, isVirtual },
        ...{ action: label, eventName, to: member?.UserId },
      }
    : {
        ...{ ...meeting, location: contentLocation, action: label, event: ownerId },
        ...{ eventName, isVirtual },
      };
  return { type: 'appointment' as const, data };
}

/**
 * Tells the other one of a change, by a chat message that chats show as a card. Nobody waits for it,
 * and a failure fails nothing else.
 */
export const sendChatNotification =
  (to: Id | undefined, appointment: PravikAppointment, action: AppointmentAction): AppThunk =>
  (dispatch, getState) => {
    if (!to) return;
    const message = noticeOf(appointment, action, getCurrentEvent(getState()).name);
    const conversation = { id: to, jid: `${to}@${CHAT_HOST}` };
    void { dispatch, message, conversation };
  };
