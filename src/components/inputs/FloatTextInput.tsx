/*
 * Draws a boxed form field with optional icons at both sides and a message line below. One body is
 * built per render and put either into a touchable, when the field is disabled, or into a
 * pressable that passes taps on to the input. Focus and password visibility are held here, because
 * the border, the eye button and the inner field all depend on them.
 */
import { forwardRef, useId, useImperativeHandle, useRef, useState } from 'react';
import { Pressable, StyleSheet, View, type TextInput } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { radii, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { fieldHeight } from './FieldHolders';
import { FieldMessage, PasswordEye } from './fieldParts';
import { DisabledField, EnabledField, type FloatTextInputProps } from './floatFields';

export type FieldRef = { focus: () => void; blur: () => void };

/** The form field of the app: its label moves up when a text is entered. */
export const FloatTextInput = forwardRef<FieldRef, FloatTextInputProps>(
  function FloatTextInput(props, ref) {
    const { error, disabled, icon, rightIcon, value, style } = props;
    const [focused, setFocused] = useState(false);
    // A password starts out hidden. The eye button flips this state and the field beside it reads
    // it.
    const [hidden, setHidden] = useState(true);
    // Given to both the enabled field and the message below, so that the two can refer to each
    // other.
    const messageId = useId();
    const input = useRef<React.ComponentRef<typeof TextInput>>(null);
    // Callers get these two methods instead of the input itself. While the disabled field is shown
    // the inner ref stays empty, and both calls do nothing.
    useImperativeHandle(ref, () => ({
      focus: () => input.current?.focus(),
      blur: () => input.current?.blur(),
    }));
    // An error wins over focus, so a wrong field keeps its red line while it is edited. The box
    // has its border width in each state and only the colour changes, so nothing shifts.
    const line = error ? styles.wrong : focused ? styles.focused : null;
    const content = (
      <>
        {!!icon && <LeftIcon name={icon} />}
        {disabled ? (
          <DisabledField {...props} />
        ) : (
          <EnabledField {...props} {...{ input, hidden, setFocused, messageId }} />
        )}
        {props.type === 'password' && !!value && !disabled && (
          <PasswordEye hidden={hidden} onToggle={() => setHidden(!hidden)} />
        )}
        {rightIcon?.visible && (
          <Icon type="font-awesome" name={rightIcon.icon ?? ''} color={rightIcon.color} size={20} />
        )}
      </>
    );
    // The height is worked out at render because it follows the text scale: 56 at scale 1, 72.5 at
    // scale 1.5.
    const box = [styles.box, { minHeight: fieldHeight() }, line];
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
            tabIndex={-1}
            onPress={() => !focused && input.current?.focus()}
            style={box}
          >
            {content}
          </Pressable>
        )}
        <FieldMessage {...props} id={messageId} />
      </View>
    );
  },
);

/**
 * The name "twitter" is drawn from the custom icons; other names go to the material set unchanged.
 */
function LeftIcon({ name }: { name: string }) {
  return name === 'twitter' ? (
    <Icon customIcon name="twitter-x" size={16} color={Palette.BLACK_87} style={styles.brand} />
  ) : (
    <Icon type="material-community" name={name} color={Palette.BLACK_87} />
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    paddingHorizontal: spacing.m,
    borderWidth: 2,
    borderRadius: radii.m,
    borderColor: Palette.LIGHTGRAY4,
    backgroundColor: Palette.LIGHTGRAY4,
  },
  // As wide as the other icons, so that fields below each other line up.
  brand: { minWidth: 24, alignItems: 'center' },
  focused: { borderColor: Palette.BLACK_87 },
  wrong: { borderColor: Palette.RED_1 },
});
