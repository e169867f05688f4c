/*
 * Checks the colour helpers with real palette values and the real contrast sum instead of fixed
 * shades. Each table row gives an input and the expected answer, including names, missing colours
 * and strings that can't be parsed.
 */
import { contrastRatio, READABLE } from './colorMath';
import {
  getBlackOrWhiteCalculated,
  getReadableColor,
  hexToRgbAWithOpacity,
  withVisibleAccents,
  type AppColors,
} from './colors';
import { Palette } from './palette';

const { WHITE, BLACK_87 } = Palette;

test.each([
  ['#ffffff', BLACK_87],
  ['#000000', WHITE],
  ['rgb(18, 53, 91)', WHITE],
  ['lightgray', BLACK_87],
  // Brightness alone would put white on these.
  ['#00ff00', BLACK_87],
  ['#43ba8f', BLACK_87],
  ['no colour', BLACK_87],
  [undefined, BLACK_87],
])('text on %s is %s', (background, text) => {
  expect(getBlackOrWhiteCalculated(background)).toBe(text);
});

test('a customer colour is kept where it reads and darkened where it does not', () => {
  // Dark enough on white, so the very same string comes back. The pale ones below are only held to
  // the contrast limit, which leaves the darkening steps free to change.
  expect(getReadableColor('#12355b')).toBe('#12355b');
  for (const pale of ['#ffd166', '#f78c3b', '#ffffff', 'cyan']) {
    expect(contrastRatio(getReadableColor(pale), WHITE)).toBeGreaterThanOrEqual(READABLE);
  }
});

test.each([
  ['white letters on dark bars', ['#12355b', '#ffffff'], ['#12355b', '#12355b']],
  ['white bars', ['#fefefe', '#b24a26'], ['#b24a26', '#b24a26']],
  ['nothing but white', ['#fff', 'white'], [Palette.BLACK1, Palette.BLACK1]],
  ['yellow, which is hardly darker than white', ['#ffff00', 'yellow'], ['#ffff00', 'yellow']],
])('the marks of a society with %s are seen on its pages', (_, [primary, contrast], seen) => {
  // Only two colours are given, hence the cast. With '#12355b' and '#ffffff' the lost contrast
  // falls back to primary, so both become '#12355b'.
  const shown = withVisibleAccents({ primary, contrast } as AppColors);
  expect([shown.primary, shown.contrast]).toEqual(seen);
});

test.each([
  ['#0af', 0.5, 'rgba(0,170,255,0.5)'],
  ['#0075b2', 0.1, 'rgba(0,117,178,0.1)'],
  ['#0075b2ff', 0.1, 'rgba(255,255,255,1)'],
  ['red', 0.1, 'rgba(255,255,255,1)'],
])('%s at opacity %s is %s', (color, opacity, result) => {
  // '#0af' is doubled to 00aaff, hence 0, 170, 255. Eight digits or a name give opaque white,
  // whatever the opacity.
  expect(hexToRgbAWithOpacity(color, opacity)).toBe(result);
});
