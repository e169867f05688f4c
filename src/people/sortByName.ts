/**
 * Sorts people by last name and, where those are equal, by first name, into a new array that
 * leaves the given one as it was.
 */
type Named = { firstName?: string | null; lastName?: string | null };

/** By character code; who has no name comes last. */
const compare = (a?: string | null, b?: string | null) => {
  if (a === b) return 0;
  if (a === undefined || a === null) return 1;
  if (b === undefined || b === null) return -1;
  return a < b ? -1 : 1;
};

export const sortByName = <Person extends Named>(people: readonly Person[]): Person[] =>
  people.toSorted((a, b) => compare(a.lastName, b.lastName) || compare(a.firstName, b.firstName));
