/*
 * Shows one user as a row with avatar, name and a second line, and opens a profile on tap. The row
 * compares the item with the signed-in user from the store; the outcome decides both where a tap
 * leads and whose data the avatar draws. Callers can replace the second line, add something beside
 * the name or take over the tap.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getUserDisplayName } from '../../app/texts/texts';
import { getCurrentUser } from '../../auth/authState';
import { navigateIfLoggedIn } from '../buttons/navigateIfLoggedIn';
import { Touchable } from '../buttons/Touchable';
import { rowStyles } from '../rows/rowStyles';
import { MediumText } from '../text/texts';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { atStart, FONT_FAMILY_CABIN_BOLD } from '../theme/textStyles';
import type { AvatarUser } from './avatarLook';
import { AvatarPravik } from './AvatarPravik';
import { getProfileTarget } from './profileTarget';

export type BackendUser = AvatarUser & {
  id?: number | string | null;
  title?: string | null;
  displayName?: string | null;
  jobTitle?: string | null;
  companyName?: string | null;
};

type UserListItemProps = {
  item: BackendUser;
  /** In place of job and company. */
  subtitles?: ReactNode;
  /**
   * Shares the line with the name, which shrinks to make room for it.
   */
  nameRightComponent?: ReactNode;
  /** Replaces what the row opens. */
  onPress?: (user: BackendUser) => void;
};

/**
 * Missing parts leave no stray comma: 'Nurse' without a company gives 'Nurse', and with neither
 * the result is ''.
 */
const jobAndCompany = ({ jobTitle, companyName }: BackendUser) =>
  [jobTitle, companyName].filter(Boolean).join(', ');

/** A user of the backend; a tap opens the profile. */
export function UserListItem({ item, subtitles, nameRightComponent, onPress }: UserListItemProps) {
  const currentUser = useSelector(getCurrentUser);
  // For the own row the avatar is drawn from the store's user, while name and second line still
  // come from `item`.
  const isOwn = item.id === currentUser.id;
  // The own profile has a stack of its own; other users get their target from their id, within
  // 'MainStack'. Both go through the same login check.
  const openProfile = () =>
    navigateIfLoggedIn(
      isOwn
        ? { stackName: 'ProfileStack', screenName: 'Profile' }
        : getProfileTarget(item.id, 'MainStack'),
    );
  // A caller's `onPress` replaces `openProfile` entirely, including its login check. `subtitles`
  // gives way to job and company only when null or undefined, so passing `false` leaves the second
  // line out.
  return (
    <Touchable
      onPress={() => (onPress ? onPress(item) : void openProfile())}
      unstable_pressDelay={50}
      style={rowStyles.whole}
    >
      <AvatarPravik size={40} userData={isOwn ? currentUser : item} />
      <View style={styles.texts}>
        <View style={styles.nameLine}>
          <MediumText text={getUserDisplayName(item)} numberOfLines={2} style={styles.name} />
          {nameRightComponent}
        </View>
        {subtitles ?? (
          <MediumText text={jobAndCompany(item)} numberOfLines={2} style={styles.job} />
        )}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  texts: { flex: 1, minWidth: 0 },
  nameLine: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  name: { ...atStart, flexShrink: 1, minWidth: 0, fontFamily: FONT_FAMILY_CABIN_BOLD },
  job: { ...atStart, fontSize: 13, lineHeight: 20, color: Palette.BLACK_60 },
});
