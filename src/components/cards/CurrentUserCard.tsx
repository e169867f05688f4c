/*
 * Shows who is signed in, reading the user straight from the store, so it takes no props.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { getUserDisplayName } from '../../app/texts/texts';
import { getCurrentUser } from '../../auth/authState';
import { AvatarPravik } from '../people/AvatarPravik';
import { LargeText, MediumText } from '../text/texts';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';

/** The signed-in user: picture, name and address. */
export function CurrentUserCard() {
  // The card is drawn again when the selector returns another user. There is no branch for a
  // missing user: `user.email` is read at once, so the selector has to return an object.
  const user = useSelector(getCurrentUser);
  return (
    <View style={styles.card}>
      <AvatarPravik userData={user} size={40} />
      <View style={styles.texts}>
        <LargeText text={getUserDisplayName(user)} />
        <MediumText text={user.email} style={styles.email} numberOfLines={1} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    padding: spacing.m,
    borderWidth: 1,
    borderColor: '#dcdee2',
    borderRadius: 8,
  },
  texts: { flex: 1 },
  email: { color: Palette.BLACK_54 },
});
