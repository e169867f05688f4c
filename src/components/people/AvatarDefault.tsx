/*
 * Shows a picture in a square or round frame and falls back to an icon when there is no address or
 * the picture can't be loaded. AvatarDefault settles the size and the shape and passes them to
 * Placeholder along with its other props. In edit mode a button for changing the picture lies on
 * top.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { Icon } from '../icons/Icon';
import { Image, type ImageProps } from '../images/Image';
import { useMissingPicture } from '../images/useMissingPicture';
import { radii } from '../theme/layout';
import { Palette } from '../theme/palette';
import { ChangeAvatarOverlay, onAvatar } from './ChangeAvatarOverlay';

type AvatarDefaultProps = {
  /** A plain text shows the placeholder. */
  avatarSource: string | { uri?: string | null };
  size?: number;
  rounded?: boolean;
  editMode?: boolean;
  onChangeAvatarPress?: () => void;
  avatarIcon?: string;
  placeholderIconBgColor?: string;
  placeholderIconTintColor?: string;
  placeholderIconSize?: number;
  resizeMode?: ImageProps['resizeMode'];
  containerStyle?: StyleProp<ViewStyle>;
};

/** A framed picture with a placeholder: logos, profile photos. */
export function AvatarDefault(props: AvatarDefaultProps) {
  const { avatarSource, size = 120, rounded = false, editMode, onChangeAvatarPress } = props;
  // null is an "object" too, hence the second question mark. A plain text leaves uri undefined,
  // even if it holds an address.
  const uri = typeof avatarSource === 'object' ? avatarSource?.uri : undefined;
  const { isMissing, onError } = useMissingPicture(uri);
  // The change button is a sibling of the box, because the box clips what overflows and the button
  // reaches 4 points beyond the right edge.
  return (
    <View style={[{ width: size, height: size }, props.containerStyle]}>
      <View style={[styles.box, rounded ? styles.rounded : styles.square]}>
        {uri && !isMissing ? (
          <Image
            source={{ uri }}
            resizeMode={props.resizeMode}
            onError={onError}
            style={styles.picture}
          />
        ) : (
          <Placeholder {...props} size={size} rounded={rounded} />
        )}
      </View>
      {editMode && <ChangeAvatarOverlay onPress={() => onChangeAvatarPress?.()} style={onAvatar} />}
    </View>
  );
}

function Placeholder(props: AvatarDefaultProps & { size: number; rounded: boolean }) {
  const { size, rounded, placeholderIconSize = 120, avatarIcon = 'account-circle' } = props;
  // Half of what the icon is larger than a round frame. An icon of 120 in a frame of 80 gives 20,
  // so it is placed at left -20 and top -23; an icon that fits gives 0 and stays centred by the
  // layout.
  const excess = rounded ? Math.max(0, placeholderIconSize - size) / 2 : 0;
  // The glyph's circle is smaller than the glyph: shifted, it fills the round box.
  const place = excess ? { position: 'absolute' as const, left: -excess, top: -excess - 3 } : null;
  return (
    <View
      style={[
        styles.placeholder,
        { backgroundColor: props.placeholderIconBgColor ?? Palette.WHITE },
      ]}
    >
      <Icon
        name={avatarIcon}
        size={placeholderIconSize}
        color={props.placeholderIconTintColor ?? Palette.LIGHTGRAY7}
        style={place}
      />
    </View>
  );
}

/**
 * The radius of 60 is half of the default size of 120, which makes that box a circle.
 */
const styles = StyleSheet.create({
  box: { flex: 1, overflow: 'hidden', backgroundColor: Palette.LIGHTGRAY1 },
  square: { borderRadius: radii.s, borderWidth: 1, borderColor: Palette.LIGHTGRAY3 },
  rounded: { borderRadius: 60 },
  picture: { width: '100%', height: '100%', backgroundColor: Palette.WHITE },
  placeholder: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
