/*
 * Takes the event's details through their gates as a user would, against a demo server, and checks
 * where the user ends up. `show` prepares the store and draws the details, `take` carries out one
 * step given as text, and `whereabouts` reads the outcome from the store and the current route.
 * The store, the storage and the dialog queue are shared between the cases, so `show` has to run
 * first and the cleanup after each test matters.
 */
import { runDemoServer } from '../../app/testing/demoServer';

import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { AUTH_CONTEXT } from '../../app/authSteps';
import { navigationRef, NavigationService } from '../../app/NavigationService';
import { getSocietyEventData, isEventInstalled } from '../../app/selectors';
import { storeLinked } from '../../app/storage/linkedTargets';
import { getAllKeys, removeCurrentRelease } from '../../app/storage/storage';
import { store } from '../../app/store';
import { PRAVIK_LOGIN } from '../../auth/authState';
import { setEventInstallContext } from '../../auth/gateActions';
import { ThemeProvider } from '../../components/theme/ThemeProvider';
import { DatabaseManager } from '../../content/DatabaseManager';
import { timing } from '../../content/installing/installationWork';
import { getReleaseInformation } from '../../content/releaseInformation';
import { removeNewReleaseInterval } from '../../content/releasePoller';
import { dialogQueue } from '../../platform/dialogs/dialogQueue';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { loadSocietyData } from '../../society/societyActions';
import type { SocietyGridEntry } from '../../society/societyState';
import { EventDetailsContainer } from './EventDetailsContainer';

runDemoServer();

const ASSEMBLY = '6a11c0a57e00000000000006';
const MEMBER = { id: 4711, email: 'ines.moreau@orvane.example.org' };
const GUEST = { id: 4712, email: 'tomas.keane@orvane.example.org' };

const Stack = createNativeStackNavigator();
const SignIn = () => null;

/**
 * The login's data carries the email by which `checkAttendance` later asks about the user.
 */
async function signInAs(user: typeof MEMBER) {
  await signIn(user.id);
  store.dispatch(PRAVIK_LOGIN.SUCCESS({ data: user }));
}

async function show(changes: Partial<SocietyGridEntry>, isComingSoon = false) {
  const appStore = createTestStore();
  connectFeatures();
  await store.dispatch(loadSocietyData());
  // Forgets the stored release before the server is asked, so that an earlier case's installation
  // has no say in the answer.
  await removeCurrentRelease({ eventId: ASSEMBLY });
  await getReleaseInformation({ eventId: ASSEMBLY });
  const entry = getSocietyEventData(store.getState(), ASSEMBLY);
  const open = { pravikOnly: false, groupCanAccessOnly: null };
  // The order matters: `open` lifts the sign-in and group restrictions that the demo entry may
  // have, and `changes` then sets just the gates of the case.
  const event = { ...entry, ...open, ...changes };
  const Details = () => <EventDetailsContainer event={event} isComingSoon={isComingSoon} />;
  await render(
    <Provider store={appStore}>
      <ThemeProvider colors={store.getState().society.settings.colors}>
        <NavigationContainer ref={navigationRef}>
          <Stack.Navigator>
            <Stack.Screen name="Details" component={Details} />
            <Stack.Screen name="AuthMainScreenStack" component={SignIn} />
          </Stack.Navigator>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );
}

/** Where the user is: at the details still, or at one of the ends that a gate can have. */
function whereabouts() {
  // Comes before any look at the route, because an installed event counts as such whatever screen
  // is in front.
  if (isEventInstalled(store.getState(), ASSEMBLY)) return 'installed';
  const route = NavigationService.getCurrentRoute();
  if (route?.name === 'Details') return 'details';
  // The context sits one level down, in the params handed on to the nested screen. Without it the
  // result is 'sign-in'.
  const { params } = (route?.params ?? {}) as { params?: { context?: string } };
  return params?.context === AUTH_CONTEXT.AUTH_CONFIRMATION ? 'refused' : 'sign-in';
}

/** A button's title, or one of the things that are no button. */
async function take(step: string) {
  // Cuts off the five characters of 'type ' and keeps the rest as it is. 'type driftwood '
  // therefore enters a trailing space, and its case expects the password to pass all the same.
  if (step.startsWith('type ')) {
    return fireEvent.changeText(await screen.findByPlaceholderText('Password'), step.slice(5));
  }
  if (step.startsWith('sign in as ')) {
    await waitFor(() => expect(whereabouts()).toBe('sign-in'));
    // The user is signed in before `installImmediately` is set. That flag makes the details go on
    // by themselves, and without a signed-in user they would ask for the sign-in again.
    return act(async () => {
      await signInAs(step.endsWith('member') ? MEMBER : GUEST);
      NavigationService.goBack();
      await store.dispatch(setEventInstallContext({ installImmediately: true }));
    });
  }
  // Waits for the button to appear, so a prompt that never comes fails the test at this step.
  return fireEvent.press(await screen.findByRole('button', { name: step }));
}

