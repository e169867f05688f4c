/*
 * Looks for one text in the type of each section and gathers the finds under the sections' titles.
 * The text is prepared once; for each type it first serves as a condition of the database query
 * and then goes over the objects read. Sections are handled one after the other, which gives the
 * map their order.
 */
import { ownMember } from '../../app/ownMember';
import { DatabaseManager } from '../../content/DatabaseManager';
import type { EventObject } from '../../content/queries/detailSections';
import { sortBy } from '../../platform/objectDatabase/sortBy';
import { textSearch } from '../../content/queries/textSearch';
import { EVENT_SCHEMAS, type EventKind, type Section, type Type } from '../../content/schemas';

type SearchSection = Pick<Section, 'title' | 'typeId'>;

export type SearchData = {
  hasResults: boolean;
  /** What was found, by the titles of the sections and in their order. */
  searchResults: Map<string, EventObject[]>;
};

async function findOfType(search: ReturnType<typeof textSearch>, { id, target }: Type) {
  // The target comes from the event's data. One without a schema gives no finds, before it is used
  // as a kind.
  if (!ownMember(EVENT_SCHEMAS, target)) return [];
  const kind = target as EventKind;
  const database = await DatabaseManager.getInstance(kind);
  const order = ['orderingName', 'name'] as never[];
  const where = { type: id } as object;
  const found = search.findIn(
    database.objects(kind, where, search.finds as never, order) as EventObject[],
  );
  // Sessions go by time, which overrides the order that `findIn` gave; the other kinds keep that
  // order.
  return kind === 'Timeslot' ? sortBy(found, 'start', 'name') : found;
}

/** Looks for a text in the event, type by type. */
export async function searchData(
  query: string,
  sections: readonly SearchSection[],
): Promise<SearchData> {
  const search = textSearch(query);
  const searchResults: SearchData['searchResults'] = new Map();
  const types = await DatabaseManager.getInstance('Type');
  for (const section of sections) {
    const type = types.object('Type', section.typeId);
    const found = type ? await findOfType(search, type) : [];
    // No entry without finds: so no list in the map is empty, and its size tells whether there are
    // results.
    if (!found.length) continue;
    const title = section.title || (type?.plural ?? '');
    // Several types may share a title.
    const others = searchResults.get(title) ?? [];
    // What is found again under the same title is listed once, at its first place: [a, b] and then
    // [b, c] give [a, b, c].
    const known = new Set(others.map(({ id }) => id));
    searchResults.set(title, [...others, ...found.filter(({ id }) => !known.has(id))]);
  }
  return { hasResults: searchResults.size > 0, searchResults };
}
