/*
 * Checks the picture key for one screen per row, named after the key it expects.
 */
import { deviceImageKey } from './deviceImageKey';

const ios = { ios: true, tablet: false, notch: false };
const android = { ios: false, tablet: false, notch: false };

// In the second row ratio 3 skips the first rule for 6, and the height of 667 gives 6 at the end.
// For `_long`, 823 * 3 / 5 = 493.8 reaches 411 - 1, while 1280 gives 768, short of 799.
test.each([
  ['iphone_6', { ...ios, width: 375, height: 667, pixelRatio: 2 }],
  ['iphone_6', { ...ios, width: 375, height: 667, pixelRatio: 3 }],
  ['iphone_6plus', { ...ios, width: 414, height: 736, pixelRatio: 3 }],
  ['iphone_5', { ...ios, width: 320, height: 568, pixelRatio: 2 }],
  ['iphone_low', { ...ios, width: 320, height: 480, pixelRatio: 1 }],
  ['iphone_x', { ...ios, notch: true, width: 390, height: 844, pixelRatio: 3 }],
  ['ipad_retina', { ...ios, tablet: true, width: 820, height: 1180, pixelRatio: 2 }],
  ['android_xxhdpi_long', { ...android, width: 411, height: 823, pixelRatio: 2.625 }],
  ['android_tablet_xhdpi', { ...android, tablet: true, width: 800, height: 1280, pixelRatio: 2 }],
])('%s', (key, screen) => {
  expect(deviceImageKey(screen)).toBe(key);
});
