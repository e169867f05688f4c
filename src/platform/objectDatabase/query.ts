import { isoText, type StoredRecord } from './record';
import type { Field, Schema } from './schema';
import type { Entry, Table } from './table';

type KeyOf = (value: object) => unknown;

/** A value in the form in which records hold it; undefined when none can be equal to it. */
function stored(field: Field | undefined, value: unknown, keyOf: KeyOf): unknown {
  if (value === null || value === undefined) return null;
  if (!field) return undefined;
  if ('link' in field) return keyOf(value as object);
  if (!('of' in field) || field.of === 'texts') return undefined;
  if (field.of === 'date') return isoText(value);
  return field.of === 'float' ? Math.fround(value as number) : value;
}

/**
 * Objects whose fields have the given values, in database order. A field that the kind lacks
 * counts as empty.
 */
export function matching(
  table: Table,
  { fields }: Schema,
  where: Record<string, unknown>,
  keyOf: KeyOf,
): Entry[] {
  const tests: { name: string; value: unknown; found: Entry[] }[] = [];
  for (const name of Object.keys(where)) {
    const field = Object.hasOwn(fields, name) ? fields[name] : undefined;
    const value = stored(field, where[name], keyOf);
    if (value === undefined) return [];
    if (field) tests.push({ name, value, found: table.withValue(name, value) });
  }
  if (tests.length === 0) return [...table.all];
  tests.sort((a, b) => a.found.length - b.found.length);
  const [{ found }, ...others] = tests;
  return found.filter(({ record }) =>
    others.every(({ name, value }) => (record[name] ?? null) === value),
  );
}

type Stored = { record: StoredRecord };

function compare(one: unknown, other: unknown): number {
  if (one === other) return 0;
  if (one === undefined) return 1;
  return other === undefined || (one as string) < (other as string) ? -1 : 1;
}

function compareBy(names: readonly string[], a: Stored, b: Stored): number {
  for (const name of names) {
    const order = compare(a.record[name], b.record[name]);
    if (order) return order;
  }
  return 0;
}

/**
 * Ascending by the first field that differs: texts by character code, empty ones last. A list of
 * people takes a hundred thousand comparisons: each first value is read only once.
 */
export function sortBy<T extends Stored>(objects: T[], [name, ...others]: readonly string[]): T[] {
  if (name === undefined) return objects;
  return objects
    .map((object) => ({ key: object.record[name], object }))
    .sort((a, b) => compare(a.key, b.key) || compareBy(others, a.object, b.object))
    .map(({ object }) => object);
}
