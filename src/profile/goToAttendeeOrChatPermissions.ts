import { AUTH_CONFIRMATION_CONTEXT, AUTH_CONTEXT } from '../app/authSteps';
import { CHAT_ENABLED } from '../app/build/properties';
import type { ParamsOf } from '../app/routes';
import { getConfiguration, getCurrentEvent, getIsEventLevel } from '../app/selectors';
import { store, type AppState } from '../app/store';
import { hasDeclinedChats } from '../app/uiState';
import { getLoggedUserId } from '../auth/authState';
import { openAuthStep } from '../links/openAuthStep';
import { isChatAccepted, isVisibilityDecided } from './userSettingsState';

type AuthStep = Pick<ParamsOf<'AuthMainScreen'>, 'context' | 'type'>;

const ALL_SET: AuthStep = {
  context: AUTH_CONTEXT.AUTH_CONFIRMATION,
  type: AUTH_CONFIRMATION_CONTEXT.ALL_SET,
};

/** What a member is asked once signed in, after the profile: a list and chats need a network of people. */
export function stepAfterProfile(state: AppState): AuthStep {
  if (!getConfiguration(state).networkingEnabled) return ALL_SET;
  const { id: eventId } = getCurrentEvent(state);
  if (getIsEventLevel(state) && !isVisibilityDecided(state, eventId))
    return { context: AUTH_CONTEXT.ALLOW_VISIBILITY_IN_ATTENDEE_LIST };
  const isChatDecided =
    isChatAccepted(state, eventId) || hasDeclinedChats(state, eventId, getLoggedUserId(state));
  return CHAT_ENABLED && !isChatDecided
    ? { context: AUTH_CONTEXT.ALLOW_CHATS_AND_APPOINTMENTS }
    : ALL_SET;
}

/** Goes on from the profile, its picture, or from "Not now" to either. */
export function goToAttendeeOrChatPermissions(): void {
  const { context, type } = stepAfterProfile(store.getState());
  openAuthStep(context, { type });
}
