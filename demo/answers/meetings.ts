import { json, problem, type Handler } from '../answer.ts';
import type { DemoState, Meeting } from '../state.ts';

type Row = Record<string, unknown> & { id: string; buddyId: number | null; deleted?: boolean };

const FIELDS = [
  ...['name', 'subNameList', 'contentLocation', 'start', 'end', 'ownerId', 'typeId', 'isVirtual'],
  'buddyId',
];

/** Makes or changes the member's meeting. One that was called off never comes back. */
function keep({ meetings }: DemoState, UserId: number, row: Row) {
  const known = meetings.find((one) => one.reference === row.id && one.UserId === UserId);
  if (known?.deleted || (!known && row.deleted)) return;
  const meeting = known ?? ({ id: meetings.length + 1, reference: row.id, UserId } as Meeting);
  if (!known) meetings.push(meeting);
  for (const field of FIELDS) Object.assign(meeting, { [field]: row[field] });
  if (row.deleted) meeting.deleted = true;
}

/** Takes what a device has of an event, and answers what there is. */
export function syncMeetings(state: DemoState, userId: number, event: string, rows: Row[]) {
  for (const row of rows) keep(state, userId, row);
  return state.meetings
    .filter(({ UserId, ownerId }) => UserId === userId && ownerId === event)
    .map(({ reference, id, deleted = false }) => ({ reference, id, deleted }));
}

function withPeople({ accounts }: DemoState, meeting: Meeting) {
  const { buddyId, deleted: _, ...fields } = meeting;
  const person = (userId: number | null) => {
    const found = accounts.find(({ id }) => id === userId);
    return found && { id: found.id, firstName: found.firstName, lastName: found.lastName };
  };
  const buddy = person(buddyId);
  return {
    ...fields,
    User: person(meeting.UserId),
    members: buddy ? [{ ...buddy, AppointmentGroup: { status: meeting.status ?? 0 } }] : [],
  };
}

export const meetingAnswers: Record<string, Handler> = {
  getAcceptedAppointments: ({ user, path }, { acceptedMeetings }) =>
    json(
      (acceptedMeetings[user!.id] ?? []).filter(
        ({ Appointment }) => Appointment.ownerId === path.eventId,
      ),
    ),
  getAppointmentById: ({ user, path }, state) => {
    const meeting = state.meetings.find(({ id }) => id === Number(path.id));
    const isTheirs = meeting && [meeting.UserId, meeting.buddyId].includes(user!.id);
    return isTheirs ? json(withPeople(state, meeting)) : problem(404, 'No such meeting');
  },
};
