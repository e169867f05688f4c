import { View, type Insets, type StyleProp, type ViewStyle } from 'react-native';
import { useSelector } from 'react-redux';
import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import type { WithAuth } from '../../auth/authState';
import { Touchable } from '../buttons/Touchable';
import { hitSlopOf, Icon, type HitSlopFlags } from '../icons/Icon';
import { getHeaderTintColor } from '../theme/colors';
import { TOUCH_TARGET } from '../theme/layout';
import { initialsOf, type SignedInUser } from './avatarLook';
import { AvatarPravik } from './AvatarPravik';
import { ChangeAvatarOverlay, onAvatar } from './ChangeAvatarOverlay';

type AvatarPersonalProps = HitSlopFlags & {
  size?: number;
  initialsFontSize?: number;
  tintColor?: string;
  iconName?: string;
  iconType?: string;
  editMode?: boolean;
  onChangeAvatarPress?: () => void;
  /** Only the picture. */
  disabled?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
};

// Someone whose e-mail is not confirmed yet already sees their own avatar.
const getAvatarUser = ({ auth }: WithAuth) =>
  auth.isAuthenticated ? auth.userData : auth.tempUserData;

// A name holds the letters that are seen: people who speak to their phone say them.
const shownInitials = (user?: SignedInUser | null) =>
  user?.email && !user.imageUrl ? initialsOf(user) : '';

/** Small ones are as wide to a finger as the icons beside them. */
function reachOf(props: AvatarPersonalProps, size: number): Insets {
  const { left = 0, right = 0, ...above } = hitSlopOf(props);
  const least = Math.max(0, (TOUCH_TARGET - 4 - size) / 2);
  return { ...above, left: Math.max(left, least), right: Math.max(right, least) };
}

const openPersonalArea = () =>
  NavigationService.navigate({ stackName: 'PersonalScreenStack', screenName: 'Personal' });

/** The user's own avatar: the way to the personal area. */
export function AvatarPersonal(props: AvatarPersonalProps) {
  const { size = 24, initialsFontSize = 14, iconName = 'account-circle-outline' } = props;
  const user = useSelector(getAvatarUser);
  const picture = user?.email ? (
    <AvatarPravik userData={user} size={size} initialsFontSize={initialsFontSize} />
  ) : (
    <Icon
      name={iconName}
      type={props.iconType ?? 'material-community'}
      size={size}
      color={props.tintColor || getHeaderTintColor()}
    />
  );
  return (
    <View style={props.containerStyle}>
      {props.disabled ? (
        picture
      ) : (
        <Touchable
          hitSlop={reachOf(props, size)}
          aria-label={`${translate('profileTitle')} ${shownInitials(user)}`.trim()}
          onPress={openPersonalArea}
        >
          {picture}
        </Touchable>
      )}
      {props.editMode && !!user?.email && (
        <ChangeAvatarOverlay onPress={() => props.onChangeAvatarPress?.()} style={onAvatar} />
      )}
    </View>
  );
}
