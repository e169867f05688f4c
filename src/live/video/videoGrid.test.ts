/*
 * Pins down the column count for various numbers of speakers, and the padding of the last row.
 */
import { formatData, getNoOfColumns } from './videoGrid';

test.each([
  [0, 2],
  [1, 1],
  [2, 2],
  [4, 2],
  [5, 3],
  [10, 4],
  [26, 5],
])('%d speakers stand in %d columns', (totalItems, columns) => {
  expect(getNoOfColumns({ totalItems })).toBe(columns);
});

test('blank cells fill the last row', () => {
  expect(formatData([1, 2, 3, 4], 2)).toEqual([1, 2, 3, 4]);
  // Seven tiles in three columns leave one in the last row, so two blanks follow, numbered from 1.
  const blanks = ['blank-1', 'blank-2'].map((key) => ({ key, empty: true }));
  expect(formatData([1, 2, 3, 4, 5, 6, 7], 3).slice(7)).toEqual(blanks);
});
