/*
 * Draws a raised white box that passes its view props on; the caller's style comes last and wins.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';
import { elevation } from '../theme/layout';
import { Palette } from '../theme/palette';

export function SimpleCard({ style, ...props }: ViewProps) {
  return <View {...props} style={[styles.card, style]} />;
}

const styles = StyleSheet.create({
  card: { backgroundColor: Palette.WHITE, ...elevation.raised },
});
