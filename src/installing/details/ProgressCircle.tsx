/*
 * Draws a ring whose coloured part glides to the newest percent. An animated value runs towards
 * each new `value`, a listener copies its numbers into React state, and `partOfRing` turns that
 * state into a dash offset. The accessibility value doesn't wait for the animation.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';
import Svg, { Circle } from 'react-native-svg';

import { Palette } from '../../components/theme/palette';
import { motion } from '../../platform/screen/reducedMotion';
import { partOfRing, ring, SIZE, STEP_TIME } from './progressRing';

/** Follows `value` without jumps, from nothing on. */
function useMoving(value: number): number {
  const [moving] = useState(() => new Animated.Value(0));
  const [shown, setShown] = useState(0);
  useEffect(() => {
    const listener = moving.addListener((now) => setShown(now.value));
    return () => moving.removeListener(listener);
  }, [moving]);
  useEffect(() => {
    const duration = motion(STEP_TIME);
    const options = { toValue: value, duration, easing: Easing.linear, useNativeDriver: false };
    const move = Animated.timing(moving, options);
    move.start();
    // Stopping leaves the animated value where it is, and the next move starts there. If 50
    // arrives while the line is at 30 on its way to 40, it goes on from 30.
    return () => move.stop();
  }, [moving, value]);
  return shown;
}

/** `value` in percent. */
export function ProgressCircle({ value, color }: { value: number; color: string }) {
  const shown = useMoving(value);
  const state = { 'aria-valuemin': 0, 'aria-valuemax': 100, 'aria-valuenow': value };
  return (
    <Svg width={SIZE} height={SIZE} role="progressbar" {...state}>
      <Circle {...ring} stroke={Palette.LIGHTGRAY3} />
      <Circle {...partOfRing(shown)} stroke={color} />
    </Svg>
  );
}
