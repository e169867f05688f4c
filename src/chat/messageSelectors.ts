import { createSelector } from '@reduxjs/toolkit';

import { OBJECT_KIND } from '../app/constants';
import { isSameId } from '../app/isSameId';
import { ownMember } from '../app/ownMember';
import type { AppState } from '../app/store';
import { getAppointmentDuration, getUserDisplayName } from '../app/texts/texts';
import { translate } from '../app/texts/TranslationService';
import { getCurrentUser } from '../auth/authState';
import type { UserData } from '../auth/authInitialState';
import type { SocietyGridEntry } from '../society/societyState';
import {
  APPOINTMENT_STATE,
  getAnswer,
  getAppointmentMessageText,
  getAppointmentState,
  getNoticeState,
  readNotice,
  type AppointmentChatMessage,
  type AppointmentNoticeData,
} from './appointmentNotice';
import { getMemberName } from './getMemberName';
import { isRemoved } from './messageOrder';
import { getChatRequests, type ChatId, type ChatMessage, type ChatParticipant } from './talkState';

export type MessageSender = {
  _id: ChatId;
  name: string;
  firstName?: string | null;
  lastName?: string | null;
  color?: string | null;
  avatar?: string;
};

type NoticeParticipant = Partial<ChatParticipant> & { name: string; subNameList: string };

/** A meeting's notice, ready for its card and for the meeting's own screen. */
export type ShownNotice = Omit<AppointmentNoticeData, 'start' | 'end'> & {
  kind: string;
  title?: string;
  subNameDetail?: string;
  start: Date;
  end: Date;
  duration: string;
  participants: NoticeParticipant[];
  /** The user has been invited and may answer. */
  needsResponse: boolean;
};

/** A message as the chat draws it. */
export type ParsedChatMessage = {
  _id: ChatId;
  text: string;
  createdAt: Date;
  /** Microseconds since 1970. */
  timestamp: ChatId;
  /** Missing for a deleted message. */
  user?: MessageSender;
  system?: true;
  removedFromUser?: true;
  /** As the sender's device named it, where that is known. */
  stanzaId?: string;
  quickReplies?: { type: AppointmentChatMessage['type']; data: ShownNotice };
};

type People = { participants: Record<string, ChatParticipant>; user: UserData };
type Sources = People & { events: SocietyGridEntry[] };

const dateOf = (seconds = NaN) => new Date(seconds * 1000);

function participantsOf(data: AppointmentNoticeData, { participants, user }: People) {
  const ids = [data.creator, data.to, user.id, data.UserId].flatMap((id) => (id ? String(id) : []));
  return [...new Set(ids)].map((id): NoticeParticipant => {
    const one = id === String(user.id) ? user : participants[id];
    const isOrganiser = id === String(data.creator);
    return {
      ...one,
      name: getUserDisplayName(one),
      subNameList: isOrganiser ? translate('appointmentOrganiser') : getAppointmentState(data),
    };
  });
}

function showNotice(notice: AppointmentChatMessage, sources: Sources): ShownNotice {
  const data = { ...notice.data, status: getAnswer(notice.data) };
  const event = sources.events.find(({ id }) => id === data.event);
  const [start, end] = [dateOf(data.start), dateOf(data.end)];
  return {
    ...data,
    kind: OBJECT_KIND.APPOINTMENT,
    title: data.name,
    subNameDetail: data.description,
    start,
    end,
    duration: getAppointmentDuration({ start, end }),
    participants: participantsOf(data, sources),
    needsResponse:
      getNoticeState(data) === APPOINTMENT_STATE.SCHEDULED &&
      !isSameId(data.creator, sources.user.id),
    eventName: data.eventName ?? event?.name ?? undefined,
  };
}

const isOwn = ({ nick }: ChatMessage, { user }: People) => Number(nick) === user.id;

const recordOf = (message: ChatMessage, people: People) =>
  isOwn(message, people) ? people.user : people.participants[Number(message.nick)];

function senderOf(message: ChatMessage, sources: People): MessageSender | undefined {
  const { participants, user } = sources;
  if (isOwn(message, sources)) return { _id: user.id!, name: getUserDisplayName(user) };
  const sender = participants[Number(message.nick)];
  if (!sender) return undefined;
  const { id, firstName, lastName, color, imageUrl } = sender;
  const name = getMemberName(sender);
  return { _id: id, name, firstName, lastName, color, ...(imageUrl && { avatar: imageUrl }) };
}

type Known = { sender: unknown; parsed: ParsedChatMessage };

/**
 * Memoised: a long conversation grows by one message at a time, and the others are not read anew.
 */
const known = new WeakMap<ChatMessage, Known>();

