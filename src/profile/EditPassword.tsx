/*
 * Shows the form for a new password and sends the change. `usePasswordChange` holds both fields,
 * the busy state and the mark for a wrong old password, and answers what the screen needs to draw
 * itself. Success closes the screen. A failure first leads to a check whether the new password
 * already holds, and only if it doesn't to an error at the field or a general message.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useBusy } from '../app/hooks/useBusy';
import { useCloseScreen } from '../app/hooks/useCloseScreen';
import { failureTeller } from '../app/requests/tellFailure';
import { getPasswordValidation } from '../app/texts/passwordRules';
import { translate } from '../app/texts/TranslationService';
import { openAuthStep } from '../links/openAuthStep';
import { AUTH_CONTEXT } from '../app/authSteps';
import { getCurrentUser } from '../auth/authState';
import { DefaultButton } from '../components/buttons/DefaultButton';
import { useNavigationModalOptions } from '../components/header/useNavigationModalOptions';
import { FloatTextInput, type FieldRef } from '../components/inputs/FloatTextInput';
import { Container } from '../components/screen/Container';
import { DismissKeyboard } from '../components/screen/DismissKeyboard';
import { getReadableColor } from '../components/theme/colors';
import { readableColumn, spacing } from '../components/theme/layout';
import { Palette } from '../components/theme/palette';
import { useTheme } from '../components/theme/ThemeProvider';
import { profileApi } from './profileApi';

/**
 * The request rejects with this bare string, not with an error object, so it is compared directly.
 */
const WRONG_PASSWORD = 'Forbidden';

/** When only the answer was lost, the old one is wrong at the next try. */
const isPassword = (password: string) =>
  profileApi.checkPassword({ password }).then(
    ({ isMatch }) => isMatch,
    () => false,
  );

function usePasswordChange(leave: () => void) {
  const [oldPassword, setOldPassword] = useState('');
  // Undefined until the field is first edited, which keeps the rules from showing on a form just
  // opened. A field that was filled and emptied again holds '' instead, and then the message is no
  // longer held back.
  const [typed, setNewPassword] = useState<string>();
  const newPassword = typed ?? '';
  const { isBusy, whileBusy } = useBusy();
  const [isWrong, setIsWrong] = useState(false);
  const send = async () => {
    const tellFailure = failureTeller();
    // The mark of the last try goes first, so it can't stay beside a different outcome.
    setIsWrong(false);
    try {
      await profileApi.changePassword({ oldPassword, newPassword });
      leave();
    } catch (error) {
      // This check comes before the error is looked at. Say the change is made but the connection
      // drops: the first try fails, the check fails too and counts as false, and the general
      // message appears. At the second try the old password is refused, but now the check finds
      // the new one in place, and the screen closes as after a success.
      if (await isPassword(newPassword)) leave();
      else if (error === WRONG_PASSWORD) setIsWrong(true);
      else void tellFailure();
    }
  };
  // Worked out from the field at each draw instead of being kept in state, so the message and
  // `canSend` can't lag behind the typing.
  const { isValid, errorMessage } = getPasswordValidation(newPassword);
  return {
    ...{ oldPassword, setOldPassword, newPassword, setNewPassword, isWrong },
    // Runs through `whileBusy`, which belongs to the `isBusy` that `canSend` looks at. `void`
    // leaves the button a handler that returns no promise.
    send: () => void whileBusy(send),
    rules: typed !== undefined && errorMessage,
    canSend: isValid && !!oldPassword && !isBusy,
  };
}

/** Changes the password of the member's account. */
export function EditPassword() {
  const { email } = useSelector(getCurrentUser);
  const { primary } = useTheme().colors;
  // Serves both the cancel button and a change that succeeded.
  const leave = useCloseScreen();
  const change = usePasswordChange(leave);
  // Lets the keyboard's next key move on from the old password to the new one.
  const newPassword = useRef<FieldRef>(null);
  useNavigationModalOptions({
    title: translate('profileChangePassword'),
    // Leaves the right side of the header empty; saving and cancelling have their buttons below
    // the fields.
    headerRight: () => null,
  });
  return (
    <Container backgroundColor={Palette.WHITE}>
      <DismissKeyboard contentContainerStyle={styles.page}>
        <FloatTextInput
          type="password"
          label={translate('profileCurrentPassword')}
          value={change.oldPassword}
          onChangeText={change.setOldPassword}
          error={change.isWrong && translate('signInPasswordWrong')}
          labelHint={translate('profileForgotPassword')}
          labelHintColor={getReadableColor(primary)}
          labelHintOnPress={() => openAuthStep(AUTH_CONTEXT.FORGOT_PASSWORD, { email })}
          autoComplete="current-password"
          returnKeyType="next"
          onSubmitEditing={() => newPassword.current?.focus()}
        />
        <FloatTextInput
          ref={newPassword}
          type="password"
          label={translate('profileNewPassword')}
          value={change.newPassword}
          onChangeText={change.setNewPassword}
          error={change.rules}
          labelHint={translate('createAccountPasswordRulesMessage')}
          autoComplete="new-password"
          returnKeyType="done"
          blurOnSubmit
        />
        <View style={styles.buttons}>
          <DefaultButton
            filled
            title={translate('saveButton')}
            disabled={!change.canSend}
            onPress={change.send}
            disableContainerDefaultStyle
            containerStyle={styles.button}
          />
          <DefaultButton
            title={translate('cancel')}
            onPress={leave}
            disableContainerDefaultStyle
            containerStyle={styles.button}
          />
        </View>
      </DismissKeyboard>
    </Container>
  );
}

/**
 * `flex: 1` on both buttons gives them equal shares of the row.
 */
const styles = StyleSheet.create({
  page: { ...readableColumn, gap: spacing.m, padding: spacing.l },
  buttons: { flexDirection: 'row', gap: spacing.m, marginTop: spacing.m },
  button: { flex: 1 },
});
