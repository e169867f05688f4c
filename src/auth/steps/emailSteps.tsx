import { useState } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { getSocietySettings } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import { validateEmail } from '../../app/texts/validation';
import { openAuthStep } from '../attendeeCheck';
import { AUTH_CONTEXT } from '../authSteps';
import { getIsAuthenticated, type WithAuth } from '../authState';
import { signInWithEmailFirstStep, signInWithEmailSecondStep } from '../signIn/signInActions';
import { CURRENT_PASSWORD, EMAIL } from './authFields';
import { AuthLayer } from './AuthLayer';
import { requestError, useOwnError } from './requestError';

const getAuth = ({ auth }: WithAuth) => auth;

/** Whose account? */
export function EmailSigninEnterEmail() {
  const { email: given = '', inModalStack } = useRouteParams<'AuthMainScreen'>();
  const { checkEmail, invited } = useSelector(getAuth);
  const { pravikEnabled = true } = useSelector(getSocietySettings);
  const dispatch = useAppDispatch();
  const [email, setEmail] = useState(invited.email || given);
  const [error, setError] = useState('');
  const { error: ownError, onTry } = useOwnError(checkEmail);
  const submit = () => {
    if (!pravikEnabled || checkEmail.loading) return;
    const isValid = validateEmail(email);
    setError(isValid ? '' : translate('emailInvalid'));
    if (!isValid) return;
    onTry();
    void dispatch(signInWithEmailFirstStep(email, inModalStack));
  };
  return (
    <AuthLayer
      title={translate('profileSignInEnterEmailTitle')}
      subtitle={translate('profileSignInEnterEmailSubtitle')}
      inputs={[
        {
          label: translate('signInEmail'),
          ...EMAIL,
          returnKeyType: 'go',
          value: email,
          error: error || ownError,
          onChangeText: setEmail,
          onSubmitEditing: submit,
        },
      ]}
      submit={{
        label: translate('profileSignInEnterEmailConfirmation'),
        isLoading: checkEmail.loading,
        disabled: !pravikEnabled,
        onPress: submit,
      }}
    />
  );
}

/** Rules for passwords are the backend's; this only catches slips. */
export function passwordProblem(password: string): string {
  if (!password) return translate('signInPasswordMissingMessage');
  return password.length > 3 ? '' : translate('signInPasswordErrorMessage');
}

export function EmailSigninEnterPassword() {
  const { email = '' } = useRouteParams<'AuthMainScreen'>();
  const { pravikLogin } = useSelector(getAuth);
  const dispatch = useAppDispatch();
  const [password, setPassword] = useState('');
  const [error, setError] = useState('');
  // The member's profile is still on its way.
  const isLoading = useSelector(getIsAuthenticated) || pravikLogin.loading;
  const submit = () => {
    if (isLoading) return;
    const problem = passwordProblem(password);
    setError(problem);
    if (!problem) void dispatch(signInWithEmailSecondStep({ email, password }));
  };
  return (
    <AuthLayer
      title={translate('profileSignInEnterPasswordTitle')}
      subtitle={translate('profileSignInEnterPasswordSubtitle').replace('__email__', () => email)}
      inputs={[
        {
          label: translate('signInPassword'),
          ...CURRENT_PASSWORD,
          returnKeyType: 'go',
          value: password,
          error: error || requestError(pravikLogin),
          onChangeText: setPassword,
          onSubmitEditing: submit,
        },
      ]}
      submit={{
        label: translate('signInButton'),
        isLoading,
        onPress: submit,
      }}
      links={[
        {
          label: translate('profileForgotPasswordButtonName'),
          onPress: () => openAuthStep(AUTH_CONTEXT.FORGOT_PASSWORD, { email }),
        },
      ]}
      agreement="signIn"
    />
  );
}
