/*
 * Turns a list page's filter into sorted objects, one list for each kind. First the kinds and the
 * allowed ids are read from the type, relation and role rows, then the objects themselves are
 * fetched and sorted. The database is asked for twice, because the kinds to wait for are known
 * only after the first step. Failures are reported and then passed on to the caller.
 */
import { ErrorService } from '../../app/ErrorService';
import { OBJECT_KIND } from '../../app/constants';
import { DatabaseManager } from '../../content/DatabaseManager';
import type { EventObject } from '../../content/queries/detailSections';
import type { EventDatabase, EventKind, PageFilters } from '../../content/schemas';
import { sortBy } from '../../platform/objectDatabase/sortBy';

export type ListData = { contentKind: string; realmData: EventObject[] };

type Filter = Partial<
  Pick<
    PageFilters,
    'typeId' | 'roleTypeId' | 'relatedRelatedId' | 'orderBy' | 'groupListByClassifierTypeId'
  >
>;

/**
 * The lower case is used for comparing only; the items keep their names as written.
 */
const lowerCaseName = ({ name }: EventObject) => name?.toLowerCase();

/**
 * Ascending by one field or by several in turn. Names count without their case only beside the
 * ordering name.
 */
export function sortLists(
  items: EventObject[],
  { sort }: { sort?: string | readonly (string | null)[] | null },
): EventObject[] {
  // One field, several or none are all brought into one array, and empty entries are dropped next.
  const given = typeof sort === 'string' ? [sort] : (sort ?? []);
  const fields = given.filter((field) => !!field) as (keyof EventObject)[];
  // Without a field the given array itself is returned, not a copy.
  if (!fields.length) return items;
  // The order of the two does not matter here, only that there are exactly these two.
  const isByBothNames =
    fields.length === 2 && fields.includes('name') && fields.includes('orderingName');
  return sortBy(
    items,
    ...fields.map((field) => (isByBothNames && field === 'name' ? lowerCaseName : field)),
  );
}

/** What `select` reads. */
const kindsBehind = ({ relatedRelatedId, roleTypeId }: Filter): EventKind[] => [
  'Type',
  ...(relatedRelatedId ? (['RelatedOf'] as const) : []),
  ...(roleTypeId ? (['RolesOf'] as const) : []),
];

type Selection = { kinds: (string | null)[]; ids: Set<string | null>[] };

/** The kinds to list, and the ids of which an object must be in every set. */
function select(database: EventDatabase, filter: Filter): Selection {
  const { typeId, roleTypeId, relatedRelatedId: relatedId } = filter;
  const type = typeId ? database.object('Type', typeId) : null;
  // The target wins over the singular: a type with singular "Member" and target "Person" lists the
  // kind Person.
  const target = type?.target || type?.singular;
  const ids: Selection['ids'] = [];
  let kinds: Selection['kinds'] = [];
  if (relatedId) {
    // With a known target, relations to other kinds are left out, so they cannot keep the set of
    // ids from being empty.
    const rows = database.objects('RelatedOf', {
      relatedId,
      ...(target && { objectKind: target }),
    });
    ids.push(new Set(rows.map(({ objectId }) => objectId)));
    // A Set keeps the order of first appearance, so kinds are listed as the relations name them.
    kinds = [...new Set(rows.map(({ objectKind }) => objectKind))];
  }
  if (roleTypeId) {
    const rows = database.objects('RolesOf', { roleTypeId });
    ids.push(new Set(rows.map(({ actorId }) => actorId)));
    // A role replaces the kinds found through relations, but the ids of both still have to match.
    kinds = [OBJECT_KIND.PERSON, OBJECT_KIND.INSTITUTION];
  }
  // Comes last because a type decides the kind whatever the steps above chose. A type that is not
  // found leaves nothing to list.
  if (typeId) kinds = target ? [target] : [];
  // No object can be in an empty set, so one such set ends the search before any objects are read.
  return { kinds: ids.some(({ size }) => !size) ? [] : kinds, ids };
}

/** A list of people shows nothing else: it need not wait for the rest of a big event. */
const kindsShown = (kinds: Selection['kinds'], { groupListByClassifierTypeId }: Filter) =>
  kinds.every((kind) => kind === OBJECT_KIND.PERSON) && !groupListByClassifierTypeId
    ? (kinds as EventKind[])
    : [];

async function listData(filter: Filter): Promise<ListData[]> {
  const { kinds, ids } = select(await DatabaseManager.getInstance(...kindsBehind(filter)), filter);
  // Must follow the selection, since the kinds decide what is asked for here.
  const database = await DatabaseManager.getInstance(...kindsShown(kinds, filter));
  const where = filter.typeId ? { type: filter.typeId } : {};
  // An object has to pass each set: with a role and a relation given, being in one of them is not
  // enough.
  const isSelected = ({ id }: { id?: string | null }) => ids.every((set) => set.has(id ?? null));
  return kinds.map((kind) => {
    const objects = database.objects(
      kind as EventKind,
      where,
      ids.length ? isSelected : undefined,
    ) as EventObject[];
    return {
      contentKind: kind ?? '',
      realmData: sortLists(objects, { sort: filter.orderBy }),
    };
  });
}

/** The objects that a list page's filter describes, in their order, by kind. */
export async function getListDataWithFilters(filter?: Filter | null): Promise<ListData[]> {
  try {
    // The await matters: without it a rejected promise would leave this function past the catch.
    return await listData(filter ?? {});
  } catch (error) {
    ErrorService.handleDBError({ error, context: 'get list data with filters' });
    // Thrown again so that the caller can tell a failure from an empty list.
    throw error;
  }
}
