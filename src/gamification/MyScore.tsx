/*
 * Shows the member's avatar beside a touchable row with the label and the total points from the
 * store. It holds no state of its own: what a press does is up to the caller.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { translate } from '../app/texts/TranslationService';
import { Touchable } from '../components/buttons/Touchable';
import { TagRounded } from '../components/cards/tags';
import { AvatarPersonal } from '../components/people/AvatarPersonal';
import { LargeText } from '../components/text/texts';
import { CONTENT_WIDTH, elevation, radii, spacing } from '../components/theme/layout';
import { Palette } from '../components/theme/palette';
import { useTheme } from '../components/theme/ThemeProvider';
import { getUserAchievements } from './gamificationState';

/** The member's points in the event. */
export function MyScore({ onPress }: { onPress: () => void }) {
  // The row has three states: a spinner while loading, even if an earlier total is at hand; no tag
  // when the total is null; otherwise the tag. The explicit test against null lets a real total of
  // 0 through, which a plain truth test would treat as missing.
  const { loading, data } = useSelector(getUserAchievements);
  const { contrast } = useTheme().colors;
  return (
    <View style={styles.pill}>
      <AvatarPersonal size={34} />
      <Touchable onPress={onPress} style={styles.score}>
        <LargeText text={translate('gamificationMyScore')} style={styles.title} />
        {loading ? (
          <ActivityIndicator size="small" accessibilityLabel="Loading" style={styles.loading} />
        ) : (
          // Not a false 0 while they are unknown.
          data.totalPoints !== null && (
            <TagRounded text={data.totalPoints} customBackgroundColor={contrast} />
          )
        )}
      </Touchable>
    </View>
  );
}

/**
 * The label takes the free width, which pushes the spinner or tag to the far end of the pill.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    minHeight: 44,
    alignSelf: 'center',
    width: '100%',
    maxWidth: CONTENT_WIDTH,
    paddingHorizontal: spacing.xs,
    borderRadius: radii.pill,
    backgroundColor: Palette.WHITE,
    ...elevation.card,
  },
  score: { flex: 1, flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  title: { flex: 1, minWidth: 0 },
  loading: { marginRight: spacing.s },
});
