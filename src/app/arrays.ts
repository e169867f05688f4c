/** Moves the first `count` elements to the end. */
export const rotate = <T>(list: readonly T[], count = 1): T[] => [
  ...list.slice(count),
  ...list.slice(0, count),
];

type Labelled = { id: unknown; [field: string]: unknown };

type Lists<T> = { prevArray: T[]; newArray: T[]; labelKey: string; labelValue: unknown };

/** The new list: what was not in the old one gets the label, the others keep theirs. */
export function labelizeNewElementFromArray<T extends Labelled>(lists: Lists<T>): T[] {
  const { prevArray, newArray, labelKey, labelValue } = lists;
  const timeKey = `${labelKey}UpdatedAt`;
  const label = { [labelKey]: labelValue, [timeKey]: new Date().toISOString() };
  const known = new Map(prevArray.map((element) => [element.id, element]));
  return newArray.map((element) => {
    const before = known.get(element.id);
    if (!before) return { ...element, ...label };
    if (before[labelKey] === undefined) return element;
    return { ...element, [labelKey]: before[labelKey], [timeKey]: before[timeKey] };
  });
}
