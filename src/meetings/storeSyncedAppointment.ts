import { store } from '../app/store';
import type { EventDatabase } from '../content/schemas';
import { cancelReminder, scheduleReminder } from '../news/reminderActions';
import { copyOf } from '../platform/objectDatabase/objectDatabase';
import type { PravikAppointment } from './appointmentsApi';
import { convertPravikAppointmentToRealm } from './convertPravikAppointmentToRealm';

const FIELDS = [
  ...(['pravikId', 'kind', 'start', 'end', 'event', 'title', 'description', 'location'] as const),
  ...(['buddyId', 'accepted', 'isVirtual'] as const),
];

/** Takes over the backend's form of an appointment. Answers whether it brought anything new. */
export function storeSyncedAppointment(
  database: EventDatabase,
  appointment: PravikAppointment,
  ownId: number | undefined,
): boolean {
  const converted = convertPravikAppointmentToRealm(appointment, ownId);
  const known = database.object('Appointment', converted.id);
  const isKnown = (field: (typeof FIELDS)[number]) =>
    (converted[field] ?? known?.[field] ?? null) === known?.[field];
  if (known && FIELDS.every(isKnown)) return false;
  if (known) store.dispatch(cancelReminder(copyOf(known)));
  database.write(() => database.create('Appointment', converted));
  store.dispatch(scheduleReminder(copyOf(database.object('Appointment', converted.id)!)));
  return true;
}

/** Its reminder goes first: afterwards nothing would name it any more. */
export function removeSyncedAppointment(database: EventDatabase, id: string): void {
  const appointment = database.object('Appointment', id);
  if (!appointment) return;
  store.dispatch(cancelReminder(copyOf(appointment)));
  database.write(() => database.remove('Appointment', id));
}
