import { runRequest } from '../app/requests/runRequest';
import type { AppThunk } from '../app/store';
import { virtualApi } from './virtualApi';
import {
  GET_VIRTUAL_CHANNEL_INFO,
  GET_VIRTUAL_EVENT_SESSION,
  GET_VIRTUAL_EVENT_TOKEN,
  GET_VIRTUAL_ROOM_ATTENDEES,
  REGISTER_VIRTUAL_EVENT_USER,
  resetVirtual,
  UPDATE_VIRTUAL_EVENT_USER,
  updateVirtualSession,
} from './virtualState';
import type { VirtualEventSession, VirtualEventUser } from './virtualTypes';

type Body = Record<string, unknown>;
type Done = AppThunk<Promise<unknown>>;

type LoadOptions = {
  clearState?: boolean;
  /** Nobody asked for it: offline it fails without a word. */
  hideAlert?: boolean;
};

let loads = 0;

const loadSession = (
  id: string,
  { clearState, hideAlert }: LoadOptions,
  ask: (id: string, hideAlert?: boolean) => Promise<VirtualEventSession>,
) =>
  runRequest(
    GET_VIRTUAL_EVENT_SESSION,
    async () => {
      const order = ++loads;
      return { id, order, session: await ask(id, hideAlert) };
    },
    { start: { id, clearState } },
  );

/** Loads the session of a timeslot or programme element, which becomes the current one. */
export const getVirtualEventSession = (contentId: string, options: LoadOptions = {}): Done =>
  loadSession(contentId, options, virtualApi.getVirtualEventSession);

/** The same for a meeting. */
export const getVirtualEventSessionByAppointmentReference = (
  reference: string,
  options: LoadOptions = {},
): Done => loadSession(reference, options, virtualApi.getVirtualEventSessionByAppointmentReference);

export const getVirtualEventToken = (body: Body): Done =>
  runRequest(GET_VIRTUAL_EVENT_TOKEN, () => virtualApi.getVirtualEventToken(body));

export const getVirtualChannelInfo = (contentId: string): Done =>
  runRequest(GET_VIRTUAL_CHANNEL_INFO, () => virtualApi.getVirtualChannelInfo(contentId));

export const getVirtualRoomAttendees = ({
  clearState,
  ...page
}: {
  timeslotId: string;
  page: number;
  limit: number;
  clearState?: boolean;
}): Done =>
  runRequest(
    GET_VIRTUAL_ROOM_ATTENDEES,
    async () => ({
      ...(await virtualApi.getVirtualRoomAttendees(page)),
      timeslotId: page.timeslotId,
    }),
    { start: { ...page, clearState } },
  );

export const updateVirtualEventUser = (changes: { id: number } & Partial<VirtualEventUser>): Done =>
  runRequest(UPDATE_VIRTUAL_EVENT_USER, () => virtualApi.updateVirtualEventUser(changes));

/** Takes a seat at a round table. */
export const registerVirtualEventUser = (
  body: Body,
): AppThunk<Promise<VirtualEventUser | undefined>> =>
  runRequest(REGISTER_VIRTUAL_EVENT_USER, () => virtualApi.registerVirtualEventUser(body));

/** What the live channel says about a session, in one of two forms. */
export type SessionMessage = {
  objectId?: string;
  virtualEventSession?: VirtualEventSession;
  newState?: { virtualEventSession?: { data?: VirtualEventSession } };
} | null;

/** `id` names the session that the message is about. */
export const updateCurrentVirtualSession =
  (message: SessionMessage | undefined, id?: string): AppThunk =>
  (dispatch, getState) => {
    const changes = message?.newState
      ? message.newState.virtualEventSession?.data
      : message?.virtualEventSession;
    const about = id ?? getState().virtual.currentId;
    if (changes && about) dispatch(updateVirtualSession({ id: about, changes }));
  };

/** For a screen that closes: another session's screen may have taken over by then. */
export const resetVirtualReducer =
  (id?: string): AppThunk =>
  (dispatch, getState) => {
    if (!id || getState().virtual.currentId === id) dispatch(resetVirtual());
  };
