import { DatabaseManager } from '../content/DatabaseManager';
import { FAVORITE_KINDS, type EventObject } from '../content/schemas';

// The flag has three states. False is kept, too: it tells the backend of the removal.

export type FavoriteKind = (typeof FAVORITE_KINDS)[number];
export type Favorite = EventObject<FavoriteKind>;

export const getAllFavoritesForKind = async <K extends FavoriteKind>(kind: K, removed = false) =>
  (await DatabaseManager.getInstance()).objects(kind, {
    isFavorite: !removed,
  } as Partial<EventObject<K>>);

export const getFavoritesOfEveryKind = async (removed = false): Promise<Favorite[]> =>
  (await Promise.all(FAVORITE_KINDS.map((kind) => getAllFavoritesForKind(kind, removed)))).flat();

/** Sessions with a time belong to the programme, the others are listed with the favourites. */
export async function getAllFavorites(removed = false): Promise<Favorite[]> {
  const favorites = await getFavoritesOfEveryKind(removed);
  return favorites.filter((item) => !('start' in item && item.start));
}
