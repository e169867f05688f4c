import { isoText } from './record';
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
