import { useEffect, useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { Icon } from '../../components/icons/Icon';
import { MediumText } from '../../components/text/texts';
import { readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { claimReward, getUserAchievements as loadAchievements } from '../gamificationActions';
import { getUserAchievements, type AchievementUser } from '../gamificationState';
import { Achievement } from './Achievement';
import { AchievementModal } from './AchievementModal';
import { getAchievementSections } from './achievementSections';

/** The member's achievements by category. */
export function GamificationAchievements() {
  const { loading, data } = useSelector(getUserAchievements);
  const dispatch = useAppDispatch();
  const [openId, setOpenId] = useState<number>();
  const sections = useMemo(() => getAchievementSections(data.achievements), [data.achievements]);
  useEffect(() => void dispatch(loadAchievements()), [dispatch]);

  const open = (item: AchievementUser) => setOpenId(item.AchievementId);
  const claim = (item: AchievementUser) => void dispatch(claimReward(item.Achievement.id));
  if (loading && !data.achievements.length) return <ActivityIndicator />;
  return (
    <>
      <ScrollView contentContainerStyle={styles.page}>
        {sections.map(({ title, icon, data: entries }) => (
          <View key={title}>
            <AchievementCategoryTitle title={title} icon={icon} />
            {entries.map((item) => (
              <Achievement
                key={item.AchievementId}
                item={item}
                onPress={() => open(item)}
                onClaimPress={() => {
                  claim(item);
                  open(item);
                }}
              />
            ))}
          </View>
        ))}
      </ScrollView>
      <AchievementModal
        item={data.achievements.find(({ AchievementId }) => AchievementId === openId)}
        onModalHide={() => setOpenId(undefined)}
        onClaimRewardPress={claim}
      />
    </>
  );
}

function AchievementCategoryTitle({ icon, title }: { icon: string; title: string }) {
  return (
    <View style={styles.category}>
      {!!icon && <Icon name={icon} size={18} />}
      <MediumText role="heading" text={title} style={styles.title} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { ...readableColumn, paddingBottom: spacing.xl },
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
