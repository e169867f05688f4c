import type { ComponentType } from 'react';

import { AUTH_CONTEXT } from '../authSteps';
import { AllSet, Confirmation } from './Confirmation';
import { CreateAccount } from './CreateAccount';
import { EmailSigninEnterEmail, EmailSigninEnterPassword } from './emailSteps';
import { OnBoarding } from './OnBoarding';
import { EnterNewPassword, ForgotPassword } from './passwordSteps';

/** What the card of the sign-in screen shows. */
export const STEPS: Partial<Record<string, ComponentType>> = {
  [AUTH_CONTEXT.ONBOARDING]: OnBoarding,
  [AUTH_CONTEXT.ENTER_EMAIL]: EmailSigninEnterEmail,
  [AUTH_CONTEXT.ENTER_PASSWORD]: EmailSigninEnterPassword,
  [AUTH_CONTEXT.CREATE_ACCOUNT]: CreateAccount,
  [AUTH_CONTEXT.FORGOT_PASSWORD]: ForgotPassword,
  [AUTH_CONTEXT.ENTER_NEW_PASSWORD]: EnterNewPassword,
  [AUTH_CONTEXT.AUTH_CONFIRMATION]: Confirmation,
  // The steps for the picture and the consents take these places.
  [AUTH_CONTEXT.ADD_PROFILE_IMAGE]: AllSet,
  [AUTH_CONTEXT.ALLOW_VISIBILITY_IN_ATTENDEE_LIST]: AllSet,
  [AUTH_CONTEXT.ALLOW_CHATS_AND_APPOINTMENTS]: AllSet,
};
