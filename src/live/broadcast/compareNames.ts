type Named = { firstName?: string | null; lastName?: string | null };

const compare = (one?: string | null, other?: string | null) => {
  if (!one || !other) return Number(!one) - Number(!other);
  return one.toLowerCase().localeCompare(other.toLowerCase());
};

/** By last name, then by first name; who has none comes last. */
export const compareNames = (one: Named = {}, other: Named = {}): number =>
  compare(one.lastName, other.lastName) || compare(one.firstName, other.firstName);
