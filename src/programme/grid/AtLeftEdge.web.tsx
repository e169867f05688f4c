import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { AtLeftEdgeProps } from './gridScrollerTypes';

/** Stays in sight while the grid moves sideways, as long as what holds it is in sight. */
export const AtLeftEdge = ({ style, children }: AtLeftEdgeProps) => (
  <View style={[styles.edge, style]}>{children}</View>
);

const styles = StyleSheet.create({
  edge: { position: 'sticky', left: 0 } as object as ViewStyle,
});
