import { ErrorService } from '../../app/ErrorService';
import { OBJECT_KIND } from '../../app/constants';
import { DatabaseManager } from '../../content/DatabaseManager';
import type { EventObject } from '../../content/queries/detailSections';
import type { EventDatabase, EventKind, PageFilters } from '../../content/schemas';

export type ListData = { contentKind: string; realmData: EventObject[] };

type Filter = Partial<
  Pick<
    PageFilters,
    'typeId' | 'roleTypeId' | 'relatedRelatedId' | 'orderBy' | 'groupListByClassifierTypeId'
  >
>;

function compare(one: unknown, other: unknown): number {
  if (one === other) return 0;
  if (one === null || one === undefined) return 1;
  if (other === null || other === undefined) return -1;
  return (one as string) < (other as string) ? -1 : 1;
}

const fieldReader = (name: string) => (item: EventObject) => item[name as keyof EventObject];

const lowerCaseName = ({ name }: EventObject) => name?.toLowerCase();

/** Names count without their case only beside the ordering name. */
function readersOf(fields: readonly string[]) {
  const isByBothNames =
    fields.length === 2 && fields.includes('name') && fields.includes('orderingName');
  return fields.map((field) =>
    isByBothNames && field === 'name' ? lowerCaseName : fieldReader(field),
  );
}

/**
 * Ascending by one field or by several in turn, empty values last; ties keep their order. The first
 * value is read once for each item: thousands of people take a hundred thousand comparisons.
 */
export function sortLists(
  items: EventObject[],
  { sort }: { sort?: string | readonly (string | null)[] | null },
): EventObject[] {
  const fields = typeof sort === 'string' ? [sort] : (sort ?? []).filter((field) => !!field);
  const [first, ...others] = readersOf(fields as string[]);
  if (!first) return items;
  return items
    .map((item) => ({ key: first(item), item }))
    .sort((a, b) => {
      let order = compare(a.key, b.key);
      for (let next = 0; !order && next < others.length; next++)
        order = compare(others[next](a.item), others[next](b.item));
      return order;
    })
    .map(({ item }) => item);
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
  const target = type?.target || type?.singular;
  const ids: Selection['ids'] = [];
  let kinds: Selection['kinds'] = [];
  if (relatedId) {
    const rows = database.objects('RelatedOf', {
      relatedId,
      ...(target && { objectKind: target }),
    });
    ids.push(new Set(rows.map(({ objectId }) => objectId)));
    kinds = [...new Set(rows.map(({ objectKind }) => objectKind))];
  }
  if (roleTypeId) {
    const rows = database.objects('RolesOf', { roleTypeId });
    ids.push(new Set(rows.map(({ actorId }) => actorId)));
    kinds = [OBJECT_KIND.PERSON, OBJECT_KIND.INSTITUTION];
  }
  if (typeId) kinds = target ? [target] : [];
  return { kinds: ids.some(({ size }) => !size) ? [] : kinds, ids };
}

/** A list of people shows nothing else: it need not wait for the rest of a big event. */
const kindsShown = (kinds: Selection['kinds'], { groupListByClassifierTypeId }: Filter) =>
  kinds.every((kind) => kind === OBJECT_KIND.PERSON) && !groupListByClassifierTypeId
    ? (kinds as EventKind[])
    : [];

async function listData(filter: Filter): Promise<ListData[]> {
  const { kinds, ids } = select(await DatabaseManager.getInstance(...kindsBehind(filter)), filter);
  const database = await DatabaseManager.getInstance(...kindsShown(kinds, filter));
  const where = filter.typeId ? { type: filter.typeId } : {};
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
    return await listData(filter ?? {});
  } catch (error) {
    ErrorService.sendCrashReport({ error, context: 'get list data with filters' });
    throw error;
  }
}
