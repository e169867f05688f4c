/*
 * Checks the colours `defaultButtonLook` picks for filled, white and refusing buttons. It calls
 * the function directly and renders nothing.
 */
import { contrastRatio } from '../theme/colorMath';
import { Palette } from '../theme/palette';
import { defaultButtonLook } from './defaultButtonLook';

test('a filled button has readable text on its colour, also while disabled', () => {
  const look = { tintColor: '#12355b', filled: true };
  expect(defaultButtonLook(look)).toMatchObject({
    box: { backgroundColor: '#12355b' },
    titleColor: Palette.WHITE,
  });
  // Disabling swaps the dark fill for light grey, so the text has to turn from white to dark with
  // it.
  expect(defaultButtonLook({ ...look, disabled: true })).toMatchObject({
    box: { backgroundColor: Palette.LIGHTGRAY1 },
    titleColor: Palette.BLACK_87,
    iconColor: Palette.BLACK_87,
  });
});

// White on white would vanish, so the edge turns grey; a dark tint serves as its own edge.
test('a white button has an edge', () => {
  expect(defaultButtonLook({ tintColor: '#fff' }).box.borderColor).toBe(Palette.GRAY2_1);
  expect(defaultButtonLook({ tintColor: '#12355b' }).box.borderColor).toBe('#12355b');
});

// The tints run from black to a light yellow, since a pale background is hardest to keep readable
// at the extremes.
test.each(['#000000', '#12355b', '#a33f93', '#ffd166'])(
  'a refusal in %s is pale and readable',
  (tintColor) => {
    const { cancelBox, cancelTitle } = defaultButtonLook({ tintColor, isCancel: true });
    const background = String(cancelBox?.backgroundColor);
    // 4.5 to 1 is the WCAG AA minimum for text of normal size.
    expect(contrastRatio(String(cancelTitle?.color), background)).toBeGreaterThanOrEqual(4.5);
    expect(cancelBox?.borderWidth).toBe(0);
  },
);
