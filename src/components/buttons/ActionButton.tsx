import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { getReadableColor } from '../theme/colors';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';
import { DefaultButton } from './DefaultButton';

export type ActionButtonProps = {
  title: string;
  icon?: string;
  /** Of something that is switched on. */
  isOn?: boolean;
  /** Only the icon shows. */
  isSmall?: boolean;
  backgroundColor?: string;
  /** Of a button that stands by itself and shares no width. */
  containerStyle?: StyleProp<ViewStyle>;
  disabled?: boolean;
  onPress: () => void;
};

/** One of the grey buttons below an object's name; those with a title share the width. */
export function ActionButton(props: ActionButtonProps) {
  const { title, icon, isOn, isSmall, backgroundColor, disabled, onPress } = props;
  const { containerStyle = isSmall ? undefined : styles.wide } = props;
  const { primary } = useTheme().colors;
  const color = isOn ? getReadableColor(primary, Palette.GRAY0) : Palette.BLACK_87;
  return (
    <DefaultButton
      filled
      noBorder
      title={isSmall ? '' : title}
      aria-label={title}
      aria-pressed={isOn}
      tintColor={Palette.GRAY0}
      icon={icon}
      iconProps={{ color }}
      disableContainerDefaultStyle
      containerStyle={containerStyle}
      buttonStyle={[
        styles.button,
        isSmall && styles.small,
        !!backgroundColor && { backgroundColor },
      ]}
      titleStyle={isSmall ? styles.noTitle : styles.title}
      disabled={disabled}
      onPress={onPress}
    />
  );
}

const styles = StyleSheet.create({
  /** As high as one beside it whose title needs two lines. */
  button: { flexGrow: 1 },
  wide: { flex: 1 },
  small: { width: 40, paddingHorizontal: 0 },
  title: { color: Palette.BLACK_87 },
  noTitle: { display: 'none' },
});
