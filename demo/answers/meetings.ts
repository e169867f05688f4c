/*
 * Keeps the meetings between two members in state.meetings and answers the requests about them.
 * Saving and syncing both go through keep, which creates or changes a row and tells the invited
 * member through tell; accepting or declining sets the status and tells the owner in return.
 * Cancelling only sets a flag, so the row stays and later syncs can still report it. Rooms lie in
 * state.virtualSessions under the meeting's reference, and addVirtualEventUser answers 404 until
 * there is one.
 */
import { done, json, problem, type Asked, type Handler } from '../answer.ts';
import { personOf } from './chat.ts';
import { findUser } from '../society/attendees.ts';
import type { DemoState, Meeting } from '../state.ts';

type Fields = Record<string, any>;
type Row = Record<string, unknown> & { id: string; buddyId: number | null; deleted?: boolean };

/**
 * The fields that keep copies from a device's row. The id, reference, UserId, status and deleted
 * flag are left out, so this copy cannot overwrite them.
 */
const FIELDS = [
  ...['name', 'subNameList', 'contentLocation', 'start', 'end', 'ownerId', 'typeId', 'isVirtual'],
  'buddyId',
];

const none = problem(404, 'No such meeting');

/** What the notification centre of the other one says. */
function tell(state: DemoState, meeting: Meeting, from: number, to: number | null, text: string) {
  const sender = state.accounts.find(({ id }) => id === from);
  // Without a receiver (null for a meeting with nobody invited) or a known sender, nothing is
  // written.
  if (!to || !sender) return;
  const all = Object.values(state.notifications).flat();
  // Ids run over the lists of all users together: with 3 and 7 in two lists the next is 8. The 0
  // makes the first one 1 when there are no entries.
  const id = 1 + Math.max(0, ...all.map((entry) => Number(entry.id)));
  const now = new Date().toISOString();
  const title = `${sender.firstName} ${sender.lastName}`;
  const params = { appointmentId: meeting.id };
  const entry = { id, type: 'appointment', title, subtitle: text, read: false, params };
  (state.notifications[to] ??= []).push({ ...entry, createdAt: now, updatedAt: now });
}

/** Makes or changes the member's meeting. One that was called off never comes back. */
function keep(state: DemoState, UserId: number, row: Row): Meeting | undefined {
  const { meetings } = state;
  // The reference alone does not identify a meeting. The same reference sent by two members gives
  // two rows.
  const known = meetings.find((one) => one.reference === row.id && one.UserId === UserId);
  // A meeting that was called off is returned unchanged, whatever the row says. A row that is
  // already deleted and was never known is not stored, and the caller gets undefined.
  if (known?.deleted || (!known && row.deleted)) return known;
  // Cancelled meetings stay in the array, so its length gives the next number: after four rows
  // comes id 5.
  const meeting = known ?? ({ id: meetings.length + 1, reference: row.id, UserId } as Meeting);
  if (!known) meetings.push(meeting);
  // Has to be worked out before the loop below overwrites buddyId. The same buddy keeps the status
  // and hears nothing; a new meeting or another buddy starts again at status 0 with a
  // notification.
  const isInvited = !!known && known.buddyId === row.buddyId;
  // The row counts as the whole meeting: a field it lacks becomes undefined instead of keeping its
  // old value.
  for (const field of FIELDS) Object.assign(meeting, { [field]: row[field] });
  if (!isInvited) {
    meeting.status = 0;
    tell(state, meeting, UserId, row.buddyId, 'Scheduled an appointment');
  }
  if (row.deleted) meeting.deleted = true;
  return meeting;
}

/** Takes what a device has of an event, and answers what there is. */
export function syncMeetings(state: DemoState, userId: number, event: string, rows: Row[]) {
  // All rows are stored before the list is read, so the answer holds what was just sent as well as
  // what other devices sent earlier. Cancelled meetings are in it too, with deleted set to true.
  for (const row of rows) keep(state, userId, row);
  return state.meetings
    .filter(({ UserId, ownerId }) => UserId === userId && ownerId === event)
    .map(({ reference, id, deleted = false }) => ({ reference, id, deleted }));
}

/**
 * Takes out the invited member, the status and the deleted flag; the handlers add what the reader
 * may need in another shape.
 */
function fieldsOf({ buddyId: _, status: __, deleted: ___, ...fields }: Meeting) {
  return fields;
}

function withPeople(state: DemoState, meeting: Meeting) {
  const person = (userId: number | null) => {
    const found = findUser(state, userId ?? 0);
    // Passes a missing user on as it is, so personOf is not called without one. A meeting whose
    // buddy is not found then gets an empty members list.
    return found && personOf(found);
  };
  const buddy = person(meeting.buddyId);
  return {
    ...fieldsOf(meeting),
    User: person(meeting.UserId),
    members: buddy ? [{ ...buddy, AppointmentGroup: { status: meeting.status ?? 0 } }] : [],
  };
}

