import { getUserDisplayName } from '../../app/texts/texts';
import type { UserData } from '../../auth/authInitialState';
import { getAppointmentMessageText, readNotice } from '../appointmentNotice';
import type { ParsedChatMessage } from '../messageSelectors';
import type { ChatId, OutgoingMessage } from '../talkState';

/** A message of the conversation, or one that is on its way there. */
export type ShownMessage = ParsedChatMessage & { outgoing?: OutgoingMessage };

/** The archive gives a live message another id, but never another time. */
export const keyOf = ({ outgoing, timestamp }: ShownMessage) => outgoing?.id ?? String(timestamp);

function toShown(outgoing: OutgoingMessage, user: UserData): ShownMessage {
  const { id, text, time } = outgoing;
  const notice = readNotice(text);
  return {
    _id: id,
    text: notice ? `${user.firstName} ${getAppointmentMessageText(notice)}` : text,
    createdAt: new Date(time),
    timestamp: time * 1000,
    user: { _id: user.id!, name: getUserDisplayName(user) },
    outgoing,
  };
}

/** Below the others stands what has not arrived, however long ago it was written. */
export function withOutgoing(
  messages: readonly ParsedChatMessage[],
  outgoing: readonly OutgoingMessage[],
  { id, isPrivate, user }: { id?: ChatId; isPrivate: boolean; user: UserData },
): readonly ShownMessage[] {
  const own = outgoing.filter(
    (message) => message.isPrivate === isPrivate && String(message.conversation.id) === String(id),
  );
  return own.length === 0
    ? messages
    : [...own.map((message) => toShown(message, user)).reverse(), ...messages];
}
