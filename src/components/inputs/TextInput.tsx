/*
 * Draws a labelled, underlined field with an optional icon, password eye and message line. The
 * outer component lays out the rows and holds the password visibility; the middle is either a
 * pressable text, when disabled, or the platform's input. The input gets the caller's remaining
 * platform props, with this component's own settings laid over them. The text itself stays with
 * the caller.
 */
import { useCallback, useId, useRef, useState } from 'react';
import {
  StyleSheet,
  TextInput as PlatformTextInput,
  View,
  type StyleProp,
  type TextInputProps as PlatformProps,
  type TextStyle,
} from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { MediumText } from '../text/texts';
import { spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';
import { FieldMessage, LabelRow, messageOf, PasswordEye, type FieldIcon } from './fieldParts';

type Input = React.ComponentRef<typeof PlatformTextInput>;

export type TextInputProps = Omit<PlatformProps, 'style'> & {
  onChangeText: (text: string) => void;
  value?: string;
  label?: string;
  required?: boolean;
  labelHint?: string;
  error?: string | boolean | null;
  disabled?: boolean;
  onDisabledPress?: () => void;
  icon?: string;
  iconColor?: string;
  rightLabel?: FieldIcon;
  type?: '' | 'password' | 'email';
  /** Gets the inner input once. */
  setRef?: ((input: Input) => void) | false;
  withMarginTop?: boolean;
  style?: StyleProp<TextStyle>;
};

/** An underlined field below its label. */
export function TextInput(props: TextInputProps) {
  const { label = '', required, icon, value = '', type, error, labelHint, disabled } = props;
  const [hidden, setHidden] = useState(true);
  // One object feeds both the input, through messageOf, and the message line, so both work with
  // the same id, error and hint.
  const message = { id: useId(), error, labelHint };
  // A required "Name" reads "Name*", on screen and in the name given to the enabled input.
  const shownLabel = required ? `${label}*` : label;
  return (
    <View style={props.withMarginTop && styles.margin}>
      <View style={styles.row}>
        {!!icon && <Icon type="material-community" name={icon} color={props.iconColor} />}
        {!!label && (
          <LabelRow
            text={shownLabel}
            color={Palette.BLACK_54}
            size={12}
            icon={props.rightLabel}
            iconSize={16}
          />
        )}
      </View>
      <View style={styles.row}>
        {disabled ? (
          <DisabledValue {...props} />
        ) : (
          <Underlined {...props} {...messageOf(message)} label={shownLabel} hidden={hidden} />
        )}
        {type === 'password' && !!value && !disabled && (
          <PasswordEye hidden={hidden} onToggle={() => setHidden(!hidden)} />
        )}
      </View>
      <FieldMessage {...message} errorColor={Palette.RED} />
    </View>
  );
}

/**
 * Stands in for the input while the field is disabled. It shows the placeholder when there is no
 * value, and a press goes to onDisabledPress.
 */
function DisabledValue({ value, placeholder, label, onDisabledPress }: TextInputProps) {
  return (
    <Touchable onPress={onDisabledPress} aria-label={label} style={styles.disabled}>
      <MediumText text={value || placeholder} style={styles.disabledText} />
    </Touchable>
  );
}

function Underlined(props: TextInputProps & { hidden: boolean }) {
  // Here and in the two steps below, the props meant for this component are taken out, so that
  // only platform props reach the input. A new prop of the component has to be taken out here as
  // well.
  const { hidden, label, type, setRef, style, maxLength = 255, ...rest } = props;
  const { required, labelHint, error, disabled, onDisabledPress, icon, iconColor, ...others } =
    rest;
  const { rightLabel, withMarginTop, ...input } = others;
  // Remembers that the caller has the input. It belongs to this mounted input: after the field was
  // disabled and enabled again, a new one is mounted and setRef is called anew.
  const told = useRef(false);
  const tell = useCallback(
    (element: Input | null) => {
      // React calls a ref with null when it lets go of the element, and calls it again when the
      // callback changes. An inline setRef is new at each render, so without this check the caller
      // would get the element repeatedly.
      if (!element || !setRef || told.current) return;
      told.current = true;
      setRef(element);
    },
    [setRef],
  );
  // Order matters among these props: blurOnSubmit comes before the spread and can be changed by
  // the caller, while the settings after it win over the caller's.
  return (
    <PlatformTextInput
      blurOnSubmit={false}
      {...input}
      ref={tell}
      aria-label={label || input.placeholder}
      maxLength={maxLength}
      keyboardType={type === 'email' ? 'email-address' : input.keyboardType}
      secureTextEntry={type === 'password' && hidden}
      placeholderTextColor={Palette.BLACK_54}
      style={[styles.input, style]}
    />
  );
}

const styles = StyleSheet.create({
  margin: { marginTop: spacing.l },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.s },
  disabled: { flex: 1, minHeight: TOUCH_TARGET, justifyContent: 'center' },
  disabledText: { color: Palette.GRAY3 },
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: TOUCH_TARGET,
    fontSize: 15,
    color: Palette.BLACK_87,
    borderBottomWidth: 1,
    borderBottomColor: Palette.BLACK_38,
  },
});
