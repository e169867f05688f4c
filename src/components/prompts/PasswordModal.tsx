import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { DefaultButton } from '../buttons/DefaultButton';
import { MediumText } from '../text/texts';
import { spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';
import { FONT_FAMILY_SYSTEM, textStyles } from '../theme/textStyles';
import { useTheme } from '../theme/ThemeProvider';
import { ModalPanel } from './ModalPanel';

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
      <MediumText text={title} style={textStyles.largeTextSemibold} />
      {!!subtitle && <MediumText text={subtitle} style={styles.subtitle} />}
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
        confirm={props.confirmButtonLabel || translate('eventPasswordConfirmButton')}
        cancel={props.cancelButtonLabel || translate('eventPasswordCancelButton')}
        onConfirm={submit}
        onCancel={onCancelPress}
      />
    </ModalPanel>
  );
}

type PromptButtonsProps = {
  tintColor?: string;
  confirm: string;
  cancel: string;
  onConfirm?: () => void;
  onCancel?: () => void;
};

export function PromptButtons(props: PromptButtonsProps) {
  const { colors } = useTheme();
  const look = {
    rounded: true,
    tintColor: props.tintColor || colors.contrast,
    titleStyle: styles.buttonTitle,
  };
  return (
    <View style={styles.buttons}>
      <DefaultButton {...look} filled title={props.confirm} onPress={() => props.onConfirm?.()} />
      <DefaultButton {...look} title={props.cancel} onPress={() => props.onCancel?.()} />
    </View>
  );
}

const styles = StyleSheet.create({
  subtitle: { marginVertical: spacing.s },
  input: {
    minHeight: TOUCH_TARGET,
    fontSize: 16,
    color: Palette.BLACK_87,
    borderBottomWidth: 1,
    borderBottomColor: Palette.BLACK_38,
  },
  buttons: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s, marginTop: spacing.l },
  buttonTitle: { fontFamily: FONT_FAMILY_SYSTEM },
});
