import { schemaOf, type Field, type Schemas } from './schema';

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
  emptied: readonly string[];
  /** A required field that is not given: only an existing object can take the change. */
  missing: string | undefined;
}

export type Step = Change | { kind: string; remove: string | null };

/** Answers the form to store, or undefined for a wrong type. Empty values do not come here. */
type Form = (value: unknown, steps: Step[], depth: number) => unknown;

interface Shape {
  key: string | undefined;
  required: string[];
  forms: Map<string, { form: Form; wanted: string }>;
}

/** Links without end in a delivered record would fill the memory. */
const DEEPEST = 32;

const NONE: readonly string[] = [];

/** A number that is none, such as the parsed form of a text without digits, is an empty value. */
const number = (round: (value: number) => number) => (value: unknown) =>
  typeof value === 'number' ? (Number.isFinite(value) ? round(value) : null) : undefined;

export function isoText(value: unknown): string | undefined {
  const date = typeof value === 'boolean' ? undefined : new Date(value as string);
  return date && !isNaN(date.getTime()) ? date.toISOString() : undefined;
}

const isTextOrNull = (entry: unknown) => entry === null || typeof entry === 'string';

const FORMS: Record<string, Form> = {
  text: (value) => (typeof value === 'string' ? value : undefined),
  boolean: (value) => (typeof value === 'boolean' ? value : undefined),
  integer: number(Math.trunc),
  float: number(Math.fround),
  double: number((value) => value),
  date: isoText,
  texts: (value) => (Array.isArray(value) && value.every(isTextOrNull) ? value.slice() : undefined),
};

const isRecord = (value: unknown): value is StoredRecord =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

const isEmpty = (value: unknown) => value === null || (Array.isArray(value) && value.length === 0);

export const needed = (kind: string, name: string) =>
  new TypeError(`${kind}.${name}: a value is needed`);

/** Turns delivered records into stored ones, or refuses them with the kind and the field. */
export class Checker {
  private readonly shapes = new Map<string, Shape>();

  constructor(
    private readonly schemas: Schemas,
    /** The key, when the value is a live object of the kind. */
    private readonly keyOfLive: (kind: string, value: object) => string | null | undefined,
  ) {}

  /** The change that a record asks for. Those of shared objects inside it become steps before. */
  check(kind: string, given: object, steps: Step[], depth = 0): Change {
    const shape = this.shapes.get(kind) ?? this.shape(kind);
    if (!isRecord(given)) throw new TypeError(`${kind}: a record is needed`);
    const record: StoredRecord = {};
    let emptied: string[] | undefined;
    for (const name of Object.keys(given)) {
      const field = shape.forms.get(name);
      const value = given[name];
      if (!field || value === undefined) continue;
      const formed = value === null ? null : field.form(value, steps, depth);
      if (formed === undefined)
        throw new TypeError(`${kind}.${name}: ${field.wanted} is needed, not ${typeof value}`);
      if (!isEmpty(formed)) record[name] = formed;
      else if (shape.required.includes(name)) throw needed(kind, name);
      else (emptied ??= []).push(name);
    }
    const missing = shape.required.find((name) => record[name] === undefined);
    const key = (shape.key && (record[shape.key] as string | undefined)) ?? null;
    return { kind, key, record, emptied: emptied ?? NONE, missing };
  }

  private shape(kind: string): Shape {
    const { key, fields } = schemaOf(this.schemas, kind);
    const all = Object.entries(fields);
    const required = all.filter(([, field]) => 'required' in field).map(([name]) => name);
    const forms = new Map(all.map(([name, field]) => [name, this.form(`${kind}.${name}`, field)]));
    const shape = { key, required, forms };
    this.shapes.set(kind, shape);
    return shape;
  }

  private form(place: string, field: Field): { form: Form; wanted: string } {
    if ('of' in field) return { form: FORMS[field.of], wanted: field.of };
    const kind = 'link' in field ? field.link : field.list;
    const inner = this.schemas[kind].key === undefined ? this.embedded : this.linked;
    const one: Form = (value, steps, depth) => {
      if (depth > DEEPEST) throw new RangeError(`${place}: linked too deeply`);
      return isRecord(value) ? inner.call(this, kind, value, steps, depth + 1) : undefined;
    };
    if ('link' in field) return { form: one, wanted: kind };
    const list: Form = (value, steps, depth) =>
      Array.isArray(value) && value.every(isRecord)
        ? value.map((entry) => one(entry, steps, depth))
        : undefined;
    return { form: list, wanted: `a list of ${kind}` };
  }

  private linked(kind: string, given: StoredRecord, steps: Step[], depth: number): unknown {
    const key = this.keyOfLive(kind, given);
    if (key !== undefined) return key;
    const change = this.check(kind, given, steps, depth);
    steps.push(change);
    return change.key;
  }

  private embedded(kind: string, given: StoredRecord, steps: Step[], depth: number): unknown {
    const { record, missing } = this.check(kind, given, steps, depth);
    if (missing) throw needed(kind, missing);
    return record;
  }
}

export function without(stored: StoredRecord, names: readonly string[]): StoredRecord {
  const record = { ...stored };
  for (const name of names) delete record[name];
  return record;
}

/** The stored record with a change laid over it. */
export const merged = (stored: StoredRecord, { record, emptied }: Change): StoredRecord => ({
  ...(emptied.length ? without(stored, emptied) : stored),
  ...record,
});
