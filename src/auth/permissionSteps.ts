/*
 * Chooses the step that follows the profile from the configuration, the level the app is at and
 * the build's chat setting.
 */
import { CHAT_ENABLED } from '../app/build/properties';
import { getConfiguration, getIsEventLevel } from '../app/selectors';
import type { AppThunk } from '../app/store';
import { openAuthStep } from './attendeeCheck';
import { AUTH_CONFIRMATION_CONTEXT, AUTH_CONTEXT } from './authSteps';

/** Opens what follows the profile after a sign-in: the consents that the user is asked for. */
export const goToAttendeeOrChatPermissions = (): AppThunk => (_, getState) => {
  const state = getState();
  const { networkingEnabled } = getConfiguration(state);
  if (networkingEnabled && getIsEventLevel(state)) {
    openAuthStep(AUTH_CONTEXT.ALLOW_VISIBILITY_IN_ATTENDEE_LIST);
  } else if (networkingEnabled && CHAT_ENABLED) {
    // Outside an event the attendee list isn't asked about. With networking on but chat not built
    // in, the user goes straight to the confirmation.
    openAuthStep(AUTH_CONTEXT.ALLOW_CHATS_AND_APPOINTMENTS);
  } else {
    openAuthStep(AUTH_CONTEXT.AUTH_CONFIRMATION, { type: AUTH_CONFIRMATION_CONTEXT.ALL_SET });
  }
};
