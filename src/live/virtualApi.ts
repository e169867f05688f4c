/*
 * Builds the HTTP calls for live rooms and passes them to the shared request layer. Small builders
 * settle who may ask and how a failure surfaces: forEverybody sets no restriction, callOf demands
 * a signed-in member, and arrange and removal also ask for the raw error. The methods of
 * virtualApi add the paths and bodies. Removals are built apart from being sent, so other code can
 * get the bare call description as well.
 */
import { callApi, callForAnswer, type ApiCall } from '../app/requests/callApi';
import { isGone } from '../app/requests/httpClient';
import { usersApi } from '../profile/usersApi';
import type { VirtualEventCaption } from './captions/captionList';
import type {
  VirtualAttendees,
  VirtualChannelInfo,
  VirtualEventSession,
  VirtualEventToken,
  VirtualEventUser,
} from './virtualTypes';

type Id = number | string;
type Body = Record<string, unknown>;
type InvitedUser = { id: number; email?: string; firstName?: string; lastName?: string };
type Seat = Pick<VirtualEventUser, 'id' | 'VirtualEventSessionId'>;
type Meeting = { appointmentId: Id; eventId: Id };

const SESSIONS = 'api/entities/virtualEventSession';

/**
 * For what can be seen without signing in. It sets no method and relies on the request layer's
 * default.
 */
const forEverybody = <T>(url: string, hideAlert = false) =>
  callForAnswer<T>({ apiConfig: { url }, hideAlert });

const callOf = (method: string, url: string, data?: Body, hideAlert = false): ApiCall => ({
  apiConfig: { method, url, data },
  restrictions: { needsAuthenticatedUser: true },
  hideAlert,
});

/**
 * Takes its parameters from callOf, so the two signatures can't drift apart; T is just the
 * caller's word for the shape of the answer.
 */
const signedIn = <T>(...asked: Parameters<typeof callOf>) => callForAnswer<T>(callOf(...asked));

/** For a meeting's room. Fails with the `HttpError` itself: the next sync repeats what was lost. */
const arrange = (url: string, data: Body) =>
  callApi({ ...callOf('POST', url, data), customErrorHandler: true });

/** Of what the member holds in a room. Fails with the `HttpError` itself. */
const removal = (url: string, data?: Body): ApiCall => ({
  apiConfig: { method: 'DELETE', url, data, keepalive: true },
  restrictions: { needsAuthenticatedUser: true },
  hideAlert: true,
  customErrorHandler: true,
});

/**
 * Only describes the call; removeVirtualEventUser below is what sends it. The seat's id goes into
 * both the path and the body, next to the session it belongs to.
 */
export const removalOfSeat = ({ id, VirtualEventSessionId }: Seat) =>
  removal(`api/entities/virtualEventUser/${id}`, {
    id,
    virtualEventSessionId: VirtualEventSessionId,
  });
export const removalOfToken = (id: Id) => removal(`api/entities/virtualEventToken/${id}`);

/**
 * The default for email steps in only when the field is undefined, so the body then carries an
 * empty string instead of lacking the key.
 */
const invite = (
  { appointmentId, eventId }: Meeting,
  role: string,
  // Who is no contact keeps the address to themselves.
  { id, email = '', firstName, lastName }: InvitedUser,
) =>
  arrange('api/entities/invites/appointments', {
    eventId,
    appointmentId,
    role,
    user: { id, email, firstName, lastName },
  });

/** The live rooms of sessions (named by their content id) and of meetings. */
export const virtualApi = {
  getVirtualEventSession: (contentId: string, hideAlert?: boolean) =>
    forEverybody<VirtualEventSession>(`${SESSIONS}/session/${contentId}`, hideAlert),
  // Unlike the lookup by content id, this one needs a signed-in member. The undefined fills the
  // place of the body, so that hideAlert lands in the fourth parameter.
  getVirtualEventSessionByAppointmentReference: (reference: string, hideAlert?: boolean) => {
    const url = `${SESSIONS}/appointment/reference/${reference}`;
    return signedIn<VirtualEventSession>('GET', url, undefined, hideAlert);
  },
  /** Who is let into a meeting's room; null without a room. */
  async getMeetingUsers(reference: string): Promise<VirtualEventUser[] | null> {
    try {
      // Written out instead of using signedIn, because the catch below needs the original error to
      // tell a missing room from other failures. A 404 is a normal answer here, hence
      // expectedStatus.
      const { id, VirtualEventUsers = [] } = await callForAnswer<VirtualEventSession>({
        apiConfig: { url: `${SESSIONS}/appointment/reference/${reference}` },
        restrictions: { needsAuthenticatedUser: true },
        hideAlert: true,
        customErrorHandler: true,
        expectedStatus: 404,
      });
      // An answer without an id also counts as no room. A room that lists no users gives an empty
      // array, so callers can tell the two apart.
      return id ? VirtualEventUsers : null;
    } catch (error) {
      if (isGone(error)) return null;
      // Anything else, such as a lost connection, must not pass for a meeting without a room.
      throw error;
    }
  },
  /** `sessionId` is the session's own number. */
  getVirtualEventCaptions: (sessionId: number) =>
    forEverybody<VirtualEventCaption[]>(
      `api/entities/VirtualEventCaption/VirtualEventSession/${sessionId}`,
      true,
    ),
  getVirtualChannelInfo: (contentId: string) =>
    signedIn<VirtualChannelInfo>('GET', `${SESSIONS}/session/${contentId}/querySessionInfo`),
  getVirtualEventToken: (data: Body, hideAlert?: boolean) =>
    signedIn<VirtualEventToken>('POST', 'api/entities/virtualEventToken', data, hideAlert),
  // Page 2 with a limit of 12 for timeslot 7 ends in attendees/7?limit=12&page=2&offset=5.
  // Failures raise no alert.
  getVirtualRoomAttendees: (asked: { timeslotId: string; page: number; limit: number }) =>
    signedIn<VirtualAttendees>(
      'GET',
      `${SESSIONS}/attendees/${asked.timeslotId}?limit=${asked.limit}&page=${asked.page}&offset=5`,
      undefined,
      true,
    ),
  registerVirtualEventUser: (data: Body) =>
    signedIn<VirtualEventUser>('POST', 'api/entities/virtualEventUser', data, true),
  // The id is taken out for the path, and the body holds just the remaining fields, so a caller
  // can send only what changes.
  updateVirtualEventUser: ({ id, ...changes }: { id: number } & Partial<VirtualEventUser>) =>
    signedIn<VirtualEventUser>('PUT', `api/entities/virtualEventUser/${id}`, changes, true),
  removeVirtualEventUser: (seat: Seat) => callApi(removalOfSeat(seat)),
  removeVirtualEventToken: (id: Id) => callApi(removalOfToken(id)),
  createVirtualSession: ({ title, appointmentId }: { title: string; appointmentId: Id }) =>
    arrange(`${SESSIONS}/appointment`, {
      objectTitle: title,
      roomType: 'virtual',
      appointmentId,
    }),
  /** Invites both sides of a meeting to its room. */
  async addVirtualEventUsers({
    currentUser,
    participantId,
    ...meeting
  }: Meeting & { currentUser: InvitedUser; participantId: Id }): Promise<void> {
    // The steps run one after the other, and a failure rejects at once and skips the rest. If the
    // participant can't be loaded, the host has already been invited.
    await invite(meeting, 'virtualRoomHost', currentUser);
    // The caller knows only the participant's id, while the invitation also carries name and
    // email.
    const participant = await usersApi.getUser({ id: participantId });
    await invite(meeting, 'virtualRoomParticipant', participant);
  },
};
