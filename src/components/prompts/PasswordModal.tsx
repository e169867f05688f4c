import { useState } from 'react';
import { StyleSheet, TextInput } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';
import { ModalPanel } from './ModalPanel';
import { PromptButtons } from './PromptButtons';
import { PromptText } from './PromptText';

export type PasswordModalProps = {
  isVisible?: boolean;
  title?: string;
  subtitle?: string;
  inputPlaceholder?: string;
  confirmButtonLabel?: string;
  cancelButtonLabel?: string;
  tintColor?: string;
  onSubmitPress?: (password: string) => void;
  onCancelPress?: () => void;
  onModalHide?: () => void;
};

/** Asks for a password and reports it; the caller checks it and hides the prompt. */
export function PasswordModal(props: PasswordModalProps) {
  const { isVisible = false, subtitle, onSubmitPress, onCancelPress, onModalHide } = props;
  const [password, setPassword] = useState('');
  const title = props.title || translate('eventPasswordRequiredTitle');
  const hint = props.inputPlaceholder || translate('eventPasswordInputHint');
  const submit = () => onSubmitPress?.(password);
  const forget = () => {
    onModalHide?.();
    setPassword('');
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
        onSubmitEditing={submit}
        placeholder={hint}
        placeholderTextColor={Palette.BLACK_54}
        aria-label={hint}
        secureTextEntry
        autoFocus
        autoCapitalize="none"
        autoCorrect={false}
        autoComplete="off"
        style={styles.input}
      />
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
            onPress: submit,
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
});
