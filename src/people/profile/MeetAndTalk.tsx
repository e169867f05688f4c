/*
 * Puts together the actions on another member's profile from three sources: the friendship, the
 * meetings with that member and the chat. The friendship decides whether request buttons show and
 * how the others are arranged, while existing messages turn the chat button into a chat card.
 * Saving or cancelling a meeting reloads the meetings, so the list below follows what was done
 * here.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { CHAT_ENABLED } from '../../app/build/properties';
import { getIsEventLevel } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import { UserChatCard } from '../../chat/cards/UserChatCard';
import { spacing } from '../../components/theme/layout';
import { openAppointmentEditor } from '../../meetings/openAppointmentEditor';
import { MeetingsWithUser } from '../../meetings/withUser/MeetingsWithUser';
import { useMeetingsWith } from '../../meetings/withUser/useMeetingsWith';
import type { UserId } from '../../profile/usersApi';
import type { ViewedUser } from '../usersState';
import { ProfileButton } from './ProfileButton';
import { RequestButtons } from './RequestButtons';
import { useChatWith } from './useChatWith';

type MeetAndTalkProps = { user: ViewedUser; userId: UserId };

const Row = ({ children }: { children: ReactNode }) => <View style={styles.row}>{children}</View>;

/** What one member can do about another: connect, meet, write. */
export function MeetAndTalk({ user, userId }: MeetAndTalkProps) {
  const { meetings, reload } = useMeetingsWith(userId);
  const { hasMessages, openChat } = useChatWith(userId, user);
  const isEventLevel = useSelector(getIsEventLevel);
  // Both sides count: the member must be available for chat and the build must have chat enabled.
  // Meeting depends on this too, not only writing.
  const canTalk = !!user.chatAvailable && CHAT_ENABLED;
  const isContact = user.friendship.status === 1;
  // Either this is an element or it is `false`, which React renders as nothing; the row conditions
  // below rely on that.
  const meet = canTalk && isEventLevel && (
    <ProfileButton
      // Contacts are first of all here to meet.
      look={isContact ? 'main' : 'other'}
      icon="plus"
      title={translate('profileStartMeetingButton')}
      onPress={() => openAppointmentEditor({ participant: user, onAppointmentSaved: reload })}
    />
  );
  // Once there are messages the card further down takes over, with the same `openChat`, so the two
  // never show together.
  const talk = canTalk && !hasMessages && (
    <ProfileButton
      icon="message-outline"
      title={translate('profileStartConversationButton')}
      onPress={openChat}
    />
  );
  // Someone who is not yet a contact gets the request buttons in one row, then meeting and writing
  // side by side. For a contact those two stand in rows of their own. Each row is made only when
  // something will be in it, because an empty one would still add the gap of `actions`.
  return (
    <View style={styles.actions}>
      {!isContact && (
        <Row>
          <RequestButtons userId={userId} friendship={user.friendship} />
        </Row>
      )}
      {(meet || (!isContact && talk)) && (
        <Row>
          {meet}
          {!isContact && talk}
        </Row>
      )}
      {isContact && talk && <Row>{talk}</Row>}
      {hasMessages && <UserChatCard user={{ id: userId }} onOpenConversationPress={openChat} />}
      {meetings.length > 0 && <MeetingsWithUser meetings={meetings} onCancelled={reload} />}
    </View>
  );
}

const styles = StyleSheet.create({
  actions: { gap: spacing.s },
  row: { flexDirection: 'row', gap: spacing.s },
});
