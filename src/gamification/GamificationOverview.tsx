/*
 * Lays out the gamification screen: the member's score on top and, below it, either the
 * achievements or the leaderboard. The active tab lives in the route parameter typeActive, which
 * the tabs in the header write and the screen reads, so there is no second copy to keep in step. A
 * press on the score opens a modal whose counts are worked out from the achievements in the store.
 * The header also offers a filter, which loads the achievements again with another query.
 */
import { useNavigation, type NavigationProp } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { useRouteParams } from '../app/hooks/useRouteParams';
import type { Routes } from '../app/routes';
import { translate } from '../app/texts/TranslationService';
import { TagRounded } from '../components/cards/tags';
import { HeaderButton, HeaderSide } from '../components/header/HeaderIcons';
import { useNavigationScreenOptions } from '../components/header/useNavigationScreenOptions';
import { Container } from '../components/screen/Container';
import { LargeText } from '../components/text/texts';
import { spacing } from '../components/theme/layout';
import { Palette } from '../components/theme/palette';
import { showActionSheet } from '../platform/dialogs/dialog';
import { GamificationAchievements } from './achievements/GamificationAchievements';
import { GAMIFICATION } from './achievementTypes';
import { loadUserAchievements } from './gamificationActions';
import { getUserAchievements } from './gamificationState';
import { Leaderboard } from './leaderboard/Leaderboard';
import { MyScore } from './MyScore';
import { MyScoreModal } from './MyScoreModal';

const { ACHIEVEMENTS, LEADERBOARD } = GAMIFICATION;
/**
 * Taken from the constants themselves, so the route parameter, the header and the tabs agree on
 * the two values.
 */
type Tab = typeof ACHIEVEMENTS | typeof LEADERBOARD;

const TABS = [
  [ACHIEVEMENTS, 'gamificationAchievementsTag'],
  [LEADERBOARD, 'gamificationLeaderboardTag'],
] as const;

/**
 * In the order of the filter sheet's options after Cancel; undefined stands for all. A new filter
 * needs its entry at the same position in both lists.
 */
const FILTERS = [undefined, 'filter=completed', 'filter=pending'];

/** The member's achievements in the open event, and how others do. */
export function GamificationOverview() {
  // Opened without a parameter, the screen starts on the achievements.
  const { typeActive = ACHIEVEMENTS } = useRouteParams<'GamificationOverview'>();
  const [isScoreVisible, setIsScoreVisible] = useState(false);
  // One list feeds both counts of the modal: an entry whose reward is unblocked counts as
  // completed, and it counts as claimed once rewardClaimed is set too.
  const { achievements, totalPoints } = useSelector(getUserAchievements).data;
  useHeader(typeActive);
  return (
    <Container backgroundColor={Palette.WHITE}>
      <View style={styles.score}>
        <MyScore onPress={() => setIsScoreVisible(!isScoreVisible)} />
      </View>
      {typeActive === ACHIEVEMENTS ? <GamificationAchievements /> : <Leaderboard />}
      <MyScoreModal
        visible={isScoreVisible}
        score={totalPoints}
        achievementsCompleted={achievements.filter((entry) => entry.rewardUnblocked).length}
        rewardsClaimed={achievements.filter((entry) => entry.rewardClaimed).length}
        onModalHide={() => setIsScoreVisible(false)}
      />
    </Container>
  );
}

function useHeader(typeActive: Tab) {
  const dispatch = useAppDispatch();
  const filter = () => {
    // Each name is the ending of a translation key, so it can't be reworded here without changing
    // the key. Cancel has to stay first, as cancelButtonIndex is 0.
    const names = ['Cancel', 'All', 'Completed', 'Pending'];
    const options = names.map((name) => translate(`gamificationAchievementsFilter${name}`));
    showActionSheet({ title: 'Filter achievements', options, cancelButtonIndex: 0 }, (index) => {
      // Index 0 is Cancel and loads nothing. The others are shifted by one: Completed is option 2
      // and takes FILTERS[1], 'filter=completed'.
      if (index > 0) void dispatch(loadUserAchievements({ query: FILTERS[index - 1] }));
    });
  };
  // Put into the header only on the achievements tab, since the filter acts on that list alone.
  const tune = { name: 'tune', onPress: filter, accessibilityLabel: 'Filter achievements' };
  useNavigationScreenOptions(
    {
      headerStyleCustomBgColor: Palette.WHITE,
      titleColor: Palette.BLACK_87,
      headerTitle: null,
      headerLeft: <Tabs active={typeActive} />,
      headerRightIcons: typeActive === ACHIEVEMENTS ? [tune] : [],
    },
    typeActive,
  );
}

function Tabs({ active }: { active: Tab }) {
  // Changing tabs sets a parameter on the current route instead of pushing a new one, so the arrow
  // leaves the whole screen and doesn't step back through the tabs.
  const navigation = useNavigation<NavigationProp<Routes, 'GamificationOverview'>>();
  return (
    <HeaderSide side="left" endsWithButton>
      <HeaderButton
        name="arrow-back"
        color={Palette.BLACK_87}
        onPress={() => navigation.goBack()}
      />
      {/* The tabs leave no room for it, but some people find their way by titles. */}
      <LargeText
        role="heading"
        aria-level={1}
        text={translate('sideMenuGamification')}
        style={styles.title}
      />
      <View style={styles.tabs}>
        {TABS.map(([tab, title]) => (
          <TagRounded
            key={tab}
            text={translate(title)}
            active={tab === active}
            onPress={() => navigation.setParams({ typeActive: tab })}
          />
        ))}
      </View>
    </HeaderSide>
  );
}

/**
 * The title is shrunk to one point and made nearly transparent but is still rendered, which keeps
 * it available as a heading to screen readers.
 */
const styles = StyleSheet.create({
  score: { padding: spacing.s, paddingBottom: spacing.m },
  title: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', opacity: 0.01 },
  tabs: { flexDirection: 'row', gap: spacing.s },
});
