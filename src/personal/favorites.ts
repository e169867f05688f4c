import { ErrorService } from '../app/ErrorService';
import { DatabaseManager } from '../content/DatabaseManager';
import { getItemById, getItemByIdWithoutSchema } from '../content/queries/queries';
import type { EventObject } from '../content/schemas';

// Both flags have three states. False is kept, too: it tells the backend of the removal.

const FAVORITE_KINDS = [
  'Person',
  'Institution',
  'Classifier',
  'Programelement',
  'Timeslot',
] as const;
const CHECKIN_KINDS = ['Programelement', 'Timeslot'] as const;

export type FavoriteKind = (typeof FAVORITE_KINDS)[number];
export type CheckinKind = (typeof CHECKIN_KINDS)[number];
export type Favorite = EventObject<FavoriteKind>;
type Flag = 'isFavorite' | 'isCheckin';

/** What the backend is told of an object. */
export type SyncItem = { objectId: string; title: string | null; lastUpdate: number | null };

export type FavoritesGroup = {
  title: string;
  sections: { title: string; data: Favorite[] }[];
};

export const getAllFavoritesForKind = async <K extends FavoriteKind>(kind: K, removed = false) =>
  (await DatabaseManager.getInstance()).objects(kind, {
    isFavorite: !removed,
  } as Partial<EventObject<K>>);

export const getAllCheckinsForKind = async <K extends CheckinKind>(kind: K, removed = false) =>
  (await DatabaseManager.getInstance()).objects(kind, {
    isCheckin: !removed,
  } as Partial<EventObject<K>>);

const favoritesOfEveryKind = async (removed: boolean): Promise<Favorite[]> =>
  (await Promise.all(FAVORITE_KINDS.map((kind) => getAllFavoritesForKind(kind, removed)))).flat();

/** Sessions with a time belong to the programme, the others are listed with the favourites. */
export async function getAllFavorites(removed = false): Promise<Favorite[]> {
  const favorites = await favoritesOfEveryKind(removed);
  return favorites.filter((item) => !('start' in item && item.start));
}

export const getAllCheckins = async (removed = false): Promise<EventObject<CheckinKind>[]> =>
  (await Promise.all(CHECKIN_KINDS.map((kind) => getAllCheckinsForKind(kind, removed)))).flat();

const toSyncItem = ({ id, name, lastUpdate }: Favorite): SyncItem => ({
  objectId: id,
  title: name,
  lastUpdate,
});

export const getFavoritesToSync = async (removed: boolean): Promise<SyncItem[]> =>
  (await favoritesOfEveryKind(removed)).map(toSyncItem);

export const getCheckinToSync = async (removed: boolean): Promise<SyncItem[]> =>
  (await getAllCheckins(removed)).map(toSyncItem);

function groupFor<T extends { title: string }>(groups: T[], title: string, create: () => T): T {
  const known = groups.find((group) => group.title === title);
  if (known) return known;
  const group = create();
  groups.push(group);
  return group;
}

/** By kind, and in it by the name of the objects' types. */
export async function getMyFavorites(): Promise<FavoritesGroup[]> {
  const groups: FavoritesGroup[] = [];
  for (const item of await getAllFavorites()) {
    const type = item.type ? await getItemById('Type', item.type) : null;
    const title = type?.plural ?? '';
    const group = groupFor(groups, item.kind ?? '', () => ({
      title: item.kind ?? '',
      sections: [],
    }));
    groupFor(group.sections, title, () => ({ title, data: [] })).data.push(item);
  }
  return groups;
}

/** An object as its row or page holds it. */
export type ItemToFlag = { id?: string | null; kind?: string | null };

export type Toggled = { newFlag: boolean; item: Favorite };

async function flipFlag(
  flag: Flag,
  kinds: readonly string[],
  { id, kind }: ItemToFlag,
  forceFlag?: boolean,
): Promise<Toggled | undefined> {
  if (!id || !kind || !kinds.includes(kind)) return undefined;
  // Every kind with a flag has the fields of this one.
  const flagged = kind as CheckinKind;
  const database = await DatabaseManager.getInstance(flagged);
  const item = database.object(flagged, id);
  if (!item) return undefined;
  const current = item[flag] ?? false;
  const newFlag = forceFlag ?? !current;
  const now = new Date();
  const times = { timestamp: now.toISOString(), lastUpdate: now.getTime() };
  try {
    database.write(() => database.create(flagged, { id, [flag]: newFlag, ...times }));
    await database.saved();
    return { newFlag, item };
  } catch (error) {
    const context = flag === 'isFavorite' ? 'toggle favorite item' : 'toggle checkin item';
    ErrorService.showErrorAlert({ error, context, message: 'notSavedMessage' });
    return { newFlag: current, item };
  }
}

/** Answers nothing for an object that is not there, and the old flag when the database refuses. */
export const flipFavoriteFlag = (item: ItemToFlag, forceFlag?: boolean) =>
  flipFlag('isFavorite', FAVORITE_KINDS, item, forceFlag);

export const flipCheckinFlag = (item: ItemToFlag, forceFlag?: boolean) =>
  flipFlag('isCheckin', CHECKIN_KINDS, item, forceFlag);

export async function getIsFavoriteItem(id: string): Promise<boolean> {
  const item = await getItemByIdWithoutSchema(id);
  return !!item && 'isFavorite' in item && item.isFavorite === true;
}
