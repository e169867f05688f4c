import type { ComponentType } from 'react';

import { AUTH_CONTEXT } from '../../app/authSteps';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { Confirmation } from './Confirmation';
import { AllowChatsAndAppointments, AllowVisibilityAttendeeList } from './consentSteps';
import { CreateAccount } from './CreateAccount';
import { EmailSigninEnterEmail, EmailSigninEnterPassword } from './emailSteps';
import { GrantTypePassword } from './GrantTypePassword';
import { InviteConfirmationScreen, InviteSetPassword } from './inviteSteps';
import { OnBoarding } from './OnBoarding';
import { EnterNewPassword, ForgotPassword } from './passwordSteps';
import { AddProfileImage, AdjustProfileImage, AdjustProfileImageSuccess } from './pictureSteps';
import { SingleEventRestriction } from './SingleEventRestriction';

/** What the card of the sign-in screen shows. */
export const STEPS: Partial<Record<string, ComponentType>> = {
  [AUTH_CONTEXT.LOADER]: ActivityIndicator,
  [AUTH_CONTEXT.ONBOARDING]: OnBoarding,
  [AUTH_CONTEXT.SINGLE_EVENT_ONBOARDING]: SingleEventRestriction,
  [AUTH_CONTEXT.ENTER_EMAIL]: EmailSigninEnterEmail,
  [AUTH_CONTEXT.ENTER_PASSWORD]: EmailSigninEnterPassword,
  [AUTH_CONTEXT.CREATE_ACCOUNT]: CreateAccount,
  [AUTH_CONTEXT.FORGOT_PASSWORD]: ForgotPassword,
  [AUTH_CONTEXT.ENTER_NEW_PASSWORD]: EnterNewPassword,
  [AUTH_CONTEXT.GRANT_TYPE_PASSWORD]: GrantTypePassword,
  [AUTH_CONTEXT.INVITE_SET_PASSWORD]: InviteSetPassword,
  [AUTH_CONTEXT.INVITE_CONFIRMATION_SCREEN]: InviteConfirmationScreen,
  [AUTH_CONTEXT.AUTH_CONFIRMATION]: Confirmation,
  [AUTH_CONTEXT.ADD_PROFILE_IMAGE]: AddProfileImage,
  [AUTH_CONTEXT.ADJUST_PROFILE_IMAGE]: AdjustProfileImage,
  [AUTH_CONTEXT.ADJUST_PROFILE_IMAGE_SUCCESS]: AdjustProfileImageSuccess,
  [AUTH_CONTEXT.ALLOW_VISIBILITY_IN_ATTENDEE_LIST]: AllowVisibilityAttendeeList,
  [AUTH_CONTEXT.ALLOW_CHATS_AND_APPOINTMENTS]: AllowChatsAndAppointments,
};