/** Others than the two don't even hear that it exists. */
const find = ({ user }: Asked, state: DemoState, test: (meeting: Meeting) => boolean) =>
  state.meetings.find((one) => test(one) && [one.UserId, one.buddyId].includes(user!.id));

/**
 * Builds the handler for one of the two replies, 1 for accepted and 2 for declined. The meeting is
 * changed in place before its owner is told.
 */
const answerWith =
  (status: 1 | 2, text: string): Handler =>
  (asked, state) => {
    const { appointmentPravikId, eventId } = asked.body;
    const meeting = find(asked, state, ({ id }) => id === Number(appointmentPravikId));
    // The owner passes find as well, so this check is what limits replies to the invited member.
    // The event must match too: an id from another event gets the same 404 as an unknown one.
    const isInvited = meeting?.buddyId === asked.user!.id && meeting.ownerId === eventId;
    if (!meeting || !isInvited || meeting.deleted) return none;
    meeting.status = status;
    tell(state, meeting, asked.user!.id, meeting.UserId, text);
    return done;
  };

/** Its room, named by the reference like the meeting. */
function roomOf({ virtualSessions, meetings }: DemoState, appointmentId: number) {
  // Goes from the id to the reference and from there to the room. The result is undefined both for
  // an unknown meeting and for one whose room was not opened yet.
  const reference = meetings.find(({ id }) => id === appointmentId)?.reference;
  return reference === undefined ? undefined : (virtualSessions[reference] as Fields | undefined);
}

export const meetingAnswers: Record<string, Handler> = {
  // Lists the invited member's side only: meetings they arranged themselves are not in it, and
  // UserId names the other person.
  getAcceptedAppointments: ({ user, path }, { meetings }) =>
    json(
      meetings
        .filter(({ buddyId, status }) => buddyId === user!.id && status === 1)
        .filter(({ ownerId, deleted }) => ownerId === path.eventId && !deleted)
        .map((meeting) => ({ UserId: meeting.UserId, Appointment: fieldsOf(meeting) })),
    ),
  getAppointmentById: (asked, state) => {
    const meeting = find(asked, state, ({ id }) => id === Number(asked.path.id));
    return meeting ? json(withPeople(state, meeting)) : none;
  },
  getAppointmentByReference: (asked, state) => {
    const meeting = find(asked, state, ({ reference }) => reference === asked.path.reference);
    return meeting ? json(withPeople(state, meeting)) : none;
  },
  saveAppointment: ({ user, body }, state) => {
    const meeting = keep(state, user!.id, body as Row);
    // Covers three cases: a meeting cancelled earlier, a new row that arrives deleted, and a save
    // that itself cancels the meeting.
    if (!meeting || meeting.deleted) return problem(410, 'This meeting was called off');
    const { buddyId } = meeting;
    return json({ ...fieldsOf(meeting), ...(buddyId && { member: { UserId: buddyId } }) });
  },
  cancelAppointment: ({ user, path }, { meetings }) => {
    // Looks for the owner's own row instead of using find, so the invited member gets a 404 here.
    // Cancelling twice succeeds both times.
    const meeting = meetings.find(
      ({ reference, UserId }) => reference === path.reference && UserId === user!.id,
    );
    if (!meeting) return none;
    meeting.deleted = true;
    return done;
  },
  acceptAppointment: answerWith(1, 'Accepted the appointment'),
  declineAppointment: answerWith(2, 'Declined the appointment'),
  createVirtualSession: (asked, state) => {
    const { appointmentId } = asked.body;
    const meeting = find(asked, state, ({ id }) => id === appointmentId);
    if (!meeting) return none;
    const { reference } = meeting;
    const room = { status: '', roomType: 'virtual', VirtualEventUsers: [] };
    const id = 9000 + meeting.id;
    // An existing room is kept with the people in it, so both members can ask for it in either
    // order. Meeting 5 gets room 9005.
    state.virtualSessions[reference] ??= { id, Appointment: { reference }, ...room };
    return done;
  },
  addVirtualEventUser: ({ body }, state) => {
    const room = roomOf(state, body.appointmentId);
    if (!room) return none;
    const { id: UserId, firstName, lastName } = body.user;
    const known: Fields[] = room.VirtualEventUsers;
    const others = known.filter((one) => one.UserId !== UserId);
    // Numbers follow the room: in room 9005 the first seat is 90051, the next 90052. The old seat
    // of someone who returns still counts here, so their new number is above those in use.
    const id = Math.max(room.id * 10, ...known.map((one) => one.id)) + 1;
    const seat = { id, UserId, VirtualEventSessionId: room.id };
    const person = { role: body.role, User: { firstName, lastName } };
    const switches = { isVideoOn: false, isMicrophoneOn: false };
    // Somebody who comes back replaces their old seat, moves to the end and starts with camera and
    // microphone off.
    room.VirtualEventUsers = [...others, { ...seat, ...person, ...switches }];
    return done;
  },
};
