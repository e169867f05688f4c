/*
 * Draws the parts around a text field: the message below it, the eye that toggles a password, and
 * the label with its optional icon. A field and its message are tied by one id: `messageOf` puts
 * it on the input as `aria-describedby`, and `FieldMessage` gives it to the text that it renders.
 * Both must therefore get the same `id`.
 */
import { StyleSheet, View } from 'react-native';
import { useAnnouncement } from '../../platform/screen/useAnnouncement';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { SmallText } from '../text/texts';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';

/** An icon beside a label or at the end of a field. */
export type FieldIcon = { visible?: boolean; icon?: string; color?: string };

export type FieldMessageProps = {
  /** By which the field names it. */
  id?: string;
  /**
   * A text is shown as the message. `true` marks the field as invalid without a text, and the hint
   * is then left out too.
   */
  error?: string | boolean | null;
  labelHint?: string;
  labelHintColor?: string;
  labelHintOnPress?: (() => void) | false;
  errorColor?: string;
};

/** Browsers read the message together with its field. */
export const messageOf = ({ id, error, labelHint }: FieldMessageProps): object => ({
  'aria-invalid': !!error,
  'aria-describedby': error || labelHint ? id : undefined,
});

/** Below a field: what is wrong with it, else a hint. */
export function FieldMessage(props: FieldMessageProps) {
  const { id, error, labelHint, labelHintColor, labelHintOnPress, errorColor } = props;
  // A hook has to run on each render, so it stands before the early returns and gets undefined
  // when there is no text.
  useAnnouncement(typeof error === 'string' ? error : undefined);
  if (typeof error === 'string' && error) {
    return (
      <SmallText
        id={id}
        role="alert"
        text={error}
        style={[styles.message, { color: errorColor ?? Palette.RED_1 }]}
      />
    );
  }
  if (error || !labelHint) return null;
  const color = labelHintColor || Palette.BLACK_60;
  const hint = <SmallText id={id} text={labelHint} style={[styles.message, { color }]} />;
  // `false` is allowed here, so a caller can write `condition && handler`; the hint is then plain
  // text.
  if (typeof labelHintOnPress !== 'function') return hint;
  return (
    <Touchable hover="line" onPress={labelHintOnPress} hitSlop={HINT_REACH} style={styles.hint}>
      {hint}
    </Touchable>
  );
}

type EyeProps = { hidden: boolean; onToggle: () => void };

/**
 * The icon and its label name what a press will do: while `hidden` is true the label is "Show
 * password".
 */
export function PasswordEye({ hidden, onToggle }: EyeProps) {
  return (
    <Icon
      type="material-community"
      name={hidden ? 'eye-outline' : 'eye-off-outline'}
      size={20}
      onPress={onToggle}
      hitSlopDefault
      accessibilityLabel={hidden ? 'Show password' : 'Hide password'}
      style={styles.eye}
    />
  );
}

type RowProps = { text: string; color: string; size: number; icon?: FieldIcon; iconSize: number };

export function LabelRow({ text, color, size, icon, iconSize }: RowProps) {
  return (
    <View style={styles.row}>
      <SmallText text={text} numberOfLines={1} style={{ color, fontSize: size }} />
      {icon?.visible && (
        <Icon
          type="material-community"
          name={icon.icon ?? ''}
          color={icon.color ?? color}
          size={iconSize}
        />
      )}
    </View>
  );
}

/**
 * Adds 8 above and 14 below, 22 in all, to the height that reacts to a touch, without moving the
 * layout.
 */
const HINT_REACH = { top: 8, bottom: 14, left: 0, right: 0 };

const styles = StyleSheet.create({
  message: { marginTop: spacing.xs, lineHeight: 18 },
  hint: { alignSelf: 'flex-start' },
  eye: { padding: spacing.xs },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
});
