/*
 * Turns what the local database holds for one event into the body of a sync request.
 * `buildSyncRequest` lays the rows to send over the empty request, so a list it leaves alone would
 * go out empty. An error while appointments are read is caught here; one from the other readers
 * reaches the caller. Neither builder fills in the fields from `getOutsideLogin`.
 */
import { ErrorService } from '../../app/ErrorService';
import { getAuthSettings, getCurrentUser, type WithAuth } from '../../auth/authState';
import type { EventDatabase } from '../../content/schemas';
import { getAppointmentsToSync, type AppointmentRow } from '../../meetings/appointmentsToSync';
import {
  getCheckinToSync,
  getFavoritesToSync,
  getNotesToSync,
  getRatingsToSync,
  type NoteRow,
  type RatingSyncItem,
  type SyncItem,
} from './syncRows';

export type SyncedEvent = { id: string; name?: string };

export type SyncAllRequest = {
  eventId: string;
  eventReference: string;
  eventTitle: string;
  favorites: (SyncItem | AppointmentRow)[];
  deletedFavorites: (SyncItem | AppointmentRow)[];
  checkins: SyncItem[];
  deletedCheckins: SyncItem[];
  notes: NoteRow[];
  deletedNotes: NoteRow[];
  appointments: AppointmentRow[];
  ratings: RatingSyncItem[];
  deletedRatings: RatingSyncItem[];
} & OutsideLogin;

type OutsideLogin = {
  externalSyncToken?: string;
  externalSyncBrand?: string;
  mustSync?: true;
  authentication?: 'oAuthBearer';
  qermToken?: string;
};

/** The organisation behind an outside login keeps the member's data, too. */
export function getOutsideLogin(state: WithAuth): OutsideLogin {
  const { accessToken, accessTokenOld } = getCurrentUser(state);
  const organisation = getAuthSettings(state).externalLoginSettings?.externalPravikLogin;
  // Without a token or an organisation the result has no keys at all, so spreading it into a
  // request changes nothing.
  if (!accessToken || !organisation) return {};
  return {
    externalSyncToken: accessToken,
    externalSyncBrand: organisation,
    mustSync: true,
    ...(organisation === 'KYV' && { authentication: 'oAuthBearer' }),
    ...(organisation === 'QERM' && { qermToken: accessTokenOld }),
  };
}

/**
 * Ids of the events whose failure has been reported. The set lives as long as the module, so
 * repeated syncs of such an event report it once.
 */
const withoutAppointments = new Set<string>();

/** An event that is not made for appointments must not keep the rest of the data here. */
function appointmentsOf(database: EventDatabase, eventId: string) {
  try {
    return getAppointmentsToSync(database);
  } catch (error) {
    if (!withoutAppointments.has(eventId))
      ErrorService.handleDBError({ error, context: 'appointments to sync' });
    withoutAppointments.add(eventId);
    return { open: [], deleted: [] };
  }
}

/** As a new device asks. What a request doesn't name stays as the backend has it. */
export const buildEmptyRequest = ({ id, name = '' }: SyncedEvent): SyncAllRequest => ({
  eventId: id,
  eventReference: id,
  eventTitle: name,
  favorites: [],
  deletedFavorites: [],
  checkins: [],
  deletedCheckins: [],
  notes: [],
  deletedNotes: [],
  appointments: [],
  ratings: [],
  deletedRatings: [],
});

export function buildSyncRequest(database: EventDatabase, event: SyncedEvent): SyncAllRequest {
  // Read once, because the same rows go into three lists. With one open and one deleted
  // appointment, `favorites` and `deletedFavorites` gain a row each, while `appointments` gets
  // both, the deleted one with `visible: false`.
  const { open, deleted } = appointmentsOf(database, event.id);
  return {
    ...buildEmptyRequest(event),
    favorites: [...getFavoritesToSync(database, false), ...open],
    deletedFavorites: [...getFavoritesToSync(database, true), ...deleted],
    checkins: getCheckinToSync(database, false),
    deletedCheckins: getCheckinToSync(database, true),
    notes: getNotesToSync(database, false),
    deletedNotes: getNotesToSync(database, true),
    appointments: [...open, ...deleted.map((row) => ({ ...row, visible: false as const }))],
    ratings: getRatingsToSync(database, false),
    deletedRatings: getRatingsToSync(database, true),
  };
}
