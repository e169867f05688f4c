/*
 * Keeps the one user whose profile is open, the users loaded in bulk and the state of the requests
 * about them. Starting to load a user or a friendship makes that user the viewed one and clears
 * what was known of the previous one; answers are then stored only if they name the viewed user.
 * The cases write the data, and the matchers added after them keep loading and error for each
 * request. Screens read through getViewOf, which gives nothing for a user who isn't the viewed
 * one.
 */
import { createAction, createReducer, createSelector } from '@reduxjs/toolkit';
import { isSameId } from '../app/isSameId';

import { createRequestActions } from '../app/requests/requestActions';
import type { Friendship, FullProfile, UserId } from '../profile/usersApi';

type Request = { loading: boolean; error: string };

/** In place of an error's text: the account no longer exists. */
export const ACCOUNT_GONE = 'gone';

/** The user whose profile is open. */
export type ViewedUser = Partial<Omit<FullProfile, 'id'>> & {
  id: number | null;
  friendship: Friendship;
};

export type UsersState = {
  details: {
    /** Whose profile is open: what comes late for another user doesn't get in. */
    viewedId: UserId | null;
    /** Until the backend has said how both stand, they count as strangers. */
    isFriendshipKnown: boolean;
    data: ViewedUser;
    /** One entry for each id. */
    all: FullProfile[];
    getUserRequest: Request;
    getAllUsersRequest: Request;
    getFriendshipRequest: Request;
    /** Of the last request that changes the friendship. */
    commonFriendshipRequest: Request;
    getUserIsBlocked: Request;
  };
};

export type WithUsers = { users: UsersState };

type Data<Answer> = { data: Answer };
type Subject = { userId: UserId };

/** Each names the other user in all three actions. */
const createUserActions = <Answer = unknown>(name: string) =>
  createRequestActions<Answer & Subject, Subject>(name);

export const GET_USER = createUserActions<Data<FullProfile>>('GET_USER');
export const GET_ALL_USERS = createRequestActions<Data<FullProfile[]>>('GET_ALL_USERS');
export const GET_FRIENDSHIP = createUserActions<Data<Friendship>>('GET_FRIENDSHIP');
export const SEND_FRIEND_REQUEST = createUserActions('SEND_FRIEND_REQUEST');
export const CANCEL_FRIEND_REQUEST = createUserActions('CANCEL_FRIEND_REQUEST');
export const ACCEPT_FRIEND_REQUEST = createUserActions('ACCEPT_FRIEND_REQUEST');
export const IGNORE_FRIEND_REQUEST = createUserActions('IGNORE_FRIEND_REQUEST');
export const DECLINE_FRIEND_REQUEST = createUserActions('DECLINE_FRIEND_REQUEST');
export const REMOVE_FRIEND = createUserActions('REMOVE_FRIEND');
/** Both ways. Who is blocked stands in the chat's slice. */
export const BLOCK_USER = createRequestActions<unknown>('BLOCK_USER');
export const REPORT_USER = createRequestActions<unknown>('REPORT_USER');
export const clearAllUsers = createAction('CLEAR_ALL_USERS');

/**
 * Shared by all requests at rest; a change replaces the entry and never writes into it.
 */
const IDLE: Request = { loading: false, error: '' };

/**
 * Has id null, by which getViewOf tells that no profile has arrived. It also supplies the fields a
 * loaded profile may lack.
 */
const NOBODY: ViewedUser = {
  id: null,
  firstName: '',
  lastName: '',
  title: '',
  color: '',
  chatAvailable: false,
  Links: [],
  friendship: {},
};

const initialState: UsersState = {
  details: {
    viewedId: null,
    isFriendshipKnown: false,
    data: NOBODY,
    all: [],
    getUserRequest: IDLE,
    getAllUsersRequest: IDLE,
    getFriendshipRequest: IDLE,
    commonFriendshipRequest: IDLE,
    getUserIsBlocked: IDLE,
  },
};

/**
 * Picks the request entries by the form of their names; getUserIsBlocked gets in by its prefix,
 * commonFriendshipRequest by its ending.
 */
type RequestName = Extract<keyof UsersState['details'], `get${string}` | `${string}Request`>;

/**
 * Several actions may share an entry: the six that change a friendship all write to
 * commonFriendshipRequest, so the latest of them shows.
 */
const REQUESTS: [ReturnType<typeof createRequestActions<any, any>>, RequestName][] = [
  [GET_USER, 'getUserRequest'],
  [GET_ALL_USERS, 'getAllUsersRequest'],
  [GET_FRIENDSHIP, 'getFriendshipRequest'],
  [SEND_FRIEND_REQUEST, 'commonFriendshipRequest'],
  [CANCEL_FRIEND_REQUEST, 'commonFriendshipRequest'],
  [ACCEPT_FRIEND_REQUEST, 'commonFriendshipRequest'],
  [IGNORE_FRIEND_REQUEST, 'commonFriendshipRequest'],
  [DECLINE_FRIEND_REQUEST, 'commonFriendshipRequest'],
  [REMOVE_FRIEND, 'commonFriendshipRequest'],
  [BLOCK_USER, 'getUserIsBlocked'],
];

