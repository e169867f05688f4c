const isMissing = (value: unknown) => value === null || value === undefined;

function compare(one: unknown, other: unknown): number {
  if (isMissing(one) || isMissing(other)) return Number(isMissing(one)) - Number(isMissing(other));
  if (one === other) return 0;
  return (one as string) < (other as string) ? -1 : 1;
}

/** A field, or what is read of each item. */
type Key<T> = keyof T | ((item: T) => unknown);

/**
 * Ascending by the first of the keys that differs: texts go by character codes, numbers by value, what
 * is missing last; ties keep their order. Thousands of people take a hundred thousand comparisons: the
 * first key of each is read only once.
 */
export function sortBy<T extends object>(list: readonly T[], ...keys: Key<T>[]): T[] {
  const [first, ...others] = keys.map((key) =>
    typeof key === 'function' ? key : (item: T) => item[key],
  );
  if (!first) return [...list];
  return list
    .map((item) => ({ item, value: first(item) }))
    .sort((a, b) => {
      let order = compare(a.value, b.value);
      for (let next = 0; !order && next < others.length; next++)
        order = compare(others[next](a.item), others[next](b.item));
      return order;
    })
    .map(({ item }) => item);
}
