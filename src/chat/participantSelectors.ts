/*
 * Reads members, their status and their blocking from the talk state. Members are stored once by
 * id and a room holds only ids, so the rows of a room are joined here from four parts of that
 * state.
 */
import { createSelector } from '@reduxjs/toolkit';

import { OBJECT_KIND } from '../app/constants';
import type { AppState } from '../app/store';
import { getMemberName } from './getMemberName';
import { type ChatId, type ChatParticipant } from './talkState';

/**
 * One shared array, so that a room without members gives the same reference each time; a fresh
 * array would make the memoized selector build its rows again on every call.
 */
const NONE: ChatId[] = [];

export const getParticipantsSelector = ({ talk }: AppState) => talk.participants;

export const getParticipantByIdSelector = createSelector(
  [getParticipantsSelector],
  (participants) =>
    (userId: ChatId): ChatParticipant | undefined =>
      participants[userId],
);

export const getParticipant = ({ talk }: AppState, userId: ChatId): ChatParticipant | undefined =>
  talk.participants[userId];

export const getParticipantBlocked = ({ talk }: AppState, userId: ChatId): boolean =>
  talk.blockedParticipants[userId] ?? false;

/** A room's members as rows of a list. */
export const getGroupChatParticipants = createSelector(
  [
    ({ talk }: AppState, roomId: ChatId) => talk.groupConversations[roomId]?.participants ?? NONE,
    getParticipantsSelector,
    ({ talk }: AppState) => talk.participantStatus,
    ({ talk }: AppState) => talk.blockedParticipants,
  ],
  (ids, participants, statuses, blocked) =>
    ids.map((id) => {
      // An id without a stored member still gives a row, so there are as many rows as ids in the
      // room.
      const participant: Partial<ChatParticipant> = participants[id] ?? {};
      return {
        ...participant,
        kind: OBJECT_KIND.PERSON,
        name: getMemberName(participant),
        subNameList: participant.jobTitle,
        subNameList2: participant.companyName,
        showStatus: true,
        online: statuses[id] ?? false,
        blocked: blocked[id] ?? false,
      };
    }),
);

/** Whether anybody has told yet who takes part in a room. */
export const areParticipantsKnown = ({ talk }: AppState, roomId: ChatId): boolean =>
  !!talk.groupConversations[roomId]?.participants;
