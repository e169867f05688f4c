/*
 * Shows a small pill with a coloured light and a translated word for online or offline. One value
 * selected from the store drives both, so light and word can't disagree.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import { isSameId } from '../../app/isSameId';
import { translate } from '../../app/texts/TranslationService';
import { getLoggedUserId, type WithAuth } from '../../auth/authState';
import { getParticipantStatus } from '../../chat/talkState';
import type { WithTalk } from '../../chat/talkState';
import { SmallText } from '../text/texts';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';

/** Whether a person is in the chat right now. */
export function UserStatus({ userId }: { userId: number | string }) {
  // The signed-in user counts as online without a look at the chat's state; for others the
  // participant status decides. The selector needs both the auth and the chat part of the store,
  // and the pill renders again only when the selected result changes.
  const online = useSelector(
    (state: WithAuth & WithTalk) =>
      isSameId(getLoggedUserId(state), userId) || getParticipantStatus(state, userId),
  );
  return (
    <View style={styles.pill}>
      <View style={[styles.light, { backgroundColor: online ? '#03dc45' : Palette.LIGHTGRAY4 }]} />
      <SmallText
        text={translate(online ? 'profileStatusOnline' : 'profileStatusOffline')}
        style={styles.text}
      />
    </View>
  );
}

/**
 * The light's radius is half its side, 8 of 16, which makes it a circle.
 */
const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'flex-start',
    gap: spacing.s,
    padding: spacing.xs,
    paddingRight: spacing.s,
    borderRadius: 17.5,
    backgroundColor: Palette.BLACK3,
  },
  light: { width: 16, height: 16, borderRadius: 8 },
  text: { fontSize: 13, fontWeight: '500', color: 'rgba(255, 255, 255, 0.87)' },
});
