import type { EventDatabase } from '../../content/schemas';
import { updateAppointment, type Appointment } from '../../meetings/appointments';
import { appointmentsApi } from '../../meetings/appointmentsApi';
import type { AppointmentRow, LateSave } from '../../meetings/appointmentsToSync';
import {
  removeSyncedAppointment,
  storeSyncedAppointment,
} from '../../meetings/storeSyncedAppointment';
import { isChangedSince, listOf } from './applyAnswer';
import type { SyncAllResponse, SyncedAppointment } from './personalApi';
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

/**
 * Answers what to call once the backend has taken these rows, with the ids that it gave them. That
 * answers which meetings it took, and whether they are new there.
 */
export function noteWhenSent(database: EventDatabase, rows: AppointmentRow[]) {
  const sent = rows.map(({ id }) => {
    const sentTimestamp = database.object('Appointment', id)?.timestamp;
    return { id, sentTimestamp };
  });
  return (answered: SyncedAppointment[] | undefined): LateSave[] => {
    const ids = new Map(listOf(answered).map(({ reference, id }) => [reference, String(id)]));
    const taken = sent
      .filter(({ id }) => ids.has(id))
      .map(({ id }) => ({ id, isNew: !database.object('Appointment', id)?.pravikId }));
    for (const { id, sentTimestamp } of sent)
      updateAppointment(database, id, { sentTimestamp, pravikId: ids.get(id) });
    return taken;
  };
}

/** Removes what the backend no longer has, and answers the ids of what it has. */
function removeGone({ database, request, answer, readAt }: Answered): number[] {
  const entries = listOf(answer.appointments);
  if (!entries.length) return [];
  const isDeleted = new Map(entries.map(({ reference, deleted }) => [reference, deleted === true]));
  const sent = new Set(request.appointments.map(({ id }) => id));
  const isGone = (meeting: Appointment) => {
    const { id, pravikId, accepted, deleted } = meeting;
    // The list may leave out what was accepted.
    const isListed = (!accepted || !!deleted) && (!!pravikId || sent.has(id));
    return (isDeleted.get(id) ?? isListed) && !isChangedSince(meeting, readAt);
  };
  const gone = database.objects('Appointment', undefined, isGone).map(({ id }) => id);
  for (const id of gone) removeSyncedAppointment(database, id);
  return entries.filter(({ deleted }) => deleted !== true).map(({ id }) => id);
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
