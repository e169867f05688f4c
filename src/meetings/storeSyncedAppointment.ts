import { store } from '../app/store';
import type { EventDatabase } from '../content/schemas';
import { copyOf } from '../platform/objectDatabase/objectDatabase';
import { followInCalendar, removeItemFromCalendar } from '../reminders/deviceCalendar';
import { removeReminder, addReminder } from '../reminders/reminderActions';
import type { PravikAppointment } from './appointmentsApi';
import { convertPravikAppointmentToRealm } from './convertPravikAppointmentToRealm';

const FIELDS = [
  ...(['pravikId', 'kind', 'start', 'end', 'event', 'title', 'description', 'location'] as const),
  ...(['buddyId', 'invitedBy', 'accepted', 'isVirtual'] as const),
];

type Converted = ReturnType<typeof convertPravikAppointmentToRealm>;

/** Answers whether it brought anything new. Its reminder and calendar entry follow. */
function takeOver(database: EventDatabase, converted: Converted): boolean {
  const known = database.object('Appointment', converted.id);
  const isKnown = (field: (typeof FIELDS)[number]) =>
    converted[field] === undefined || (converted[field] ?? null) === known?.[field];
  if (known && FIELDS.every(isKnown)) return false;
  if (known) store.dispatch(removeReminder(copyOf(known)));
  database.write(() => database.create('Appointment', converted));
  const stored = copyOf(database.object('Appointment', converted.id)!);
  store.dispatch(addReminder(stored));
  void followInCalendar(stored);
  return true;
}

/** Takes over the backend's form of an appointment. Answers whether it brought anything new. */
export const storeSyncedAppointment = (
  database: EventDatabase,
  appointment: PravikAppointment,
  ownId: number | undefined,
): boolean => takeOver(database, convertPravikAppointmentToRealm(appointment, ownId));

/** The same for one that the member has accepted, as its list may not say. */
export const storeAcceptedAppointment = (
  database: EventDatabase,
  appointment: PravikAppointment,
  ownId: number | undefined,
): boolean =>
  takeOver(database, {
    ...convertPravikAppointmentToRealm(appointment, ownId),
    accepted: true,
  });

/** Its reminder and calendar entry go first: afterwards nothing would name them any more. */
export function removeSyncedAppointment(database: EventDatabase, id: string): void {
  const appointment = database.object('Appointment', id);
  if (!appointment) return;
  const removed = copyOf(appointment);
  store.dispatch(removeReminder(removed));
  removeItemFromCalendar(removed).catch(() => undefined);
  database.write(() => database.remove('Appointment', id));
}
