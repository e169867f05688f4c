/*
 * Keeps `shown` true until the closing animation has ended, so that content can still be drawn
 * while `progress` goes back to 0. Each change of `visible` stops the running animation and starts
 * one the other way from where `progress` stands.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { Animated, Platform } from 'react-native';
import { motion } from '../screen/reducedMotion';
import { DOUBLE_TAP } from '../screen/doubleTap';

/** `progress` runs to 1 while visible and back to 0 before the content goes. */
export function useTransition(visible: boolean, onHidden?: () => void) {
  const [shown, setShown] = useState(visible);
  const [hasArrived, setHasArrived] = useState(false);
  const [progress] = useState(() => new Animated.Value(0));
  const tellHidden = useEffectEvent(() => onHidden?.());

  if (visible && !shown) setShown(true);
  useEffect(() => {
    const duration = motion(visible ? 200 : 140);
    const movement = Animated.timing(progress, {
      toValue: visible ? 1 : 0,
      duration,
      useNativeDriver: Platform.OS !== 'web',
    });
    // Opening lasts DOUBLE_TAP in all, and only then does `hasArrived` turn true.
    const rest = Animated.delay(DOUBLE_TAP - duration);
    const animation = visible ? Animated.sequence([movement, rest]) : movement;
    animation.start(({ finished }) => {
      // An animation stopped by a change of mind must not hide content that is opening again.
      if (!finished) return;
      if (!visible) setShown(false);
      setHasArrived(visible);
    });
    return () => animation.stop();
  }, [visible, progress]);

  const wasShown = useRef(false);
  useEffect(() => {
    // A first render that is hidden tells nothing.
    if (wasShown.current && !shown) tellHidden();
    wasShown.current = shown;
  }, [shown]);
  return { shown, progress, hasArrived };
}
