import type { Moment } from 'moment-timezone';

import { OBJECT_KIND } from '../../app/constants';
import type { EventClock } from '../../app/dates/eventClock';
import { anHourAfter, startOfDay, toInstant, toWallTime } from '../../app/dates/wallTimes';
import { isSameId, type Id } from '../../app/isSameId';
import type { BackendUser } from '../../components/people/UserListItem';
import type { AppointmentDetails } from '../details/appointmentDetails';
import type { AppointmentRecord } from '../saveAppointment';

export type FormValues = {
  id: string;
  title: string;
  start: Moment;
  end: Moment;
  attendee?: BackendUser;
  location: string;
  description: string;
  isVirtual: boolean;
  /** By which the times were shown and chosen: another one must not move the meeting. */
  clock: EventClock;
};

/** A meeting with oneself has no attendee. */
export const getOther = (people: readonly BackendUser[], ownId: Id) =>
  people.find(({ id }) => !isSameId(id, ownId));

const newId = () => `ap-${Date.now()}-${Math.random().toString(36).slice(2, 10)}`;

type Given = {
  appointment?: AppointmentDetails;
  participant?: BackendUser;
  /** Of the event, as text. */
  firstDay?: string;
  ownId: Id;
  clock: EventClock;
};

/** The event's first day, or the next half hour once that has begun. */
function getProposedStart(clock: EventClock, firstDay?: string): Moment {
  const now = toWallTime(Date.now(), clock);
  const first = firstDay && startOfDay(firstDay);
  if (first && first.isAfter(now)) return first;
  return now
    .clone()
    .startOf('hour')
    .add(now.minute() < 30 ? 30 : 60, 'minutes');
}

export function openingValues(given: Given): FormValues {
  const { appointment, participant, firstDay, ownId, clock } = given;
  const times = { ...appointment, kind: OBJECT_KIND.APPOINTMENT };
  const [start, end] = [clock.instantOf(times), clock.instantOf(times, 'end')];
  const first = start ? toWallTime(start, clock) : getProposedStart(clock, firstDay);
  // Without a network a meeting's people don't come: who is invited stays so.
  const guest = appointment?.buddyId ? { id: Number(appointment.buddyId) } : participant;
  const people = appointment?.participants ?? (guest ? [guest] : []);
  return {
    id: appointment?.id ?? newId(),
    title: appointment?.title ?? '',
    start: first,
    end: end ? toWallTime(end, clock) : anHourAfter(first),
    attendee: getOther(people, ownId),
    location: appointment?.location ?? '',
    description: appointment?.description ?? '',
    isVirtual: appointment?.isVirtual ?? false,
    clock,
  };
}

export function toRecord({
  attendee,
  start,
  end,
  clock,
  ...values
}: FormValues): AppointmentRecord {
  const toText = (wallTime: Moment) => new Date(toInstant(wallTime, clock)).toISOString();
  const buddyId = attendee ? String(attendee.id) : null;
  return { ...values, start: toText(start), end: toText(end), buddyId };
}

/** Nobody can come to it any more. */
export const isInvitationToThePast = ({ attendee, start, clock }: FormValues): boolean =>
  !!attendee && toInstant(start, clock) < Date.now();
