/*
 * Keeps the contact lists of one event or society at a time, together with the count of unseen
 * requests and the progress of loading. A load names its `eventId` when it starts, and an answer
 * or failure for another id is dropped. An answer for the current id is split into pending,
 * attending and other people. Answers given to requests elsewhere in the app are followed here as
 * well, so the list changes without a new load.
 */
import { createReducer } from '@reduxjs/toolkit';
import { isSameId } from '../../app/isSameId';

import { createRequestActions } from '../../app/requests/requestActions';
import type { UserId } from '../../profile/usersApi';
import { FRIENDSHIP } from '../friendshipStates';
import { ACCEPT_FRIEND_REQUEST, GET_FRIENDSHIP, IGNORE_FRIEND_REQUEST } from '../usersState';
import type { ContactEntry, ContactsAnswer } from './contactsApi';

/** A request that others have sent. An answered one stays until the next load. */
export type ContactRequest = ContactEntry & {
  /** Its answer is on the way. */
  loading?: boolean;
  status?: (typeof FRIENDSHIP)[keyof typeof FRIENDSHIP];
};

export type Contacts = {
  pending: ContactRequest[];
  /** Contacts who attend the event. */
  attending: ContactEntry[];
  other: ContactEntry[];
};

type Request = { loading: boolean; error: string };

export type ContactsState = {
  data: Contacts;
  /** Whose contacts `data` holds: an event's or the society's id. */
  eventId?: string;
  unseenRequests: number;
  getContactsRequest: Request;
  /** A request was answered while the contacts were loading: what comes is older than that. */
  isOvertaken?: boolean;
};

export type WithContacts = { contacts: ContactsState };

type Of = { eventId: string };

/**
 * The id travels with the start as well as with the answer; the reducer compares the two to tell a
 * late answer from the current one.
 */
export const GET_CONTACTS = createRequestActions<Of & { data: ContactsAnswer }, Of>('GET_CONTACTS');
export const MARK_FRIENDSHIP_AS_SEEN = createRequestActions<unknown>('MARK_FRIENDSHIP_AS_SEEN');
export const GET_UNSEEN_REQUESTS_COUNT = createRequestActions<{ data: number }>(
  'GET_UNSEEN_REQUESTS_COUNT',
);

const IDLE: Request = { loading: false, error: '' };
const NOBODY: Contacts = { pending: [], attending: [], other: [] };

const initialState: ContactsState = {
  data: NOBODY,
  unseenRequests: 0,
  getContactsRequest: IDLE,
};

/** New requests come first, the last name before the others. */
function orderRequests(sorted: ContactEntry[]): ContactEntry[] {
  // A request without the flag counts as new, since only `true` means seen.
  const isSeen = ({ hasSeenFriendship }: ContactEntry) => hasSeenFriendship === true;
  // Expects entries already sorted by name, as `getContacts` delivers them. With A new, B seen and
  // C new, the result is C, A, B: the new ones reversed, the seen ones in their given order.
  // `filter` makes a new array, so `reverse` leaves the input alone.
  return [...sorted.filter((entry) => !isSeen(entry)).reverse(), ...sorted.filter(isSeen)];
}

/**
 * Both filters test the same flag, so each friend lands in exactly one of the two lists; one
 * without the flag goes to `other`.
 */
function contactsOf({ pending, friends }: ContactsAnswer): Contacts {
  return {
    pending: orderRequests(pending),
    attending: friends.filter(({ visibleOnRequestedEvent }) => visibleOnRequestedEvent),
    other: friends.filter(({ visibleOnRequestedEvent }) => !visibleOnRequestedEvent),
  };
}

/**
 * Changes the entry in place, which is allowed because the reducer passes a draft of the state.
 * When the user has no entry in the list, nothing happens, so answering from a profile works
 * without loaded contacts.
 */
const changeRequest = ({ data }: ContactsState, id: UserId, changes: Partial<ContactRequest>) => {
  const request = data.pending.find((entry) => isSameId(entry.id, id));
  if (request) Object.assign(request, changes);
};

export const contactsReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(GET_CONTACTS.REQUEST, (state, { payload }) => {
      // Those who come back to the list find it as they left it.
      if (state.eventId !== payload.eventId) state.data = NOBODY;
      // Must come after the comparison above, which needs the previous id to decide whether the
      // old list may stay.
      state.eventId = payload.eventId;
      state.getContactsRequest = { loading: true, error: '' };
      state.isOvertaken = false;
    })
    .addCase(GET_CONTACTS.SUCCESS, (state, { payload }) => {
      // If event 5 was asked for and then event 6, the answer for 5 ends here: it changes neither
      // the list nor the loading flag, which now belongs to 6.
      if (payload.eventId !== state.eventId) return;
      // An overtaken answer would bring back a request as unanswered, so the present list is kept,
      // while the line below still ends the loading.
      if (!state.isOvertaken) state.data = contactsOf(payload.data);
      state.getContactsRequest = IDLE;
    })
    .addCase(GET_CONTACTS.FAILURE, (state, { payload }) => {
      // A failure that does count leaves `data` as it is, so people loaded earlier remain beside
      // the error.
      if (payload.eventId !== state.eventId) return;
      state.getContactsRequest = { loading: false, error: payload.error };
    })
    .addCase(GET_UNSEEN_REQUESTS_COUNT.SUCCESS, (state, { payload }) => {
      state.unseenRequests = payload.data;
    });
  // One that was taken back can't be answered any more.
  builder.addCase(GET_FRIENDSHIP.SUCCESS, ({ data }, { payload }) => {
    // Status 0 is a request still waiting for its answer, so the entry stays.
    if (payload.data.status === 0) return;
    // Entries with a `status` were answered from here and remain until the next load; only an
    // unanswered one of this user is removed.
    data.pending = data.pending.filter(
      ({ id, status }) => !!status || !isSameId(id, payload.userId),
    );
  });
  const answers = [
    [ACCEPT_FRIEND_REQUEST, FRIENDSHIP.ACCEPTED],
    [IGNORE_FRIEND_REQUEST, FRIENDSHIP.IGNORED],
  ] as const;
  // Accepting and ignoring differ only in the status that success writes. A failure clears
  // `loading` without setting a status, so the request counts as unanswered again.
  for (const [{ REQUEST, SUCCESS, FAILURE }, status] of answers) {
    builder
      .addCase(REQUEST, (state, { payload }) => {
        changeRequest(state, payload.userId, { loading: true });
        // Also set when no load is running, which does no harm: the next load resets it as it
        // starts.
        state.isOvertaken = true;
      })
      .addCase(SUCCESS, (state, { payload }) =>
        changeRequest(state, payload.userId, { loading: false, status }),
      )
      .addCase(FAILURE, (state, { payload }) =>
        changeRequest(state, payload.userId, { loading: false }),
      );
  }
});

export const getContactsRequest = ({ contacts }: WithContacts) => contacts.getContactsRequest;
export const getUnseenRequests = ({ contacts }: WithContacts) => contacts.unseenRequests;
