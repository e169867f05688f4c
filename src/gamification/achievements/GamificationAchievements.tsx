/*
 * Loads the user's achievements when the screen mounts and shows them as one flat list, with a
 * title entry ahead of the entries of its category. The hook reads the store and decides between
 * spinner, failure screen and list. Opening an entry keeps just its id; the modal's item is looked
 * up again in the stored list at each render, so the reload after a claim also reaches an open
 * modal. A claim from a row opens the modal as well, while a claim inside the modal just sends it.
 */
import { useCallback, useEffect, useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRetry } from '../../app/hooks/useRetry';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { Icon } from '../../components/icons/Icon';
import { LongList } from '../../components/lists/LongList';
import { NoResults } from '../../components/screen/NoResults';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { MediumText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { claimReward, loadUserAchievements } from '../gamificationActions';
import { getUserAchievements, type AchievementUser } from '../gamificationState';
import { Achievement } from './Achievement';
import { AchievementModal } from './AchievementModal';
import { getAchievementSections } from './achievementSections';

/**
 * Told apart by the presence of `item`, which a category entry must therefore not have.
 */
type Entry = { title: string; icon: string } | { item: AchievementUser };

/**
 * Titles are unique because the sections are built from the keys of a Map.
 */
const keyOf = (entry: Entry) => ('item' in entry ? String(entry.item.AchievementId) : entry.title);
const typeOf = (entry: Entry) => ('item' in entry ? 'achievement' : 'category');

function useAchievements() {
  const { loading, error, data } = useSelector(getUserAchievements);
  const dispatch = useAppDispatch();
  // `void` makes the callback return undefined; React would take a returned promise for the
  // effect's cleanup.
  const load = useCallback(() => void dispatch(loadUserAchievements()), [dispatch]);
  useEffect(load, [load]);
  // A new request clears the stored error and sets `loading`, so a retry shows the spinner again
  // instead of the failure.
  const hasFailed = !!error && !loading;
  useRetry(hasFailed, load);
  // The total is null until the first answer. A list that is empty but loaded is thus known, and
  // shows as no results.
  const isKnown = data.totalPoints !== null;
  return { achievements: data.achievements, isKnown, hasFailed, load };
}

/** The member's achievements by category. */
export function GamificationAchievements() {
  const { achievements, isKnown, hasFailed, load } = useAchievements();
  const dispatch = useAppDispatch();
  const [openId, setOpenId] = useState<number>();
  // Two categories with two and one achievements give five entries: title, item, item, title,
  // item.
  const entries = useMemo(
    () =>
      getAchievementSections(achievements).flatMap(({ data, ...category }): Entry[] => [
        category,
        ...data.map((item) => ({ item })),
      ]),
    [achievements],
  );

  const open = (item: AchievementUser) => setOpenId(item.AchievementId);
  // The claim takes the id of the definition, while `openId` is compared with `AchievementId`.
  const claim = (item: AchievementUser) => void dispatch(claimReward(item.Achievement.id));
  const claimAndOpen = (item: AchievementUser) => {
    claim(item);
    open(item);
  };
  const renderEntry = (entry: Entry) => {
    if (!('item' in entry)) return <AchievementCategoryTitle {...entry} />;
    const { item } = entry;
    return (
      <Achievement item={item} onPress={() => open(item)} onClaimPress={() => claimAndOpen(item)} />
    );
  };
  // Once data has arrived, a reload that fails leaves it in the store, and the list stays on
  // screen.
  if (!isKnown) return hasFailed ? <NotLoaded onRefresh={load} /> : <ActivityIndicator />;
  return (
    <>
      <LongList
        entries={entries}
        keyOf={keyOf}
        typeOf={typeOf}
        renderEntry={renderEntry}
        footer={entries.length ? <View style={styles.end} /> : <NoResults />}
      />
      <AchievementModal
        item={achievements.find(({ AchievementId }) => AchievementId === openId)}
        onModalHide={() => setOpenId(undefined)}
        onClaimRewardPress={claim}
      />
    </>
  );
}

/**
 * A category without an icon comes with an empty string; `!!` turns it into false, which React
 * renders as nothing.
 */
function AchievementCategoryTitle({ icon, title }: { icon: string; title: string }) {
  return (
    <View style={styles.category}>
      {!!icon && <Icon name={icon} size={18} />}
      <MediumText role="heading" aria-level={2} text={title} style={styles.title} />
    </View>
  );
}

const styles = StyleSheet.create({
  end: { height: spacing.xl },
  category: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.s,
    marginHorizontal: spacing.l,
    marginTop: spacing.s,
    paddingTop: spacing.l,
    paddingBottom: spacing.xs,
    borderTopWidth: 1,
    borderTopColor: Palette.LIGHTGRAY4,
  },
  title: { fontWeight: '500' },
});
