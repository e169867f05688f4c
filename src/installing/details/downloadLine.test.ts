/*
 * Checks the units, a size given as text, an unknown size and a progress past the download.
 */
import { downloadLine } from './downloadLine';

test.each([
  [30, 3_500_000, '2 of 3.3MB (60%)'],
  [20, '500000', '195.3 of 488.3KB (40%)'],
  [50, 1024 * 1024, '1 of 1MB (100%)'],
  [10, null, ''],
  [51, 3_500_000, ''],
])('at %p of %p bytes: %p', (progress, size, line) => {
  expect(downloadLine(progress, size)).toBe(line);
});
