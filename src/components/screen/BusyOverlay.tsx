/*
 * Covers its parent with a box that is transparent at first and turns into a fading shade with a
 * spinner if it stays longer than DELAY. It has no way to close itself: the caller shows it by
 * mounting and ends it by unmounting.
 */
import { useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet, View } from 'react-native';

import { useTimeout } from '../../app/hooks/useTimeout';
import { ActivityIndicator } from '../icons/ActivityIndicator';
import { elevation, radii } from '../theme/layout';
import { Palette } from '../theme/palette';
import { motion } from '../../platform/screen/reducedMotion';

/** What opens soon is not darkened first. */
const DELAY = 200;

/** Takes all touches while something opens. */
export function BusyOverlay() {
  // Only the shade waits for this; the box around it is there from the first drawing and catches
  // touches at once.
  const [isSlow, setIsSlow] = useState(false);
  useTimeout(() => setIsSlow(true), DELAY);
  return <View style={StyleSheet.absoluteFill}>{isSlow && <Shade />}</View>;
}

function Shade() {
  // The initialiser keeps one value over all drawings; a new one would start again from 0.
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    // React Native for web has no native animation driver.
    const useNativeDriver = Platform.OS !== 'web';
    const fade = Animated.timing(opacity, { toValue: 1, duration: motion(180), useNativeDriver });
    fade.start();
    return () => fade.stop();
  }, [opacity]);
  return (
    <Animated.View style={[styles.shade, { opacity }]}>
      <View style={styles.disc}>
        <ActivityIndicator />
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  shade: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, .4)',
  },
  disc: {
    width: 56,
    height: 56,
    borderRadius: radii.pill,
    backgroundColor: Palette.WHITE,
    ...elevation.floating,
  },
});
