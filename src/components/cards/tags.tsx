/*
 * Draws two kinds of labels: a flat one in the theme's contrast colour and a rounded one that may
 * be pressed. Both take black or white text according to their fill, unless the rounded one is
 * given a text colour. Whether `onPress` is set decides if the rounded one is a plain view or a
 * button.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { cappedSize } from '../../platform/screen/textSize';
import { Touchable } from '../buttons/Touchable';
import { SmallText, XSmallText } from '../text/texts';
import { getBlackOrWhiteCalculated } from '../theme/colors';
import { radii, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';

/** A small flat label beside a name. */
export function Tag({ text }: { text: string }) {
  const { contrast } = useTheme().colors;
  return (
    <View style={[styles.tag, { backgroundColor: contrast }]}>
      <XSmallText
        text={text}
        style={[styles.text, { color: getBlackOrWhiteCalculated(contrast) }]}
      />
    </View>
  );
}

type TagRoundedProps = {
  text: string | number;
  active?: boolean;
  onPress?: () => void;
  disabled?: boolean;
  containerStyle?: ViewStyle;
  /** In both states. */
  customBackgroundColor?: string;
  customTextColor?: string;
};

export function TagRounded(props: TagRoundedProps) {
  const { text, active = false, onPress, disabled, customTextColor } = props;
  const { primary } = useTheme().colors;
  // An empty custom colour counts as none, because `||` falls through to the colour of the state.
  const fill = props.customBackgroundColor || (active ? primary : Palette.LIGHTGRAY4);
  const box = [styles.rounded, { backgroundColor: fill }, props.containerStyle];
  const label = (
    <SmallText
      text={text}
      maxFontSizeMultiplier={onPress && LARGEST}
      style={[
        styles.text,
        onPress && styles.button,
        { color: customTextColor || getBlackOrWhiteCalculated(fill) },
      ]}
    />
  );
  // Without an action `disabled` has no effect, while `active` still chooses the fill.
  if (!onPress) return <View style={box}>{label}</View>;
  return (
    <Touchable
      onPress={onPress}
      disabled={disabled}
      aria-pressed={active}
      hitSlop={HIT_SLOP}
      style={box}
    >
      {label}
    </Touchable>
  );
}

/**
 * With the least height of 32 this makes 32 + 6 + 6 = 44 to touch.
 */
const HIT_SLOP = { top: 6, bottom: 6 };

/** Those that are pressed stand in headers, where others have to stay in reach: the usual size times this. */
const LARGEST = 1.3;

/**
 * Has to stay below `LARGEST`, which it reads while the module loads; a `const` read before its
 * line throws.
 */
const styles = StyleSheet.create({
  tag: {
    alignSelf: 'center',
    borderRadius: radii.s,
    paddingHorizontal: spacing.s,
    paddingVertical: 2,
  },
  text: { fontWeight: '500', textAlign: 'center' },
  button: { fontSize: cappedSize(12, LARGEST) },
  rounded: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: 32,
    minWidth: 32,
    borderRadius: 16,
    paddingHorizontal: spacing.m,
  },
});
