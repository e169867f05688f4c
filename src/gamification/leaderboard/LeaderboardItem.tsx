/*
 * Draws one member of the ranking as a row that can be tapped, with rank, avatar, name and points.
 * The current user's row differs in its colors and in the screen it opens. The height is fixed
 * from outside or by defaultRowHeight, which lets a list compute where each row lies without
 * measuring it.
 */
import { StyleSheet, View } from 'react-native';

import { NavigationService } from '../../app/NavigationService';
import { getUserDisplayName } from '../../app/texts/texts';
import { Touchable } from '../../components/buttons/Touchable';
import { TagRounded } from '../../components/cards/tags';
import { AvatarPravik } from '../../components/people/AvatarPravik';
import { MediumText } from '../../components/text/texts';
import { getBlackOrWhiteCalculated } from '../../components/theme/colors';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { getTextScale } from '../../platform/screen/textSize';
import type { LeaderboardEntry } from '../gamificationState';
import { Rank } from './Rank';

type LeaderboardItemProps = {
  data: LeaderboardEntry;
  height?: number;
  isCurrentUser?: boolean;
  /** In place of the one that the backend gives. */
  rankForced?: number;
};

/** Long names take two lines. */
export const defaultRowHeight = () => Math.max(72, 8 + 48 * getTextScale());

export function LeaderboardItem(props: LeaderboardItemProps) {
  // At a text scale of 1 the default is 72, since 8 + 48 is only 56; at 1.5 it grows to 80.
  const { data, height = defaultRowHeight(), isCurrentUser = false, rankForced } = props;
  const { primary = Palette.BLACK1, contrast = Palette.BLACK1 } = useTheme().colors;
  // The user's own row is filled with the theme's primary color, so its text and tag border need
  // black or white to match that fill. Other rows are white, with the theme's contrast color on
  // the tag.
  const fill = isCurrentUser ? primary : Palette.WHITE;
  const accent = isCurrentUser ? getBlackOrWhiteCalculated(primary) : contrast;
  const open = () => {
    // The own profile needs no id, while any other member is looked up by the one passed along.
    if (isCurrentUser) NavigationService.navigate({ screenName: 'Profile' });
    else NavigationService.navigate({ screenName: 'UserDetails', params: { id: data.user.id } });
  };
  return (
    <Touchable
      onPress={open}
      pressedOpacity={0.8}
      style={[styles.row, { height, backgroundColor: fill }]}
    >
      <Rank rank={rankForced ?? data.rank} />
      <AvatarPravik
        userData={data.user}
        size={56}
        initialsFontSize={20}
        containerStyle={styles.avatar}
      />
      <MediumText
        text={getUserDisplayName(data.user)}
        numberOfLines={2}
        style={[styles.name, isCurrentUser && { color: accent }]}
      />
      <View>
        <TagRounded
          text={data.points}
          customBackgroundColor={fill}
          customTextColor={accent}
          containerStyle={{ borderWidth: 2, borderColor: accent }}
        />
      </View>
    </Touchable>
  );
}

/**
 * The negative margin and zIndex tuck the avatar's edge under the rank disc.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: spacing.l },
  avatar: { marginLeft: -spacing.s, zIndex: -1 },
  name: { flex: 1, marginHorizontal: spacing.m, fontWeight: '500' },
});
