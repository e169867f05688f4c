/*
 * Holds the stored objects of a file in one table per kind and serves reads from these tables,
 * while changes are gathered and handed to the file afterwards. Changes run inside write(): the
 * outermost one either rolls all changed tables back or commits them, which passes them to
 * `saving` and then tells the listeners. Live objects come back here through three callbacks, to
 * find a linked entry, to ask about a removed one and to assign a field. A kind must be loaded
 * before its table is first asked for.
 */
import { Listeners } from './listeners';
import { LiveObjects, entryOf, kindOf } from './liveObject';
import { readParts } from './pages';
import { matching } from './query';
import {
  Checker,
  merged,
  needed,
  without,
  type Change,
  type Step,
  type StoredRecord,
} from './record';
import { Saving } from './saving';
import { linksOf, reachable, schemaOf, type FieldOfKind, type Schemas } from './schema';
import { sortBy } from './sortBy';
import type { Storage } from './storedParts';
import { Table, type Entry } from './table';

/** Keeping indexes through more changes than this costs more than making them again. */
const MANY = 2000;

type Test = (object: object) => boolean;

const storedField =
  (name: string) =>
  ({ record }: { record: StoredRecord }) =>
    record[name];

/** The objects of one open file. All calls but `load`, `saved` and `close` are synchronous. */
export class Objects {
  private readonly tables = new Map<string, Table>();
  private readonly loaded = new Set<string>();
  private readonly checker: Checker;
  private readonly live: LiveObjects;
  private readonly listeners: Listeners;
  private readonly saving: Saving;
  /** Made at the first removal. */
  private links: Map<string, FieldOfKind[]> | undefined;
  private isWriting = false;
  private isClosed = false;

  constructor(
    private readonly schemas: Schemas,
    private readonly storage: Storage,
    onFailure: (error: unknown) => void,
    private readonly onDamage: () => void,
  ) {
    this.checker = new Checker(schemas, (kind, value) => this.keyOf(kind, value));
    this.live = new LiveObjects(schemas, {
      find: (kind, key) => this.table(kind).entries.get(key),
      present: (kind, entry) => this.table(kind).present(entry),
      assign: (kind, entry, name, value) => this.assign(kind, entry, name, value),
    });
    this.listeners = new Listeners(onFailure);
    this.saving = new Saving(
      storage,
      (kind) => this.table(kind),
      (error) => {
        // A refused write is undone in memory, which is a change for listeners too, so they hear
        // of it before onFailure does.
        this.listeners.notify();
        onFailure(error);
      },
    );
  }

  object(kind: string, key: string | null): object | null {
    const entry = this.table(kind).entries.get(key);
    return entry ? this.live.of(kind, entry) : null;
  }

  objects(
    kind: string,
    where: Record<string, unknown> = {},
    test?: Test,
    order?: readonly string[],
  ): object[] {
    const keyOf = (value: object) => entryOf(value)?.id;
    const found = matching(this.table(kind), schemaOf(this.schemas, kind), where, keyOf);
    if (test) return this.tested(kind, found, test, order);
    const sorted = order ? sortBy(found, ...order.map(storedField)) : found;
    return sorted.map((entry) => this.live.of(kind, entry));
  }

  write<T>(work: () => T): T {
    // An inner write only runs its work: if the outer work catches its error, changes made up to
    // then stay. Work must be synchronous, since what follows an await runs after the commit.
    if (this.isWriting) return work();
    this.isWriting = true;
    let result: T;
    try {
      result = work();
    } catch (error) {
      for (const table of this.tables.values()) if (table.isChanged) table.rollBack();
      throw error;
    } finally {
      // Lifted before commit(), so a write that a listener starts while being notified commits by
      // itself.
      this.isWriting = false;
    }
    this.commit();
    return result;
  }

  /** Adds the steps that creating the record takes. */
  stage(kind: string, record: object, steps: Step[]): Step[] {
    // check() pushes the steps of shared objects inside the record while it runs, so they stand
    // before the record's own step and are stored before the link to them.
    steps.push(this.checker.check(kind, record, steps));
    return steps;
  }

  apply(steps: Step[], refused?: (error: unknown) => void): void {
    this.write(() => {
      if (steps.length > MANY) for (const table of this.tables.values()) table.dropIndexes();
      // Nobody holds those that are done: in memory they would stand beside the objects of a release.
      steps.reverse();
      // Reversing and popping keeps the given order: a, b, c becomes c, b, a and a is taken first.
      // The caller's array ends up empty.
      for (let step = steps.pop(); step; step = steps.pop())
        if ('remove' in step) this.remove(step.kind, step.remove);
        else this.put(step, refused);
    });
  }

  removeAll(kind?: string): void {
    const kinds = kind === undefined ? Object.keys(this.schemas) : [kind];
    this.write(() => {
      // All tables are cleared before links are emptied, so that with every kind removed no record
      // is rewritten just to be dropped.
      for (const name of kinds) this.table(name).clear();
      for (const name of kinds) this.emptyLinks(name);
    });
  }

  listen(object: object, changed: (names: string[]) => void): () => void {
    const entry = entryOf(object);
    if (!entry) return () => undefined;
    const table = this.table(kindOf(object)!);
    return this.listeners.add(() => table.present(entry), changed);
  }

