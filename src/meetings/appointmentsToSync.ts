import { readInstant } from '../app/dates/eventClock';
import type { EventDatabase } from '../content/schemas';
import type { Appointment } from './appointments';
import type { AppointmentToSave } from './appointmentsApi';

export type AppointmentRow = Omit<AppointmentToSave, 'visible'> & {
  objectId: string;
  visible: 1 | false;
};

/** A meeting that the backend has taken with a sync; `isNew`: it did not know it before. */
export type LateSave = { id: string; isNew: boolean };

const toSeconds = (time: string | null) => Math.floor(readInstant(time) / 1000);

/** An appointment as the backend takes it, but for the event's type of appointments. */
export function convertRealmAppointmentToPravik(
  appointment: Appointment,
): Omit<AppointmentToSave, 'typeId'> {
  const { id, title, description, location, buddyId, start, end, isVirtual } = appointment;
  const event = appointment.event ?? '';
  return {
    id,
    objectClass: 'timeslot',
    ownerId: event,
    name: title,
    subNameList: description,
    contentLocation: location,
    visible: 1,
    buddyId: parseInt(buddyId ?? '', 10) || null,
    start: toSeconds(start),
    end: toSeconds(end),
    event,
    eventId: event,
    parentId: id,
    isVirtual,
    ...(appointment.deleted && { deleted: true }),
    ...(appointment.pravikId && { pravikId: appointment.pravikId }),
  };
}

/** The event's type of appointments; the backend takes none without it. */
export function getAppointmentTypeId(database: EventDatabase): string {
  const [type] = database.objects('Type', { singular: 'appointment', target: 'Timeslot' });
  if (!type) throw new Error('The event has no type for appointments.');
  return type.id;
}

type Sent = Pick<Appointment, 'timestamp' | 'sentTimestamp'> &
  Partial<Pick<Appointment, 'accepted' | 'deleted'>>;

/** An accepted meeting has none: whoever changes one takes the acceptance back. */
export const hasUnsentChange = (item: Sent): boolean =>
  !!item.timestamp &&
  item.timestamp !== item.sentTimestamp &&
  (!item.accepted || item.deleted === true);

/** The rest the backend knows better: another device of the member may have moved it since. */
const isToSend = (appointment: Appointment) =>
  hasUnsentChange(appointment) || !appointment.pravikId;

/**
 * What the backend has yet to hear of the member's own appointments; `open` leaves out those that
 * the other one has accepted. A deletion is told until the appointment has gone: nothing takes it
 * back. One without a time would make the backend refuse the rest, too.
 */
export function getAppointmentsToSync(database: EventDatabase) {
  const all = database.objects('Appointment', { invitedBy: null });
  const deleted = all.filter((one) => one.deleted);
  const open = all.filter((one) => !one.deleted && !one.accepted && isToSend(one));
  const typeId = open.length + deleted.length > 0 ? getAppointmentTypeId(database) : '';
  const rowsOf = (appointments: Appointment[]): AppointmentRow[] =>
    appointments
      .map((one) => ({ ...convertRealmAppointmentToPravik(one), typeId, objectId: one.id }))
      .filter(({ start, end }) => Number.isFinite(start) && Number.isFinite(end));
  return { open: rowsOf(open), deleted: rowsOf(deleted) };
}
