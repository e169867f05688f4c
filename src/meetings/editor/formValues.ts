import type { Moment } from 'moment-timezone';

import type { BackendUser } from '../../components/people/UserListItem';
import type { AppointmentDetails } from '../details/appointmentDetails';
import type { AppointmentRecord } from '../saveAppointment';
import { anHourAfter, getFirstDay, toInstant, toWallTime } from './wallTimes';

export type FormValues = {
  id: string;
  title: string;
  start: Moment;
  end: Moment;
  attendee?: BackendUser;
  location: string;
  description: string;
  isVirtual: boolean;
};

type Id = number | string | null | undefined;

const isSame = (one: Id, other: Id) => String(one) === String(other);

/** A meeting with oneself has no attendee. */
export const getOther = (people: readonly BackendUser[], ownId: Id) =>
  people.find(({ id }) => !isSame(id, ownId));

const newId = () => `ap-${Date.now()}-${Math.random().toString(36).slice(2, 10)}`;

type Given = {
  appointment?: AppointmentDetails;
  participant?: BackendUser;
  event?: { start?: string; end?: string } | null;
  ownId: Id;
};

export function openingValues({ appointment, participant, event, ownId }: Given): FormValues {
  const { start, end } = appointment ?? {};
  const first = start ? toWallTime(start) : getFirstDay(event);
  const people = appointment?.participants ?? (participant ? [participant] : []);
  return {
    id: appointment?.id ?? newId(),
    title: appointment?.title ?? '',
    start: first,
    end: end ? toWallTime(end) : anHourAfter(first),
    attendee: getOther(people, ownId),
    location: appointment?.location ?? '',
    description: appointment?.description ?? '',
    isVirtual: appointment?.isVirtual ?? false,
  };
}

export const toRecord = ({ attendee, start, end, ...values }: FormValues): AppointmentRecord => ({
  ...values,
  start: toInstant(start),
  end: toInstant(end),
  buddyId: attendee ? String(attendee.id) : null,
});
