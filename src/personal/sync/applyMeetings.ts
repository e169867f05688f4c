import type { EventDatabase } from '../../content/schemas';
import { appointmentsApi } from '../../meetings/appointmentsApi';
import {
  removeSyncedAppointment,
  storeSyncedAppointment,
} from '../../meetings/storeSyncedAppointment';
import { isChangedSince, listOf } from './applyAnswer';
import type { SyncAllResponse } from './personalApi';
import type { SyncAllRequest } from './syncRequest';

type Answered = {
  database: EventDatabase;
  request: SyncAllRequest;
  answer: SyncAllResponse;
  readAt: number;
  ownId: number | undefined;
  /** Whether the answer still counts: the meetings take requests of their own. */
  isWanted: () => boolean;
};

/** Removes what the backend no longer has, and answers the ids of what it has. */
function removeGone({ database, request, answer, readAt }: Answered): number[] {
  const entries = listOf(answer.appointments);
  if (!entries.length) return [];
  const live = entries.filter(({ deleted }) => deleted !== true);
  const kept = new Set(live.map(({ reference }) => reference));
  const gone = entries.filter(({ deleted }) => deleted === true);
  const ids = [...request.appointments.map(({ id }) => id), ...gone.map((one) => one.reference)];
  for (const id of new Set(ids)) {
    const isChanged = isChangedSince(database.object('Appointment', id), readAt);
    if (!kept.has(id) && !isChanged) removeSyncedAppointment(database, id);
  }
  return live.map(({ id }) => id);
}

/** One that can't be fetched keeps back no other; the sync fails once they are stored. */
export async function applyMeetings(answered: Answered): Promise<boolean> {
  const { database, readAt, ownId, isWanted } = answered;
  const before = database.objects('Appointment').length;
  const ids = removeGone(answered);
  let hasChanges = database.objects('Appointment').length !== before;
  const fetched = await Promise.allSettled(
    ids.map((appointmentId) => appointmentsApi.getAppointmentById({ appointmentId })),
  );
  for (const result of fetched) {
    if (result.status === 'rejected' || !isWanted()) continue;
    const local = database.object('Appointment', result.value.reference);
    // Deleted here: the backend hears of it with the next sync.
    if (local?.deleted || isChangedSince(local, readAt)) continue;
    if (storeSyncedAppointment(database, result.value, ownId)) hasChanges = true;
  }
  const failure = fetched.find((result) => result.status === 'rejected');
  if (failure && isWanted()) throw failure.reason;
  return hasChanges;
}
