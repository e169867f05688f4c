import { findBusyHour } from './useGridOpening';

/** From midnight: a tide watch all day, a talk at 8, sessions from 9 to 17, a party at 20. */
const DAY = [1, 1, 1, 1, 1, 1, 1, 1, 2, 9, 9, 8, 3, 9, 9, 9, 9, 2, 1, 1, 2, 2, 1, 1, 0];

test.each([
  ['in the evening', 20, 8],
  ['at midnight', 0, 8],
  ['in the morning', 9, undefined],
  ['at lunch', 12, undefined],
  ['later than this day lasts', 30, 8],
])('a day that was left %s shows most of the next one', (_, shown, hour) => {
  expect(findBusyHour(DAY, shown)).toBe(hour);
});
