/*
 * Opens the platform's action sheet from one of two triggers: a `DefaultButton` when
 * `asDefaultButton` is set, otherwise a bare icon with an optional text before it. Both share
 * `open`, which runs the caller's preparation first and then hands over the options. The chosen
 * index goes straight to `handleOptionPress`, so its meaning depends on the order of `options`.
 */
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { showActionSheet } from '../../platform/dialogs/dialog';
import { Icon } from '../icons/Icon';
import { MediumText } from '../text/texts';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { DefaultButton } from './DefaultButton';
import { Touchable } from './Touchable';

type MenuButtonProps = {
  buttonIcon: string;
  buttonIconType?: string;
  buttonTitle?: string;
  color?: string;
  /**
   * Heads the sheet, and is also the caption in the `DefaultButton` form; the bare form shows
   * `buttonTitle` instead.
   */
  title?: string;
  options?: string[];
  /**
   * Like `destructiveButtonIndex`, a position in `options` counted from 0.
   */
  cancelButtonIndex?: number;
  destructiveButtonIndex?: number;
  handleOptionPress: (index: number) => void;
  /** Runs before the sheet opens, for instance to close the keyboard. */
  onButtonPress?: (() => void) | false;
  asDefaultButton?: boolean;
  /**
   * Drops the 15 extra points on the left side, so that the reach doesn't cover a neighbour there.
   */
  hitSlopRight?: boolean;
  style?: StyleProp<ViewStyle>;
  accessibilityLabel?: string;
};

/** An icon or a button that opens a list of actions. */
export function MenuButton(props: MenuButtonProps) {
  const { buttonIcon, buttonIconType = 'material', buttonTitle, color = Palette.WHITE } = props;
  const { title = '', options = [], cancelButtonIndex = 0, destructiveButtonIndex = 0 } = props;
  const open = () => {
    if (props.onButtonPress) props.onButtonPress();
    showActionSheet(
      { title, options, cancelButtonIndex, destructiveButtonIndex },
      props.handleOptionPress,
    );
  };

  // This form takes neither `style`, `hitSlopRight` nor `accessibilityLabel`; those act on the
  // bare form below.
  if (props.asDefaultButton) {
    return (
      <DefaultButton
        rounded
        tintColor={color}
        icon={buttonIcon}
        iconType={buttonIconType}
        title={` ${title}`}
        onPress={open}
      />
    );
  }
  return (
    <Touchable
      onPress={open}
      hitSlop={{ top: 15, bottom: 15, right: 15, left: props.hitSlopRight ? 0 : 15 }}
      aria-label={props.accessibilityLabel ?? (buttonTitle || title || 'Menu')}
      style={[styles.button, props.style]}
    >
      {!!buttonTitle && <MediumText text={buttonTitle} numberOfLines={1} style={{ color }} />}
      <Icon type={buttonIconType} name={buttonIcon} size={22} color={color} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  button: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
});
