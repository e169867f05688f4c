import { StyleSheet } from 'react-native';
import { elevation, radii, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { FONT_FAMILY_CABIN_MEDIUM, FONT_FAMILY_ROBOTO_REGULAR } from '../theme/textStyles';

/** What content cards and note cards share. */
export const cardStyles = StyleSheet.create({
  card: { backgroundColor: Palette.WHITE, borderRadius: radii.s, ...elevation.card },
  body: { padding: spacing.l, gap: spacing.s },
  row: { flexDirection: 'row', gap: spacing.m },
  title: { fontFamily: FONT_FAMILY_CABIN_MEDIUM, fontSize: 16, flexShrink: 1, minWidth: 0 },
  description: { fontFamily: FONT_FAMILY_ROBOTO_REGULAR, lineHeight: 20 },
});
