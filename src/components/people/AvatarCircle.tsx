/*
 * Draws a user as a disc, or a plain icon instead, and lays marks over it: an unread count at the
 * upper right, presence at the lower right and, in edit mode, a button for changing the picture.
 * AvatarCircle hands its whole props on to whichever picture showDefault picks, so each of them
 * fills in its own defaults. Picture and marks form one piece, which becomes pressable when there
 * is an onPress.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { Touchable } from '../buttons/Touchable';
import { hitSlopOf, Icon, type HitSlopFlags } from '../icons/Icon';
import { discScale, SLIGHTLY, NumberInDisc } from '../text/NumberInDisc';
import { getBlackOrWhiteCalculated, getHeaderTintColor } from '../theme/colors';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';
import { fullNameOf, initialsOf, type AvatarUser } from './avatarLook';
import { AvatarDisc } from './AvatarPravik';
import { ChangeAvatarOverlay } from './ChangeAvatarOverlay';

export type AvatarCircleProps = HitSlopFlags & {
  userData?: AvatarUser;
  size?: number;
  initialsFontSize?: number;
  /** Draws the icon instead of the user. */
  showDefault?: boolean;
  /** Also stands for a picture that can't be had. */
  iconName?: string;
  /**
   * Read for the default icon alone, like iconColor; the disc of a user takes only iconName.
   */
  iconType?: string;
  iconColor?: string;
  editMode?: boolean;
  onChangeAvatarPress?: () => void;
  onPress?: () => void;
  disabled?: boolean;
  showBadge?: boolean;
  badge?: number;
  showOnlineStatus?: boolean;
  online?: boolean;
  blocked?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
};

/** A round avatar with an unread count and the user's presence. */
export function AvatarCircle(props: AvatarCircleProps) {
  const { userData = {}, onPress, disabled, containerStyle, editMode, showDefault } = props;
  // The double negation matters for a count of 0: the bare number would otherwise be rendered
  // itself, which React Native refuses outside a text.
  const content = (
    <>
      {showDefault ? <DefaultAvatar {...props} /> : <UserAvatar {...props} />}
      {props.showBadge && !!props.badge && <UnreadBadge count={props.badge} />}
      {props.showOnlineStatus && <Presence blocked={props.blocked} online={props.online} />}
    </>
  );
  // The change button stands beside the touchable and not inside it, so the two presses have
  // separate targets. Without onPress there is no touchable, and disabled, the hit slop and the
  // label have no effect.
  return (
    <View style={containerStyle}>
      {onPress ? (
        <Touchable
          onPress={onPress}
          disabled={disabled}
          hitSlop={hitSlopOf(props)}
          aria-label={fullNameOf(userData) || undefined}
        >
          {content}
        </Touchable>
      ) : (
        content
      )}
      {editMode && !showDefault && (
        <ChangeAvatarOverlay
          onPress={() => props.onChangeAvatarPress?.()}
          style={styles.changeButton}
        />
      )}
    </View>
  );
}

function DefaultAvatar({ iconName, iconType, iconColor, size = 24 }: AvatarCircleProps) {
  return (
    <Icon
      name={iconName ?? 'account-circle-outline'}
      type={iconType ?? 'material-community'}
      size={size}
      color={iconColor ?? getHeaderTintColor()}
    />
  );
}

function UserAvatar(props: AvatarCircleProps) {
  const { userData = {}, size = 24, initialsFontSize = 14, iconName } = props;
  // Fewer than two letters are passed on as an empty text, which makes AvatarDisc draw its icon:
  // iconName, or "person" when none is given.
  const initials = initialsOf(userData);
  return (
    <AvatarDisc
      userData={userData}
      size={size}
      // Rows with a single letter look unfinished beside those with two.
      initials={initials.length > 1 ? initials : ''}
      initialsFontSize={initialsFontSize}
      emptyColor={Palette.LIGHTGRAY1}
      icon={iconName}
    />
  );
}

function UnreadBadge({ count }: { count: number }) {
  const { colors } = useTheme();
  const backgroundColor = colors.contrast;
  const scale = discScale(SLIGHTLY);
  // Comes after the fixed 16 points of the shared mark style and overrides them. With a scale of
  // 1.25 the badge is 20 high and at least 20 wide; a longer number widens it, as only the height
  // is fixed.
  const size = { minWidth: 16 * scale, height: 16 * scale };
  return (
    <View style={[styles.mark, styles.badge, size, { backgroundColor }]}>
      <NumberInDisc
        value={count}
        fontSize={10}
        scale={scale}
        style={[styles.count, { color: getBlackOrWhiteCalculated(backgroundColor) }]}
      />
    </View>
  );
}

const STATUS = {
  blocked: { color: 'red', icon: 'block' },
  online: { color: 'green', icon: 'check' },
  offline: { color: Palette.GRAY2, icon: 'close' },
} as const;

function Presence({ blocked, online }: { blocked?: boolean; online?: boolean }) {
  // Blocked wins over online. Someone who is both gets the red mark, and the label below says
  // offline: a screen reader is not told of the block.
  const { color, icon } = STATUS[blocked ? 'blocked' : online ? 'online' : 'offline'];
  const label = translate(online && !blocked ? 'profileStatusOnline' : 'profileStatusOffline');
  return (
    <View
      role="img"
      aria-label={label}
      style={[styles.mark, styles.presence, { backgroundColor: color }]}
    >
      <Icon name={icon} size={10} color={Palette.WHITE} />
    </View>
  );
}

/**
 * In the style arrays "mark" comes first, so the badge can replace its right edge of 0 with -4 and
 * stick out, while presence keeps the 0.
 */
const styles = StyleSheet.create({
  changeButton: { position: 'absolute', bottom: 0, right: 0 },
  mark: {
    position: 'absolute',
    right: 0,
    minWidth: 16,
    height: 16,
    borderRadius: 12,
    alignItems: 'center',
    justifyContent: 'center',
  },
  // The ring tells it from an avatar of the same colour.
  badge: {
    top: -4,
    right: -4,
    paddingHorizontal: 3,
    borderWidth: 1,
    borderColor: Palette.WHITE,
  },
  count: { fontWeight: '600' },
  presence: { bottom: 0, borderWidth: 1, borderColor: Palette.WHITE },
});
