/*
 * Turns stored messages into at most two rows for a chat card. Both exported selectors take
 * message ids from the talk slice, look up the records, skip ids without one, and build rows with
 * the shared getRowOf. The private one keeps the stored order and cuts before the lookup, so a
 * missing record means fewer rows. The room one drops removed messages and sorts before it cuts.
 */
import { createSelector } from '@reduxjs/toolkit';

import type { AppState } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { getCurrentUser } from '../../auth/authState';
import type { Conversation } from '../../components/people/ConversationListItem';
import { readNotice } from '../appointmentNotice';
import { getMemberName } from '../getMemberName';
import { isRemoved } from '../messageOrder';
import { getMessagesSelector } from '../messageSelectors';
import { getParticipantsSelector } from '../participantSelectors';
import type { ChatId, ChatMessage } from '../talkState';

const SHOWN = 2;
/**
 * One shared array: a new one at each call would look like a changed input and make the selectors
 * compute again.
 */
const NONE: ChatId[] = [];

/** The text of one message, as a row below its sender's name. */
function shownText(message: ChatMessage): string {
  // Checked first, so the text of a removed message doesn't reach the row.
  if (isRemoved(message)) return translate('groupChatDeleteMessageRemoved');
  const notice = readNotice(message.txt);
  // A notice named "Lunch" with the action "Accepted" reads "Lunch Accepted"; without a name, trim
  // leaves "Accepted".
  return notice ? `${notice.data.name ?? ''} ${notice.data.action ?? ''}`.trim() : message.txt;
}

/**
 * Its result is a function, which stays the same until the participants or the user change, so it
 * can serve as an input of the selectors below.
 */
const getRowOf = createSelector(
  [getParticipantsSelector, getCurrentUser],
  (participants, user) =>
    (message: ChatMessage): Conversation => {
      // The nick is a string, while the user's id is compared strictly as a number: "42" has to
      // become 42 to match.
      const sender = Number(message.nick);
      const participant = sender === user.id ? user : participants[sender];
      const lastMessage = { ...message, txt: shownText(message), participant: { id: sender } };
      return { kind: 'chat', title: getMemberName(participant), participant, lastMessage };
    },
);

/**
 * Time stamps may be strings or numbers, hence the conversion. For 1000 and 2000 the result is
 * 1000, which puts the later one first.
 */
const newestFirst = (one: ChatMessage, other: ChatMessage) =>
  Number(other.timestamp) - Number(one.timestamp);

/** The two newest messages with a member, each as a row. */
export const getUserChatCardLastMessages = createSelector(
  [
    getMessagesSelector,
    ({ talk }: AppState, userId: ChatId) => talk.privateConversations[userId]?.messages ?? NONE,
    getRowOf,
  ],
  (messages, ids, rowOf) =>
    ids
      .slice(0, SHOWN)
      .flatMap((id) => messages[id] ?? [])
      .map(rowOf),
);

/** The two newest ones of a room that nobody has deleted. */
export const getTimeslotChatCardLastMessages = createSelector(
  [
    getMessagesSelector,
    ({ talk }: AppState, roomId?: ChatId) =>
      talk.groupConversations[roomId ?? '']?.messages ?? NONE,
    getRowOf,
  ],
  (messages, ids, rowOf) =>
    ids
      .flatMap((id) => messages[id] ?? [])
      .filter((message) => !isRemoved(message))
      .sort(newestFirst)
      .slice(0, SHOWN)
      .map(rowOf),
);
