/*
 * Draws one row of a list of conversations: avatar, title, date and last message, which opens the
 * chat when pressed. The kind of the conversation decides nearly everything: a private chat shows
 * the other person and their presence, a room shows a picture or an icon and names the sender
 * before the text. The date is worded by messageDate relative to the current time, so it is worked
 * out again as minutes pass.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { OBJECT_KIND } from '../../app/constants';
import { deviceTime } from '../../app/dates/deviceTime';
import { useEachMinute } from '../../app/hooks/useMinute';
import { isSameId } from '../../app/isSameId';
import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import { Touchable } from '../buttons/Touchable';
import { useImageUrlFromId } from '../images/imageHooks';
import type { WithImage } from '../images/imageUrl';
import { LargeText, MediumText, SmallText } from '../text/texts';
import { getReadableColor } from '../theme/colors';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { atStart, textStyles } from '../theme/textStyles';
import { useTheme } from '../theme/ThemeProvider';
import { AvatarCircle, type AvatarCircleProps } from './AvatarCircle';
import type { AvatarUser } from './avatarLook';

type UserId = number | string;
/**
 * A bare id gives no name to show; idOf makes both forms comparable.
 */
type Sender = UserId | { id: UserId; firstName?: string | null };

export type Conversation = {
  /** "chat" with one person; all others are rooms. */
  kind?: string;
  title?: string | null;
  image?: string | null;
  participant?: (AvatarUser & { online?: boolean; blocked?: boolean }) | null;
  /** What a room belongs to. */
  externalObject?: (WithImage & { id?: string | null; kind?: string | null }) | null;
  unreadCount?: number;
  lastMessage?: {
    txt?: string | null;
    /** Microseconds since 1970. */
    timestamp?: number | string;
    participant?: Sender | null;
  } | null;
};

type ConversationListItemProps = {
  conversation: Conversation;
  /** The signed-in user. */
  userData?: { id?: UserId | null };
  /**
   * Has an effect in private chats only. Like showUnreadBadge it counts as true when left out, a
   * default set in Avatar.
   */
  showOnlineStatus?: boolean;
  showUnreadBadge?: boolean;
  /** "right", or anything else for directly after the title. */
  dateAlignment?: string;
  dayMonthDateFormat?: string;
  /** false inside something that is pressed as a whole. */
  isPressable?: boolean;
  style?: StyleProp<ViewStyle>;
};

const isPrivate = ({ kind }: Conversation) => kind === 'chat';

/** A chat with its last message. */
export function ConversationListItem(props: ConversationListItemProps) {
  const { conversation, dateAlignment = 'right', dayMonthDateFormat = 'MMMM DD' } = props;
  const { isPressable = true } = props;
  const { title, lastMessage } = conversation;
  const isApart = dateAlignment === 'right';
  // The text depends on the clock as well as on the message: without the regular update a row left
  // open would still say "a minute ago" an hour later.
  const date = useEachMinute(() => messageDate(lastMessage?.timestamp, dayMonthDateFormat));
  const open = () =>
    NavigationService.navigate({
      screenName: isPrivate(conversation) ? 'PrivateChat' : 'GroupChat',
      params: { conversation, inModalStack: true },
    });
  // The key ties Avatar to the object the room belongs to. When the row gets a conversation with
  // another object, Avatar is mounted anew and keeps no state of the previous picture.
  const content = (
    <>
      <Avatar key={conversation.externalObject?.id} {...props} />
      <View style={styles.texts}>
        <View style={[styles.titleLine, isApart && styles.apart]}>
          <LargeText
            text={title}
            numberOfLines={2}
            style={[styles.title, isApart && styles.wide]}
          />
          {!!date && <SmallText text={date} withOpacity style={styles.date} />}
        </View>
        <MessageLine {...conversation} />
      </View>
    </>
  );
  const style = [styles.row, props.style];
  // A plain view leaves the press to whatever surrounds the row, so open is not reached from here.
  if (!isPressable) return <View style={style}>{content}</View>;
  return (
    <Touchable onPress={open} style={style}>
      {content}
    </Touchable>
  );
}

function MessageLine(conversation: Conversation) {
  const { participant, txt } = conversation.lastMessage ?? {};
  // typeof null is "object" as well, hence the question mark. A sender given as a bare id leaves
  // the text without a name.
  const sender = typeof participant === 'object' ? participant?.firstName : undefined;
  return (
    <MediumText numberOfLines={2} style={styles.message}>
      {!isPrivate(conversation) && !!sender && (
        <MediumText text={`${sender}: `} style={styles.sender} />
      )}
      {txt}
    </MediumText>
  );
}

