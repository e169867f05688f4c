/*
 * Holds the text styles for HTML content, as plain React Native style objects keyed by tag name.
 * Styles that depend on the screen's colours are built anew by a function call, while the base
 * text and the letter styles are constants made once at load. Several tags share one style object,
 * so changing such an object in place would restyle all of its tags.
 */
import { Platform, type TextStyle } from 'react-native';
import { getReadableColor } from '../theme/colors';
import { Palette } from '../theme/palette';
import { FONT_FAMILY_SYSTEM } from '../theme/textStyles';

type TagColors = { linksColor: string; eventLevel: boolean; primary?: string };

const heading = (fontSize: number, color: string): TextStyle => ({
  fontSize,
  color,
  fontWeight: '600',
});

const faint = heading(12, Palette.BLACK_70);

export const baseText: TextStyle = {
  fontFamily: FONT_FAMILY_SYSTEM,
  fontSize: 14,
  lineHeight: 20,
  color: Palette.BLACK_87,
};

/** The first heading wears the open event's colour. */
export function getTagStyles({ linksColor, eventLevel, primary }: TagColors) {
  // Only `h1` looks at `eventLevel`: when true its colour comes from `getReadableColor(primary)`,
  // otherwise it is the same black as `h2`.
  return {
    a: { color: linksColor, textDecorationLine: 'underline' as const },
    h1: heading(20, eventLevel ? getReadableColor(primary) : Palette.BLACK_87),
    h2: heading(18, Palette.BLACK_87),
    h3: heading(14, Palette.BLACK_70),
    h4: faint,
    h5: faint,
    h6: faint,
    li: { lineHeight: 20 },
  } satisfies Record<string, TextStyle>;
}

const bold: TextStyle = { fontWeight: 'bold' };
const italic: TextStyle = { fontStyle: 'italic' };
const underlined: TextStyle = { textDecorationLine: 'underline' };
/**
 * Sets the same property as `underlined`, so merging the two objects keeps only the later line.
 */
const struck: TextStyle = { textDecorationLine: 'line-through' };
/**
 * Menlo on iOS, the generic `monospace` on every other platform.
 */
const code: TextStyle = {
  fontFamily: Platform.select({ ios: 'Menlo', default: 'monospace' }),
};

/** What a browser's own style sheet says about letters. */
export const letterStyles = new Map<string, TextStyle>([
  ...['b', 'strong', 'th', 'dt'].map((tag) => [tag, bold] as const),
  ...['i', 'em', 'cite', 'dfn', 'var'].map((tag) => [tag, italic] as const),
  ...['u', 'ins'].map((tag) => [tag, underlined] as const),
  ...['s', 'strike', 'del'].map((tag) => [tag, struck] as const),
  ...['code', 'kbd', 'samp', 'tt', 'pre'].map((tag) => [tag, code] as const),
  ['small', { fontSize: 12 }],
  ['big', { fontSize: 17, lineHeight: 24 }],
  ['mark', { backgroundColor: '#fff3a3' }],
  ['caption', { textAlign: 'center', fontSize: 12 }],
  ['figcaption', { fontSize: 12, color: Palette.BLACK_60 }],
  ['center', { textAlign: 'center' }],
]);
