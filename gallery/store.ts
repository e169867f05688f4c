/*
 * Builds a Redux store from the app's own reducers and fills it with fixed data, so that
 * components find a member and an event without signing in or loading. The reducers first give
 * their initial state, some slices are then overlaid with sample values, and the finished store is
 * handed to `connectStore` before the caller gets it.
 */
import { combineReducers, configureStore } from '@reduxjs/toolkit';
import { connectStore, type AppStore } from '../src/app/store';
import { networkReducer } from '../src/app/requests/networkState';
import { tooltipsReducer } from '../src/app/tooltipsState';
import { uiReducer } from '../src/app/uiState';
import { authReducer } from '../src/auth/authState';
import { talkReducer } from '../src/chat/talkState';
import type { AppColors } from '../src/components/theme/colors';
import { eventConfigurationReducer, setEventInfo } from '../src/content/eventConfigurationState';
import { installationsReducer } from '../src/content/installing/installationsState';
import { notificationReducer } from '../src/news/centre/notificationState';
import { personalReducer } from '../src/personal/personalState';
import { userSettingsReducer } from '../src/profile/userSettingsState';
import { societyReducer } from '../src/society/societyState';

const reducer = combineReducers({
  auth: authReducer,
  eventConfiguration: eventConfigurationReducer,
  installations: installationsReducer,
  network: networkReducer,
  notification: notificationReducer,
  personal: personalReducer,
  society: societyReducer,
  talk: talkReducer,
  tooltips: tooltipsReducer,
  ui: uiReducer,
  userSettings: userSettingsReducer,
});

/** The slices that the kit reads, with a user signed in and an event open in `colors`. */
export function createGalleryStore(colors: AppColors) {
  // With `undefined` as the state each slice starts from its own initial values, and the same pass
  // already handles the event's id and name.
  const state = reducer(undefined, setEventInfo({ id: 'gallery', name: 'Annual meeting' }));
  // Every level is spread before it is changed, as a preloaded slice replaces the initial one
  // whole. `colors` goes into two slices, the event's and the society's.
  const store = configureStore({
    reducer,
    preloadedState: {
      ...state,
      auth: {
        ...state.auth,
        isAuthenticated: true,
        userData: {
          ...state.auth.userData,
          id: 7,
          firstName: 'Ada',
          lastName: 'Okafor',
          email: 'ada.okafor@example.org',
          color: '#7b4b94',
        },
      },
      eventConfiguration: { ...state.eventConfiguration, colors },
      notification: { ...state.notification, hasUnreadNotifications: true },
      society: { ...state.society, settings: { ...state.society.settings, colors } },
    },
    middleware: (defaults) => defaults({ serializableCheck: false, immutableCheck: false }),
  });
  // The cast is needed because this store's type is not that of the app's.
  connectStore(store as unknown as AppStore);
  return store;
}
