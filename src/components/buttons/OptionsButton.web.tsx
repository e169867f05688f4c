/*
 * Draws the three dots that open the options in a browser, typed after the native component so
 * that both take the same props.
 */
import { View } from 'react-native';

import { Icon } from '../icons/Icon';
import { Palette } from '../theme/palette';
import type { OptionsButton as NativeButton } from './OptionsButton';

/**
 * Reaches the page as the attribute `data-onhover`, which a stylesheet can select.
 */
const ON_HOVER = { dataSet: { onhover: '' } };

/** For mouse and keyboard; a finger presses long. */
export const OptionsButton: typeof NativeButton = ({ label, onPress }) => (
  <View {...ON_HOVER}>
    <Icon
      type="material-community"
      name="dots-horizontal"
      size={20}
      color={Palette.BLACK_60}
      accessibilityLabel={label}
      onPress={onPress}
    />
  </View>
);
