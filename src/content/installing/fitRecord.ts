import type { Field } from '../../platform/objectDatabase/objectDatabase';
import { EVENT_SCHEMAS, type EventKind } from '../schemas';
import { isRecord } from './importLine';

type Fields = Record<string, unknown>;

const asText = (value: unknown) =>
  typeof value === 'string' || typeof value === 'number' ? String(value) : undefined;

const asNumber = (value: unknown) => (asText(value)?.trim() ? Number(value) : undefined);

const FORMS: Record<string, (value: unknown) => unknown> = {
  text: asText,
  integer: asNumber,
  float: asNumber,
  double: asNumber,
  boolean: (value) =>
    typeof value === 'object' ? undefined : !/^(false|no|0|)$/i.test(String(value)),
  date: (value) => (isNaN(Date.parse(String(value))) ? undefined : value),
};

const listOf = (value: unknown): unknown[] => (Array.isArray(value) ? value : [value]);

/** Who may see something. What can't be read there must not open it to all. */
const isLock = (name: string) => name === 'accessRestrictions' || name.endsWith('RestrictedGroup');
/** No group of members has it. */
const NOBODY = -2;

function fitValue(name: string, field: Field, value: unknown): unknown {
  if ('list' in field) return listOf(value).flatMap((one) => fitPart(field.list, one) ?? []);
  if ('link' in field) return fitPart(field.link, value);
  if (field.of === 'texts') return listOf(value).flatMap((one) => asText(one) ?? []);
  const [single, ...others] = listOf(value);
  const fitting = others.length > 0 ? undefined : FORMS[field.of](single);
  if (!isLock(name) || (fitting !== undefined && !Number.isNaN(fitting))) return fitting;
  return field.of === 'text' ? String(NOBODY) : NOBODY;
}

/** Part of an object; undefined when it lacks what it needs. */
function fitPart(kind: string, given: unknown): Fields | undefined {
  if (!isRecord(given)) return undefined;
  const record = fitRecord(kind as EventKind, given);
  const fields: Record<string, Field> = EVENT_SCHEMAS[kind as EventKind].fields;
  const isWhole = Object.entries(fields).every(
    ([name, field]) => !('required' in field) || record[name] !== undefined,
  );
  return isWhole ? record : undefined;
}

/**
 * A record as its schema takes it. A value of another type is read where that is possible, such as a
 * number in place of a text or a single one in place of a list, and else left out.
 */
export function fitRecord(kind: EventKind, given: Fields): Fields {
  const record: Fields = {};
  for (const [name, field] of Object.entries<Field>(EVENT_SCHEMAS[kind].fields)) {
    const value = given[name];
    if (value === undefined || (value === null && 'required' in field)) continue;
    record[name] = value === null ? null : fitValue(name, field, value);
  }
  return record;
}
