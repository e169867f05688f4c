import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

/** For short messages. There before them: screen readers follow changes in a place that they know. */
export const StatusPlace = ({ children }: { children: ReactNode }) => (
  <View role="status" style={styles.place}>
    {children}
  </View>
);

const styles = StyleSheet.create({
  place: { ...StyleSheet.absoluteFill, pointerEvents: 'box-none' },
});
