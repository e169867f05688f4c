import type { Field, Schema, Schemas } from './schema';

/** An object as stored: plain JSON without empty fields, links to shared objects as their keys. */
export type StoredRecord = Record<string, unknown>;

/** An object's key, or a number for an object of a kind without one. */
export type Id = string | number | null;

/** Part of an object, checked and ready to be laid over the stored one. */
export interface Change {
  kind: string;
  key: string | null;
  record: StoredRecord;
  /** Fields given as empty. */
  emptied: string[];
  /** A required field that is not given: only an existing object can take the change. */
  missing: string | undefined;
}

/** Links without end in a delivered record would fill the memory. */
const DEEPEST = 32;

const number = (value: unknown, form: (value: number) => number) =>
  typeof value === 'number' ? (Number.isFinite(value) ? form(value) : null) : undefined;

export function isoText(value: unknown): string | undefined {
  const date = new Date(value as string);
  return value === true || value === false || isNaN(date.getTime())
    ? undefined
    : date.toISOString();
}

/** Each answers the value to store, null for an empty one and undefined for a wrong type. */
const forms: Record<string, (value: unknown) => unknown> = {
  text: (value) => (typeof value === 'string' ? value : undefined),
  boolean: (value) => (typeof value === 'boolean' ? value : undefined),
  integer: (value) => number(value, Math.trunc),
  float: (value) => number(value, Math.fround),
  double: (value) => number(value, (same) => same),
  date: isoText,
  texts: (value) =>
    Array.isArray(value) && value.every((entry) => entry === null || typeof entry === 'string')
      ? value.slice()
      : undefined,
};

const isRecord = (value: unknown): value is StoredRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const isEmpty = (value: unknown) =>
  value === null || value === undefined || (Array.isArray(value) && value.length === 0);

/** Turns delivered records into stored ones, or refuses them with the kind and the field. */
export class Checker {
  private readonly fields = new Map<string, Map<string, Field>>();
  private readonly required = new Map<string, string[]>();

  constructor(
    private readonly schemas: Schemas,
    /** The key, when the value is a live object of the kind. */
    private readonly keyOfLive: (kind: string, value: object) => string | null | undefined,
  ) {
    for (const [kind, schema] of Object.entries(schemas)) {
      const fields = Object.entries(schema.fields);
      this.fields.set(kind, new Map(fields));
      const needed = fields.filter(([, field]) => 'required' in field && field.required);
      this.required.set(
        kind,
        needed.map(([name]) => name),
      );
    }
  }

  schema(kind: string): Schema {
    if (!this.fields.has(kind)) throw new Error(`There is no kind "${kind}"`);
    return this.schemas[kind];
  }

  /** The change that a record asks for. Those of shared objects inside it go to `shared`. */
  check(kind: string, given: object, shared: Change[], depth = 0): Change {
    const { key } = this.schema(kind);
    if (!isRecord(given)) throw new TypeError(`${kind}: a record is needed`);
    const record: StoredRecord = {};
    const emptied: string[] = [];
    const fields = this.fields.get(kind)!;
    for (const name of Object.keys(given)) {
      const field = fields.get(name);
      if (!field || given[name] === undefined) continue;
      const value = this.value(kind, name, field, given[name], shared, depth);
      if (isEmpty(value)) emptied.push(name);
      else record[name] = value;
    }
    const required = this.required.get(kind)!;
    const wrong = emptied.find((name) => required.includes(name));
    if (wrong) throw needed(kind, wrong);
    const missing = required.find((name) => !(name in record));
    return { kind, key: key ? ((record[key] as string) ?? null) : null, record, emptied, missing };
  }

  value(
    kind: string,
    name: string,
    field: Field,
    value: unknown,
    shared: Change[],
    depth = 0,
  ): unknown {
    if (value === null) return null;
    const refuse = (wanted: string) =>
      new TypeError(`${kind}.${name}: ${wanted} is needed, not ${typeof value}`);
    if ('of' in field) {
      const formed = forms[field.of](value);
      if (formed === undefined) throw refuse(field.of);
      return formed;
    }
    if (depth > DEEPEST) throw new RangeError(`${kind}.${name}: linked too deeply`);
    if ('link' in field) {
      if (!isRecord(value)) throw refuse(field.link);
      return this.linked(field.link, value, shared, depth);
    }
    if (!Array.isArray(value)) throw refuse('a list');
    return value.map((entry) => {
      if (!isRecord(entry)) throw refuse(`a list of ${field.list}`);
      return this.linked(field.list, entry, shared, depth);
    });
  }

  /** The key of a shared object, or the record itself. */
  private linked(kind: string, given: StoredRecord, shared: Change[], depth: number): unknown {
    const isShared = this.schema(kind).key !== undefined;
    const key = isShared ? this.keyOfLive(kind, given) : undefined;
    if (key !== undefined) return key;
    const change = this.check(kind, given, shared, depth + 1);
    if (isShared) shared.push(change);
    else if (change.missing) throw needed(kind, change.missing);
    return isShared ? change.key : change.record;
  }
}

export const needed = (kind: string, name: string) =>
  new TypeError(`${kind}.${name}: a value is needed`);

export function without(stored: StoredRecord, names: string[]): StoredRecord {
  const record = { ...stored };
  for (const name of names) delete record[name];
  return record;
}

/** The stored record with a change laid over it. */
export const merged = (stored: StoredRecord, { record, emptied }: Change): StoredRecord => ({
  ...(emptied.length ? without(stored, emptied) : stored),
  ...record,
});
