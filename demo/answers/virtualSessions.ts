/*
 * Answers the requests about virtual sessions: their data, the people in a room, the video
 * channel, the tokens to join it and the captions. A session is looked up by findVirtualSession,
 * from a content id or an appointment's reference. getVirtualEventToken adds a token to the state
 * and removeVirtualEventToken takes it out again; the other handlers only put together what is
 * there.
 */
import { json, problem, type Handler } from '../answer.ts';
import { nameOf } from '../content/people.ts';
import { COLORS, findUser } from '../society/attendees.ts';
import { captionsOf } from '../society/captions.ts';
import { attendeesOf, createVideoToken } from '../society/videoTokens.ts';
import { publicProfileOf } from './people.ts';
import { findVirtualSession } from '../society/virtualSessions.ts';

const ATTENDEES = 31;

/**
 * One answer shared by the handlers below, which is possible because it holds nothing about the
 * request.
 */
const none = problem(404, 'There is no such room');

/**
 * Invented people who fill a room. Everything follows from the index, so a person keeps the same
 * id on every page; the colours start again when the list is used up.
 */
const attendee = (_: unknown, index: number) => {
  const { first, last } = nameOf(2, index);
  const color = COLORS[index % COLORS.length];
  return { userId: 7000 + index, firstName: first, lastName: last, companyName: 'Orvane', color };
};

export const virtualSessionAnswers: Record<string, Handler> = {
  getVirtualEventSession: ({ path, server }, state) => {
    const session = findVirtualSession(state, path.contentId);
    // Content without a session gets an empty list of users and not a 404.
    if (!session) return json({ VirtualEventUsers: [] });
    // A path such as "/a.mp4" gets the server's address in front, while a full URL stays as it is.
    // A session without files gets an empty list.
    const reachable = (files: string[] = []) => files.map((file) => new URL(file, server).href);
    const { videoUrls, audioUrls } = session;
    return json({ ...session, videoUrls: reachable(videoUrls), audioUrls: reachable(audioUrls) });
  },
  getVirtualEventSessionByAppointmentReference: ({ path }, { virtualSessions }) =>
    path.reference in virtualSessions ? json(virtualSessions[path.reference]) : none,
  getVirtualChannelInfo: ({ path }, { videoChannels }) => {
    // A channel that nobody has joined is answered as not existing, with a total of 0.
    const members = videoChannels[path.contentId] ?? [];
    const uids = (sends: boolean) =>
      members.filter((one) => one.sends === sends).map(({ uid }) => uid);
    return json({
      channel_exist: members.length > 0,
      total: members.length,
      broadcasters: uids(true),
      audience: uids(false),
    });
  },
  getVirtualRoomAttendees: ({ path, query, server }, state) => {
    // Pages count from 1: page 2 with a limit of 10 starts at row 10 and ends before row 20.
    const start = (Number(query.page) - 1) * Number(query.limit);
    // An id for which no user is found is left out, since flatMap drops the empty list.
    const present = attendeesOf(state, path.contentId).flatMap((id) => {
      const member = findUser(state, id, server);
      return member ? [{ ...publicProfileOf(state, member), userId: id }] : [];
    });
    const rows = [...present, ...Array.from({ length: ATTENDEES }, attendee)];
    // The count is that of all rows before the cut, so the app can tell how many pages there are.
    return json({ count: rows.length, rows: rows.slice(start, start + Number(query.limit)) });
  },
  getVirtualEventToken: ({ body, user }, state) => {
    // The app names either a session or an appointment; whichever it is also becomes the channel's
    // id.
    const reference = body.sessionId ?? body.appointmentReference;
    const session = findVirtualSession(state, reference);
    if (!session) return none;
    const uid = user!.id;
    const { id, accessToken } = createVideoToken(state, {
      channelId: reference,
      uid,
      isAttendee: true,
    });
    return json({
      appID: 'demo-society',
      virtualEventToken: {
        ...{ id, accessToken, UserId: uid, role: body.role },
        VirtualEventSessionId: session.id,
      },
    });
  },
  removeVirtualEventToken: ({ path }, state) => {
    // Path values are text and token ids are numbers. An id that is already gone changes nothing
    // and still gets the same answer.
    state.videoTokens = state.videoTokens.filter(({ id }) => id !== Number(path.id));
    return json({});
  },
  getVirtualEventCaptions: ({ path }, state) => json(captionsOf(state, Number(path.sessionId))),
};
