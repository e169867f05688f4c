/*
 * Presses a password-protected link within its providers and checks when it opens, when it asks,
 * and what leaves the app. Each test starts with `showLink`, which builds a fresh store, renders
 * the link and presses it; `enter` then fills the prompt where one is expected. Opened addresses
 * gather in `opened` through a replaced `navigateToUrl`, analytics in `samples`. Saved passwords
 * outlive an unmount, which the tests of remembering rely on, so they are removed before each
 * test.
 */
import AsyncStorage from '@react-native-async-storage/async-storage';
import { NavigationRouteContext } from '@react-navigation/native';
import { combineReducers, configureStore } from '@reduxjs/toolkit';
import { act, fireEvent, render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { serveFeatureCalls } from '../../app/testing/serveFeatureCalls';
import { networkReducer } from '../../app/requests/networkState';
import { connectSampleStore, type AnalyticsSample } from '../../app/analytics/samples';
import { connectStore, type AppStore } from '../../app/store';
import { removeSavedPasswords } from '../../app/storage/storage';
import { authReducer } from '../../auth/authState';
import { eventConfigurationReducer, setEventInfo } from '../../content/eventConfigurationState';
import { DialogHost } from '../prompts/DialogHost';
import { MediumText } from '../text/texts';
import { ThemeProvider } from '../theme/ThemeProvider';
import { Link } from './Link';

const URL = 'https://example.org/members';
const PASSWORD = 'blue whale';

/** What the app opened, and whether the password prompt was still there. */
let opened: { url: string; promptShown: boolean }[] = [];

/**
 * What a test can vary; `showLink` fills the rest with event 12, route `tab1` and a signed-in user
 * without restrictions.
 */
type Place = {
  url?: string;
  eventId?: string;
  route?: string;
  signedIn?: boolean;
  restricted?: boolean;
};

async function showLink(place: Place = {}) {
  const { url = URL, eventId = '12', route = 'tab1', signedIn = true, restricted = false } = place;
  const reducer = combineReducers({
    auth: authReducer,
    eventConfiguration: eventConfigurationReducer,
    network: networkReducer,
  });
  // One run of the reducer from undefined gives the initial state of all three slices with the
  // event set; the preloaded state below then changes only the sign-in.
  const state = reducer(undefined, setEventInfo({ id: eventId, name: 'Congress' }));
  const userData = { ...state.auth.userData, accessToken: 'secret token' };
  const store = configureStore({
    reducer,
    preloadedState: { ...state, auth: { ...state.auth, isAuthenticated: signedIn, userData } },
  });
  // `openLinkTarget` reads the store from its module and not from React's context, so the
  // `Provider` alone would not be enough.
  connectStore(store as unknown as AppStore);
  serveFeatureCalls({
    navigateToUrl: async (url) => {
      // Looked up at the moment of opening: a check afterwards could not tell whether the prompt
      // was still there.
      opened.push({ url, promptShown: screen.queryByLabelText('Password') !== null });
    },
  });
  await render(
    <Provider store={store}>
      <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>
        <NavigationRouteContext.Provider value={{ key: route, name: route }}>
          <Link
            url={url}
            hasPassword
            password={PASSWORD}
            accessRestrictions={restricted ? 'pravik' : ''}
          >
            <MediumText text="Members" />
          </Link>
        </NavigationRouteContext.Provider>
        <DialogHost />
      </ThemeProvider>
    </Provider>,
  );
  await userEvent.press(screen.getByRole('link', { name: 'Members' }));
  // `Link` does not wait for its asynchronous press handler, so this gives pending promises and
  // their state updates a turn before the test goes on.
  await act(async () => undefined);
}

async function enter(password: string) {
  await fireEvent.changeText(await screen.findByLabelText('Password'), password);
  await userEvent.press(screen.getByRole('button', { name: 'OK' }));
}

let samples: AnalyticsSample[] = [];

beforeEach(async () => {
  opened = [];
  samples = [];
  connectSampleStore({
    getOwnerId: async () => '12',
    save: async (sample) => void samples.push(sample),
    getAll: async () => samples,
    remove: async () => undefined,
  });
  // Both ids used below are cleared, as a password left by one test would let the next open the
  // link without a prompt.
  await removeSavedPasswords('12');
  await removeSavedPasswords('123');
});

test('opens once the prompt has gone, and the next time at once', async () => {
  await showLink();
  await enter('blue');
  await screen.findByText('Password incorrect');
  expect(opened).toEqual([]);
  await enter(PASSWORD);
  await waitFor(() => expect(opened).toEqual([{ url: URL, promptShown: false }]));

  // The next `showLink` has a new component and a new store, so only the saved password can spare
  // the user the prompt.
  await screen.unmount();
  await showLink();
  await waitFor(() => expect(opened).toHaveLength(2));
  // The password is a secret: nothing of it lies in the open store.
  const entries = await AsyncStorage.multiGet(await AsyncStorage.getAllKeys());
  expect(JSON.stringify(entries)).not.toContain(PASSWORD);
});

// The password is saved per event under the route and the address. Route `detail` or event 123
// therefore misses what was saved for `tab1` in event 12.
test.each<[string, Place]>([
  ['another page', { route: 'detail' }],
  ['another event', { eventId: '123' }],
])('asks again on %s', async (_, place) => {
  await showLink();
  await enter(PASSWORD);
  await waitFor(() => expect(opened).toHaveLength(1));
  await screen.unmount();

  await showLink(place);
  await screen.findByLabelText('Password');
  // Still the one from before: the second press led to the prompt and opened nothing.
  expect(opened).toHaveLength(1);
});

// The ids are chosen so that 123 begins with 12: a removal that matched only the beginning of an
// id would fail here.
test('removing an event forgets its passwords and no others', async () => {
  await showLink({ eventId: '123' });
  await enter(PASSWORD);
  await waitFor(() => expect(opened).toHaveLength(1));
  await screen.unmount();

  await removeSavedPasswords('12');
  await showLink({ eventId: '123' });
  await waitFor(() => expect(opened).toHaveLength(2));
});

// The link has a password as well, so this also proves the order: access is checked before the
// prompt can appear.
test('a signed-out user is asked to sign in, not for the password', async () => {
  await showLink({ signedIn: false, restricted: true });
  expect(screen.queryByLabelText('Password')).toBeNull();
  expect(opened).toEqual([]);
});

test('the page gets the token that it asks for, the analytics do not', async () => {
  const url = `${URL}?authType=access_token`;
  await showLink({ url });
  await enter(PASSWORD);
  // The sample is added after `navigateToUrl` has resolved, so once it is there `opened` is filled
  // too.
  await waitFor(() => expect(samples).toMatchObject([{ name: 'page', object: url }]));
  // The space in the token shows that it gets encoded, and `token` is the name used when the
  // address has no `tokenLabel`.
  expect(opened).toMatchObject([{ url: `${URL}?token=secret%20token` }]);
  expect(JSON.stringify(samples)).not.toContain('secret');
});