/** What each leaves of the relation with the other user. */
const OUTCOMES: [typeof SEND_FRIEND_REQUEST, Friendship][] = [
  [SEND_FRIEND_REQUEST, { status: 0 }],
  [ACCEPT_FRIEND_REQUEST, { status: 1 }],
  [CANCEL_FRIEND_REQUEST, {}],
  [IGNORE_FRIEND_REQUEST, {}],
  [DECLINE_FRIEND_REQUEST, {}],
  [REMOVE_FRIEND, {}],
];

/**
 * Compares by identity, so it needs the very action objects exported above. Others give an empty
 * relation.
 */
export const outcomeOf = (actions: typeof SEND_FRIEND_REQUEST): Friendship =>
  OUTCOMES.find(([one]) => one === actions)?.[1] ?? {};

type Details = UsersState['details'];

const isViewed = ({ viewedId }: Details, { userId }: Subject) => isSameId(viewedId, userId);

/** An answer about the user viewed before says nothing of this one's request. */
const isLate = (details: Details, name: RequestName, payload: Subject) =>
  (name === 'getUserRequest' || name === 'getFriendshipRequest') && !isViewed(details, payload);

/** What was known of the user viewed before must not show through. */
function view(details: Details, subject: Subject) {
  // Loading the same user again keeps the data, so a refresh doesn't blank the open profile.
  if (isViewed(details, subject)) return;
  Object.assign(details, { viewedId: subject.userId, isFriendshipKnown: false, data: NOBODY });
}

export const usersReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(GET_USER.REQUEST, ({ details }, { payload }) => view(details, payload))
    .addCase(GET_FRIENDSHIP.REQUEST, ({ details }, { payload }) => view(details, payload))
    .addCase(GET_USER.SUCCESS, ({ details }, { payload }) => {
      // The friendship comes from a request of its own, which may have been answered first, so the
      // one in the store is put back over the new profile.
      const { friendship } = details.data;
      if (isViewed(details, payload)) details.data = { ...NOBODY, ...payload.data, friendship };
    })
    .addCase(GET_FRIENDSHIP.SUCCESS, ({ details }, { payload }) => {
      if (!isViewed(details, payload)) return;
      // The data may still be the NOBODY constant; Immer copies it on writing, so the constant
      // keeps its empty friendship.
      details.data.friendship = payload.data;
      details.isFriendshipKnown = true;
    })
    .addCase(GET_ALL_USERS.SUCCESS, ({ details }, { payload }) => {
      const known = new Set(details.all.map(({ id }) => id));
      // The set returned by add is truthy, so the first of each id passes and is remembered at
      // once. With 1 known, an answer of 1, 2, 2 adds a single 2.
      details.all.push(...payload.data.filter(({ id }) => !known.has(id) && known.add(id)));
    })
    .addCase(clearAllUsers, ({ details }) => {
      Object.assign(details, { all: [], getAllUsersRequest: IDLE });
    });
  // Applies the known outcome on success, as the answers of these operations carry no friendship.
  for (const [{ SUCCESS }, friendship] of OUTCOMES) {
    builder.addCase(SUCCESS, ({ details }, { payload }) => {
      if (isViewed(details, payload)) details.data.friendship = friendship;
    });
  }
  // Redux Toolkit demands that matchers follow all cases, and runs them after a matching case. The
  // view has therefore been switched by the time a request is marked as loading.
  for (const [{ REQUEST, SUCCESS, FAILURE }, name] of REQUESTS) {
    builder
      .addMatcher(REQUEST.match, ({ details }) => {
        details[name] = { loading: true, error: '' };
      })
      .addMatcher(SUCCESS.match, ({ details }, { payload }) => {
        // Payloads without a userId, as from GET_ALL_USERS, are fine here: isLate looks at the
        // payload only for the two requests about the viewed user.
        if (!isLate(details, name, payload)) details[name] = IDLE;
      })
      .addMatcher(FAILURE.match, ({ details }, { payload }) => {
        // Skipped as a whole, since the entry now belongs to the request for another user.
        if (isLate(details, name, payload)) return;
        details[name] = { loading: false, error: payload.error };
      });
  }
});

export const getViewedUser = ({ users }: WithUsers) => users.details.data;

/** What is known of a user whose profile is open. */
export const getViewOf = createSelector(
  [({ users }: WithUsers) => users.details, (_: WithUsers, userId?: UserId | null) => userId],
  (details, userId) => {
    // The result is memoized: with the same details and userId it is the same object. The profile
    // hook compares views by identity while rendering and sets state when they differ, so a new
    // object each time would make it render without end.
    const { viewedId, data, isFriendshipKnown, getUserRequest, getFriendshipRequest } = details;
    const isOpen = isSameId(viewedId, userId);
    // The user stays undefined while a first load is under way, as data then has id null. An error
    // of the profile goes before one of the friendship.
    return {
      user: isOpen && data.id !== null ? data : undefined,
      isFriendshipKnown: isOpen && isFriendshipKnown,
      error: isOpen ? getUserRequest.error || getFriendshipRequest.error : '',
    };
  },
);
