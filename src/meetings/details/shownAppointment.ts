import { toIsoText } from '../../app/dates/toIsoText';
import { isSameId, type Id } from '../../app/isSameId';
import type { AppointmentDetails } from './appointmentDetails';

/** A chat's notice may come without one. */
function timeOf(time: Id): string | null {
  const text = time ? toIsoText(time) : '';
  return Number.isNaN(Date.parse(text)) ? null : text;
}

/** A meeting as its header takes it, whether it comes from the device, the backend or a chat. */
export const toHeaderItem = (appointment: AppointmentDetails) => ({
  ...appointment,
  kind: 'Appointment',
  id: appointment.id ?? '',
  name: appointment.title ?? appointment.name ?? '',
  subNameDetail: appointment.description,
  start: timeOf(appointment.start),
  end: timeOf(appointment.end),
  // Its own room is named below.
  params: null,
});

export const getOrganiser = ({ creator, invitedBy }: AppointmentDetails): Id =>
  creator ?? invitedBy;

type Viewer = { eventId: string; ownId: Id };

/** Only the organiser changes it, in its event. */
export function isEditable(appointment: AppointmentDetails, { eventId, ownId }: Viewer): boolean {
  const organiser = getOrganiser(appointment);
  const isOwn = !organiser || isSameId(organiser, ownId);
  const event = appointment.ownerId ?? appointment.event;
  return !!appointment.id && !!eventId && event === eventId && isOwn;
}
