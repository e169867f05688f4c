import { callForAnswer } from '../../app/requests/callApi';
import type { SyncAllRequest } from './syncRequest';

/** What the backend says about an object. Any other action than "Add" takes it back. */
export type SyncChange = {
  ExternalObject?: { reference: string; title?: string; Event?: { reference?: string } } | null;
  action: string;
  /** Of a note: its HTML. */
  text?: string | null;
};

export type SyncedRating = {
  ExternalObject?: { reference: string; title?: string } | null;
  rate: number;
  timestamp: string;
};

/** `reference` is the device's id of a meeting, `id` the backend's. */
export type SyncedAppointment = { reference: string; id: number; deleted?: boolean };

/** A missing list changes nothing. */
export type SyncAllResponse = {
  favorites?: SyncChange[];
  checkins?: SyncChange[];
  notes?: SyncChange[];
  ratings?: SyncedRating[];
  appointments?: SyncedAppointment[];
};

export const personalApi = {
  syncAll: ({ data }: { data: SyncAllRequest }) =>
    callForAnswer<SyncAllResponse>({
      apiConfig: { url: '/api/services/sync/all', method: 'POST', data },
      restrictions: { needsAuthenticatedUser: true },
      // Nobody asked for it, and it runs again.
      hideAlert: true,
    }),
};
