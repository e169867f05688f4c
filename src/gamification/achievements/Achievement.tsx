/*
 * Draws one achievement as a row with its icon, texts and progress, and at the end of the row
 * either a claim button, a level badge or nothing. The row keeps no state: which parts appear
 * follows from the item's reward flags and from isCompleteProfile. Pressing the row and pressing
 * the claim button are reported to the caller through separate callbacks.
 */
import { StyleSheet, View } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { ButtonWithLeftIcon } from '../../components/buttons/ButtonWithLeftIcon';
import { Touchable } from '../../components/buttons/Touchable';
import { LargeText, SmallText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { AchievementProgressBar } from '../AchievementProgressBar';
import type { AchievementUser } from '../gamificationState';
import { AchievementIcon } from './AchievementIcon';
import { getAchievementProgress, getBadgeIcon, isCompleteProfile } from './achievementSections';
import { LevelBadge } from './LevelBadge';

type AchievementProps = {
  item: AchievementUser;
  onPress: () => void;
  /**
   * Can be called only while the reward is unblocked and not yet claimed, as the button isn't
   * rendered otherwise.
   */
  onClaimPress: () => void;
};

/** One achievement in the member's list. */
export function Achievement({ item, onPress, onClaimPress }: AchievementProps) {
  const { title, subtitle, icon } = item.Achievement;
  const { contrast } = useTheme().colors;
  // Decides the end of the row. Unblocked and unclaimed shows the button; once claimed, neither
  // the button nor the badge appears; with the reward still blocked and unclaimed the level badge
  // appears, unless isCompleteProfile holds, which leaves out the progress bar as well.
  const isClaimable = item.rewardUnblocked && !item.rewardClaimed;
  return (
    <View style={styles.row}>
      <Touchable onPress={onPress} style={styles.main}>
        <AchievementIcon
          icon={icon}
          points={item.totalPoints}
          customInnerIcon={getBadgeIcon(item)}
        />
        <View style={styles.texts}>
          <LargeText text={title} style={styles.title} />
          <SmallText text={subtitle} style={styles.subtitle} />
          {!isCompleteProfile(item) && (
            <AchievementProgressBar
              precentage={getAchievementProgress(item) * 100}
              barColor={Palette.LIGHTGRAY7}
              progressColor={contrast}
              className={styles.progress}
            />
          )}
        </View>
        {!isClaimable && !isCompleteProfile(item) && !item.rewardClaimed && (
          <LevelBadge value={item.currentLevel} />
        )}
      </Touchable>
      {isClaimable && <ClaimButton onPress={onClaimPress} />}
    </View>
  );
}

/**
 * Rendered beside the touchable part of the row and not inside it, so claiming doesn't also
 * trigger the row's onPress.
 */
function ClaimButton({ onPress }: { onPress: () => void }) {
  const { primary } = useTheme().colors;
  return (
    <ButtonWithLeftIcon
      title={translate('gamificationClaimFromList')}
      bgColor={primary}
      onPress={onPress}
      fontStyle={styles.claimText}
      containerStyle={styles.claim}
    />
  );
}

/**
 * The main part takes the width the claim button leaves over, so titles get more room in rows
 * without one.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingRight: spacing.l },
  main: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xl,
    paddingVertical: spacing.m,
    paddingLeft: spacing.l,
  },
  texts: { flex: 1 },
  title: { fontWeight: '500' },
  subtitle: { color: Palette.BLACK_54 },
  progress: { marginTop: spacing.s },
  claim: { width: 'auto', minWidth: 63, minHeight: 32, marginLeft: spacing.m },
  claimText: { fontSize: 13, lineHeight: 18 },
});
