import type { Id, StoredRecord } from './record';
import type { Field, Schemas } from './schema';
import type { Entry } from './table';

const SOURCE = Symbol('source');

/** Where a live object reads: an entry of the database, or a record inside one. */
interface Source {
  kind: string;
  entry: Entry | { record: StoredRecord };
}

/** The target of a live object's proxy. It holds what callers add; stored fields are not in it. */
class LiveObject {
  [SOURCE]: Source;
  constructor(source: Source) {
    this[SOURCE] = source;
  }
}

type Target = LiveObject & Record<PropertyKey, unknown>;
type Reader = (value: unknown) => unknown;

export interface Linked {
  find(kind: string, key: Id): Entry | undefined;
  present(kind: string, entry: Entry): Entry;
  assign(kind: string, entry: Entry, name: string, value: unknown): void;
}

const NOTHING: readonly never[] = Object.freeze([]);

const plain: Reader = (value) => (value === undefined ? null : value);

export const isLive = (object: unknown): boolean => object instanceof LiveObject;

export const sourceOf = (object: object): Source | undefined =>
  isLive(object) ? (object as Target)[SOURCE] : undefined;

/** The stored object behind a live one; a record inside an object has none of its own. */
export function entryOf(object: object): Entry | undefined {
  const entry = sourceOf(object)?.entry;
  return entry && 'removed' in entry ? entry : undefined;
}

/** Makes the live objects of one database. */
export class LiveObjects {
  private readonly handlers = new Map<string, ProxyHandler<Target>>();
  /** Lists and records inside objects are made once, so that they stay the same to a comparison. */
  private readonly inner = new WeakMap<object, object>();

  constructor(
    private readonly schemas: Schemas,
    private readonly linked: Linked,
  ) {}

  of(kind: string, entry: Source['entry']): object {
    let handler = this.handlers.get(kind);
    if (!handler) this.handlers.set(kind, (handler = this.handler(kind)));
    return new Proxy(new LiveObject({ kind, entry }) as Target, handler);
  }

  private handler(kind: string): ProxyHandler<Target> {
    const readers: Record<string, Reader> = Object.create(null);
    for (const [name, field] of Object.entries(this.schemas[kind].fields))
      readers[name] = this.reader(field);
    const names = Object.keys(readers);
    const { linked } = this;
    const read = (target: Target, name: string) => {
      const { entry } = target[SOURCE];
      const present = 'removed' in entry && entry.removed ? linked.present(kind, entry) : entry;
      return readers[name](present.record[name]);
    };
    return {
      get: (target, name) =>
        readers[name as string] ? read(target, name as string) : target[name as string],
      has: (target, name) => name in readers || name in target,
      ownKeys: (target) => [...names, ...Object.keys(target)],
      getOwnPropertyDescriptor: (target, name) =>
        name in readers
          ? {
              value: read(target, name as string),
              writable: true,
              enumerable: true,
              configurable: true,
            }
          : Reflect.getOwnPropertyDescriptor(target, name),
      set(target, name, value) {
        if (!(name in readers))
          return Reflect.defineProperty(target, name, {
            value,
            writable: true,
            enumerable: true,
            configurable: true,
          });
        const { entry } = target[SOURCE];
        if (!('removed' in entry))
          throw new Error(`${kind}.${String(name)}: write the object that holds this record`);
        linked.assign(kind, entry, name as string, value);
        return true;
      },
      preventExtensions: () => false,
    };
  }

  private reader(field: Field): Reader {
    if ('of' in field) {
      if (field.of === 'date') return (value) => (value ? new Date(value as string) : null);
      if (field.of === 'texts')
        return (value) => (value ? Object.freeze(value as string[]) : NOTHING);
      return plain;
    }
    const kind = 'link' in field ? field.link : field.list;
    const shared = this.schemas[kind].key !== undefined;
    if ('list' in field) return shared ? this.sharedList(kind) : this.innerList(kind);
    return shared
      ? (key) => (key === undefined ? null : (this.shared(kind, key as Id) ?? null))
      : (record) => (record ? this.record(kind, record as StoredRecord) : null);
  }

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
      const list = keys.map((key) => this.shared(kind, key)).filter((live) => live !== undefined);
      // A missing one may come back.
      if (list.length === keys.length) this.inner.set(keys, list);
      return Object.freeze(list);
    };
  }
}
