import type { Given } from '../../platform/objectDatabase/objectDatabase';
import { isSameId } from '../../app/isSameId';
import { DatabaseManager } from '../DatabaseManager';
import { orElse, orReport } from '../databaseFailures';
import type { EVENT_SCHEMAS, EventDatabase, EventKind, EventObject, Institution } from '../schemas';

/** Kinds whose objects can be found by their id alone; the last one that has it wins. */
const KINDS_BY_ID = [
  'Timeslot',
  'Programelement',
  'Person',
  'Institution',
  'Classifier',
  'Place',
] as const;

export type FoundById = EventObject<(typeof KINDS_BY_ID)[number]>;

export const getObjects = <K extends EventKind>(kind: K): Promise<EventObject<K>[]> =>
  orElse([], 'get objects', async () => (await DatabaseManager.getInstance(kind)).objects(kind));

export const getAll = <K extends EventKind>(
  kind: K,
): Promise<{ all: EventObject<K>[]; total: number }> =>
  orElse({ all: [], total: 0 }, 'get all', async () => {
    const all = (await DatabaseManager.getInstance(kind)).objects(kind);
    return { all, total: all.length };
  });

export const getItemById = <K extends EventKind>(
  kind: K,
  id: string | null,
): Promise<EventObject<K> | null> =>
  orReport('get item by id', async () =>
    (await DatabaseManager.getInstance(kind)).object(kind, id),
  );

/** In the order of the ids; null where no object has one. */
export const getItemsByIds = <K extends EventKind>(
  kind: K,
  ids: readonly (string | null)[],
): Promise<(EventObject<K> | null)[]> =>
  orReport('get item by id', async () => {
    const database = await DatabaseManager.getInstance(kind);
    return ids.map((id) => database.object(kind, id));
  });

/** null when there are none. */
export const getItemsByType = <K extends EventKind>(
  kind: K,
  type: string,
): Promise<EventObject<K>[] | null> =>
  orReport('get items by type', async () => {
    const ofType = { type } as unknown as Partial<EventObject<K>>;
    const items = (await DatabaseManager.getInstance(kind)).objects(kind, ofType);
    return items.length > 0 ? items : null;
  });

/** While no event is open the kinds are missing: then nothing is found, and nothing reported. */
export function findById(database: EventDatabase, id: string): FoundById | null {
  let found: FoundById | null = null;
  try {
    for (const kind of KINDS_BY_ID) found = database.object(kind, id) ?? found;
  } catch {
    return found;
  }
  return found;
}

export const getItemByIdWithoutSchema = async (id: string): Promise<FoundById | null> =>
  findById(await DatabaseManager.getInstance(), id);

/** Changes only the fields that the record gives. Fails when the file does not take them. */
export async function saveItem<K extends EventKind, R extends Given<typeof EVENT_SCHEMAS, K>>(
  kind: K,
  record: R,
): Promise<R> {
  const database = await DatabaseManager.getInstance();
  database.write(() => database.create(kind, record));
  await database.saved();
  return record;
}

export async function deleteItemById(kind: EventKind, id: string): Promise<void> {
  const database = await DatabaseManager.getInstance();
  if (database.object(kind, id)) database.write(() => database.remove(kind, id));
  await database.saved();
}

export async function deleteAllObjectsOfType(kind: EventKind): Promise<void> {
  const database = await DatabaseManager.getInstance();
  database.write(() => database.removeAll(kind));
  await database.saved();
}

/** Content keeps user ids as numbers; other parts of the app may hold them as texts. */
export async function getRepresentativeOf(userId: number | string): Promise<Institution[]> {
  const database = await DatabaseManager.getInstance();
  return database.objects('Institution', undefined, ({ params }) =>
    Boolean(params?.representatives.some((one) => isSameId(one.userId, userId))),
  );
}
