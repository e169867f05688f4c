/*
 * Joins the reducers of all features into one and decides what outlives a restart and a sign-out.
 * Some slices are persisted under keys of their own with chosen fields, while those in `STORED`
 * are kept whole by the outer reducer, with transforms that strip passing data. Between the two
 * layers sits the step that empties the user's slices on sign-out, so the outer layer also stores
 * the emptied result.
 */
import { combineReducers, type Reducer } from '@reduxjs/toolkit';
import { createTransform } from 'redux-persist';

import { networkReducer } from '../app/requests/networkState';
import { IS_SINGLE_EVENT } from '../app/build/properties';
import { tooltipsReducer } from '../app/tooltipsState';
import { uiReducer, withoutMessage } from '../app/uiState';
import { authReducer, loggedOut } from '../auth/authState';
import { talkReducer } from '../chat/talkState';
import { eventConfigurationReducer } from '../content/eventConfigurationState';
import { installationsReducer } from '../content/installing/installationsState';
import { removalsReducer } from '../content/removalsState';
import { carouselVisibilityReducer } from '../details/carouselState';
import { gamificationReducer } from '../gamification/gamificationState';
import { pravikVotesReducer } from '../live/polls/votesState';
import { pravikQuestionsReducer, withoutPendingLikes } from '../live/questions/questionsState';
import { virtualReducer } from '../live/virtualState';
import { feedReducer, withoutNews } from '../news/feed/feedState';
import { notificationReducer } from '../news/centre/notificationState';
import { contactsReducer } from '../people/contacts/contactsState';
import { usersReducer } from '../people/usersState';
import { personalReducer } from '../personal/personalState';
import { countriesReducer } from '../profile/countries/countriesState';
import { profileReducer } from '../profile/profileState';
import { userSettingsReducer, withoutRequests } from '../profile/userSettingsState';
import { accessRestrictionsReducer } from '../content/pages/accessRestrictionsState';
import { societyReducer, withoutPictures } from '../society/societyState';
import { wallDraftsReducer } from '../wall/wallDraftsState';
import { socialFeedReducer } from '../wall/wallState';
import { createAuthStorage } from './authStorage';
import { createPersistedReducer } from './createPersistedReducer';

/**
 * The names are also the keys in storage for slices listed in `STORED`. Renaming one means that
 * what devices have stored under the old name is no longer found.
 */
const slices = {
  auth: authReducer,
  eventConfiguration: eventConfigurationReducer,
  installations: installationsReducer,
  removals: removalsReducer,
  tooltips: tooltipsReducer,
  society: societyReducer,
  feed: feedReducer,
  network: networkReducer,
  carousel: carouselVisibilityReducer,
  talk: talkReducer,
  notification: notificationReducer,
  userSettings: userSettingsReducer,
  ui: uiReducer,
  accessRestrictions: accessRestrictionsReducer,
  personal: personalReducer,
  virtual: virtualReducer,
  pravikVotes: pravikVotesReducer,
  pravikQuestions: pravikQuestionsReducer,
  users: usersReducer,
  socialFeed: socialFeedReducer,
  wallDrafts: wallDraftsReducer,
  profile: profileReducer,
  countries: countriesReducer,
  contacts: contactsReducer,
  gamification: gamificationReducer,
};

/**
 * Derived from the reducers, so a slice added above joins the type by itself.
 */
type RootState = { [Name in keyof typeof slices]: ReturnType<(typeof slices)[Name]> };

/**
 * Declaration merging adds the slices to `AppState`, so code that needs the type can take it from
 * the store module without importing the reducers.
 */
declare module '../app/store' {
  // eslint-disable-next-line @typescript-eslint/no-empty-object-type
  interface AppState extends RootState {}
}

/** These start again when the user signs out. */
const PER_USER: (keyof RootState)[] = [
  'userSettings',
  'notification',
  'virtual',
  'pravikVotes',
  'pravikQuestions',
  'users',
  'contacts',
  'gamification',
  'wallDrafts',
];

/** Kept on the device whole. */
const STORED: (keyof RootState)[] = [
  'tooltips',
  'society',
  'feed',
  'carousel',
  'userSettings',
  'ui',
  'notification',
  'pravikVotes',
  'pravikQuestions',
  'wallDrafts',
];

/**
 * Fields of `auth` that are missing here start from their initial value at each launch, so a new
 * field that should last must be added.
 */
const STORED_AUTH = [
  'userData',
  'tempUserData',
  'isAuthenticated',
  'hasExpired',
  'signInCompleteVisibility',
  'onBoardingVisibility',
  'settings',
  // The badge is shown at entrances, where the network is poor.
  'profileSettings',
  'externalLoggedIn',
  'installEventWithoutSigning',
] as const;

/**
 * The first function runs on saving and the second on restoring, so pending likes that did get
 * stored are dropped on reading too.
 */
const STORED_QUESTIONS = createTransform(withoutPendingLikes, withoutPendingLikes, {
  whitelist: ['pravikQuestions'],
});
const STORED_SETTINGS = createTransform(withoutRequests, withoutRequests, {
  whitelist: ['userSettings'],
});

const STORED_FEED = createTransform(withoutNews, withoutNews, { whitelist: ['feed'] });

/**
 * With null for the second function, the stored slice is restored as it was saved.
 */
const STORED_SOCIETY = createTransform(withoutPictures, null, { whitelist: ['society'] });

const STORED_UI = createTransform(withoutMessage, withoutMessage, { whitelist: ['ui'] });

/**
 * A reducer that is given undefined returns its initial state, which is how these slices start
 * again. Slices that are not listed, such as `feed`, pass through unchanged.
 */
const withoutUser = (state: RootState): RootState => ({
  ...state,
  ...Object.fromEntries(PER_USER.map((name) => [name, undefined])),
});

/** A new one for each store: the stored parts remember how far their own restore has come. */
export function createRootReducer(): Reducer<RootState> {
  // The entries below replace the plain reducers of the same name from the spread. None of them is
  // in `STORED`, so no slice is saved twice.
  const combined = combineReducers({
    ...slices,
    auth: createPersistedReducer('authReducer', [...STORED_AUTH], authReducer, {
      storage: createAuthStorage(),
    }),
    talk: createPersistedReducer(
      'talkReducer',
      ['lastMessagesSeen', 'readUntil', 'unreadMessagesCount', 'outgoing', 'drafts'],
      talkReducer,
    ),
    profile: createPersistedReducer('profileReducer', ['unsettledPictures'], profileReducer),
    personal: createPersistedReducer('personalReducer', ['eventsToSync'], personalReducer),
    countries: createPersistedReducer('countriesReducer', ['version'], countriesReducer),
    eventConfiguration: IS_SINGLE_EVENT
      ? createPersistedReducer('installationReducer', [], eventConfigurationReducer)
      : eventConfigurationReducer,
  }) as unknown as Reducer<RootState>;

  // The state is undefined on the first call, hence the check. The action still reaches every
  // reducer, so slices outside `PER_USER` can respond to signing out with their state intact.
  const rootReducer: Reducer<RootState> = (state, action) =>
    combined(state && loggedOut.match(action) ? withoutUser(state) : state, action);

  // They belong to the outer reducer, which stores the slices they work on; each one's whitelist
  // limits it to a single slice.
  const transforms = [STORED_QUESTIONS, STORED_SETTINGS, STORED_FEED, STORED_SOCIETY, STORED_UI];
  return createPersistedReducer('root', STORED, rootReducer, { transforms });
}
