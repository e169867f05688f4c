import { LiveObjects, sourceOf } from './liveObject';
import { Listeners } from './listeners';
import { readParts } from './pages';
import { byFields, matching } from './query';
import { Checker, merged, needed, without, type Change, type Id } from './record';
import { Saving } from './saving';
import type { Schemas } from './schema';
import type { Storage } from './storedParts';
import { Table, type Entry } from './table';

export type Step = Change | { kind: string; remove: string | null };

/** Keeping indexes through more changes than this costs more than making them again. */
const MANY = 2000;

/** The objects of one open file. All calls but `saved` and `close` are synchronous. */
export class Objects {
  private readonly tables = new Map<string, Table>();
  private readonly checker: Checker;
  private readonly live: LiveObjects;
  private readonly listeners: Listeners;
  private readonly saving: Saving;
  /** Fields that link to one shared object, by its kind. */
  private readonly links = new Map<string, { kind: string; name: string }[]>();
  private isWriting = false;

  constructor(
    private readonly schemas: Schemas,
    private readonly storage: Storage,
    onFailure: (error: unknown) => void,
  ) {
    this.checker = new Checker(schemas, (kind, value) => this.keyOf(kind, value));
    this.live = new LiveObjects(schemas, {
      find: (kind, key) => this.table(kind).entries.get(key),
      present: (kind, entry) => this.table(kind).present(entry),
      assign: (kind, entry, name, value) => this.assign(kind, entry, name, value),
    });
    this.listeners = new Listeners(onFailure);
    this.saving = new Saving(storage, (kind) => this.table(kind), onFailure);
    for (const [kind, { fields }] of Object.entries(schemas))
      for (const [name, field] of Object.entries(fields))
        if ('link' in field && schemas[field.link].key)
          this.links.set(field.link, [...(this.links.get(field.link) ?? []), { kind, name }]);
  }

  object(kind: string, key: string | null): object | null {
    const entry = this.table(kind).entries.get(key);
    return entry ? this.live.of(kind, entry) : null;
  }

  objects(
    kind: string,
    where: Record<string, unknown> = {},
    test?: (object: object) => boolean,
    order?: readonly string[],
  ): object[] {
    const schema = this.checker.schema(kind);
    const keyOf = (value: object) => sourceOf(value)?.entry && (sourceOf(value)!.entry as Entry).id;
    let found = matching(this.table(kind), schema, where, keyOf);
    if (!test) {
      if (order)
        found = found.slice().sort(
          (
            (by) => (a, b) =>
              by(a.record, b.record)
          )(byFields(order)),
        );
      return found.map((entry) => this.live.of(kind, entry));
    }
    const kept = found
      .map((entry) => ({ entry, object: this.live.of(kind, entry) }))
      .filter(({ object }) => test(object));
    if (order)
      kept.sort(
        (
          (by) => (a, b) =>
            by(a.entry.record, b.entry.record)
        )(byFields(order)),
      );
    return kept.map(({ object }) => object);
  }

  write<T>(work: () => T): T {
    if (this.isWriting) return work();
    this.isWriting = true;
    let result: T;
    try {
      result = work();
    } catch (error) {
      for (const table of this.tables.values()) if (table.isChanged) table.rollBack();
      throw error;
    } finally {
      this.isWriting = false;
    }
    this.commit();
    return result;
  }

  check(kind: string, record: object): Change[] {
    const changes: Change[] = [];
    const change = this.checker.check(kind, record, changes);
    changes.push(change);
    return changes;
  }

  apply(steps: Step[]): void {
    this.write(() => {
      if (steps.length > MANY) for (const table of this.tables.values()) table.dropIndexes();
      for (const step of steps)
        if ('remove' in step) this.remove(step.kind, step.remove);
        else this.put(step);
    });
  }

  removeAll(kind?: string): void {
    const kinds = kind === undefined ? Object.keys(this.schemas) : [kind];
    this.write(() => {
      for (const name of kinds) this.table(name).clear();
      for (const name of kinds) this.emptyLinks(name);
    });
  }

  listen(object: object, changed: (names: string[]) => void): () => void {
    const source = sourceOf(object);
    if (!source || !('removed' in source.entry)) return () => undefined;
    const { kind, entry } = source;
    return this.listeners.add(() => this.table(kind).present(entry), changed);
  }

  saved = () => this.saving.saved();
  close = () => this.storage.close();

  private table(kind: string): Table {
    const known = this.tables.get(kind);
    if (known) return known;
    const { key } = this.checker.schema(kind);
    const table = new Table(() => {
      const { entries, loose } = readParts(this.storage.read(kind), key);
      this.saving.isLoose(kind, loose);
      return entries;
    });
    this.tables.set(kind, table);
    return table;
  }

  private put(change: Change): void {
    const table = this.table(change.kind);
    const isKeyed = this.schemas[change.kind].key !== undefined;
    const entry = isKeyed ? table.entries.get(change.key) : undefined;
    if (entry) table.change(entry, merged(entry.record, change));
    else if (change.missing) throw needed(change.kind, change.missing);
    else table.add(isKeyed ? change.key : undefined, change.record);
  }

  private remove(kind: string, key: string | null): void {
    const table = this.table(kind);
    const { groupedBy } = this.schemas[kind];
    const found = groupedBy ? table.withValue(groupedBy, key).slice() : [table.entries.get(key)];
    for (const entry of found) if (entry) table.remove(entry);
    if (found[0]) this.emptyLinks(kind, key);
  }

  /** Links to a removed object, or to all of a kind, stay empty when the key comes back. */
  private emptyLinks(linked: string, key?: string | null): void {
    for (const { kind, name } of this.links.get(linked) ?? []) {
      const table = this.table(kind);
      const entries =
        key === undefined ? [...table.entries.values()] : table.withValue(name, key).slice();
      for (const entry of entries)
        if (name in entry.record) table.change(entry, without(entry.record, [name]));
    }
  }

  private assign(kind: string, entry: Entry, name: string, value: unknown): void {
    if (!this.isWriting) throw new Error(`${kind}.${name}: stored fields change inside write()`);
    const present = this.table(kind).present(entry);
    if (present.removed) throw new Error(`${kind}.${name}: the object was removed`);
    const changes = this.check(kind, { [name]: value });
    const change = changes.pop()!;
    changes.forEach((shared) => this.put(shared));
    if (present.record[name] !== change.record[name])
      this.table(kind).change(present, merged(present.record, change));
  }

  private keyOf(kind: string, value: object): string | null | undefined {
    const source = sourceOf(value);
    if (source?.kind !== kind || !('removed' in source.entry)) return undefined;
    const { id } = source.entry;
    const isHere = this.table(kind).entries.get(id) === source.entry;
    return isHere && typeof id !== 'number' ? id : undefined;
  }

  private commit(): void {
    let isChanged = false;
    for (const [kind, table] of this.tables) {
      if (!table.isChanged) continue;
      const { ids, cleared } = table.commit();
      this.saving.add(kind, ids, cleared);
      isChanged = true;
    }
    if (!isChanged) return;
    this.saving.commit();
    this.listeners.notify();
  }
}

export type { Id };
