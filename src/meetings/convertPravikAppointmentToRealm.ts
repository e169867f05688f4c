/*
 * Lays the device's field names over a backend appointment: the backend's fields are spread first,
 * so the later `id` replaces the backend's own, which lives on as `pravikId`. With `ownId` given,
 * `partiesOf` adds whom the meeting is with; without it `buddyId` and `invitedBy` are not set here
 * at all, not even to null.
 */
import { toIsoText } from '../app/dates/toIsoText';
import { isSameId } from '../app/isSameId';
import { getAppointmentDuration } from '../app/texts/texts';
import { APPOINTMENT_PARTICIPANT_STATUS } from './participantStatus';
import type { PravikAppointment } from './appointmentsApi';

type Parties = { buddyId: string | null; invitedBy?: string };

function partiesOf({ UserId, members }: PravikAppointment, ownId: number | string): Parties {
  if (!isSameId(UserId, ownId)) return { buddyId: String(UserId), invitedBy: String(UserId) };
  // Only the first member counts as the buddy; a meeting of one's own without members gets null
  // and no `invitedBy`.
  const [buddy] = members ?? [];
  return { buddyId: buddy ? String(buddy.id) : null };
}

/** An appointment of the backend as the event's database takes it. */
export function convertPravikAppointmentToRealm(
  appointment: PravikAppointment,
  ownId?: number | string,
) {
  const times = { start: toIsoText(appointment.start), end: toIsoText(appointment.end) };
  const status = appointment.members?.[0]?.AppointmentGroup?.status;
  return {
    ...appointment,
    ...times,
    ...(ownId === undefined ? {} : partiesOf(appointment, ownId)),
    title: appointment.title || appointment.name || '',
    location: appointment.contentLocation,
    description: appointment.subNameList,
    id: appointment.reference,
    pravikId: String(appointment.id),
    kind: 'Appointment',
    event: appointment.ownerId,
    duration: appointment.duration || getAppointmentDuration(times),
    accepted: status === APPOINTMENT_PARTICIPANT_STATUS.ACCEPTED,
  };
}
