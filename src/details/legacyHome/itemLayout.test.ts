/*
 * Pins the icons per row on both sides of eight and of twelve.
 */
import { itemLayout } from './itemLayout';

const phone = { isLandscape: false, isTablet: false };

test.each([
  [7, 3],
  [8, 4],
  [9, 3],
  [11, 3],
  [12, 4],
  [20, 4],
])('%i icons stand %i in a row', (count, perRow) =>
  expect(itemLayout(count, phone).perRow).toBe(perRow),
);
