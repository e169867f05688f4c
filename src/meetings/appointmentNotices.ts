import { CHAT_ENABLED } from '../app/build/properties';
import { getUserJid } from '../app/chatAddresses';
import { ErrorService } from '../app/ErrorService';
import { getCurrentEvent } from '../app/selectors';
import type { AppThunk } from '../app/store';
import { getStateLabel, type AppointmentAction } from '../chat/appointmentNotice';
import type { PravikAppointment } from './appointmentsApi';
import { convertRealmAppointmentToPravik } from './appointmentsToSync';

type Id = number | string;

/** Apps of every age read these texts: the members and their order stay as they are. */
function noticeOf(appointment: PravikAppointment, action: AppointmentAction, eventName?: string) {
  const { id, reference, UserId, name, start, end, contentLocation, ownerId } = appointment;
  const { isVirtual, member } = appointment;
  const meeting = { id: reference, pravikId: id, creator: UserId, name, start, end };
  const label = getStateLabel(action);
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

/** A meeting of the user's own as the backend would answer it: notices don't wait for the network. */
export function asAnswered(
  stored: Parameters<typeof convertRealmAppointmentToPravik>[0],
  ownId: number,
): PravikAppointment {
  const { id: reference, pravikId, buddyId } = stored;
  return {
    ...convertRealmAppointmentToPravik(stored),
    ...{ id: Number(pravikId), reference, UserId: ownId },
    ...(buddyId && { member: { UserId: Number(buddyId) } }),
  };
}

/**
 * Tells the other one of a change, by a chat message that chats show as a card. Nobody waits for it,
 * and a failure fails nothing else.
 */
export const sendChatNotification =
  (to: Id | undefined, appointment: PravikAppointment, action: AppointmentAction): AppThunk =>
  (dispatch, getState) => {
    if (!to || !CHAT_ENABLED) return;
    const { id, name } = getCurrentEvent(getState());
    // An invitation can be answered in another event. Without a name the reader's app looks it up.
    const eventName = id === appointment.ownerId ? name : undefined;
    const message = noticeOf(appointment, action, eventName);
    const conversation = { id: to, jid: getUserJid(to) };
    const send = async () => {
      const { sendPrivateMessage } = await import('../chat/sending/sendPrivateMessage');
      await dispatch(sendPrivateMessage({ conversation, message, messageType: 'appointment' }));
    };
    send().catch((error: unknown) =>
      ErrorService.handleApiError({ error, context: 'notice of an appointment' }),
    );
  };
