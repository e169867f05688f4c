/*
 * Sets up the header and the back behaviour of the sign-in screen from its route parameters. The
 * context, or the confirmation type where the context is a confirmation, picks the title. The
 * steps in AFTER_EMAIL also get an arrow at the left and a handler for the system's back key, and
 * both run the same goBack. Whether a close button stands at the right depends only on mustStay.
 */
import { useFocusEffect } from '@react-navigation/native';
import { useCallback } from 'react';

import { AUTH_CONFIRMATION_CONTEXT, AUTH_CONTEXT } from '../../app/authSteps';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { translate } from '../../app/texts/TranslationService';
import { HeaderButton } from '../../components/header/HeaderIcons';
import { useNavigationModalOptions } from '../../components/header/useNavigationModalOptions';
import { Palette } from '../../components/theme/palette';
import { openAuthStep } from '../../links/openAuthStep';
import { onBackKey } from '../../platform/screen/backKey';
import { showConfirmationEmailWarning } from '../signIn/signInActions';
import { useMustSignIn } from '../useMustSignIn';

/**
 * Contexts and confirmation types share this one table, since useAuthHeader folds both into a
 * single key. A key that is missing here gets 'onBoardingTitle'.
 */
const TITLES: Record<string, string> = {
  [AUTH_CONTEXT.CREATE_ACCOUNT]: 'createAccountScreenTitle',
  [AUTH_CONTEXT.ENTER_EMAIL]: 'profileSignInScreenTitle',
  [AUTH_CONTEXT.ENTER_PASSWORD]: 'profileSignInScreenTitle',
  [AUTH_CONTEXT.ENTER_NEW_PASSWORD]: 'profileEnterNewPasswordScreenTitle',
  [AUTH_CONTEXT.GRANT_TYPE_PASSWORD]: 'grantTypePasswordScreenTitle',
  [AUTH_CONTEXT.FORGOT_PASSWORD]: 'profileForgotPasswordScreenTitle',
  [AUTH_CONTEXT.ALLOW_VISIBILITY_IN_ATTENDEE_LIST]: 'allowVisibilityInAttendeeListScreenTitle',
  [AUTH_CONTEXT.ALLOW_CHATS_AND_APPOINTMENTS]: 'allowChatsAndAppointmentsScreenTitle',
  [AUTH_CONFIRMATION_CONTEXT.EMAIL_SIGNIN]: 'signInSuccessScreenTitle',
  [AUTH_CONFIRMATION_CONTEXT.REGISTER]: 'createAccountSuccessScreenTitle',
  [AUTH_CONFIRMATION_CONTEXT.ACCOUNT_CONFIRMED]: 'emailVerifiedMessageSuccessScreenTitle',
  [AUTH_CONFIRMATION_CONTEXT.FORGOT_PASSWORD]: 'profileForgotPasswordSuccessScreenTitle',
  [AUTH_CONFIRMATION_CONTEXT.RESET_PASSWORD]: 'profileEnterNewPasswordSuccessScreenTitle',
  [AUTH_CONFIRMATION_CONTEXT.ALL_SET]: 'signInAllSetScreenTitle',
};

/** These two come after the e-mail address, which may have been wrong. */
const AFTER_EMAIL: (string | undefined)[] = [
  AUTH_CONTEXT.CREATE_ACCOUNT,
  AUTH_CONTEXT.ENTER_PASSWORD,
];

export function useAuthHeader(): void {
  const { context, type, email } = useRouteParams<'AuthMainScreen'>();
  // Nothing lies below but the page of the event that they lead to.
  const mustStay = useMustSignIn() || context === AUTH_CONTEXT.SINGLE_EVENT_ONBOARDING;
  // For a confirmation the type tells the steps apart: AUTH_CONFIRMATION with type REGISTER gives
  // REGISTER, hence 'createAccountSuccessScreenTitle'. If neither is set, the empty string finds
  // no title and the fallback applies.
  const step = (context === AUTH_CONTEXT.AUTH_CONFIRMATION ? type : context) ?? '';
  const isAfterEmail = AFTER_EMAIL.includes(context);
  // Hands the address back to the e-mail step, so that it can be corrected there. It changes only
  // with the address, which keeps the focus effect below from running again at each render.
  const goBack = useCallback(() => openAuthStep(AUTH_CONTEXT.ENTER_EMAIL, { email }), [email]);
  // The system's way back does the same as the arrow, instead of closing the sign-in.
  useFocusEffect(
    useCallback(() => {
      // On the other steps no handler is set, so the back key keeps its usual effect.
      if (!isAfterEmail) return;
      // The result of onBackKey goes back to useFocusEffect as its cleanup, which runs when the
      // screen loses focus or the step changes.
      return onBackKey(() => {
        goBack();
        return true;
      });
    }, [isAfterEmail, goBack]),
  );
  // This is false on steps without an arrow. The options below turn that into undefined and hide
  // the left icon as well.
  const back = isAfterEmail && (
    <HeaderButton name="arrow-back" color={Palette.BLACK_87} label="Back" onPress={goBack} />
  );
  useNavigationModalOptions({
    title: translate(TITLES[step] ?? 'onBoardingTitle'),
    headerLeftCustom: back || undefined,
    hideLeftIcon: !back,
    showCloseOnRight: !mustStay,
    onHeaderLeftPress:
      step === AUTH_CONFIRMATION_CONTEXT.REGISTER ? showConfirmationEmailWarning : undefined,
    showCloseOnRightColor: Palette.BLACK_87,
  });
}
