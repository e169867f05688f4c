import { dataOwner } from '../storage/dataOwner';
import { copyOf } from './copyOf';
import { isLive } from './liveObject';
import { Objects } from './objects';
import type { Step } from './record';
import type { Field, Given, Kind, ObjectOf, Schemas } from './schema';
import { deleteStorage, openStorage } from './storage';
import { wordTest } from './wordTest';

export { copyOf, isLive, wordTest };
export type { Field, Given, Kind, ObjectOf, Schemas };

export interface Writer<S extends Schemas> {
  /** Changes the given fields of the object with the record's key; adds it when there is none. */
  create<K extends Kind<S>>(kind: K, record: Given<S, K>): void;
  /** Of a kind that is grouped by a field: removes all rows with this value there. */
  remove(kind: Kind<S>, key: string | null): void;
}

export interface Staged<S extends Schemas> extends Writer<S> {
  /**
   * Makes all the staged changes in one write. A stage that is dropped changes nothing. New objects
   * that lack a required field end the write, or are told to `refused` and left out.
   */
  apply(refused?: (error: unknown) => void): void;
}

export interface Database<S extends Schemas> extends Writer<S> {
  object<K extends Kind<S>>(kind: K, key: string | null): ObjectOf<S, K> | null;
  /** In database order, or ascending by fields. An empty value in `where` finds empty fields. */
  objects<K extends Kind<S>>(
    kind: K,
    where?: Partial<ObjectOf<S, K>>,
    test?: (object: ObjectOf<S, K>) => boolean,
    order?: readonly (keyof ObjectOf<S, K>)[],
  ): ObjectOf<S, K>[];
  /** All changes made by the work, or none when it throws. A write inside another joins it. */
  write<T>(work: () => T): T;
  removeAll(kind?: Kind<S>): void;
  stage(): Staged<S>;
  /** Waits until the kinds can be read, with what they link to. Writing needs all, the default. */
  load(kinds?: readonly Kind<S>[]): Promise<void>;
  /** Whether the kinds, or all, can be read by now. */
  isLoaded(kinds?: readonly Kind<S>[]): boolean;
  /** Tells the names of changed fields after each write, whoever wrote. Answers its end. */
  listen(object: object, changed: (names: string[]) => void): () => void;
  /** All writes so far are in the file. Fails when it refused one, which is then undone. */
  saved(): Promise<void>;
  close(): Promise<void>;
}

interface OpenFile {
  objects: Promise<Objects>;
  handles: number;
}

const openFiles = new Map<string, OpenFile>();

function openFile(
  id: string,
  schemas: Schemas,
  onFailure: (error: unknown) => void,
  onDamage: () => void,
): OpenFile {
  const objects = openStorage(id).then(
    (storage) => new Objects(schemas, storage, onFailure, onDamage),
  );
  const file = { objects, handles: 0 };
  openFiles.set(id, file);
  objects.catch(() => openFiles.delete(id));
  return file;
}

/** The last one to leave closes the file, once all is in it or was refused. */
async function leave(id: string, file: OpenFile): Promise<void> {
  file.handles -= 1;
  const objects = await file.objects;
  await objects.saved().catch(() => undefined);
  if (file.handles || openFiles.get(id) !== file) return;
  openFiles.delete(id);
  await objects.close();
}

/**
 * Opens the file of an id, whose kinds can be read once they are loaded. Who opens it twice gets
 * the same objects twice. After closing, live objects keep their last values. `onDamage` hears of each
 * read that fails.
 */
export async function connectDatabase<S extends Schemas>(
  id: string,
  schemas: S,
  onFailure: (error: unknown) => void = () => undefined,
  onDamage: () => void = () => undefined,
): Promise<Database<S>> {
  const file = openFiles.get(id) ?? openFile(id, schemas, onFailure, onDamage);
  file.handles += 1;
  const opened = await file.objects;
  let isOpen = true;
  const objects = () => {
    if (!isOpen) throw new Error(`The database "${id}" is closed`);
    return opened;
  };
  const database: Database<Schemas> = {
    object: (kind, key) => objects().object(kind, key) as never,
    objects: (kind, where, test, order) =>
      objects().objects(kind, where, test as never, order as string[]) as never,
    create: (kind, record) => objects().apply(objects().stage(kind, record, [])),
    remove: (kind, key) => objects().apply([{ kind, remove: key }]),
    removeAll: (kind) => objects().removeAll(kind),
    write: (work) => objects().write(work),
    stage: () => stageOf(objects),
    load: (kinds) => opened.load(kinds),
    isLoaded: (kinds) => opened.isLoaded(kinds),
    listen: (object, changed) => objects().listen(object, changed),
    saved: () => opened.saved(),
    async close() {
      if (!isOpen) return;
      isOpen = false;
      await leave(id, file);
    },
  };
  return database as unknown as Database<S>;
}

/** Opens the file of an id with all its kinds. */
export async function openDatabase<S extends Schemas>(
  id: string,
  schemas: S,
  onFailure?: (error: unknown) => void,
): Promise<Database<S>> {
  const database = await connectDatabase(id, schemas, onFailure);
  await database.load();
  return database;
}

function stageOf(objects: () => Objects): Staged<Schemas> {
  let steps: Step[] = [];
  return {
    create: (kind, record) => void objects().stage(kind, record, steps),
    remove: (kind, key) => void steps.push({ kind, remove: key }),
    apply(refused) {
      const staged = steps;
      steps = [];
      objects().apply(staged, refused);
    },
  };
}

/** Removes the file, also while it is open. */
export async function deleteDatabase(id: string): Promise<void> {
  const file = openFiles.get(id);
  openFiles.delete(id);
  if (file) await (await file.objects).close();
  await deleteStorage(id);
}

dataOwner.beforeLeaving(() =>
  Promise.allSettled(
    Array.from(openFiles.values(), async ({ objects }) => (await objects).saved()),
  ),
);
