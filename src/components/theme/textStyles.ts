/*
 * Holds the font families and the text styles built from them. Family names pass through a
 * platform switch first, so that a browser gets a fallback list and phones a single name. The
 * styles then combine a family, a size and a palette colour, with an extra weight on iOS for the
 * semibold and bold ones.
 */
import { Platform, StyleSheet, type TextStyle } from 'react-native';
import { Palette } from './palette';

// A browser draws the second family until the first has loaded.
const shipped = (name: string) => Platform.select({ web: `${name}, System`, default: name });

/**
 * Goes without the switch, as it is itself the fallback.
 */
export const FONT_FAMILY_SYSTEM = 'System';
/**
 * The name must match a font-family declared in pageStyles.web.ts, or a browser stays with the
 * fallback.
 */
export const FONT_FAMILY_CABIN = shipped('Cabin-Regular');
export const FONT_FAMILY_CABIN_REGULAR = FONT_FAMILY_CABIN;
export const FONT_FAMILY_CABIN_MEDIUM = shipped('Cabin-Medium');
export const FONT_FAMILY_CABIN_BOLD = shipped('Cabin-Bold');
export const FONT_FAMILY_ROBOTO_REGULAR = shipped('Roboto-Regular');

/**
 * Named so that the styles below can take it in shorthand; the grey ones set their own.
 */
const color = Palette.BLACK_87;
/**
 * Elsewhere the empty object adds nothing to the spread, and the family alone makes the text
 * heavier. The web faces declare no weight, so a browser asked for 600 on Cabin-Bold would thicken
 * letters that are bold already.
 */
const iosWeight = (fontWeight: TextStyle['fontWeight']): TextStyle =>
  Platform.OS === 'ios' ? { fontWeight } : {};

/**
 * Names and titles begin where their rows do, beside a picture or an icon, also those that are written
 * from right to left.
 */
export const atStart = { textAlign: 'left' } as const satisfies TextStyle;

/** The type scale. */
export const textStyles = StyleSheet.create({
  extraSmallText: { fontFamily: FONT_FAMILY_CABIN, fontSize: 10, color },
  smallText: { fontFamily: FONT_FAMILY_SYSTEM, fontSize: 12, color },
  smallTextSemibold: {
    fontFamily: FONT_FAMILY_CABIN_BOLD,
    fontSize: 12,
    color,
    ...iosWeight('600'),
  },
  mediumText: { fontFamily: FONT_FAMILY_SYSTEM, fontSize: 15, lineHeight: 24, color },
  mediumGrayText: {
    fontFamily: FONT_FAMILY_SYSTEM,
    fontSize: 15,
    lineHeight: 24,
    color: Palette.BLACK_54,
  },
  mediumTextSemibold: {
    fontFamily: FONT_FAMILY_CABIN_MEDIUM,
    fontSize: 15,
    color,
    ...iosWeight('500'),
  },
  mediumTextBold: {
    fontFamily: FONT_FAMILY_CABIN_BOLD,
    fontSize: 15,
    color,
    ...iosWeight('bold'),
  },
  largeText: { ...atStart, fontFamily: FONT_FAMILY_CABIN, fontSize: 17, color },
  largeGrayText: {
    ...atStart,
    fontFamily: FONT_FAMILY_CABIN,
    fontSize: 17,
    fontWeight: '400',
    color: Palette.BLACK_54,
  },
  subtitleText: { ...atStart, fontFamily: FONT_FAMILY_SYSTEM, fontSize: 17, color },
  largeTextSemibold: {
    ...atStart,
    fontFamily: FONT_FAMILY_CABIN_MEDIUM,
    fontSize: 17,
    color,
    ...iosWeight('500'),
  },
  largeTextBold: {
    ...atStart,
    fontFamily: FONT_FAMILY_CABIN_BOLD,
    fontSize: 17,
    color,
    ...iosWeight('bold'),
  },
  extraLargeText: {
    ...atStart,
    fontFamily: FONT_FAMILY_CABIN,
    fontSize: 21,
    lineHeight: 24,
    fontWeight: '500',
    color,
  },
});
