import { json, problem, type Handler } from '../answer.ts';
import { nameOf } from '../content/people.ts';
import type { DemoState } from '../state.ts';
import { findVirtualSession } from '../society/virtualSessions.ts';

type Fields = Record<string, any>;

const ATTENDEES = 31;
const CAPTIONS = ['Good morning and welcome.', 'We begin with the tide gauges.'];

const none = problem(404, 'There is no such room');

function findUser({ virtualSessions }: DemoState, id: number) {
  for (const session of Object.values(virtualSessions) as Fields[]) {
    const user = session.VirtualEventUsers.find((one: Fields) => one.id === id);
    if (user) return { session, user };
  }
  return undefined;
}

const attendee = (_: unknown, index: number) => {
  const { first, last } = nameOf(2, index);
  return { userId: 7000 + index, firstName: first, lastName: last, companyName: 'Orvane' };
};

export const virtualSessionAnswers: Record<string, Handler> = {
  getVirtualEventSession: ({ path, server }, state) => {
    const session = findVirtualSession(state, path.contentId);
    if (!session) return json({ VirtualEventUsers: [] });
    const reachable = (files: string[] = []) => files.map((file) => new URL(file, server).href);
    const { videoUrls, audioUrls } = session;
    return json({ ...session, videoUrls: reachable(videoUrls), audioUrls: reachable(audioUrls) });
  },
  getVirtualEventSessionByAppointmentReference: ({ path }, { virtualSessions }) =>
    path.reference in virtualSessions ? json(virtualSessions[path.reference]) : none,
  getVirtualChannelInfo: () => json({ channel_exist: false, total: 0 }),
  getVirtualRoomAttendees: ({ query }) => {
    const start = (Number(query.page) - 1) * Number(query.limit);
    const rows = Array.from({ length: ATTENDEES }, attendee);
    return json({ count: ATTENDEES, rows: rows.slice(start, start + Number(query.limit)) });
  },
  getVirtualEventToken: ({ body, user }, state) => {
    const reference = body.sessionId ?? body.appointmentReference;
    const session = findVirtualSession(state, reference);
    if (!session) return none;
    const token = { accessToken: `${reference}-${user!.id}`, VirtualEventSessionId: session.id };
    return json({
      // no account at a video service
      appID: '',
      virtualEventToken: { id: user!.id, UserId: user!.id, role: body.role, ...token },
    });
  },
  removeVirtualEventToken: () => json({}),
  registerVirtualEventUser: ({ body, user }, state) => {
    const session = findVirtualSession(state, body.sessionId);
    if (!session) return none;
    const users: Fields[] = session.VirtualEventUsers;
    const { firstName, lastName } = user!;
    const seat = {
      id: Math.max(session.id * 100, ...users.map(({ id }) => id)) + 1,
      UserId: body.userId,
      VirtualEventSessionId: session.id,
      User: { firstName, lastName },
      role: body.role,
      ...{ isActive: false, isVideoOn: false, isMicrophoneOn: false },
    };
    users.push(seat);
    return json(seat);
  },
  updateVirtualEventUser: ({ path, body }, state) => {
    const found = findUser(state, Number(path.id));
    return found ? json(Object.assign(found.user, body)) : none;
  },
  removeVirtualEventUser: ({ path }, state) => {
    const found = findUser(state, Number(path.id));
    if (!found) return none;
    const { session, user } = found;
    session.VirtualEventUsers = session.VirtualEventUsers.filter((one: Fields) => one !== user);
    return json({});
  },
  getVirtualEventCaptions: ({ path }) =>
    json(
      CAPTIONS.map((text, index) => ({
        id: Number(path.sessionId) * 100 + index,
        text,
        UserId: 6002,
      })),
    ),
};
