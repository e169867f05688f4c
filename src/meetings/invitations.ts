import { store } from '../app/store';
import { getCurrentUser, getIsAuthenticated } from '../auth/authState';
import { rememberMember } from '../auth/awaitedAnswers';
import { DatabaseManager } from '../content/DatabaseManager';
import { appointmentsApi } from './appointmentsApi';
import { removeSyncedAppointment, storeAcceptedAppointment } from './storeSyncedAppointment';

let answeredAt = 0;

/** To call when the member has answered an invitation: lists asked for before are out of date. */
export function noteAnswer(): void {
  answeredAt = Date.now();
}

/**
 * Brings the open event's meetings to which others invited the member up to date: the personal sync
 * only knows the member's own. Answers whether anything changed.
 */
export async function receiveAcceptedMeetings(): Promise<boolean> {
  if (!getIsAuthenticated(store.getState())) return false;
  const isWanted = rememberMember();
  const askedAt = Date.now();
  const eventId = DatabaseManager.getCurrentRealmId();
  const database = await DatabaseManager.getInstance();
  const rows = await appointmentsApi.getAcceptedAppointments(eventId);
  if (!isWanted() || answeredAt >= askedAt) return false;
  const accepted = rows.map((row) => row.Appointment).filter(({ ownerId }) => ownerId === eventId);
  const known = new Set(accepted.map(({ reference }) => reference));
  const gone = database.objects(
    'Appointment',
    undefined,
    ({ id, invitedBy }) => !!invitedBy && !known.has(id),
  );
  for (const { id } of gone) removeSyncedAppointment(database, id);
  const ownId = getCurrentUser(store.getState()).id;
  const changed = accepted.filter((one) => storeAcceptedAppointment(database, one, ownId));
  await database.saved();
  return gone.length + changed.length > 0;
}
