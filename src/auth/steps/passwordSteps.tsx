import { useState } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { getSocietySettings } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import { validateEmail, validatePassword } from '../../app/texts/validation';
import { openAuthStep } from '../attendeeCheck';
import { AUTH_CONTEXT } from '../authSteps';
import { getIsAuthenticated, type WithAuth } from '../authState';
import { forgotPassword, resetPassword } from '../signIn/accountActions';
import { EMAIL, NEW_PASSWORD } from './authFields';
import { AuthLayer } from './AuthLayer';
import { requestError } from './requestError';

const getAuth = ({ auth }: WithAuth) => auth;

/** Asks for a letter with which a new password can be set. */
export function ForgotPassword() {
  const { email: given = '' } = useRouteParams<'AuthMainScreen'>();
  const request = useSelector(getAuth).forgotPassword;
  const isAuthenticated = useSelector(getIsAuthenticated);
  const dispatch = useAppDispatch();
  const [email, setEmail] = useState(given);
  const [error, setError] = useState('');
  const submit = () => {
    if (request.loading) return;
    const isValid = validateEmail(email);
    setError(isValid ? '' : translate('emailInvalid'));
    if (isValid) void dispatch(forgotPassword(email));
  };
  const createAccount = {
    label: translate('createAccountCreateAccountButtonTitle'),
    onPress: () => openAuthStep(AUTH_CONTEXT.ENTER_EMAIL),
  };
  return (
    <AuthLayer
      title={translate('profileForgotPasswordDialogTitle')}
      subtitle={translate('profileForgotPasswordSubtitle')}
      inputs={[
        {
          label: translate('profileForgotPasswordPlaceholder'),
          ...EMAIL,
          returnKeyType: 'go',
          value: email,
          error: requestError(request) || error,
          onChangeText: setEmail,
          onSubmitEditing: submit,
        },
      ]}
      submit={{
        label: translate('profileForgotPasswordButtonSend'),
        isLoading: request.loading,
        onPress: submit,
      }}
      links={isAuthenticated ? [] : [createAccount]}
    />
  );
}

/** For who came from the letter. */
export function EnterNewPassword() {
  const { token = '' } = useRouteParams<'AuthMainScreen'>();
  const request = useSelector(getAuth).resetPassword;
  const { appName = '' } = useSelector(getSocietySettings);
  const dispatch = useAppDispatch();
  const [password, setPassword] = useState('');
  const [error, setError] = useState('');
  const submit = () => {
    if (request.loading) return;
    const isValid = validatePassword(password);
    setError(isValid ? '' : translate('createAccountPasswordRulesMessage'));
    if (isValid) void dispatch(resetPassword(password, token));
  };
  return (
    <AuthLayer
      title={translate('profileEnterNewPasswordTitle')}
      subtitle={translate('profileEnterNewPasswordSubtitle').replace('__appName__', () => appName)}
      inputs={[
        {
          label: translate('signInPassword'),
          labelHint: translate('createAccountPasswordRulesMessage'),
          ...NEW_PASSWORD,
          returnKeyType: 'go',
          value: password,
          error: requestError(request) || error,
          onChangeText: setPassword,
          onSubmitEditing: submit,
        },
      ]}
      submit={{
        label: translate('profileForgotPasswordButtonSend'),
        isLoading: request.loading,
        onPress: submit,
      }}
    />
  );
}
