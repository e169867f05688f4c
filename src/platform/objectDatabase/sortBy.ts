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
 * Ascending by the first of the keys that differs: texts go by the codes of their basic letters,
 * numbers by value, what is missing last; ties keep their order. Thousands of people take a hundred
 * thousand comparisons: the keys of each are read only once.
 */
export function sortBy<T extends object>(list: readonly T[], ...keys: Key<T>[]): T[] {
  const placesOf = (item: T) =>
    keys.map((key) => placeOf(typeof key === 'function' ? key(item) : item[key]));
  return list
    .map((item) => ({ item, places: placesOf(item) }))
    .sort((a, b) => {
      let order = 0;
      for (let next = 0; !order && next < keys.length; next++)
        order = compare(a.places[next], b.places[next]);
      return order;
    })
    .map(({ item }) => item);
}
