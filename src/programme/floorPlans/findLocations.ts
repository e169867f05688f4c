import { holdsTyped } from '../../app/texts/texts';
import { sortBy } from '../../platform/objectDatabase/sortBy';
import type { FloorPlanData } from '../../content/queries/places';

type Wanted = { text?: string; typeId?: string | null };

/** The places that can be searched for, of all floors. Those without an order of their own last. */
export function findLocations(floors: FloorPlanData[], { text = '', typeId }: Wanted) {
  const found = floors
    .flatMap(({ places }) => places)
    .filter(
      ({ searchable, name, type }) =>
        searchable && (!typeId || type.id === typeId) && holdsTyped(name, text),
    )
    .sort((a, b) => (a.name ?? '').localeCompare(b.name ?? ''));
  const ordered = found.filter(({ orderingName }) => orderingName);
  return [...sortBy(ordered, 'orderingName'), ...found.filter(({ orderingName }) => !orderingName)];
}
