import { forwardRef, useImperativeHandle, useRef, useState } from 'react';
import {
  Pressable,
  StyleSheet,
  TextInput,
  View,
  type StyleProp,
  type TextInputProps,
  type ViewStyle,
} from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { MediumText } from '../text/texts';
import { radii, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { FloatingLabel, TextFieldHolder } from './FieldHolders';
import { FieldMessage, LabelRow, PasswordEye, type FieldIcon } from './fieldParts';

export type FloatTextInputProps = Omit<TextInputProps, 'style' | 'onFocus' | 'onBlur'> & {
  value: string;
  label: string;
  required?: boolean;
  error?: string | boolean | null;
  labelHint?: string;
  labelHintColor?: string;
  labelHintOnPress?: (() => void) | false;
  disabled?: boolean;
  onDisabledPress?: () => void;
  icon?: string;
  rightLabel?: FieldIcon;
  rightIcon?: FieldIcon;
  type?: '' | 'password' | 'email';
  onFocus?: (() => void) | false;
  onBlur?: (() => void) | false;
  style?: StyleProp<ViewStyle>;
};

export type FieldRef = { focus: () => void; blur: () => void };

/** The form field of the app: its label moves up when a text is entered. */
export const FloatTextInput = forwardRef<FieldRef, FloatTextInputProps>(
  function FloatTextInput(props, ref) {
    const { error, disabled, multiline, icon, rightIcon, value, style } = props;
    const [focused, setFocused] = useState(false);
    const [hidden, setHidden] = useState(true);
    const input = useRef<React.ComponentRef<typeof TextInput>>(null);
    useImperativeHandle(ref, () => ({
      focus: () => input.current?.focus(),
      blur: () => input.current?.blur(),
    }));
    const line = error ? styles.wrong : focused ? styles.focused : null;
    const content = (
      <>
        {!!icon && <LeftIcon name={icon} />}
        {disabled ? (
          <DisabledField {...props} />
        ) : (
          <EnabledField {...props} input={input} hidden={hidden} setFocused={setFocused} />
        )}
        {props.type === 'password' && !!value && !disabled && (
          <PasswordEye hidden={hidden} onToggle={() => setHidden(!hidden)} />
        )}
        {rightIcon?.visible && (
          <Icon type="font-awesome" name={rightIcon.icon ?? ''} color={rightIcon.color} size={20} />
        )}
      </>
    );
    const box = [styles.box, multiline && styles.multiline, line];
    return (
      <View style={style}>
        {disabled ? (
          <Touchable onPress={props.onDisabledPress} style={box}>
            {content}
          </Touchable>
        ) : (
          // The whole box takes the tap; screen readers and the keyboard go straight to the input.
          <Pressable
            accessible={false}
            focusable={false}
            onPress={() => !focused && input.current?.focus()}
            style={box}
          >
            {content}
          </Pressable>
        )}
        <FieldMessage {...props} />
      </View>
    );
  },
);

const shownLabel = ({ label, required }: FloatTextInputProps) => (required ? `${label}*` : label);

function LeftIcon({ name }: { name: string }) {
  return name === 'twitter' ? (
    <Icon customIcon name="twitter-x" size={16} color={Palette.BLACK_87} />
  ) : (
    <Icon type="material-community" name={name} color={Palette.BLACK_87} />
  );
}

function DisabledField(props: FloatTextInputProps) {
  const { value, rightLabel } = props;
  return (
    <View style={styles.field}>
      <LabelRow
        text={shownLabel(props)}
        color={Palette.BLACK_60}
        size={value ? 13 : 15}
        icon={rightLabel}
        iconSize={16}
      />
      {!!value && <MediumText text={value} />}
    </View>
  );
}

type EnabledProps = FloatTextInputProps & {
  input: React.RefObject<React.ComponentRef<typeof TextInput> | null>;
  hidden: boolean;
  setFocused: (focused: boolean) => void;
};

function EnabledField(props: EnabledProps) {
  const { input, hidden, setFocused, value, type, multiline, onFocus, onBlur } = props;
  const label = shownLabel(props);
  const password = type === 'password';
  return (
    <View style={styles.field}>
      <FloatingLabel visible={!!value}>
        <LabelRow
          text={value ? label : ''}
          color={Palette.BLACK_60}
          size={13}
          icon={props.rightLabel}
          iconSize={20}
        />
      </FloatingLabel>
      <TextFieldHolder withValue={!!value}>
        <TextInput
          {...ownInputProps(props)}
          ref={input}
          value={value}
          aria-label={label}
          placeholder={label}
          placeholderTextColor={Palette.BLACK_60}
          maxLength={props.maxLength ?? 255}
          keyboardType={type === 'email' ? 'email-address' : (props.keyboardType ?? 'default')}
          autoCapitalize={password ? 'none' : (props.autoCapitalize ?? 'none')}
          secureTextEntry={password && hidden}
          underlineColorAndroid="transparent"
          onFocus={() => {
            if (onFocus) onFocus();
            setFocused(true);
          }}
          onBlur={() => {
            if (onBlur) onBlur();
            setFocused(false);
          }}
          style={[styles.input, multiline && styles.multilineInput, WITHOUT_FOCUS_LINE]}
        />
      </TextFieldHolder>
    </View>
  );
}

function ownInputProps(props: EnabledProps): TextInputProps {
  const { label, required, error, labelHint, labelHintColor, labelHintOnPress, ...rest } = props;
  const { disabled, onDisabledPress, icon, rightLabel, rightIcon, type, ...others } = rest;
  const { input, hidden, setFocused, onFocus, onBlur, style, ...own } = others;
  return own;
}

// The box shows the focus. Outside the style sheet it wins over the page's own rule.
const WITHOUT_FOCUS_LINE = { boxShadow: '0 0 transparent' };

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    minHeight: 56,
    paddingHorizontal: spacing.m,
    borderWidth: 2,
    borderRadius: radii.m,
    borderColor: Palette.LIGHTGRAY4,
    backgroundColor: Palette.LIGHTGRAY4,
  },
  multiline: { paddingVertical: spacing.l },
  focused: { borderColor: Palette.BLACK_87 },
  wrong: { borderColor: Palette.RED_1 },
  field: { flex: 1, minWidth: 0, alignSelf: 'stretch', justifyContent: 'center' },
  input: {
    minHeight: 32,
    padding: 0,
    fontSize: 15,
    color: Palette.BLACK_87,
  },
  multilineInput: { textAlignVertical: 'top' },
});
