/**
 * What a table says of a name. Names from outside may be those of members that every object has:
 * `table['constructor']` is never empty.
 */
export const ownMember = <T>(
  table: Readonly<Record<string, T>>,
  name: string | null | undefined,
): T | undefined =>
  typeof name === 'string' && Object.hasOwn(table, name) ? table[name] : undefined;
