/*
 * Handles a forgotten password from both ends: asking for a letter, and setting a new password
 * with the token from the route params. Each step pairs a local check with a thunk and follows its
 * own request in the auth state. In both, an error of the request is shown before a local problem,
 * the reverse of the order in the email sign-in steps.
 */
import { useSelector } from 'react-redux';

import { AUTH_CONTEXT } from '../../app/authSteps';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { getSocietySettings } from '../../app/selectors';
import { validatePassword } from '../../app/texts/passwordRules';
import { translate } from '../../app/texts/TranslationService';
import { openAuthStep } from '../../links/openAuthStep';
import { getAuth, getIsAuthenticated } from '../authState';
import { forgotPassword, resetPassword } from '../signIn/accountActions';
import { EMAIL, NEW_PASSWORD } from './authFields';
import { emailProblem } from './emailSteps';
import { OneFieldStep } from './OneFieldStep';
import { requestError } from './requestError';

/** Asks for a letter with which a new password can be set. */
export function ForgotPassword() {
  // The password step passes the address entered there; opened without one, the field gets no
  // given value.
  const { email } = useRouteParams<'AuthMainScreen'>();
  const request = useSelector(getAuth).forgotPassword;
  // Someone signed in has an account already, so the link to create one is left out.
  const isAuthenticated = useSelector(getIsAuthenticated);
  const dispatch = useAppDispatch();
  const createAccount = {
    label: translate('createAccountCreateAccountButtonTitle'),
    // Creating an account begins at the same address step as signing in.
    onPress: () => openAuthStep(AUTH_CONTEXT.ENTER_EMAIL),
  };
  return (
    <OneFieldStep
      title={translate('profileForgotPasswordDialogTitle')}
      subtitle={translate('profileForgotPasswordSubtitle')}
      field={{ label: translate('profileForgotPasswordPlaceholder'), ...EMAIL }}
      given={email}
      submitLabel={translate('profileForgotPasswordButtonSend')}
      isLoading={request.loading}
      check={emailProblem}
      errorOf={(problem) => requestError(request) || problem}
      onSubmit={(address) => void dispatch(forgotPassword(address))}
      links={isAuthenticated ? [] : [createAccount]}
    />
  );
}

/**
 * Applies the full password rules, where passwordProblem is content with four characters. On
 * failure it returns the same text that the field shows as its hint.
 */
const newPasswordProblem = (password: string) =>
  validatePassword(password) ? '' : translate('createAccountPasswordRulesMessage');

/** For who came from the letter. */
export function EnterNewPassword() {
  // Sent unchanged beside the new password; if the params lack it, an empty string goes out
  // instead.
  const { token = '' } = useRouteParams<'AuthMainScreen'>();
  const request = useSelector(getAuth).resetPassword;
  const { appName = '' } = useSelector(getSocietySettings);
  const dispatch = useAppDispatch();
  // The app's name is inserted through a function, so a $ in it is not read as a replacement
  // pattern.
  return (
    <OneFieldStep
      title={translate('profileEnterNewPasswordTitle')}
      subtitle={translate('profileEnterNewPasswordSubtitle').replace('__appName__', () => appName)}
      field={{
        label: translate('signInPassword'),
        labelHint: translate('createAccountPasswordRulesMessage'),
        ...NEW_PASSWORD,
      }}
      submitLabel={translate('profileForgotPasswordButtonSend')}
      isLoading={request.loading}
      check={newPasswordProblem}
      errorOf={(problem) => requestError(request) || problem}
      onSubmit={(password) => void dispatch(resetPassword(password, token))}
    />
  );
}
