import { createAction, createReducer, type PayloadAction } from '@reduxjs/toolkit';

import { createRequestActions } from '../app/requests/requestActions';
import type {
  VirtualAttendees,
  VirtualChannelInfo,
  VirtualEventSession,
  VirtualEventToken,
  VirtualEventUser,
} from './virtualTypes';

type Loaded<T> = T & { loading: boolean; error: string | null };

type LoadedSession = Loaded<VirtualEventSession> & {
  /** Which of all loads has brought it: answers may overtake each other. */
  order?: number;
  /** What the live channel has said since it was last asked for: an answer may be older. */
  told?: VirtualEventSession;
};

export type VirtualState = {
  /** Content id, or a meeting's reference: whose session the screens and rooms follow. */
  currentId: string | null;
  /** Every session asked for since the sign-in, by the same ids. */
  virtualSessions: Record<string, LoadedSession>;
  virtualToken: Loaded<VirtualEventToken>;
  /** The signed-in user's seat at a round table. */
  virtualCurrentUser: Loaded<Partial<VirtualEventUser>>;
  virtualAttendees: Loaded<VirtualAttendees & { timeslotId?: string }>;
  virtualChannelInfo: Loaded<VirtualChannelInfo>;
};

export type WithVirtual = { virtual: VirtualState };

type Asked = { id: string; clearState?: boolean };
type AskedPage = { timeslotId: string; page: number; limit: number; clearState?: boolean };

export const GET_VIRTUAL_EVENT_SESSION = createRequestActions<
  { id: string; order: number; session: VirtualEventSession },
  Asked
>('GET_VIRTUAL_EVENT_SESSION');
export const GET_VIRTUAL_EVENT_TOKEN =
  createRequestActions<VirtualEventToken>('GET_VIRTUAL_EVENT_TOKEN');
export const GET_VIRTUAL_CHANNEL_INFO = createRequestActions<VirtualChannelInfo>(
  'GET_VIRTUAL_CHANNEL_INFO',
);
export const GET_VIRTUAL_ROOM_ATTENDEES = createRequestActions<
  VirtualAttendees & { timeslotId: string },
  AskedPage
>('GET_VIRTUAL_ROOM_ATTENDEES');
export const REGISTER_VIRTUAL_EVENT_USER = createRequestActions<VirtualEventUser>(
  'REGISTER_VIRTUAL_EVENT_USER',
);
export const UPDATE_VIRTUAL_EVENT_USER = createRequestActions<VirtualEventUser>(
  'UPDATE_VIRTUAL_EVENT_USER',
);
/** Some fields of a session, each of them whole. */
export const updateVirtualSession = createAction<{ id: string; changes: VirtualEventSession }>(
  'UPDATE_CURRENT_VIRTUAL_SESSION',
);
export const resetVirtual = createAction('RESET_VIRTUAL_REDUCER');

const idle = { loading: false, error: null };
const waiting = { loading: true, error: null };

const NO_SESSION: LoadedSession = {
  ...idle,
  id: null,
  status: '',
  mode: '',
  VirtualEventUsers: [],
  activeVideoId: null,
  videoUrls: [],
  audioUrls: [],
  presentationPlaceholderUrl: null,
};

const initialState: VirtualState = {
  currentId: null,
  virtualSessions: {},
  virtualToken: { ...idle, appID: '', virtualEventToken: null },
  virtualCurrentUser: idle,
  virtualAttendees: { ...idle, count: null, rows: [] },
  virtualChannelInfo: {
    ...idle,
    channel_exist: false,
    mode: 0,
    statusCode: 0,
    total: 0,
    users: [],
    broadcasters: [],
    audience: [],
  },
};

/** What a room has gathered ends with it; the sessions stay. */
const withoutRoom = ({ virtualSessions }: VirtualState, currentId: string | null = null) => ({
  ...initialState,
  virtualSessions,
  currentId,
});

function startLoading(state: VirtualState, { payload }: PayloadAction<Asked>): VirtualState {
  const { id, clearState } = payload;
  const { currentId, virtualSessions } = state;
  const known = clearState ? NO_SESSION : (virtualSessions[id] ?? NO_SESSION);
  return {
    ...(id === currentId ? state : withoutRoom(state, id)),
    virtualSessions: { ...virtualSessions, [id]: { ...known, ...waiting, told: undefined } },
  };
}

/** The platform may write an empty list, and an entry of it, as `null`. */
const withUsers = (session: VirtualEventSession): VirtualEventSession =>
  session.VirtualEventUsers === undefined
    ? session
    : { ...session, VirtualEventUsers: (session.VirtualEventUsers ?? []).filter(Boolean) };

