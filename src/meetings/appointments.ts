import { store } from '../app/store';
import { getIsAuthenticated } from '../auth/authState';
import { DatabaseManager } from '../content/DatabaseManager';
import type { EventObject } from '../content/schemas';
import { appointmentsApi } from './appointmentsApi';
import { convertPravikAppointmentToRealm } from './convertPravikAppointmentToRealm';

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

export type AcceptedMeeting = ReturnType<typeof convertPravikAppointmentToRealm>;

/** The open event's meetings to which others invited the user; the backend keeps them. */
export async function getAcceptedMeetings(): Promise<AcceptedMeeting[]> {
  if (!getIsAuthenticated(store.getState())) return [];
  const rows = await appointmentsApi.getAcceptedAppointments(DatabaseManager.getCurrentRealmId());
  return rows.map(({ Appointment: appointment, UserId }) => ({
    ...convertPravikAppointmentToRealm(appointment),
    buddyId: String(UserId),
  }));
}
