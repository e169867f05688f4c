const isMissing = (value: unknown) => value === null || value === undefined;

function compare(one: unknown, other: unknown): number {
  if (isMissing(one) || isMissing(other)) return Number(isMissing(one)) - Number(isMissing(other));
  if (one === other) return 0;
  return (one as string) < (other as string) ? -1 : 1;
}

/** Texts go by character codes, numbers by value, what is missing last; ties keep their order. */
export const sortBy = <T extends object>(list: readonly T[], ...fields: (keyof T)[]): T[] =>
  [...list].sort((one, other) => {
    for (const field of fields) {
      const order = compare(one[field], other[field]);
      if (order) return order;
    }
    return 0;
  });
