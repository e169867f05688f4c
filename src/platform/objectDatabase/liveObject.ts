/*
 * Shows stored entries as proxy objects whose schema fields are computed from the current record
 * at each read, so a live object follows its entry without being refreshed. One handler per kind
 * serves the proxies of that kind; the entry itself hangs on the proxy's target under a symbol. A
 * read goes through the field's reader, which may turn a key into another live object or wrap an
 * inner record. A write to a stored field goes out through `linked.assign` instead of changing the
 * record here.
 */
import type { Id, StoredRecord } from './record';
import type { Field, Schemas } from './schema';
import type { Entry } from './table';

const KIND = Symbol('kind');
const SOURCE = Symbol('source');

/** A record inside a stored object. It changes only with that object. */
interface InnerRecord {
  record: StoredRecord;
  /**
   * Lets `removed` be read on both kinds of source: an entry has a boolean there, an inner record
   * undefined, and that difference tells them apart.
   */
  removed?: undefined;
}

/** The target of a live object's proxy. It holds what callers add; stored fields are not in it. */
class LiveObject {
  constructor(kind: string, source: Entry | InnerRecord) {
    // Declared fields would be defined first, which makes many objects slow to make.
    const target = this as unknown as Target;
    target[KIND] = kind;
    target[SOURCE] = source;
  }
}

interface Target extends Record<PropertyKey, unknown> {
  [KIND]: string;
  [SOURCE]: Entry | InnerRecord;
}

type Reader = (value: unknown) => unknown;

export interface Linked {
  find(kind: string, key: Id): Entry | undefined;
  present(kind: string, entry: Entry): Entry;
  assign(kind: string, entry: Entry, name: string, value: unknown): void;
}

const NOTHING: readonly never[] = Object.freeze([]);

const plain: Reader = (value) => (value === undefined ? null : value);

export const isLive = (object: unknown): boolean => object instanceof LiveObject;

export const kindOf = (object: object): string | undefined =>
  isLive(object) ? (object as unknown as Target)[KIND] : undefined;

/** The stored object behind a live one; a record inside an object has none of its own. */
export function entryOf(object: object): Entry | undefined {
  const source = isLive(object) ? (object as unknown as Target)[SOURCE] : undefined;
  return source?.removed === undefined ? undefined : source;
}

const property = (value: unknown): PropertyDescriptor => ({
  value,
  writable: true,
  enumerable: true,
  configurable: true,
});

/** Makes the live objects of one database. */
export class LiveObjects {
  private readonly handlers = new Map<string, ProxyHandler<Target>>();
  /** Lists and records inside objects are made once, so that they stay the same to a comparison. */
  private readonly inner = new WeakMap<object, object>();

  constructor(
    private readonly schemas: Schemas,
    private readonly linked: Linked,
  ) {}

  /**
   * Makes a new proxy at each call. Callers that need the same object twice keep it themselves, on
   * the entry or in `inner`.
   */
  of(kind: string, source: Entry | InnerRecord): object {
    let handler = this.handlers.get(kind);
    if (!handler) this.handlers.set(kind, (handler = this.handler(kind)));
    return new Proxy(new LiveObject(kind, source) as unknown as Target, handler);
  }

  private handler(kind: string): ProxyHandler<Target> {
    const { linked } = this;
    const { fields } = this.schemas[kind];
    const names = Object.keys(fields);
    const readers = new Map<PropertyKey, Reader>(
      names.map((name) => [name, this.reader(fields[name])]),
    );

    const read = (target: Target, name: PropertyKey) => {
      const reader = readers.get(name);
      if (reader === undefined) return target[name];
      const source = target[SOURCE];
      // For a removed entry `present` is asked, and the record of its answer is read instead.
      const { record } = source.removed ? linked.present(kind, source) : source;
      return reader(record[name as string]);
    };
    return {
      get: read,
      has: (target, name) => readers.has(name) || name in target,
      // Lists every stored field, even one the record lacks, so a spread copy has null or an empty
      // list there. The two symbols stay out, since Object.keys skips them.
      ownKeys: (target) => [...names, ...Object.keys(target)],
      getOwnPropertyDescriptor: (target, name) =>
        readers.has(name)
          ? property(read(target, name))
          : Reflect.getOwnPropertyDescriptor(target, name),
      set(target, name, value) {
        if (!readers.has(name)) return Reflect.defineProperty(target, name, property(value));
        const source = target[SOURCE];
        if (source.removed === undefined)
          throw new Error(`${kind}.${String(name)}: write the object that holds this record`);
        linked.assign(kind, source, name as string, value);
        return true;
      },
      // Stored fields are reported though the target lacks them. A proxy may do so only while the
      // target is extensible and the property configurable, so freezing a live object throws.
      preventExtensions: () => false,
    };
  }

  private reader(field: Field): Reader {
    if ('of' in field) {
      // A new Date at each read keeps callers from changing the stored text, but two reads are not
      // identical to a comparison.
      if (field.of === 'date') return (value) => (value ? new Date(value as string) : null);
      if (field.of !== 'texts') return plain;
      return (value) => (value ? Object.freeze(value as string[]) : NOTHING);
    }
    const kind = 'link' in field ? field.link : field.list;
    const isShared = this.schemas[kind].key !== undefined;
    if ('list' in field) return isShared ? this.sharedList(kind) : this.innerList(kind);
    return isShared
      ? (key) => (key === undefined ? null : (this.shared(kind, key as Id) ?? null))
      : (record) => (record ? this.record(kind, record as StoredRecord) : null);
  }

  /**
   * Keyed by the stored record itself: merged() carries untouched inner records over as they are,
   * so their live objects survive a change to another field.
   */
  private record(kind: string, record: StoredRecord): object {
    let live = this.inner.get(record);
    if (!live) this.inner.set(record, (live = this.of(kind, { record })));
    return live;
  }

  private innerList(kind: string): Reader {
    return (value) => {
      if (!value) return NOTHING;
      const records = value as StoredRecord[];
      let list = this.inner.get(records);
      if (!list) {
        list = Object.freeze(records.map((record) => this.of(kind, { record })));
        this.inner.set(records, list);
      }
      return list;
    };
  }

  private shared(kind: string, key: Id): object | undefined {
    const entry = this.linked.find(kind, key);
    return entry && (entry.linked ??= this.of(kind, entry));
  }

  private sharedList(kind: string): Reader {
    const isThere = (live: object) => !entryOf(live)!.removed;
    return (value) => {
      if (!value) return NOTHING;
      const keys = value as Id[];
      const known = this.inner.get(keys) as object[] | undefined;
      if (known?.every(isThere)) return known;
      // With keys a, b and c and no entry for b, the list has two objects; 2 is not 3, so it is
      // not kept and the next read looks again.
      const list = keys.map((key) => this.shared(kind, key)).filter((live) => live !== undefined);
      // A missing one may come back.
      if (list.length === keys.length) this.inner.set(keys, list);
      return Object.freeze(list);
    };
  }
}
