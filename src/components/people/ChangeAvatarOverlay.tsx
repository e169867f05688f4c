import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { getReadableColor } from '../theme/colors';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';

type Props = {
  onPress: () => void;
  /** Which picture it changes; the avatar without it. */
  label?: string;
  style?: StyleProp<ViewStyle>;
};

/** The camera button that starts the change of a picture. */
export function ChangeAvatarOverlay({ onPress, label, style }: Props) {
  const { colors } = useTheme();
  return (
    <Touchable
      onPress={onPress}
      aria-label={label ?? translate('profileSelectAvatar')}
      style={[styles.button, style]}
    >
      <Icon name="camera-alt" color={getReadableColor(colors.primary)} />
    </Touchable>
  );
}

/** At the lower edge of an avatar, a little beyond its right side. */
export const onAvatar: ViewStyle = { position: 'absolute', bottom: 0, right: -4 };

const styles = StyleSheet.create({
  button: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Palette.WHITE,
    boxShadow: '0 4px 8px rgba(0, 0, 0, 0.2)',
  },
});
