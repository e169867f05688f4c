import { isoText, type StoredRecord } from './record';
import type { Field, Schema } from './schema';
import type { Entry, Table } from './table';

/** A value in the form in which records hold it; undefined when none can be equal to it. */
function stored(field: Field | undefined, value: unknown, keyOf: (value: object) => unknown) {
  if (value === null || value === undefined) return null;
  if (!field) return undefined;
  if (typeof value === 'object' && !(value instanceof Date))
    return 'link' in field ? keyOf(value) : undefined;
  if (!('of' in field)) return undefined;
  if (field.of === 'date') return isoText(value);
  return field.of === 'float' ? Math.fround(value as number) : value;
}

/** Objects whose fields have the given values; a field that the kind lacks counts as empty. */
export function matching(
  table: Table,
  { fields }: Schema,
  where: Record<string, unknown>,
  keyOf: (value: object) => unknown,
): Entry[] {
  const tests = Object.entries(where).map(([name, value]) => {
    const field = Object.hasOwn(fields, name) ? fields[name] : undefined;
    return { name, known: field !== undefined, value: stored(field, value, keyOf) };
  });
  if (tests.some(({ known, value }) => value === undefined || (!known && value !== null)))
    return [];
  const lists = tests
    .filter(({ known }) => known)
    .map(({ name, value }) => ({ name, value, found: table.withValue(name, value) }))
    .sort((a, b) => a.found.length - b.found.length);
  if (!lists.length) return [...table.entries.values()];
  const [{ found }, ...others] = lists;
  return found.filter(({ record }) =>
    others.every(({ name, value }) => (record[name] ?? null) === value),
  );
}

const compare = (a: unknown, b: unknown): number => {
  if (a === b) return 0;
  if (a === undefined) return 1;
  if (b === undefined) return -1;
  return (a as string) < (b as string) ? -1 : 1;
};

/** Ascending by the first field that differs: texts by character code, empty ones last. */
export const byFields =
  (names: readonly string[]) =>
  (a: StoredRecord, b: StoredRecord): number => {
    for (const name of names) {
      const order = compare(a[name], b[name]);
      if (order) return order;
    }
    return 0;
  };
