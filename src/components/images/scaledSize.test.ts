/*
 * Runs `scaledSize` for one picture of ratio 1.5 in one phone window, a row for each way of
 * stating the size.
 */
import { scaledSize, type WantedSize } from './scaledSize';

const picture = { width: 600, height: 400 };
const phone = { width: 360, height: 800 };

// Percentages count from 360 - 32 = 328.
test.each<[WantedSize, number, number]>([
  [{ width: 300 }, 300, 200],
  [{ height: 100 }, 150, 100],
  [{ width: '50%' }, 164, 164 / 1.5],
  [{ width: 'auto', height: 200 }, 300, 200],
  [{ width: 90, height: 90 }, 90, 90],
  [{}, 328, 328 / 1.5],
])('%j', (wanted, width, height) => {
  const size = scaledSize(wanted, picture, phone);
  expect(size.width).toBeCloseTo(width);
  expect(size.height).toBeCloseTo(height);
});
