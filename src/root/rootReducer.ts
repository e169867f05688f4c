import { combineReducers, type Reducer, type UnknownAction } from '@reduxjs/toolkit';
import { REHYDRATE } from 'redux-persist';

import { networkReducer } from '../app/requests/networkState';
import { IS_SINGLE_EVENT } from '../app/build/properties';
import { tooltipsReducer } from '../app/tooltipsState';
import { uiReducer } from '../app/uiState';
import { authReducer, loggedOut } from '../auth/authState';
import { talkReducer } from '../chat/talkState';
import { installationReducer } from '../content/eventConfigurationState';
import { carouselVisibilityReducer } from '../details/carouselState';
import { virtualReducer } from '../live/virtualState';
import { feedReducer } from '../news/feedState';
import { notificationReducer } from '../news/notificationState';
import { usersReducer } from '../people/usersState';
import { personalReducer } from '../personal/personalState';
import { userSettingsReducer } from '../profile/userSettingsState';
import { accessRestrictionsReducer } from '../society/accessRestrictionsState';
import { settingsReducer } from '../society/settingsState';
import { societyReducer } from '../society/societyState';
import { createAuthStorage } from './authStorage';
import { createPersistedReducer } from './createPersistedReducer';

const slices = {
  auth: authReducer,
  eventConfiguration: installationReducer,
  tooltips: tooltipsReducer,
  society: societyReducer,
  feed: feedReducer,
  settings: settingsReducer,
  network: networkReducer,
  carousel: carouselVisibilityReducer,
  talk: talkReducer,
  notification: notificationReducer,
  userSettings: userSettingsReducer,
  ui: uiReducer,
  accessRestrictions: accessRestrictionsReducer,
  personal: personalReducer,
  virtual: virtualReducer,
  users: usersReducer,
};

type RootState = { [Name in keyof typeof slices]: ReturnType<(typeof slices)[Name]> };

declare module '../app/store' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type
  interface AppState extends RootState {}
}

/** These start again when the user signs out. */
const PER_USER: (keyof RootState)[] = ['userSettings', 'notification', 'virtual', 'users'];

/** Kept on the device whole. */
const STORED: (keyof RootState)[] = [
  'tooltips',
  'society',
  'settings',
  'feed',
  'carousel',
  'userSettings',
  'ui',
  'notification',
];

const STORED_AUTH = [
  'userData',
  'tempUserData',
  'isAuthenticated',
  'signInCompleteVisibility',
  'onBoardingVisibility',
  'settings',
  'externalLoggedIn',
  'installEventWithoutSigning',
] as const;

const withoutUser = (state: RootState): RootState => ({
  ...state,
  ...Object.fromEntries(PER_USER.map((name) => [name, undefined])),
});

/** What was stored is laid over the reducer's answer: a run that ended with the app ends here. */
function createSingleEventReducer() {
  const stored = createPersistedReducer('installationReducer', [], installationReducer);
  return (state: RootState['eventConfiguration'] | undefined, action: UnknownAction) => {
    const next = stored(state, action);
    return action.type === REHYDRATE ? installationReducer(next, action) : next;
  };
}

/** A new one for each store: the stored parts remember how far their own restore has come. */
export function createRootReducer(): Reducer<RootState> {
  const combined = combineReducers({
    ...slices,
    auth: createPersistedReducer('authReducer', [...STORED_AUTH], authReducer, createAuthStorage()),
    talk: createPersistedReducer(
      'talkReducer',
      ['lastMessagesSeen', 'unreadMessagesCount'],
      talkReducer,
    ),
    eventConfiguration: IS_SINGLE_EVENT ? createSingleEventReducer() : installationReducer,
  }) as unknown as Reducer<RootState>;

  const rootReducer: Reducer<RootState> = (state, action) =>
    combined(state && loggedOut.match(action) ? withoutUser(state) : state, action);

  return createPersistedReducer('root', STORED, rootReducer);
}
