import { DatabaseManager } from '../content/DatabaseManager';
import { copyOf } from '../platform/objectDatabase/objectDatabase';
import { getAllCheckins } from './checkins';
import { getFavoritesOfEveryKind } from './favorites';

// What the backend is told of the open event. Of each kind it gets the present state, and apart
// from it what the user has removed.

/** `lastUpdate` is in milliseconds since 1970. */
export type SyncItem = { objectId: string; title: string | null; lastUpdate: number | null };
export type RatingSyncItem = SyncItem & { rate: number | null };

type Stamped = { timestamp: string | null; lastUpdate: number | string | null };

/** `lastUpdate` is stored in steps of two minutes, or as a text. */
function timeOf({ timestamp, lastUpdate }: Stamped): number | null {
  const time = Date.parse(timestamp ?? '') || Number(lastUpdate);
  return time || null;
}

type Flagged = Stamped & { id: string; name: string | null };

const toRow = (item: Flagged): SyncItem => ({
  objectId: item.id,
  title: item.name,
  lastUpdate: timeOf(item),
});

export const getFavoritesToSync = async (removed: boolean): Promise<SyncItem[]> =>
  (await getFavoritesOfEveryKind(removed)).map(toRow);

export const getCheckinToSync = async (removed: boolean): Promise<SyncItem[]> =>
  (await getAllCheckins(removed)).map(toRow);

export async function getNotesToSync(removed: boolean) {
  const database = await DatabaseManager.getInstance();
  return database
    .objects('Notes', undefined, ({ deleted }) => (deleted === true) === removed)
    .map((note) => ({ ...copyOf(note), lastUpdate: timeOf(note), text: note.content }));
}

export async function getRatingsToSync(removed: boolean): Promise<RatingSyncItem[]> {
  const database = await DatabaseManager.getInstance();
  return database
    .objects('Rating', undefined, ({ rate, deleted }) =>
      removed ? rate === 0 && deleted === 1 : rate !== 0 && deleted !== 1,
    )
    .map((rating) => ({
      objectId: rating.objectId,
      rate: rating.rate,
      lastUpdate: timeOf(rating),
      title: rating.title,
    }));
}
