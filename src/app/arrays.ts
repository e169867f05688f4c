/** Moves the first `count` elements to the end. */
export const rotate = <T>(list: readonly T[], count = 1): T[] => [
  ...list.slice(count),
  ...list.slice(0, count),
];

type Ordered = { id: unknown; order?: number; [field: string]: unknown };

type Lists<T> = { prevArray: T[]; newArray: T[]; labelKey: string; labelValue: unknown };

/** New elements first, marked in place; then the known ones with their new order. */
export function labelizeNewElementFromArray<T extends Ordered>(lists: Lists<T>): T[] {
  const { prevArray, newArray, labelKey, labelValue } = lists;
  const added = newArray.filter(({ id }) => !prevArray.some((known) => known.id === id));
  const kept = prevArray.flatMap((known) => {
    const current = newArray.find(({ id }) => id === known.id);
    return current ? [{ ...known, order: current.order || known.order }] : [];
  });
  const label = { [labelKey]: labelValue, [`${labelKey}UpdatedAt`]: new Date() };
  return [...added.map((element) => Object.assign(element, label)), ...kept];
}
