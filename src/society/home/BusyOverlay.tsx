/*
 * Lays a dark, half-clear shade with a spinner on a white disc over its parent. It must come after
 * the content it covers, as later siblings are drawn on top.
 */
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '../../components/icons/ActivityIndicator';

/** Takes all touches while something opens. */
export const BusyOverlay = () => (
  <View style={styles.shade}>
    <View style={styles.disc}>
      <ActivityIndicator />
    </View>
  </View>
);

const styles = StyleSheet.create({
  shade: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0, 0, 0, .4)',
  },
  disc: { width: 56, height: 56, borderRadius: 28, backgroundColor: 'white' },
});