const idOf = (sender: Sender) => (typeof sender === 'object' ? sender.id : sender);

/** Who wrote last has seen the rest. */
function isUnread({ unreadCount, lastMessage }: Conversation, userId?: UserId | null) {
  // A count alone is not enough. With 3 unread messages and the signed-in user as the last sender
  // there is no badge, and neither is there one when the sender is unknown.
  const sender = lastMessage?.participant;
  return !!unreadCount && !!sender && !isSameId(idOf(sender), userId);
}

function Avatar(props: ConversationListItemProps) {
  const { conversation, userData, showOnlineStatus = true, showUnreadBadge = true } = props;
  const { participant, image, externalObject, unreadCount } = conversation;
  const { contrast } = useTheme().colors;
  const isExhibitor = externalObject?.kind === OBJECT_KIND.INSTITUTION;
  // Called with null for everything but an exhibitor, since a hook can't be skipped. The two
  // returns for chats and for rooms without an image have to stay below it.
  const logo = useImageUrlFromId(isExhibitor ? externalObject : null);
  const common: AvatarCircleProps = {
    size: 40,
    badge: unreadCount,
    showBadge: showUnreadBadge && isUnread(conversation, userData?.id),
  };
  // A missing participant becomes an empty user: the avatar is still drawn, and its presence reads
  // as offline.
  if (isPrivate(conversation)) {
    const { online, blocked } = participant ?? {};
    const presence = { showOnlineStatus, online, blocked };
    return <AvatarCircle {...common} {...presence} userData={participant ?? {}} />;
  }
  // The image is what counts here: a room without one gets the icon, even if a logo was found for
  // its exhibitor.
  if (!image) {
    return (
      <AvatarCircle
        {...common}
        showDefault
        iconType="material"
        iconName="forum"
        iconColor={getReadableColor(contrast)}
      />
    );
  }
  // The logo goes before the room's own image. The icon is the same as for a room without an image
  // and appears when the picture can't be loaded.
  return <AvatarCircle {...common} iconName="forum" userData={{ imageUrl: logo || image }} />;
}

/** The closer, the plainer: "2 hours ago", "Yesterday", "Monday", "March 04". */
export function messageDate(
  timestamp: number | string | undefined,
  dateFormat: string,
  now = deviceTime(),
): string {
  // The row leaves out the date for an empty text. A timestamp of 0 counts as missing too.
  if (!timestamp) return '';
  // Microseconds to milliseconds: 1800000000000000 becomes 1800000000000. Number also takes
  // timestamps that arrive as text.
  const sent = deviceTime(Number(timestamp) / 1000);
  // By a clock that is behind the server's it has yet to come.
  if (sent.isSame(now, 'day')) return (sent.isAfter(now) ? now : sent).from(now);
  // Goes by calendar days, not by 24 hours: what was sent at 23:50 is from yesterday ten minutes
  // later. Moments are changed in place by subtract, so without the clone the comparison below
  // would start from a shifted now.
  if (sent.isSame(now.clone().subtract(1, 'day'), 'day')) {
    // Only some builds have a text of their own.
    return translate('talkYesterdayTitle') || 'Yesterday';
  }
  // Six days and not seven, as a week ago has the same weekday name as today. At noon on Thursday,
  // March 4, the limit is noon on Friday, February 26: a message of February 28 says "Sunday", one
  // from the morning of the 26th gets its date.
  const isThisWeek = sent.isAfter(now.clone().subtract(6, 'days'));
  return sent.format(isThisWeek ? 'dddd' : dateFormat);
}

/**
 * On the web a flex item does not shrink below its content by itself; the minWidth of 0 lets long
 * titles wrap within the row instead of widening it. With the date at the right, the title starts
 * from half the line and grows, which pushes the date to the edge.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: spacing.m,
    paddingVertical: spacing.m,
    paddingHorizontal: spacing.l,
  },
  texts: { flex: 1, minWidth: 0 },
  titleLine: { flexDirection: 'row', alignItems: 'baseline', columnGap: spacing.s },
  title: { ...textStyles.largeTextBold, flexShrink: 1, minWidth: 0 },
  // A large date goes below.
  apart: { flexWrap: 'wrap' },
  wide: { flexGrow: 1, flexBasis: '50%' },
  date: { flexShrink: 0 },
  message: { ...atStart, lineHeight: 20, color: Palette.BLACK_60 },
  sender: { lineHeight: 20, fontWeight: '600', color: Palette.BLACK_60 },
});
