/*
 * Draws a ring whose coloured line grows with a percentage. A gray circle forms the track; the arc
 * over it is a dash as long as the whole circumference, shifted back by the part still missing. An
 * effect moves one animated number towards the value, and the shift is interpolated from it.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import Svg, { Circle } from 'react-native-svg';

import { Palette } from '../../components/theme/palette';
import { motion } from '../../platform/reducedMotion';

const SIZE = 32;
const THICKNESS = 2;
/**
 * Half of the stroke lies outside the radius, so (32 - 2) / 2 = 15 keeps the line within the
 * square.
 */
const RADIUS = (SIZE - THICKNESS) / 2;
const LENGTH = 2 * Math.PI * RADIUS;

/** About the time between two reports: the line moves on instead of jumping. */
const STEP_TIME = 300;

const ring = {
  cx: SIZE / 2,
  cy: SIZE / 2,
  r: RADIUS,
  strokeWidth: THICKNESS,
  fill: 'none',
};

const Arc = Animated.createAnimatedComponent(function Arc(props: { color: string; rest: number }) {
  return (
    <Circle
      {...ring}
      stroke={props.color}
      strokeDasharray={LENGTH}
      strokeDashoffset={props.rest}
      transform={`rotate(-90 ${SIZE / 2} ${SIZE / 2})`}
    />
  );
});

/** `value` in percent. */
export function ProgressCircle({ value, color }: { value: number; color: string }) {
  const [shown] = useState(() => new Animated.Value(value));
  useEffect(() => {
    const move = Animated.timing(shown, {
      toValue: value,
      duration: motion(STEP_TIME),
      easing: Easing.linear,
      useNativeDriver: false,
    });
    move.start();
    // Stops a running move before the next one, which sets out from where the line stands.
    return () => move.stop();
  }, [shown, value]);
  // At 25 percent the shift is three quarters of the circumference, about 70.7 of 94.2.
  const rest = shown.interpolate({ inputRange: [0, 100], outputRange: [LENGTH, 0] });
  return (
    <Svg
      width={SIZE}
      height={SIZE}
      role="progressbar"
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={value}
    >
      <Circle {...ring} stroke={Palette.LIGHTGRAY3} />
      <Arc color={color} rest={rest} />
    </Svg>
  );
}