function parseNotice(
  notice: AppointmentChatMessage,
  message: ChatMessage,
  sources: Sources,
): Partial<ParsedChatMessage> {
  const { firstName } = recordOf(message, sources);
  return {
    text: `${firstName ?? ''} ${getAppointmentMessageText(notice)}`.trim(),
    quickReplies: { type: notice.type, data: showNotice(notice, sources) },
  };
}

/** Nothing for a message that a moderator removed or whose sender is not known yet. */
function parseMessage(message: ChatMessage, sources: Sources): ParsedChatMessage | undefined {
  const record = recordOf(message, sources);
  const held = known.get(message);
  if (held && held.sender === record) return held.parsed;

  const user = senderOf(message, sources);
  if (!user || message.removedFromModerator) return undefined;
  const { id: _id, timestamp, txt: text, stanzaId } = message;
  const common = { _id, timestamp, stanzaId, createdAt: new Date(Number(timestamp) / 1000) };
  if (isRemoved(message)) {
    const removed = translate('groupChatDeleteMessageRemoved');
    return { ...common, text: removed, system: true, removedFromUser: true };
  }
  const notice = readNotice(text);
  // It tells of more people than its sender.
  if (notice) return { ...common, text, user, ...parseNotice(notice, message, sources) };
  const parsed = { ...common, text, user };
  known.set(message, { sender: record, parsed });
  return parsed;
}

const newestFirst = (one: ParsedChatMessage, other: ParsedChatMessage) =>
  Number(other.timestamp) - Number(one.timestamp);

const getSources = createSelector(
  [
    ({ talk }: AppState) => talk.participants,
    getCurrentUser,
    ({ society }: AppState) => society.data,
  ],
  (participants, user, events): Sources => ({ participants, user, events }),
);

const parseAll = (
  messages: Record<string, ChatMessage>,
  ids: readonly ChatId[],
  sources: Sources,
) => ids.flatMap((id) => (messages[id] && parseMessage(messages[id], sources)) ?? []);

const NONE: ChatId[] = [];

export const getMessagesSelector = ({ talk }: AppState) => talk.messages;

export const getMessageSelector = createSelector(
  [getMessagesSelector],
  (messages) =>
    (id: ChatId): ChatMessage | undefined =>
      messages[id],
);

/** Newest first. */
export const getGroupChatMessages = createSelector(
  [
    getMessagesSelector,
    ({ talk }: AppState, roomId: ChatId) => talk.groupConversations[roomId]?.messages ?? NONE,
    getSources,
  ],
  (messages, ids, sources) => parseAll(messages, ids, sources).sort(newestFirst),
);

/** An older notice shows what has become of its meeting, below its own words. */
function withLatestStates(messages: ParsedChatMessage[]): ParsedChatMessage[] {
  const latest: Record<string, ShownNotice> = {};
  return messages.map((message) => {
    const data = message.quickReplies?.data;
    if (!data?.pravikId) return message;
    const newer = ownMember(latest, String(data.pravikId));
    if (!newer) {
      latest[data.pravikId] = data;
      return message;
    }
    const { status, action } = newer;
    const participants = data.participants.map((one) =>
      isSameId(one.id, data.creator) ? one : { ...one, subNameList: getAppointmentState(newer) },
    );
    const quickReplies = {
      ...message.quickReplies!,
      data: { ...data, status, action, participants },
    };
    return { ...message, quickReplies };
  });
}

/** Newest first. */
export const getPrivateMessagesHistory = createSelector(
  [
    getMessagesSelector,
    ({ talk }: AppState, userId: ChatId) => talk.privateConversations[userId]?.messages ?? NONE,
    getSources,
    (_: AppState, userId: ChatId) => userId,
  ],
  (messages, ids, sources, userId) => {
    // Whose chat it is stands above it: no message waits for the profile.
    const participants = { [userId]: { id: Number(userId) }, ...sources.participants };
    const all = parseAll(messages, ids, { ...sources, participants });
    return withLatestStates(all.sort(newestFirst));
  },
);

export const getIsLoadingChatMessages = (
  state: AppState,
  id: ChatId,
  isPrivate = true,
): boolean => {
  const requests = getChatRequests(state, id, isPrivate);
  const flag = isPrivate ? 'isLoadingPrivateChatMessages' : 'isLoadingGroupChatMessages';
  return requests[flag] ?? false;
};

export const getLoadChatMessagesError = (state: AppState, id: ChatId, isPrivate = true) => {
  const requests = getChatRequests(state, id, isPrivate);
  const error = isPrivate ? 'loadPrivateChatMessagesError' : 'loadGroupChatMessagesError';
  return requests[error] ?? null;
};

/** True for a conversation that has never been loaded. */
export const getChatHasMoreMessages = (state: AppState, id: ChatId, isPrivate = true): boolean =>
  getChatRequests(state, id, isPrivate).hasMore ?? true;
