/*
 * Shows an achievement in an overlay whose pages are its levels, turned with arrows, and which can
 * switch to a card about the reward. The outer component decides what is shown and for how long,
 * and Pages holds the current page. The overlay is open as long as the caller passes an item;
 * claiming and closing are left to the caller's callbacks.
 */
import { useEffect, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { Icon } from '../../components/icons/Icon';
import { elevation, radii, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { Overlay } from '../../platform/dialogs/Overlay';
import { resetReward, type AchievementUser } from '../gamificationState';
import { LevelCard } from './LevelCard';
import { RewardCard } from './RewardCard';

type AchievementModalProps = {
  item: AchievementUser | undefined;
  onModalHide: () => void;
  onClaimRewardPress: (item: AchievementUser) => void;
};

/** All levels of an achievement, and the reward for the last one. */
export function AchievementModal({ item, ...props }: AchievementModalProps) {
  const dispatch = useAppDispatch();
  // It shows while the window closes.
  const [shown, setShown] = useState(item);
  // Sets state during render, which React allows under a condition that soon turns false: the next
  // pass finds item equal to shown. When item becomes undefined, shown keeps the last one, so the
  // content doesn't vanish before the overlay does.
  if (item && item !== shown) setShown(item);
  const id = item?.AchievementId;
  // Only the cleanup does any work: it resets the reward when the modal closes, moves to another
  // achievement or unmounts. It depends on the id and not on the item, so fresh data for the same
  // achievement doesn't reset a reward in the middle of a claim.
  useEffect(() => {
    if (id === undefined) return;
    return () => void dispatch(resetReward());
  }, [id, dispatch]);
  return (
    <Overlay visible={!!item} label={shown?.Achievement.title} onRequestClose={props.onModalHide}>
      {shown && <Pages key={shown.AchievementId} {...props} item={shown} />}
    </Overlay>
  );
}

type PagesProps = AchievementModalProps & { item: AchievementUser };

function Pages({ item, onModalHide, onClaimRewardPress }: PagesProps) {
  // Pages count from 0 and levels from 1, so level 3 opens page 2, while levels 0 and 1 both open
  // page 0. This is only the starting value; the key on Pages makes it count again for another
  // achievement.
  const [level, setLevel] = useState(Math.max(0, item.currentLevel - 1));
  // While the reward is visible both arrows are gone, and nothing here sets it back to false.
  const [isRewardVisible, setIsRewardVisible] = useState(false);
  // Without levels this is -1, and both arrows are disabled at page 0.
  const last = item.Achievement.levels.length - 1;
  return (
    <View style={styles.row}>
      {!isRewardVisible && (
        <Arrow name="chevron-left" disabled={level <= 0} onPress={() => setLevel(level - 1)} />
      )}
      <ScrollView style={styles.card} contentContainerStyle={styles.content}>
        <Icon
          name="close"
          hitSlopDefault
          color={Palette.BLACK_54}
          onPress={onModalHide}
          style={styles.close}
        />
        {isRewardVisible ? (
          <RewardCard {...item.Achievement} />
        ) : (
          <LevelCard
            item={item}
            level={level}
            onClaimPress={() => onClaimRewardPress(item)}
            onOpenPress={() => setIsRewardVisible(true)}
          />
        )}
      </ScrollView>
      {!isRewardVisible && (
        <Arrow name="chevron-right" disabled={level >= last} onPress={() => setLevel(level + 1)} />
      )}
    </View>
  );
}

type ArrowProps = { name: string; disabled: boolean; onPress: () => void };

/** Keeps its room where there is no further level. */
const Arrow = ({ name, disabled, onPress }: ArrowProps) => (
  <View style={disabled && styles.hidden}>
    <Icon
      name={name}
      size={40}
      color={Palette.WHITE}
      disabled={disabled}
      onPress={onPress}
      accessibilityLabel={name === 'chevron-left' ? 'previous' : 'next'}
    />
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', marginHorizontal: -spacing.l },
  card: {
    flex: 1,
    maxHeight: '100%',
    borderRadius: radii.l,
    backgroundColor: Palette.WHITE,
    ...elevation.floating,
  },
  content: { padding: spacing.xl, alignItems: 'center', gap: spacing.l },
  close: { position: 'absolute', left: spacing.l, top: spacing.l },
  hidden: { visibility: 'hidden', opacity: 0 } as object,
});
