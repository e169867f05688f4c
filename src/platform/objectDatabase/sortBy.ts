import { placeInAlphabet } from './foldAccents';

const isMissing = (value: unknown) => value === null || value === undefined;

function compare(one: unknown, other: unknown): number {
  if (isMissing(one) || isMissing(other)) return Number(isMissing(one)) - Number(isMissing(other));
  if (one === other) return 0;
  return (one as string) < (other as string) ? -1 : 1;
}

const placeOf = (value: unknown) => (typeof value === 'string' ? placeInAlphabet(value) : value);

/** A field, or what is read of each item. */
type Key<T> = keyof T | ((item: T) => unknown);

/**
 * Ascending by the first of the keys that differs: texts go by the codes of their basic letters, numbers by value, what
 * is missing last; ties keep their order. Thousands of people take a hundred thousand comparisons: the
 * first key of each is read only once.
 */
export function sortBy<T extends object>(list: readonly T[], ...keys: Key<T>[]): T[] {
  const [first, ...others] = keys.map(
    (key) => (item: T) => placeOf(typeof key === 'function' ? key(item) : item[key]),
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
