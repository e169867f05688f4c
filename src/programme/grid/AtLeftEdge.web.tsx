import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { AtLeftEdgeProps } from './gridScrollerTypes';

/** Stays in sight while the grid moves sideways, as long as what holds it is in sight. */
export const AtLeftEdge = ({ indent = 0, style, children }: AtLeftEdgeProps) => (
  <View style={[styles.edge, { left: indent }, style]}>{children}</View>
);

const styles = StyleSheet.create({ edge: { position: 'sticky' } as object as ViewStyle });
