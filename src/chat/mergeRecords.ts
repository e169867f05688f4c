type Fields = Record<string, unknown>;

/** Dates and the like are values. */
const isRecord = (value: unknown): value is Fields =>
  typeof value === 'object' &&
  value !== null &&
  [Object.prototype, null].includes(Object.getPrototypeOf(value));

function mergeValue(held: unknown, incoming: unknown): unknown {
  if (isRecord(held) && isRecord(incoming)) return mergeRecords(held, incoming);
  return Array.isArray(held) && Array.isArray(incoming)
    ? [...incoming, ...held.slice(incoming.length)]
    : incoming;
}

/**
 * Lays a record over another one, field by field. Records inside merge in the same way and lists by
 * position; the end of a longer list stays, and so does a field that comes without a value.
 */
export function mergeRecords<Held extends object>(held: Held, incoming: object): Held {
  const fields = { ...held } as Fields;
  for (const [name, value] of Object.entries(incoming)) {
    // A server's answer may hold this name as a field; here it would change what the record is.
    if (name === '__proto__' || value === undefined) continue;
    fields[name] = Object.hasOwn(fields, name) ? mergeValue(fields[name], value) : value;
  }
  return fields as Held;
}
