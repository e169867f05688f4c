import { PixelRatio } from 'react-native';

/** How much larger than usual the device asks texts to be. */
export const getTextScale = (): number => PixelRatio.getFontScale();

/** For letters that must fit a drawing; they also need `allowFontScaling={false}`. */
export const fixedSize = (points: number): number => points;

/** Grows no further than `most` times; it also needs `maxFontSizeMultiplier`. */
export const cappedSize = (points: number, _most: number): number => points;
