/*
 * Draws a thin progress bar whose filled part is a share of its track, with the same figure given
 * to screen readers.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

type AchievementProgressBarProps = {
  /** Of the track's width. */
  precentage: number;
  barColor?: string;
  progressColor?: string;
  className?: StyleProp<ViewStyle>;
};

export function AchievementProgressBar(props: AchievementProgressBarProps) {
  const { precentage, barColor = '#4D4D4D', progressColor = '#fea800', className } = props;
  // Brings any input into 0 to 100 before rounding: 66.6 gives 67, 130 gives 100, -5 gives 0. NaN
  // would survive Math.min and Math.max, so it is turned into 0 first.
  const filled = Math.round(Math.min(100, Math.max(0, precentage || 0)));
  return (
    <View
      role="progressbar"
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={filled}
      aria-label={`${filled}%`}
      style={[styles.track, { backgroundColor: barColor }, className]}
    >
      <View style={[styles.fill, { width: `${filled}%`, backgroundColor: progressColor }]} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { height: 4, borderRadius: 2 },
  fill: { height: 4, borderRadius: 2 },
});