/** A user's new row takes the place of the old one. */
function mergeRows(known: VirtualAttendees['rows'], loaded: VirtualAttendees['rows']) {
  return [...new Map([...known, ...loaded].map((row) => [row.userId, row])).values()];
}

/** The own seat, and what the session knows of it. */
function takeUser(state: VirtualState, { payload }: PayloadAction<VirtualEventUser>) {
  Object.assign(state.virtualCurrentUser, payload, idle);
  const session = state.virtualSessions[state.currentId ?? ''];
  const listed = session?.VirtualEventUsers?.find(({ id }) => id === payload.id);
  if (listed) Object.assign(listed, payload);
}

/** Where the state of each room request is kept. */
const ROOM_REQUESTS = [
  [GET_VIRTUAL_EVENT_TOKEN, 'virtualToken'],
  [GET_VIRTUAL_CHANNEL_INFO, 'virtualChannelInfo'],
  [GET_VIRTUAL_ROOM_ATTENDEES, 'virtualAttendees'],
  [REGISTER_VIRTUAL_EVENT_USER, 'virtualCurrentUser'],
  [UPDATE_VIRTUAL_EVENT_USER, 'virtualCurrentUser'],
] as const;

export const virtualReducer = createReducer(initialState, (builder) => {
  builder
    .addCase(GET_VIRTUAL_EVENT_SESSION.REQUEST, startLoading)
    .addCase(GET_VIRTUAL_EVENT_SESSION.SUCCESS, ({ virtualSessions }, { payload }) => {
      const { id, order, session } = payload;
      const known = virtualSessions[id];
      if (order > (known?.order ?? 0)) {
        const told = known?.told;
        virtualSessions[id] = { ...NO_SESSION, ...withUsers(session), ...told, told, order };
      }
    })
    .addCase(GET_VIRTUAL_EVENT_SESSION.FAILURE, ({ virtualSessions }, { payload }) => {
      const { id, error } = payload;
      if (virtualSessions[id]) Object.assign(virtualSessions[id], idle, { error });
    })
    .addCase(updateVirtualSession, ({ virtualSessions }, { payload }) => {
      const known = virtualSessions[payload.id];
      const changes = withUsers(payload.changes);
      if (known) Object.assign(known, changes, { told: { ...known.told, ...changes } });
    })
    .addCase(GET_VIRTUAL_EVENT_TOKEN.SUCCESS, (state, { payload }) => {
      state.virtualToken = { ...payload, ...idle };
    })
    .addCase(GET_VIRTUAL_CHANNEL_INFO.SUCCESS, (state, { payload }) => {
      state.virtualChannelInfo = { ...payload, ...idle };
    })
    .addCase(GET_VIRTUAL_ROOM_ATTENDEES.REQUEST, (state, { payload }) => {
      const { timeslotId, clearState } = payload;
      if (!clearState && timeslotId === state.virtualAttendees.timeslotId) return;
      state.virtualAttendees = { ...initialState.virtualAttendees, timeslotId };
    })
    .addCase(GET_VIRTUAL_ROOM_ATTENDEES.SUCCESS, ({ virtualAttendees }, { payload }) => {
      // Of a room that was left meanwhile.
      if (payload.timeslotId !== virtualAttendees.timeslotId) return;
      const rows = mergeRows(virtualAttendees.rows, payload.rows);
      Object.assign(virtualAttendees, payload, idle, { rows });
    })
    .addCase(REGISTER_VIRTUAL_EVENT_USER.SUCCESS, takeUser)
    .addCase(UPDATE_VIRTUAL_EVENT_USER.SUCCESS, takeUser)
    .addCase(resetVirtual, (state) => withoutRoom(state));
  for (const [{ REQUEST, FAILURE }, part] of ROOM_REQUESTS) {
    builder
      .addMatcher(REQUEST.match, (state) => void Object.assign(state[part], waiting))
      .addMatcher(FAILURE.match, (state, { payload: { error } }) => {
        Object.assign(state[part], idle, { error });
      });
  }
});

/** Of the topmost session's screen; empty while there is none. */
export const getCurrentVirtualSession = ({ virtual }: WithVirtual) =>
  virtual.virtualSessions[virtual.currentId ?? ''] ?? NO_SESSION;

/** By content id, or by a meeting's reference. */
export const getVirtualSessionById = ({ virtual }: WithVirtual, id: string) =>
  virtual.virtualSessions[id] ?? null;
