import { useEffect, useState } from 'react';
import { Animated, Platform, StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '../icons/ActivityIndicator';
import { elevation, radii } from '../theme/layout';
import { Palette } from '../theme/palette';
import { motion } from '../../platform/screen/reducedMotion';

/** What opens at once is not darkened first. */
const DELAY = 120;

/** Takes all touches while something opens. */
export function BusyOverlay() {
  const [opacity] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const useNativeDriver = Platform.OS !== 'web';
    const fade = Animated.timing(opacity, {
      toValue: 1,
      delay: DELAY,
      duration: motion(180),
      useNativeDriver,
    });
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