/** Longer than an installation takes: one that must not run would show. */
const settled = () => act(() => new Promise<void>((resolve) => setTimeout(resolve, 400)));

beforeAll(() => {
  timing.shortestRun = 0;
});

// The poller's interval and a dialog left open would otherwise reach into the next test.
afterEach(async () => {
  removeNewReleaseInterval();
  const dialog = dialogQueue.first();
  if (dialog) dialogQueue.remove(dialog.id);
  await DatabaseManager.resetEventInstance();
});

const password = { hiddenPassword: 'driftwood' };
const terms = { termsEnabled: true, terms: { required: true, termUrl: '' } };
const members = { pravikOnly: true, groupCanAccessOnly: 12 };
const attendees = { attendingOnly: true };
/**
 * Sign-in is asked for first, as `restrictionOf` looks at `pravikOnly` before the group. The group
 * is checked afterwards, which is why this case needs the member.
 */
const everything = { ...password, ...terms, ...members };
/**
 * Neither `restrictionOf` nor `checkAttendance` looks at `groupCanSignOnly`. The guest gets past
 * both and is refused only when `installOrOpen` asks about the group.
 */
const signers = { pravikOnly: true, groupCanSignOnly: 12 };

// Each row has a name, the changes to the entry, the steps in their order and the expected end.
test.each<[string, Partial<SocietyGridEntry>, string[], string]>([
  ['nothing asked', {}, ['Install'], 'installed'],
  ['password', password, ['Install', 'type driftwood ', 'OK'], 'installed'],
  ['wrong password', password, ['Install', 'type flotsam', 'OK'], 'details'],
  ['no password', password, ['Install', 'Cancel'], 'details'],
  ['terms', terms, ['Install', 'Accept'], 'installed'],
  ['terms refused', terms, ['Install', 'Cancel'], 'details'],
  ['sign-in', { pravikOnly: true }, ['Install', 'sign in as guest'], 'installed'],
  ['attendee unknown', attendees, ['Install'], 'sign-in'],
  ['no attendee', attendees, ['Install', 'sign in as guest'], 'refused'],
  ['outside the group', signers, ['Install', 'sign in as guest'], 'refused'],
  [
    'all gates',
    everything,
    ['Install', 'type driftwood', 'OK', 'Accept', 'sign in as member'],
    'installed',
  ],
])('%s', async (_, entry, steps, end) => {
  await show(entry);
  for (const step of steps) await take(step);
  // Where nothing may be installed, the expected place can already be in front while a wrongly
  // started run is still at work. Without this pause the check below would pass too early.
  if (end !== 'installed') await settled();
  await waitFor(() => expect(whereabouts()).toBe(end), { timeout: 4000 });
});

test('who gives up at a gate and closes the details no longer wants what a link named', async () => {
  const waiting = async () =>
    ((await getAllKeys()) || []).filter((key) => key.endsWith(`DeepLinkAfterEvent_${ASSEMBLY}`));
  await show(password);
  await storeLinked(ASSEMBLY, { isObject: false, key: 'speakers' });
  await take('Install');
  await take('Cancel');
  // Cancelling alone keeps the link's target, since the user could still try again; it goes when
  // the details close.
  expect(await waiting()).toHaveLength(1);
  await screen.unmount();
  // The details don't wait for the removal from storage when they unmount, so the test has to.
  await waitFor(async () => expect(await waiting()).toEqual([]));
});

test('an event without data for the app comes soon, unless it is over', async () => {
  await show({ end: '2100-01-02T16:00:00.000Z' }, true);
  expect(await screen.findByRole('button', { name: 'Coming soon' })).toBeDisabled();
  await screen.unmount();
  await show({ end: '2026-01-02T16:00:00.000Z' }, true);
  // Waits until the details are drawn: on a screen that is still empty the button would be missing
  // too, and the next check would prove nothing.
  await screen.findByTestId('eventDetails');
  expect(screen.queryByRole('button', { name: 'Coming soon' })).toBeNull();
});
