type Named = { firstName?: string | null; lastName?: string | null } | null;

const compare = (one?: string | null, other?: string | null) => {
  if (!one || !other) return Number(!one) - Number(!other);
  // The platform keeps whatever was imported as a name.
  return String(one).toLowerCase().localeCompare(String(other).toLowerCase());
};

/** By last name, then by first name; who has none comes last. */
export const compareNames = (one?: Named, other?: Named): number =>
  compare(one?.lastName, other?.lastName) || compare(one?.firstName, other?.firstName);
