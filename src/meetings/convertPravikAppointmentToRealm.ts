import { toIsoText } from '../app/dates/toIsoText';
import { getAppointmentDuration } from '../app/texts/texts';
import { APPOINTMENT_PARTICIPANT_STATUS } from './appointmentStates';
import type { PravikAppointment } from './appointmentsApi';

function otherParty(
  { UserId, members }: PravikAppointment,
  ownId: number | string,
): { buddyId?: string } {
  const other = String(UserId) === String(ownId) ? members?.[0]?.id : UserId;
  return other === undefined ? {} : { buddyId: String(other) };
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
    ...(ownId === undefined ? {} : otherParty(appointment, ownId)),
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
