/*
 * Draws one row of the notification centre: a round picture or an icon, the title, an optional
 * line of subtitle, the age, and a mark while the entry is unread. The whole row is the button.
 * Where a press leads is left to openEntry, and opensSomething disables the row for types that
 * lead nowhere, so both answers come from the same table of openers.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { stripWithoutNewlines } from '../../app/texts/texts';
import { Badge } from '../../components/buttons/Badge';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { Image } from '../../components/images/Image';
import { useMissingPicture } from '../../components/images/useMissingPicture';
import { LargeText, MediumText } from '../../components/text/texts';
import { TimeAgo } from '../../components/text/TimeAgo';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { NOTIFICATION_TYPE, type NotificationEntry } from './notificationState';
import { openEntry, opensSomething } from './openEntry';

/**
 * The keys are plain strings because an entry's type can be any string. A type without an icon
 * here gets its icon from the fallback in Picture.
 */
const ICONS = new Map<string, { name: string; type?: string }>([
  [NOTIFICATION_TYPE.APPOINTMENT, { name: 'assignment' }],
  [NOTIFICATION_TYPE.NEWS, { name: 'message' }],
  [NOTIFICATION_TYPE.REMINDER, { name: 'calendar', type: 'material-community' }],
]);

function Picture({ imageUrl, type, params }: NotificationEntry) {
  const { isMissing, onError } = useMissingPicture(imageUrl);
  // An absent address, an empty one and a picture found missing all end at the icon below.
  if (imageUrl && !isMissing)
    return <Image source={{ uri: imageUrl }} onError={onError} style={styles.disc} />;
  // Only a chat can be a room, and it is one unless its params say that the message is private. A
  // chat without params therefore gets 'forum', while a 'like' gets 'chat'.
  const isRoom = type === NOTIFICATION_TYPE.CHAT && !params?.isPrivateMessage;
  const icon = ICONS.get(type) ?? { name: isRoom ? 'forum' : 'chat' };
  return (
    <View style={[styles.disc, styles.grey]}>
      <Icon {...icon} size={22} color={Palette.WHITE} />
    </View>
  );
}

type NotificationItemProps = { notification: NotificationEntry };

/**
 * memo compares the entry by reference, so a changed entry has to arrive as a new object; one
 * changed in place would keep its old row.
 */
export const NotificationItem = memo(function NotificationItem(props: NotificationItemProps) {
  // `read` is optional and a missing value counts as unread. Session reminders built on the device
  // have none, so they carry the mark.
  const { title, subtitle, updatedAt, read } = props.notification;
  const { contrast } = useTheme().colors;
  return (
    <Touchable
      unstable_pressDelay={50}
      disabled={!opensSomething(props.notification)}
      onPress={() => void openEntry(props.notification)}
      style={styles.row}
    >
      <Picture {...props.notification} />
      <View style={styles.texts}>
        <LargeText text={title} numberOfLines={3} />
        {/* That of a news message is HTML. */}
        {!!subtitle && <MediumText text={stripWithoutNewlines(subtitle)} numberOfLines={1} />}
        <TimeAgo date={updatedAt} />
      </View>
      {!read && <Badge size={12} style={{ backgroundColor: contrast }} />}
    </Touchable>
  );
});

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.l,
    paddingVertical: spacing.m,
    paddingHorizontal: spacing.l,
  },
  disc: { width: 40, height: 40, borderRadius: 20 },
  grey: { alignItems: 'center', justifyContent: 'center', backgroundColor: Palette.GRAY2 },
  texts: { flex: 1, minWidth: 0, gap: 2 },
});