  /** A row may still ask after the file was closed. */
  async load(kinds: readonly string[] = Object.keys(this.schemas)): Promise<void> {
    if (this.isClosed || this.isLoaded(kinds)) return;
    const all = reachable(this.schemas, kinds);
    await this.storage.load(all);
    // Marked after the wait, so table() refuses these kinds until storage has them, and a failed
    // load marks none.
    for (const kind of all) this.loaded.add(kind);
  }

  isLoaded = (kinds: readonly string[] = Object.keys(this.schemas)) =>
    kinds.every((kind) => this.loaded.has(kind));

  saved = () => this.saving.saved();

  close(): Promise<void> {
    // Set first: a kind that is first read from here on is empty, and the closing storage is not
    // asked.
    this.isClosed = true;
    this.saving.stop();
    return this.storage.close();
  }

  private table(kind: string): Table {
    const known = this.tables.get(kind);
    if (known) return known;
    const { key } = schemaOf(this.schemas, kind);
    // Phones could read it now, browsers could not: a screen must not work on one of them only.
    if (!this.isClosed && !this.loaded.has(kind)) throw new Error(`"${kind}" is not loaded yet`);
    const table = new Table(() => this.read(kind, key));
    this.tables.set(kind, table);
    return table;
  }

  private read(kind: string, key: string | undefined): Entry[] {
    // A row may still be drawn after the file was closed.
    if (this.isClosed) return [];
    try {
      const { entries, loose } = readParts(this.storage.read(kind), key);
      this.saving.isLoose(kind, loose);
      return entries;
    } catch (error) {
      this.onDamage();
      throw error;
    }
  }

  private tested(kind: string, found: Entry[], test: Test, order?: readonly string[]): object[] {
    const kept: { object: object; record: StoredRecord }[] = [];
    for (const entry of found) {
      const object = this.live.of(kind, entry);
      if (test(object)) kept.push({ object, record: entry.record });
    }
    return (order ? sortBy(kept, ...order.map(storedField)) : kept).map(({ object }) => object);
  }

  private put(change: Change, refused?: (error: unknown) => void): void {
    const { kind, key, record, missing } = change;
    const table = this.table(kind);
    const isKeyed = this.schemas[kind].key !== undefined;
    const entry = isKeyed ? table.entries.get(key) : undefined;
    // An existing object takes the change even when required fields are not given. A record {id:
    // 'a', x: 1, y: 2} changed by x = 3 with y emptied becomes {id: 'a', x: 3}.
    if (entry) table.change(entry, merged(entry.record, change));
    else if (missing && refused) refused(needed(kind, missing));
    else if (missing) throw needed(kind, missing);
    else table.add(isKeyed ? key : undefined, record);
  }

  private remove(kind: string, key: string | null): void {
    const table = this.table(kind);
    const { groupedBy } = this.schemas[kind];
    if (groupedBy) {
      for (const row of table.withValue(groupedBy, key).slice()) table.remove(row);
      return;
    }
    const entry = table.entries.get(key);
    if (!entry) return;
    table.remove(entry);
    this.emptyLinks(kind, key);
  }

  /** Links to a removed object, or to all of a kind, stay empty when the key comes back. */
  private emptyLinks(linked: string, key?: string | null): void {
    this.links ??= linksOf(this.schemas);
    for (const { kind, name } of this.links.get(linked) ?? []) {
      const table = this.table(kind);
      // Only undefined stands for the whole kind; null is a key like others and goes to withValue.
      const entries =
        key === undefined ? [...table.entries.values()] : table.withValue(name, key).slice();
      for (const entry of entries)
        if (name in entry.record) table.change(entry, without(entry.record, [name]));
    }
  }

  private assign(kind: string, entry: Entry, name: string, value: unknown): void {
    if (!this.isWriting) throw new Error(`${kind}.${name}: stored fields change inside write()`);
    const table = this.table(kind);
    const present = table.present(entry);
    if (present.removed) throw new Error(`${kind}.${name}: the object was removed`);
    const shared: Step[] = [];
    const change = this.checker.check(kind, { [name]: value }, shared);
    // Objects given inside the value are stored first, in the write already running, so the link
    // has its target.
    this.apply(shared);
    // Equal texts, numbers and keys cause no change. Filled lists and inner records come newly
    // made from the checker, so they count as changed even with equal contents.
    if (present.record[name] !== change.record[name])
      table.change(present, merged(present.record, change));
  }

  private keyOf(kind: string, value: object): string | null | undefined {
    const entry = kindOf(value) === kind ? entryOf(value) : undefined;
    if (!entry || typeof entry.id === 'number') return undefined;
    const table = this.table(kind);
    // A live object stands for its key only while the table holds its entry under that id.
    // Otherwise undefined makes the checker treat it as a plain record to create or change.
    return table.entries.get(entry.id) === table.present(entry) ? entry.id : undefined;
  }

  private commit(): void {
    let isChanged = false;
    for (const [kind, table] of this.tables) {
      if (!table.isChanged) continue;
      this.saving.add(kind, table.commit());
      isChanged = true;
    }
    // Work that changed nothing neither writes nor wakes listeners.
    if (!isChanged) return;
    this.saving.commit();
    this.listeners.notify();
  }
}
