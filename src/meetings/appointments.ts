import { toIsoText } from '../app/dates/toIsoText';
import { isEventInstalled } from '../app/selectors';
import { store } from '../app/store';
import { DatabaseManager } from '../content/DatabaseManager';
import { sortBy } from '../platform/objectDatabase/sortBy';
import type { EventDatabase, EventObject } from '../content/schemas';
import { copyOf } from '../platform/objectDatabase/objectDatabase';

export type Appointment = EventObject<'Appointment'>;

/** Those on the device that are not deleted; with both bounds only what lies between them. */
export async function getAllAppointments(from?: string, to?: string): Promise<Appointment[]> {
  const database = await DatabaseManager.getInstance();
  const isBetween = ({ start, end }: Appointment) =>
    !from || !to || (!!start && !!end && start >= from && end <= to);
  return database.objects(
    'Appointment',
    undefined,
    (appointment) => appointment.deleted !== true && isBetween(appointment),
  );
}

/** Those with one user that are still to come, the next one first. */
export async function getComingAppointmentsWith(buddyId: string, now = Date.now()) {
  const database = await DatabaseManager.getInstance();
  const shared = database.objects('Appointment', { buddyId }, ({ deleted }) => deleted !== true);
  const copies = shared.map((one) => ({ ...copyOf(one), start: toIsoText(one.start ?? '') }));
  return sortBy(
    copies.filter(({ start }) => Date.parse(start) > now),
    'start',
  );
}

/** Only events on the device can have meetings there. */
export async function openDatabaseOf(eventId?: string | null) {
  const isHere = !!eventId && isEventInstalled(store.getState(), eventId);
  return isHere ? DatabaseManager.getInstanceByEventId(eventId) : undefined;
}

/** Does nothing for one that has gone meanwhile, as with a sign-out. */
export function updateAppointment(
  database: EventDatabase,
  id: string,
  changes: { pravikId?: string; sentTimestamp?: string | null; calendarEventId?: string },
): void {
  if (!database.object('Appointment', id)) return;
  database.write(() => database.create('Appointment', { id, ...changes }));
}
