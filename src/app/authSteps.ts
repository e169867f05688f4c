/**
 * Fixed texts for the ways to sign in, the grants, the steps of the sign-in screen and what its
 * confirmation step confirms. `as const` keeps each value as its literal type, so that a union of
 * the permitted texts can be derived from an object and a misspelt one fails to compile.
 */
export const AUTH_TYPE = { CUSTOM: 'custom', EMAIL: 'email' } as const;

/**
 * Not interchangeable with the step `GRANT_TYPE_PASSWORD` below, whose text is
 * "grant-type-password": the literal types keep the two apart.
 */
export const GRANT_TYPE = { PASSWORD: 'password', CODE: 'code' } as const;

/** Steps of the sign-in screen. */
export const AUTH_CONTEXT = {
  ONBOARDING: 'onboarding',
  SINGLE_EVENT_ONBOARDING: 'single-event-onboarding',
  ENTER_EMAIL: 'email-sign-in-enter-email',
  ENTER_PASSWORD: 'email-sign-in-enter-password',
  CREATE_ACCOUNT: 'create-account',
  FORGOT_PASSWORD: 'forgot-password',
  ENTER_NEW_PASSWORD: 'enter-new-password',
  GRANT_TYPE_PASSWORD: 'grant-type-password',
  AUTH_CONFIRMATION: 'auth-confirmation',
  INVITE_SET_PASSWORD: 'invite-set-password',
  INVITE_CONFIRMATION_SCREEN: 'invite-confirmation-screen',
  ADD_PROFILE_IMAGE: 'add-profile-image',
  ADJUST_PROFILE_IMAGE: 'adjust-profile-image',
  ADJUST_PROFILE_IMAGE_SUCCESS: 'adjust-profile-image-success',
  LOADER: 'loader',
  ALLOW_VISIBILITY_IN_ATTENDEE_LIST: 'allow-visibility-in-attendee-list',
  ALLOW_CHATS_AND_APPOINTMENTS: 'allow-chats-and-appointments',
} as const;

/** What the confirmation step of the sign-in screen confirms. */
export const AUTH_CONFIRMATION_CONTEXT = {
  EMAIL_SIGNIN: 'confirmation-email-signin',
  REGISTER: 'confirmation-register',
  ACCOUNT_CONFIRMED: 'confirmation-account',
  ALL_SET: 'confirmation-all-set',
  FORGOT_PASSWORD: 'confirmation-forgot-password',
  RESET_PASSWORD: 'confirmation-reset-password',
  EVENT_INSTALLATION_ATTENDEE_RESTRICTION: 'attendee-warning',
  INSTALL_SIGN_IN_ATTENDEE_RESTRICTION: 'attendee-install-signin-warning',
  SIGN_IN_ATTENDEE_RESTRICTION: 'attendee-signin-warning',
} as const;
