import type { FloorPlanData, FloorPlanPlace } from '../../content/queries/places';

/** The floor in view, and the place that is chosen on each floor. */
export type Selection = {
  floor: number;
  places: Readonly<Record<string, FloorPlanPlace | undefined>>;
};

export const findPlace = (floors: FloorPlanData[], id: string): FloorPlanPlace | undefined =>
  floors.flatMap(({ places }) => places).find((place) => place.id === id);

/** Chooses a place and shows its floor; none clears the floor in view. Other floors keep theirs. */
export function selectPlace(
  floors: FloorPlanData[],
  selection: Selection,
  place?: FloorPlanPlace,
): Selection {
  const holder = floors.findIndex(({ places }) => places.some(({ id }) => id === place?.id));
  const floor = holder < 0 ? selection.floor : holder;
  const id = floors[floor]?.id;
  return id ? { floor, places: { ...selection.places, [id]: place } } : selection;
}
