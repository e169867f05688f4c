import type { Id, StoredRecord } from './record';

/** An object in memory. A change replaces its record, so the old one can be put back. */
export interface Entry {
  readonly id: Id;
  /** Order of first storing. */
  readonly n: number;
  record: StoredRecord;
  removed: boolean;
  /** What objects with a link to this one show. */
  linked?: object;
}

/** Undo log: what a write changed, as it was before. */
export interface Before {
  /** Null for new objects. Those that came after a clearing go with what it left. */
  records: Map<Entry, StoredRecord | null>;
  /** What was cleared away. It is undefined when the file had not been read yet. */
  cleared?: { held: Map<Id, Entry> | undefined };
}

type Index = Map<unknown, Entry[]>;

const emptyAsNull = (value: unknown) => (value === undefined ? null : value);

const sorted = (entries: Entry[]) =>
  entries.every((entry, index) => index === 0 || entries[index - 1].n < entry.n)
    ? entries
    : entries.sort((a, b) => a.n - b.n);

/** All objects of one kind. It keeps what a write changes until that ends. */
export class Table {
  /** As they came out of the file, until somebody asks for one by its id. */
  private inOrder: Entry[] | undefined;
  private held: Map<Id, Entry> | undefined;
  private indexes = new Map<string, Index>();
  /** Fields that were asked for: looking through once is faster than making an index. */
  private readonly asked = new Set<string>();
  private next = 0;
  /** Of the present write. */
  private before: Before = { records: new Map() };

  constructor(private readonly read: () => Entry[]) {}

  get entries(): Map<Id, Entry> {
    if (this.held) return this.held;
    this.held = new Map(this.all.map((entry) => [entry.id, entry]));
    this.inOrder = undefined;
    return this.held;
  }

  /** In database order. */
  get all(): readonly Entry[] {
    if (this.held) return [...this.held.values()];
    if (this.inOrder) return this.inOrder;
    this.inOrder = sorted(this.read());
    this.next = (this.inOrder.at(-1)?.n ?? -1) + 1;
    return this.inOrder;
  }

  get isChanged(): boolean {
    return this.before.records.size > 0 || this.before.cleared !== undefined;
  }

  /** The object that a live one shows: after a removal, the new one with its key if there is one. */
  present(entry: Entry): Entry {
    const keyed = entry.removed && typeof entry.id !== 'number';
    return (keyed && this.held?.get(entry.id)) || entry;
  }

  add(key: string | null | undefined, record: StoredRecord): Entry {
    const { entries } = this;
    const n = this.next++;
    const entry: Entry = { id: key === undefined ? n : key, n, record, removed: false };
    entries.set(entry.id, entry);
    if (!this.before.cleared) this.before.records.set(entry, null);
    for (const [field, index] of this.indexes) this.enter(index, emptyAsNull(record[field]), entry);
    return entry;
  }

  change(entry: Entry, record: StoredRecord): void {
    this.remember(entry);
    for (const [field, index] of this.indexes) {
      if (record[field] === entry.record[field]) continue;
      this.leave(index, emptyAsNull(entry.record[field]), entry);
      this.enter(index, emptyAsNull(record[field]), entry);
    }
    entry.record = record;
  }

  remove(entry: Entry): void {
    this.remember(entry);
    this.entries.delete(entry.id);
    for (const [field, index] of this.indexes)
      this.leave(index, emptyAsNull(entry.record[field]), entry);
    entry.removed = true;
  }

  /** Needs no reading of the file. */
  clear(): void {
    // Rows may show what was read.
    if (this.inOrder) this.held = this.entries;
    this.before.cleared ??= { held: this.held };
    for (const entry of this.held?.values() ?? []) entry.removed = true;
    this.held = new Map();
    this.indexes.clear();
  }

  /** In database order. */
  withValue(field: string, value: unknown): Entry[] {
    let index = this.indexes.get(field);
    if (!index && !this.asked.has(field)) {
      this.asked.add(field);
      const has = ({ record }: Entry) => emptyAsNull(record[field]) === value;
      return this.all.filter(has);
    }
    if (!index) {
      index = new Map();
      for (const entry of this.all) this.enter(index, emptyAsNull(entry.record[field]), entry);
      this.indexes.set(field, index);
    }
    return index.get(value) ?? [];
  }

  /** Faster than keeping them through many changes. */
  dropIndexes(): void {
    this.indexes.clear();
  }

  /** Ends a write. */
  commit(): Before {
    const { before } = this;
    this.before = { records: new Map() };
    return before;
  }

  rollBack(): void {
    this.takeBack(this.commit());
  }

  /** Of several writes the last one has to go first. */
  takeBack({ records, cleared }: Before): void {
    if (cleared) {
      for (const entry of this.held?.values() ?? []) entry.removed = true;
      this.held = cleared.held;
      for (const entry of this.held?.values() ?? []) entry.removed = false;
    }
    const isReordered = Array.from(records.keys()).some(({ removed }) => removed);
    for (const [entry, record] of Array.from(records).reverse()) this.putBack(entry, record);
    if (this.held && isReordered)
      this.held = new Map(sorted([...this.held.values()]).map((entry) => [entry.id, entry]));
    this.indexes.clear();
  }

  private putBack(entry: Entry, record: StoredRecord | null): void {
    entry.removed = record === null;
    if (record) {
      entry.record = record;
      this.held?.set(entry.id, entry);
    } else if (this.held?.get(entry.id) === entry) this.held.delete(entry.id);
  }

  private remember(entry: Entry): void {
    const { records, cleared } = this.before;
    if (!cleared && !records.has(entry)) records.set(entry, entry.record);
  }

  private enter(index: Index, value: unknown, entry: Entry): void {
    const found = index.get(value);
    if (!found) index.set(value, [entry]);
    else if (found.length === 0 || found.at(-1)!.n < entry.n) found.push(entry);
    else
      found.splice(
        found.findIndex(({ n }) => n > entry.n),
        0,
        entry,
      );
  }

  private leave(index: Index, value: unknown, entry: Entry): void {
    const found = index.get(value);
    if (found) found.splice(found.indexOf(entry), 1);
  }
}
