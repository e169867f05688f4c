import { createSelectorCreator, lruMemoize } from '@reduxjs/toolkit';

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;

/** Compares plain data: records, lists, texts, numbers. */
export function deepEqual(one: unknown, other: unknown): boolean {
  if (Object.is(one, other)) return true;
  if (!isRecord(one) || !isRecord(other) || Array.isArray(one) !== Array.isArray(other)) {
    return false;
  }
  const keys = Object.keys(one);
  return (
    keys.length === Object.keys(other).length &&
    keys.every((key) => Object.hasOwn(other, key) && deepEqual(one[key], other[key]))
  );
}

const containsEach = (list: readonly unknown[], elements: readonly unknown[]) =>
  elements.every(
    (element, index) =>
      deepEqual(element, list[index]) || list.some((candidate) => deepEqual(element, candidate)),
  );

/** Order and repetitions do not count. */
export const isEqualContentArrays = (one: readonly unknown[], other: readonly unknown[]): boolean =>
  one === other || (containsEach(one, other) && containsEach(other, one));

const sameContent = (one: unknown, other: unknown) =>
  Array.isArray(one) && Array.isArray(other) ? isEqualContentArrays(one, other) : one === other;

const createCreator = (equalityCheck: (one: unknown, other: unknown) => boolean) =>
  createSelectorCreator({
    memoize: lruMemoize,
    memoizeOptions: { equalityCheck },
    argsMemoize: lruMemoize,
    // Selecting a field as it is makes sense here: its old object stays while the content does.
    devModeChecks: { identityFunctionCheck: 'never' },
  });

/**
 * Memoised selectors: they remember their last inputs and answer the last result while the inputs
 * stay the same.
 */
export const createSelector = createCreator((one, other) => one === other);
export const objectDeepEqualSelector = createCreator(deepEqual);
export const arrayDeepEqualSelector = createCreator(sameContent);
