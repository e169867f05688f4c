/*
 * Connects places with what surrounds them: the timeslots held there, the floor plans that show
 * them and the institutions that exhibit there. Timeslots name their locations by id, so
 * `linkPlaces` writes the place of the first one onto them, and `showsPlace` depends on that link.
 * Floor plans are built from copies, with each place joined to its type and then filed under its
 * plan.
 */
import { copyOf } from '../../platform/objectDatabase/objectDatabase';
import { DatabaseManager } from '../DatabaseManager';
import { orElse, orReport } from '../databaseFailures';
import { imageFileUrl } from './images';
import { getPageWithId, getPageWithName } from './pages';
import type { EventDatabase, Floorplan, Institution, Place, Timeslot, Type } from '../schemas';

export type FloorPlanPlace = Omit<Place, 'type'> & {
  /** Empty when the event has no such type. */
  type: Partial<Type>;
  searchable: boolean;
};
export type FloorPlanData = Floorplan & {
  imageUrl: string;
  places: FloorPlanPlace[];
};
export type PlaceDetails = {
  exhibitor: (Institution & { imageUrl?: string | null }) | null;
  sessions: Timeslot[];
};

/** Gives timeslots the place of their first location; needs an open write. */
export function linkPlaces(database: EventDatabase, timeslots: readonly Timeslot[]): void {
  // The assignment also runs for a timeslot without locations, so a link from before is
  // overwritten and can't outlive a change.
  for (const timeslot of timeslots)
    timeslot.place = database.object('Place', timeslot.locations[0]?._id ?? null);
}

export const setTimeslotLocationRelationship = (): Promise<void> =>
  orElse(undefined, 'join place with timeslot', async () => {
    const database = await DatabaseManager.getInstance();
    database.write(() => linkPlaces(database, database.objects('Timeslot')));
  });

type Placed = { type?: string | null; place?: { type?: string | null } | null };

/** Whether lists show the places of such timeslots: only when their details do. */
export function showsPlace(database: EventDatabase, { type, place }: Placed): boolean {
  if (!type || !place?.type) return false;
  const sections = database.object('Type', type)?.sections ?? [];
  // A timeslot at a place of type `room` shows it when some section of the timeslot's own type has
  // `room` as its `typeId`.
  return sections.some(({ query }) => query?.typeId === place.type);
}

export const getLocationVisibility = async (timeslot?: Timeslot | null): Promise<boolean> =>
  !!timeslot && showsPlace(await DatabaseManager.getInstance('Type'), timeslot);

function copyPlaces(database: EventDatabase, searchable: (string | null)[]): FloorPlanPlace[] {
  return database.objects('Place').map((place) => {
    const type = place.type ? database.object('Type', place.type) : null;
    // The null check matters for `searchable`: its list may hold null for sections without a
    // `typeId`, and a place without a type would match that.
    return {
      ...copyOf(place),
      type: type ? copyOf(type) : {},
      searchable: place.type !== null && searchable.includes(place.type),
    };
  });
}

/** Empty for a floor without a picture: the others must show all the same. */
function floorImageUrl(database: EventDatabase, { image }: Floorplan) {
  // Takes the picture's first file, whatever device it was made for.
  const file = (image ? database.object('Image', image) : null)?.resources[0]?.file;
  return file ? imageFileUrl(file) : '';
}

export const getFloorPlanData = (pageId?: string): Promise<FloorPlanData[]> =>
  orElse([], 'get floorplan data', async () => {
    const database = await DatabaseManager.getInstance();
    const page = await (pageId ? getPageWithId(pageId) : getPageWithName('floorplan'));
    // Copied once for all plans and shared out below; a place whose `floorplan` is no plan's id
    // appears on none.
    const places = copyPlaces(
      database,
      (page!.params?.sections ?? []).map(({ typeId }) => typeId),
    );
    const plans = database.objects('Floorplan', undefined, undefined, ['orderingName']);
    return plans.map((plan) => ({
      ...copyOf(plan),
      imageUrl: floorImageUrl(database, plan),
      places: places.filter(({ floorplan }) => floorplan === plan.id),
    }));
  });

/**
 * The picture's address is set on the exhibitor object itself, not on a copy. When the image isn't
 * found, the exhibitor is returned as it is.
 */
function findExhibitor(database: EventDatabase, id: string | null) {
  const exhibitor = id ? database.object('Institution', id) : null;
  const image = exhibitor?.image ? database.object('Image', exhibitor.image) : null;
  return exhibitor && image ? Object.assign(exhibitor, { imageUrl: image.imageUrl }) : exhibitor;
}

type WantedPlace = Pick<Place, 'id' | 'exhibitorId'>;

/** Who exhibits at a place and what happens there. */
export function readPlaceDetails(
  database: EventDatabase,
  { id, exhibitorId }: WantedPlace,
): PlaceDetails {
  // Looks at all locations, unlike `linkPlaces`: a session at `stage` and then `hall` is found for
  // both places, though it is linked to `stage` alone.
  const isHere = ({ locations }: Timeslot) => locations.some(({ _id }) => _id === id);
  return {
    exhibitor: findExhibitor(database, exhibitorId),
    sessions: database.objects('Timeslot', undefined, isHere),
  };
}

export const getPlaceDetails = (place: WantedPlace): Promise<PlaceDetails> =>
  orReport('get place details', async () =>
    readPlaceDetails(await DatabaseManager.getInstance(), place),
  );
