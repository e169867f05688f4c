/*
 * Places one message in the conversation: a day line where a day begins, then a centred system
 * text or a bubble with its avatar. The neighbours decide the look, so the messages of a run share
 * one name and avatar and stand closer together. The row is memoized, so it is drawn again when a
 * neighbour or another prop is replaced, not whenever the list renders. Its props go on to
 * `MessageBubble`, with the ones worked out here added.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useEachMinute } from '../../app/hooks/useMinute';
import { isSameId } from '../../app/isSameId';
import { NavigationService } from '../../app/NavigationService';
import { Touchable } from '../../components/buttons/Touchable';
import { initialsOf } from '../../components/people/avatarLook';
import { AvatarPravik } from '../../components/people/AvatarPravik';
import { getProfileTarget } from '../../components/people/profileTarget';
import { SmallText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import type { MessageSender } from '../messageSelectors';
import type { ChatId } from '../talkState';
import { MessageBubble } from './MessageBubble';
import { dayOf, isSameDay, isSameRun } from './messageRuns';
import type { ShownMessage } from './shownMessage';

export type MessageRowProps = {
  message: ShownMessage;
  /**
   * The older neighbour, missing above the oldest message that is loaded.
   */
  before?: ShownMessage;
  /**
   * The newer neighbour, missing below the newest message.
   */
  after?: ShownMessage;
  ownId?: ChatId;
  timeFormat: string;
  /** Rooms say who wrote. */
  withNames: boolean;
  /** Below the texts of an exhibitor's representatives. */
  captionOf?: (senderId: ChatId) => string | undefined;
  onLongPress: (message: ShownMessage) => void;
  /** For a message that did not go out. */
  onRetry: (message: ShownMessage) => void;
};

/** "Today" is "Yesterday" after midnight, also in a chat that stays open. */
const DayLine = ({ message }: { message: ShownMessage }) => (
  <Line>{useEachMinute(() => dayOf(message))}</Line>
);

/** One message, with the day above the first one of each. */
export const MessageRow = memo(function MessageRow(props: MessageRowProps) {
  const { message, before, after, ownId } = props;
  const { user, system } = message;
  // A message without a user is nobody's own, and it gets no avatar, name or caption.
  const isOwn = !!user && isSameId(user._id, ownId);
  // A new day also starts a new run. If one person writes at 23:59 and at 00:01, the second
  // message gets a day line and shows the avatar again.
  const startsDay = !before || !isSameDay(before, message);
  const startsRun = startsDay || !isSameRun(before, message);
  // Asks the same as `startsRun` does in the next row, so a run ends exactly where another starts.
  // A change to one of them has to be made in the other, or the gaps no longer fit the avatars.
  const endsRun = !after || !isSameDay(message, after) || !isSameRun(message, after);
  return (
    <View style={endsRun ? styles.lastOfRun : styles.row}>
      {startsDay && <DayLine message={message} />}
      {system ? (
        <Line>{message.text}</Line>
      ) : (
        <View style={[styles.message, isOwn && styles.own]}>
          {!isOwn && user && <Avatar user={user} isShown={startsRun} />}
          <MessageBubble
            {...props}
            isOwn={isOwn}
            name={props.withNames && !isOwn && startsRun ? user?.name : undefined}
            caption={user && props.captionOf?.(user._id)}
          />
        </View>
      )}
    </View>
  );
});

/**
 * Takes a single string, because the text is handed on as a prop and not as child elements.
 */
const Line = ({ children }: { children: string }) => (
  <SmallText text={children} style={styles.line} />
);

const AVATAR = 40;

/** At the top of each run of messages. */
function Avatar({ user, isShown }: { user: MessageSender; isShown: boolean }): ReactNode {
  // An empty view as wide as the avatar keeps the later bubbles of a run in line with the first.
  if (!isShown) return <View style={styles.noAvatar} />;
  const { _id: id, name, firstName, lastName, color, avatar: imageUrl } = user;
  // A name holds the letters that are seen: people who speak to their device say them.
  const initials = imageUrl ? '' : initialsOf({ firstName, lastName });
  // With a picture, or without initials, the label is the name alone; `trim` takes away the space
  // that is left over.
  return (
    <Touchable
      aria-label={`${name} ${initials}`.trim()}
      style={styles.avatar}
      onPress={() => NavigationService.navigate(getProfileTarget(id))}
    >
      <AvatarPravik size={AVATAR} userData={{ firstName, lastName, color, imageUrl }} />
    </Touchable>
  );
}

/**
 * The 48 on the far side keeps a long bubble off the opposite edge, so the side still shows who
 * wrote. Rows within a run are 2 apart, and the last one leaves the larger gap.
 */
const styles = StyleSheet.create({
  row: { paddingHorizontal: spacing.m, paddingBottom: 2 },
  lastOfRun: { paddingHorizontal: spacing.m, paddingBottom: spacing.m },
  line: {
    alignSelf: 'center',
    textAlign: 'center',
    paddingVertical: spacing.s,
    color: Palette.BLACK_60,
  },
  message: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.s, paddingRight: 48 },
  own: { justifyContent: 'flex-end', paddingRight: 0, paddingLeft: 48 },
  avatar: { borderRadius: AVATAR / 2 },
  noAvatar: { width: AVATAR },
});
