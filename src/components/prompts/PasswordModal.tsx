/*
 * Holds the typed password and the last refusal, while the caller decides whether the password is
 * right and when the prompt goes away. Submitting, by button or keyboard, waits for the caller's
 * answer and stores a problem together with the password it is about. The field is cleared only
 * once the panel is hidden, so a wrong entry can be corrected.
 */
import { useId, useState } from 'react';
import { StyleSheet, TextInput } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { FieldMessage, messageOf } from '../inputs/fieldParts';
import { spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';
import { ModalPanel } from './ModalPanel';
import { PromptButtons } from './PromptButtons';
import { PromptText } from './PromptText';

/**
 * With void in it, a handler that returns nothing when the password is right still fits the type.
 */
export type PasswordProblem = string | void;

export type PasswordModalProps = {
  isVisible?: boolean;
  title?: string;
  subtitle?: string;
  inputPlaceholder?: string;
  confirmButtonLabel?: string;
  cancelButtonLabel?: string;
  tintColor?: string;
  /** Answers what is wrong with the password, if anything; it stands below the field. */
  onSubmitPress?: (password: string) => PasswordProblem | Promise<PasswordProblem>;
  onCancelPress?: () => void;
  onModalHide?: () => void;
};

/** Speaks of one password: what comes late says nothing about the next. */
const NONE = { password: '', problem: '' };

/** Asks for a password; the caller checks it and hides the prompt. */
export function PasswordModal(props: PasswordModalProps) {
  const { isVisible = false, subtitle, onSubmitPress, onCancelPress, onModalHide } = props;
  const [password, setPassword] = useState('');
  // An empty string counts as not given here, and so it does for the hint and the button labels.
  const title = props.title || translate('eventPasswordRequiredTitle');
  const hint = props.inputPlaceholder || translate('eventPasswordInputHint');
  const [refusal, setRefusal] = useState(NONE);
  const messageId = useId();
  // Derived on each render, so no step is needed to clear it: after "abc" is refused, typing
  // "abcd" hides the message, and going back to "abc" shows it again.
  const error = refusal.password === password ? refusal.problem : '';
  const submit = async () => {
    // The password is the one from the render that submitted, even if the field changes during the
    // wait. A late problem is thus stored under the old text and stays unseen beside a new one.
    const problem = await onSubmitPress?.(password);
    setRefusal(problem ? { password, problem } : NONE);
  };
  // Runs after hiding, whether the password was accepted or the prompt was cancelled, so the next
  // opening starts with an empty field and no message.
  const forget = () => {
    onModalHide?.();
    setPassword('');
    setRefusal(NONE);
  };
  return (
    <ModalPanel
      isVisible={isVisible}
      label={title}
      onRequestClose={onCancelPress}
      onHidden={forget}
    >
      <PromptText title={title} text={subtitle} />
      <TextInput
        value={password}
        onChangeText={setPassword}
        onSubmitEditing={() => void submit()}
        blurOnSubmit={false}
        placeholder={hint}
        placeholderTextColor={Palette.BLACK_54}
        aria-label={hint}
        {...messageOf({ id: messageId, error })}
        secureTextEntry
        autoFocus
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="off"
        style={[styles.input, !!error && styles.wrong]}
      />
      <FieldMessage id={messageId} error={error} />
      <PromptButtons
        tintColor={props.tintColor}
        buttons={[
          {
            title: props.cancelButtonLabel || translate('eventPasswordCancelButton'),
            onPress: () => onCancelPress?.(),
          },
          {
            title: props.confirmButtonLabel || translate('eventPasswordConfirmButton'),
            kind: 'main',
            onPress: () => void submit(),
          },
        ]}
      />
    </ModalPanel>
  );
}

const styles = StyleSheet.create({
  input: {
    marginTop: spacing.m,
    minHeight: TOUCH_TARGET,
    fontSize: 16,
    color: Palette.BLACK_87,
    borderBottomWidth: 1,
    borderBottomColor: Palette.BLACK_38,
  },
  wrong: { borderBottomColor: Palette.RED_1 },
});
