/*
 * Renders the inside of a text field whose label moves above the text once there is a value, in an
 * editable and a disabled form. The editable one keeps no value or focus of its own: `value`, the
 * ref, `hidden` and `setFocused` come from its parent. While the value is empty the label is the
 * placeholder, and afterwards it stands in `FloatingLabel`. `ownInputProps` holds back what is
 * meant for the field, so that the rest can be spread onto the input.
 */
import {
  StyleSheet,
  TextInput,
  View,
  type StyleProp,
  type TextInputProps,
  type ViewStyle,
} from 'react-native';
import { MultilineInput } from '../../platform/screen/MultilineInput';
import { MediumText } from '../text/texts';
import { Palette } from '../theme/palette';
import { FloatingLabel, TextFieldHolder } from './FieldHolders';
import { LabelRow, messageOf, type FieldIcon } from './fieldParts';

/**
 * `onFocus` and `onBlur` are replaced because here they get no event and may be `false`.
 */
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

/**
 * The asterisk is part of the text: a required "Name" is also announced and shown as a placeholder
 * as "Name*".
 */
const shownLabel = ({ label, required }: FloatTextInputProps) => (required ? `${label}*` : label);

/**
 * Without a value the label has size 15, like the text of an editable field; with one it shrinks
 * to 13 and the value follows below it.
 */
export function DisabledField(props: FloatTextInputProps) {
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
      {!!value && <MediumText text={value} style={styles.disabledValue} />}
    </View>
  );
}

type EnabledProps = FloatTextInputProps & {
  /**
   * Goes to the input as `aria-describedby`, so it has to be the id of the message shown for this
   * field.
   */
  messageId: string;
  input: React.RefObject<React.ComponentRef<typeof TextInput> | null>;
  hidden: boolean;
  setFocused: (focused: boolean) => void;
};

/**
 * The order of the input's props matters: those after the spread win over the caller's. Only
 * `blurOnSubmit`, which stands before it, can be replaced freely. `maxLength` and `keyboardType`
 * take up the caller's value by reading it again, and a password is never capitalized, whatever
 * the caller says.
 */
export function EnabledField(props: EnabledProps) {
  const { input, hidden, setFocused, value, type, multiline, onFocus, onBlur } = props;
  const label = shownLabel(props);
  const password = type === 'password';
  const Input = multiline ? MultilineInput : TextInput;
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
        <Input
          blurOnSubmit={false}
          {...ownInputProps(props)}
          ref={input}
          value={value}
          aria-label={label}
          {...messageOf({ ...props, id: props.messageId })}
          placeholder={label}
          placeholderTextColor={Palette.BLACK_60}
          maxLength={props.maxLength ?? 255}
          keyboardType={type === 'email' ? 'email-address' : (props.keyboardType ?? 'default')}
          autoCapitalize={password ? 'none' : (props.autoCapitalize ?? 'none')}
          secureTextEntry={password && hidden}
          underlineColorAndroid="transparent"
          onFocus={() => {
            // Tested instead of called with `?.`, which stops at undefined but would throw on
            // `false`.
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

/**
 * Everything not named here reaches the input, so a new prop that is meant for the field alone has
 * to be added to one of these lists. `value` and `maxLength` stay in, as the input sets them again
 * after the spread.
 */
function ownInputProps(props: EnabledProps): TextInputProps {
  const { label, required, error, labelHint, labelHintColor, labelHintOnPress, ...rest } = props;
  const { disabled, onDisabledPress, icon, rightLabel, rightIcon, type, ...others } = rest;
  const { input, hidden, setFocused, messageId, onFocus, onBlur, style, ...own } = others;
  return own;
}

// The box shows the focus. Outside the style sheet it wins over the page's own rule.
const WITHOUT_FOCUS_LINE = { boxShadow: '0 0 transparent' };

const styles = StyleSheet.create({
  field: { flex: 1, minWidth: 0, alignSelf: 'stretch', justifyContent: 'center' },
  // On the line of the editable fields beside it.
  disabledValue: { top: 3 },
  input: {
    minHeight: 32,
    padding: 0,
    fontSize: 15,
    color: Palette.BLACK_87,
  },
  // The label stands above the first line, and the text moves down from it.
  multilineInput: { paddingTop: 15, paddingBottom: 19, textAlignVertical: 'top' },
});
