import { isSameId } from '../../app/isSameId';
import { getUserDisplayName } from '../../app/texts/texts';
import type { UserData } from '../../auth/authInitialState';
import { getAppointmentMessageText, readNotice } from '../appointmentNotice';
import type { ParsedChatMessage } from '../messageSelectors';
import { outgoingIdOf, type ChatId, type OutgoingMessage } from '../talkState';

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

/** Some archives keep also what was refused: of an own message only the newest try is shown. */
function withoutEarlierTries(messages: readonly ShownMessage[], ownId?: ChatId) {
  const seen = new Set<string>();
  return messages.filter(({ outgoing, stanzaId, user }) => {
    const id = outgoing?.id ?? (stanzaId && user?._id === ownId && outgoingIdOf(stanzaId));
    if (!id) return true;
    const isNew = !seen.has(id);
    seen.add(id);
    return isNew;
  });
}

type Place = { id?: ChatId; roomId?: string; isPrivate: boolean };

/** Below the others stands what has not arrived, however long ago it was written. */
export function withOutgoing(
  messages: readonly ParsedChatMessage[],
  outgoing: readonly OutgoingMessage[],
  { id, roomId, isPrivate, user }: Place & { user: UserData },
): readonly ShownMessage[] {
  const own = outgoing.filter(
    ({ isPrivate: isToOne, conversation }) =>
      isToOne === isPrivate &&
      (isPrivate ? isSameId(conversation.id, id) : conversation.roomId === roomId),
  );
  const all = [...own.map((message) => toShown(message, user)).reverse(), ...messages];
  return withoutEarlierTries(all, user.id);
}
