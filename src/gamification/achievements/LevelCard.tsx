/*
 * Shows one level of an achievement, with its place among the levels, icon, texts and a footer
 * that depends on how far the user has come. The footer picks between the points received, a
 * progress bar, and the points with a reward button. That button offers the claim first and opens
 * the reward once the item says it is claimed. Claiming and opening are left to the callbacks, and
 * the outcome comes back through the store and a new `item`.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { translate } from '../../app/texts/TranslationService';
import { ButtonWithLeftIcon } from '../../components/buttons/ButtonWithLeftIcon';
import { LargeText, MediumText } from '../../components/text/texts';
import { radii, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { AchievementProgressBar } from '../AchievementProgressBar';
import { getClaimReward, getUserAchievements, type AchievementUser } from '../gamificationState';
import { AchievementIcon } from './AchievementIcon';
import { getAchievementProgress, getBadgeIcon, isCompleteProfile } from './achievementSections';
import { LevelBadge } from './LevelBadge';
import { OpenRewardButton } from './OpenRewardButton';

type LevelCardProps = {
  /**
   * Must have its `Achievement`: the card reads it without a check.
   */
  item: AchievementUser;
  /** 0 for the first. */
  level: number;
  onClaimPress: () => void;
  onOpenPress: () => void;
};

/** One level of an achievement: what it brought, or how far it is away. */
export function LevelCard(props: LevelCardProps) {
  const { item, level } = props;
  const { levels, icon, title, subtitle } = item.Achievement;
  return (
    <>
      <View style={styles.pages}>
        <LevelBadge size="large" value={`${level + 1} / ${levels.length}`} />
      </View>
      <AchievementIcon
        size={72}
        icon={icon}
        points={levels[level]?.points ?? 0}
        customInnerIcon={getBadgeIcon(item)}
      />
      <View>
        <LargeText role="heading" aria-level={2} text={title} style={styles.title} />
        <LargeText text={subtitle} style={styles.subtitle} />
      </View>
      <Footer {...props} />
    </>
  );
}

/**
 * `level` counts from 0 and `currentLevel` from 1, so `page` makes them comparable. With three
 * levels and `currentLevel` 2, page 1 shows its points, page 2 the progress and page 3 an empty
 * bar. With `currentLevel` 3, page 3 shows points and, if there is one, the reward.
 */
function Footer(props: LevelCardProps) {
  const { item, level } = props;
  const { levels } = item.Achievement;
  const page = level + 1;
  const { currentLevel } = item;
  const points = <PointsBox points={levels[level]?.points ?? 0} />;
  // Comes before the other cases because a complete-profile achievement has no steps to show.
  if (isCompleteProfile(item) || page < currentLevel) return points;
  const target = levels[level]?.taskParameter ?? 0;
  if (page > currentLevel) return <Progress percentage={0} text={`0 / ${target}`} />;
  if (page < levels.length) {
    // The share is 0 to 1 and the bar takes percent. The share is clamped but the text is not: 7
    // of 5 steps fill the bar and read "7 / 5".
    const percentage = getAchievementProgress(item) * 100;
    return <Progress percentage={percentage} text={`${item.currentValue} / ${target}`} />;
  }
  return (
    <>
      {points}
      {item.Achievement.rewardOn && <RewardButton {...props} />}
    </>
  );
}

function PointsBox({ points }: { points: number }) {
  // The translated text carries a placeholder for the number, so each language can put it where it
  // belongs.
  const text = translate('gamificationAchievementPointsReceived');
  return (
    <MediumText text={text.replace('__pointsNumber__', String(points))} style={styles.points} />
  );
}

function Progress({ percentage, text }: { percentage: number; text: string }) {
  const { contrast } = useTheme().colors;
  return (
    <View style={styles.progress}>
      <AchievementProgressBar
        precentage={percentage}
        barColor={Palette.LIGHTGRAY7}
        progressColor={contrast}
      />
      <MediumText text={text} style={styles.steps} />
    </View>
  );
}

function RewardButton({ item, onClaimPress, onOpenPress }: LevelCardProps) {
  const { primary } = useTheme().colors;
  // A claim passes through two flags: this one while it is sent, then the list's while that
  // reloads. Without the second, the button could be pressed again before `rewardClaimed` has
  // arrived.
  const isClaiming = useSelector(getClaimReward).loading;
  // The claim shows with the list that is loaded after it.
  const isLoading = useSelector(getUserAchievements).loading;
  if (item.rewardClaimed) return <OpenRewardButton onPress={onOpenPress} />;
  return (
    <ButtonWithLeftIcon
      title={translate('gamificationClaimFromModal')}
      bgColor={primary}
      disabled={isClaiming || isLoading}
      onPress={onClaimPress}
    />
  );
}

const styles = StyleSheet.create({
  pages: { position: 'absolute', right: spacing.l, top: 0 },
  title: { fontWeight: '500', textAlign: 'center' },
  subtitle: { textAlign: 'center', color: Palette.BLACK_54 },
  points: {
    alignSelf: 'stretch',
    textAlign: 'center',
    padding: spacing.m,
    borderWidth: 1,
    borderColor: Palette.LIGHTGRAY3,
    borderRadius: radii.m,
  },
  progress: { alignSelf: 'stretch', gap: spacing.s },
  steps: { textAlign: 'center', fontWeight: '700' },
});
