/*
 * Two steps sign a member in by email: the first takes the address, the second the password for
 * the address in the route params. Each gives OneFieldStep a check, a way to word errors and a
 * submit handler that dispatches a thunk, whose progress and failure return through the auth
 * state. The two checks are exported because other steps use them as well.
 */
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { getSocietySettings } from '../../app/selectors';
import { translate } from '../../app/texts/TranslationService';
import { validateEmail } from '../../app/texts/validation';
import { openAuthStep } from '../../links/openAuthStep';
import { AUTH_CONTEXT } from '../../app/authSteps';
import { getAuth, getIsAuthenticated } from '../authState';
import { signInWithEmailFirstStep, signInWithEmailSecondStep } from '../signIn/signInActions';
import { CURRENT_PASSWORD, EMAIL } from './authFields';
import { OneFieldStep } from './OneFieldStep';
import { requestError, useOwnError } from './requestError';

/**
 * An empty string means no problem, so callers can test the result directly.
 */
export const emailProblem = (email: string) =>
  validateEmail(email) ? '' : translate('emailInvalid');

/** Whose account? */
export function EmailSigninEnterEmail() {
  const { email, inModalStack } = useRouteParams<'AuthMainScreen'>();
  // The invited address goes before the one from the route, and an empty one gives way to it.
  const { checkEmail, invited } = useSelector(getAuth);
  // The default covers a setting that is absent, so the step is usable before the settings say
  // otherwise.
  const { pravikEnabled = true } = useSelector(getSocietySettings);
  const dispatch = useAppDispatch();
  // checkEmail outlives the screen in the store, so its error stays hidden until this visit has
  // made a try.
  const { error, onTry } = useOwnError(checkEmail);
  return (
    <OneFieldStep
      title={translate('profileSignInEnterEmailTitle')}
      subtitle={translate('profileSignInEnterEmailSubtitle')}
      field={{ label: translate('signInEmail'), ...EMAIL }}
      given={invited.email || email}
      submitLabel={translate('profileSignInEnterEmailConfirmation')}
      isLoading={checkEmail.loading}
      disabled={!pravikEnabled}
      check={emailProblem}
      errorOf={(problem) => problem || error}
      onSubmit={(address) => {
        // Without this call a failed request would leave the field without a message.
        onTry();
        void dispatch(signInWithEmailFirstStep(address, inModalStack));
      }}
    />
  );
}

/** Rules for passwords are the backend's; this only catches slips. */
export function passwordProblem(password: string): string {
  if (!password) return translate('signInPasswordMissingMessage');
  // Four characters are enough: abc gets the message, abcd passes.
  return password.length > 3 ? '' : translate('signInPasswordErrorMessage');
}

export function EmailSigninEnterPassword() {
  const { email = '' } = useRouteParams<'AuthMainScreen'>();
  const { pravikLogin } = useSelector(getAuth);
  const dispatch = useAppDispatch();
  // The member's profile is still on its way.
  const isLoading = useSelector(getIsAuthenticated) || pravikLogin.loading;
  // The address goes into the subtitle through a function, because in a plain replacement string a
  // $ sequence such as $& has a special meaning, and $ may occur in an email address.
  return (
    <OneFieldStep
      title={translate('profileSignInEnterPasswordTitle')}
      subtitle={translate('profileSignInEnterPasswordSubtitle').replace('__email__', () => email)}
      field={{ label: translate('signInPassword'), ...CURRENT_PASSWORD }}
      submitLabel={translate('signInButton')}
      isLoading={isLoading}
      check={passwordProblem}
      errorOf={(problem) => problem || requestError(pravikLogin)}
      onSubmit={(password) => void dispatch(signInWithEmailSecondStep({ email, password }))}
      links={[
        {
          label: translate('profileForgotPasswordButtonName'),
          // Takes the address along, so the next step can start from it.
          onPress: () => openAuthStep(AUTH_CONTEXT.FORGOT_PASSWORD, { email }),
        },
      ]}
      agreement="signIn"
    />
  );
}
