/*
 * Draws a short text in a padded, rounded grey box, which the caller can restyle.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { SmallText } from '../text/texts';
import { radii, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';

type InfoForListProps = { text: string; style?: StyleProp<ViewStyle> };

/** What an organiser says about a list, above it. */
export function InfoForList({ text, style }: InfoForListProps) {
  // An empty text would otherwise leave an empty grey box.
  if (!text) return null;
  return (
    <View style={[styles.box, style]}>
      <SmallText text={text} withOpacity style={styles.text} />
    </View>
  );
}

/**
 * The style of the caller is applied after box and wins over it, for instance with another
 * padding.
 */
const styles = StyleSheet.create({
  box: { padding: spacing.m, borderRadius: radii.s, backgroundColor: Palette.LIGHTGRAY1 },
  text: { lineHeight: 18 },
});
