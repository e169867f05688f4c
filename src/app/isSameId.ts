export type Id = number | string | null | undefined;

/** Some servers give ids as numbers, others as texts. A missing one is like no other. */
export const isSameId = (one: Id, other: Id): boolean =>
  !!one && !!other && String(one) === String(other);
