import { createAction, createReducer } from '@reduxjs/toolkit';

import { createRequestActions } from '../app/requests/requestActions';
import type { Friendship, FullProfile, UserId } from './usersApi';

type Request = { loading: boolean; error: string };

/** The user whose profile is open. */
export type ViewedUser = Partial<Omit<FullProfile, 'id'>> & {
  id: number | null;
  friendship: Friendship;
};

export type UsersState = {
  details: {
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

export const GET_USER = createRequestActions<Data<FullProfile>>('GET_USER');
export const GET_ALL_USERS = createRequestActions<Data<FullProfile[]>>('GET_ALL_USERS');
export const GET_FRIENDSHIP = createRequestActions<Data<Friendship>>('GET_FRIENDSHIP');
export const SEND_FRIEND_REQUEST = createRequestActions<unknown>('SEND_FRIEND_REQUEST');
export const CANCEL_FRIEND_REQUEST = createRequestActions<unknown>('CANCEL_FRIEND_REQUEST');
export const ACCEPT_FRIEND_REQUEST = createRequestActions<Subject, Subject>(
  'ACCEPT_FRIEND_REQUEST',
);
export const IGNORE_FRIEND_REQUEST = createRequestActions<Subject, Subject>(
  'IGNORE_FRIEND_REQUEST',
);
export const DECLINE_FRIEND_REQUEST = createRequestActions<unknown>('DECLINE_FRIEND_REQUEST');
export const REMOVE_FRIEND = createRequestActions<unknown>('REMOVE_FRIEND');
export const REPORT_USER = createRequestActions<unknown>('REPORT_USER');
export const clearAllUsers = createAction('CLEAR_ALL_USERS');

const IDLE: Request = { loading: false, error: '' };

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
    data: NOBODY,
    all: [],
    getUserRequest: IDLE,
    getAllUsersRequest: IDLE,
    getFriendshipRequest: IDLE,
    commonFriendshipRequest: IDLE,
    getUserIsBlocked: IDLE,
  },
};

type RequestName = Exclude<keyof UsersState['details'], 'data' | 'all'>;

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
];

/** After these two users have nothing to do with each other. */
const ENDINGS = [
  CANCEL_FRIEND_REQUEST,
  IGNORE_FRIEND_REQUEST,
  DECLINE_FRIEND_REQUEST,
  REMOVE_FRIEND,
];

export const usersReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(GET_USER.SUCCESS, ({ details }, { payload }) => {
      // What was known of another user must not show through.
      const { friendship } = details.data;
      details.data = { ...NOBODY, ...payload.data, friendship };
    })
    .addCase(GET_ALL_USERS.SUCCESS, ({ details }, { payload }) => {
      const known = new Set(details.all.map(({ id }) => id));
      details.all.push(...payload.data.filter(({ id }) => !known.has(id) && known.add(id)));
    })
    .addCase(GET_FRIENDSHIP.SUCCESS, ({ details }, { payload }) => {
      details.data.friendship = payload.data;
    })
    .addCase(SEND_FRIEND_REQUEST.SUCCESS, ({ details }) => {
      details.data.friendship = { status: 0 };
    })
    .addCase(ACCEPT_FRIEND_REQUEST.SUCCESS, ({ details }) => {
      details.data.friendship = { status: 1 };
    })
    .addCase(clearAllUsers, ({ details }) => {
      Object.assign(details, { all: [], getAllUsersRequest: IDLE });
    });
  for (const { SUCCESS } of ENDINGS) {
    builder.addMatcher(SUCCESS.match, ({ details }) => {
      details.data.friendship = {};
    });
  }
  for (const [{ REQUEST, SUCCESS, FAILURE }, name] of REQUESTS) {
    builder
      .addMatcher(REQUEST.match, ({ details }) => {
        details[name] = { loading: true, error: '' };
      })
      .addMatcher(SUCCESS.match, ({ details }) => {
        details[name] = IDLE;
      })
      .addMatcher(FAILURE.match, ({ details }, { payload }) => {
        details[name] = { loading: false, error: payload.error };
      });
  }
});

export const getViewedUser = ({ users }: WithUsers) => users.details.data;
