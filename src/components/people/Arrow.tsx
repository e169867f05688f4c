/*
 * Draws a pointer from borders alone: the direction picks the side to colour, and the transparent
 * borders next to it cut that side to a tip.
 */
import { View, type StyleProp, type ViewStyle } from 'react-native';

type ArrowProps = {
  /** Where the tip points. */
  direction?: 'up' | 'right' | 'down' | 'left';
  width?: number;
  height?: number;
  color?: string;
  style?: StyleProp<ViewStyle>;
};

/**
 * The coloured border lies opposite the tip.
 */
const SIDES = { up: 'Bottom', down: 'Top', right: 'Left', left: 'Right' } as const;

/** A triangle: the one coloured border of a box without a size. */
export function Arrow({
  direction = 'up',
  width = 0,
  height = 0,
  color = '#fff',
  style,
}: ArrowProps) {
  const side = SIDES[direction];
  if (!side) return null;
  const upright = direction === 'up' || direction === 'down';
  // Width and height are meant as seen: "right" with 8 by 12 gets 6 above, 6 below and a left
  // border of 8.
  const [across, along] = upright ? [width, height] : [height, width];
  const edges = upright ? ['Left', 'Right'] : ['Top', 'Bottom'];
  const triangle = {
    width: 0,
    height: 0,
    backgroundColor: 'transparent',
    borderStyle: 'solid',
    borderColor: 'transparent',
    [`border${edges[0]}Width`]: across / 2,
    [`border${edges[1]}Width`]: across / 2,
    [`border${side}Width`]: along,
    [`border${side}Color`]: color,
  } as ViewStyle;
  return <View style={[triangle, style]} />;
}
