import type { ViewStyle } from 'react-native';

/** `x` and `y` are shares of the content's width and height; the mark is `size` points wide and high. */
export type MarkPlace = { x: number; y: number; size: number };

export const markPlace = ({ x, y, size }: MarkPlace): ViewStyle => ({
  position: 'absolute',
  left: `${100 * x}%`,
  top: `${100 * y}%`,
  width: size,
  height: size,
  marginLeft: -size / 2,
  marginTop: -size / 2,
});
