import { getAppColors, getCurrentEvent, type AppColors } from '../../app/selectors';
import { store } from '../../app/store';
import { contrastRatio, darken, isDark, isLostOn, parseColor, READABLE } from './colorMath';
import { Palette } from './palette';

export type { AppColors };

/** The current colours for code outside the theme provider. */
export const getColors = {
  getColors: (): AppColors => getAppColors(store.getState()),
};

/** Memoises: the app has few colours, and asks for the same ones with every header and button. */
function remembered(compute: (color?: string, background?: string) => string) {
  const known = new Map<string, string>();
  return (color?: string, background?: string) => {
    const key = `${color} ${background}`;
    const answer = known.get(key) ?? compute(color, background);
    known.set(key, answer);
    return answer;
  };
}

/** White or near-black, for text and icons on `color`. */
export const getBlackOrWhiteCalculated = remembered((color) => {
  if (!color || !parseColor(color)) return Palette.BLACK_87;
  const [first, second] = isDark(darken(color, 0.23))
    ? [Palette.WHITE, Palette.BLACK_87]
    : [Palette.BLACK_87, Palette.WHITE];
  const onlySecondReads =
    contrastRatio(first, color) < READABLE && contrastRatio(second, color) >= READABLE;
  return onlySecondReads ? second : first;
});

/** `color` itself where it can be read on `background`, else a darker (or lighter) shade of it. */
export const getReadableColor = remembered((color = '', background = Palette.WHITE) => {
  if (!parseColor(color)) return getBlackOrWhiteCalculated(background);
  for (let ratio = 0; ratio < 1; ratio += 0.08) {
    const shade = ratio ? darken(color, ratio) : color;
    if (contrastRatio(shade, background) >= READABLE) return shade;
  }
  return getBlackOrWhiteCalculated(background);
});

/** For edges and bars on a white page. */
export const getVisibleColor = (color: string) =>
  isLostOn(Palette.WHITE, color) ? Palette.GRAY2_1 : color;

/**
 * The colours as pages wear them. Some societies name white as a colour of theirs, because their bars
 * are dark or all is white: buttons, marks and chosen tabs take the next one that is seen on a page.
 */
export function withVisibleAccents(colors: AppColors) {
  const firstSeen = (...wanted: (string | undefined)[]) =>
    wanted.find((color) => !isLostOn(Palette.WHITE, color)) ?? Palette.BLACK1;
  const { primary, contrast, mutiActionBarBtn } = colors;
  return {
    ...colors,
    primary: firstSeen(primary, contrast),
    contrast: firstSeen(contrast, primary),
    mutiActionBarBtn: firstSeen(mutiActionBarBtn, contrast, primary),
  };
}

/** Colour of bars: the society's while no event is open, else the event's. */
export function getBarColor(): string {
  const { multiAppBar, primary } = getColors.getColors();
  return (getCurrentEvent(store.getState()).id ? primary : multiAppBar) ?? Palette.WHITE;
}

export function getHeaderTintColor(): string {
  return getBlackOrWhiteCalculated(getBarColor());
}

export function hexToRgbAWithOpacity(color: string, opacity: number): string {
  if (!/^#([\da-f]{3}|[\da-f]{6})$/i.test(color)) return 'rgba(255,255,255,1)';
  const digits = color.length === 4 ? color.slice(1).replace(/./g, '$&$&') : color.slice(1);
  const value = parseInt(digits, 16);
  return `rgba(${value >> 16},${(value >> 8) & 255},${value & 255},${opacity})`;
}
