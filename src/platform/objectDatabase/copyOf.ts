type Plain<T> = T extends Date ? string : T extends object ? { [F in keyof T]: Plain<T[F]> } : T;

function copied(value: unknown, holders: object[]): unknown {
  if (typeof value !== 'object' || value === null) return value;
  if (value instanceof Date) return value.toISOString();
  if (holders.includes(value)) return null;
  const inside = [...holders, value];
  if (Array.isArray(value)) return value.map((entry) => copied(entry, inside));
  const fields = Object.entries(value).filter(([, field]) => typeof field !== 'function');
  return Object.fromEntries(fields.map(([name, field]) => [name, copied(field, inside)]));
}

/**
 * A deep and plain copy with every field, for the store and for routes: it holds only what JSON
 * can, so a date is ISO text and a link back to an object around it is null.
 */
export const copyOf = <T extends object>(object: T): Plain<T> => copied(object, []) as Plain<T>;
