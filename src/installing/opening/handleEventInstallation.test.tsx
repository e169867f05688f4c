/*
 * Checks what a tap on an event leads to: the open event, its details, a dialog or nothing.
 * `prepare` sets up the device and the demo server, and `open` does the tap and returns what is in
 * front along with the number of release requests. Navigation is real but its screens are empty,
 * so the tests read the route and its params instead of drawn content. Every test gets a new store
 * and freshly loaded society data.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, render, waitFor } from '@testing-library/react-native';
import type { ReactElement } from 'react';

import { navigationRef, NavigationService } from '../../app/NavigationService';
import { setNetworkInfo } from '../../app/requests/networkState';
import { getCurrentEvent, getSocietyEventData, isEventInstalled } from '../../app/selectors';
import {
  removeCurrentRelease,
  removeStudioCurrentRelease,
  storeCurrentRelease,
  storeStudioCurrentRelease,
} from '../../app/storage/storage';
import { store } from '../../app/store';
import { PRAVIK_LOGIN } from '../../auth/authState';
import { DatabaseManager } from '../../content/DatabaseManager';
import { INSTALL_EVENT } from '../../content/eventConfigurationState';
import { completeInstalledEvents } from '../../content/installedEvents';
import { removeNewReleaseInterval } from '../../content/releasePoller';
import { dialogQueue } from '../../platform/dialogs/dialogQueue';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { loadSocietyData } from '../../society/societyActions';
import type { EventEntry } from './eventEntry';
import { handleEventInstallation } from './handleEventInstallation';
import { openWhileHere } from './openWhileHere';

runDemoServer();

const WORKSHOP = '6a11c0a57e00000000000002';
const FORUM = '6a11c0a57e00000000000003';
const ASSEMBLY = '6a11c0a57e00000000000006';
const GUEST = { id: 4712, email: 'tomas.keane@orvane.example.org' };

type Details = { isComingSoon?: boolean; displayInfo?: boolean; disableGoToEvent?: boolean };

/** Only the way to the screens is there: none of them is drawn. */
const Stack = createNativeStackNavigator();
const Routes = () => (
  <NavigationContainer ref={navigationRef}>
    <Stack.Navigator>
      {['Society', 'EventList', 'Event', 'CommonModalStack', 'AuthMainScreenStack'].map((name) => (
        <Stack.Screen key={name} name={name}>
          {() => null}
        </Stack.Screen>
      ))}
    </Stack.Navigator>
  </NavigationContainer>
);

/** What the event's details were opened with, while they are in front. */
function shownDetails(): Details | undefined {
  const { name, params } = NavigationService.getCurrentRoute() ?? {};
  if (name !== 'CommonModalStack') return undefined;
  // The details travel as a React element inside the nested params, so their props can be read
  // without drawing them.
  return (params?.params as { children: ReactElement<Details> }).children.props;
}

/**
 * An empty case stands for the workshop event, neither listed nor on the device, with a network
 * and a server that answers.
 */
type Case = {
  eventId?: string;
  installed?: boolean;
  /** The release on the device; the server has 3. */
  release?: number;
  studioRelease?: number;
  offline?: boolean;
  /** Right after the start. */
  beforeReport?: boolean;
  /**
   * How the release server misbehaves, in the demo server's own terms; left out, it answers
   * normally.
   */
  server?: { how?: string; status?: number; body?: unknown; delay?: number; times?: number };
  entry?: Partial<EventEntry>;
};

/**
 * `installed` only puts the event in the store's list, and `release` only stores a release number.
 * Keeping them apart allows the cases where one exists without the other, such as an event whose
 * data is lost.
 */
async function prepare({ eventId = WORKSHOP, installed, offline, server, ...stored }: Case) {
  const network = { type: 'WIFI', isConnected: !offline, isInternetReachable: !offline };
  if (!stored.beforeReport) store.dispatch(setNetworkInfo(network));
  if (installed) store.dispatch(INSTALL_EVENT.SUCCESS({ eventId }));
  const { release, studioRelease } = stored;
  // Storage isn't part of the new store, so both releases are removed before a case sets its own.
  await removeCurrentRelease({ eventId });
  await removeStudioCurrentRelease({ eventId });
  if (release) await storeCurrentRelease({ eventId, value: String(release) });
  if (studioRelease) await storeStudioCurrentRelease({ eventId, value: String(studioRelease) });
  if (server) await demo.misbehave({ path: '/latest', ...server });
}

/** What the member gets to see, and how often the release servers were asked. */
async function open(given: Case) {
  await prepare(given);
  const { eventId = WORKSHOP, entry } = given;
  // Counted after the preparation, so that only requests caused by the tap remain in the
  // difference.
  const before = (await demo.requests()).length;
  // The case's entry comes last and can override what the society's data says, even the id.
  const event = { ...getSocietyEventData(store.getState(), eventId), ...entry };
  await act(async () => void (await handleEventInstallation(event)));
  const asked = (await demo.requests()).slice(before);
  const requests = asked.filter(({ path }) => path.includes('/release')).length;
  // A dialog is reported before any screen, so one left over from an earlier opening would hide
  // the result of the next.
  if (dialogQueue.first()) return [dialogQueue.first()?.title, requests];
  const { ready, currentEvent } = store.getState().eventConfiguration;
  const details = shownDetails();
  // Without details in front, the event has to be both ready and the one that was tapped;
  // otherwise the result is an empty string.
  if (!details) return [ready && currentEvent.id === eventId ? 'event' : '', requests];
  return [details.isComingSoon ? 'coming soon' : 'details', requests];
}

function closeDialog() {
  const dialog = dialogQueue.first();
  if (dialog) dialogQueue.remove(dialog.id);
}

// The store has to exist before the features are connected and the data is loaded into it.
beforeEach(async () => {
  createTestStore();
  connectFeatures();
  await render(<Routes />);
  await store.dispatch(loadSocietyData());
});

afterEach(async () => {
  removeNewReleaseInterval();
  closeDialog();
  await DatabaseManager.resetEventInstance();
});

const refusal = { how: 'status', status: 500 };
const soon = { available: false };
/**
 * Listed and on the device, but one release behind the server's 3.
 */
const outdated = { installed: true, release: 2 };
const oldFormat = { eventId: FORUM, installed: true, release: 1 };
/** The studio's server has nothing of the event yet. */
const noRelease = { how: 'status', status: 200, body: { rev: 0 }, times: 1 };

// The pair at the end is what is in front and how many release requests it took. An up-to-date
// event costs one request and a new one two, while an installed event that is offline or coming
// soon opens without any.
test.each<[string, Case, [string, number]]>([
  ['installed and up to date', { installed: true, release: 3 }, ['event', 1]],
  ['installed, with an update', outdated, ['details', 2]],
  ['installed, no answer', { installed: true, release: 2, server: refusal }, ['event', 1]],
  ['installed, coming soon', { installed: true, release: 3, entry: soon }, ['event', 0]],
  ['installed, offline', { installed: true, release: 2, offline: true }, ['event', 0]],
  ['in the list, its data lost, offline', { installed: true, offline: true }, ['details', 2]],
  ['in the list, its data lost, no answer', { installed: true, server: refusal }, ['details', 1]],
  ['installed, before the network is known', { ...outdated, beforeReport: true }, ['details', 2]],
  ['on the device but not listed', { release: 2 }, ['event', 2]],
  ['on the device but not listed, offline', { release: 2, offline: true }, ['event', 0]],
  ['new', {}, ['details', 2]],
  ['new, no answer', { server: refusal }, ['details', 1]],
  ['new, coming soon', { entry: soon }, ['coming soon', 0]],
  ['coming soon behind a key', { entry: { ...soon, hiddenKey: 'Tide' } }, ['coming soon', 2]],
  ['old format, with news', { ...oldFormat }, ['details', 2]],
  ['old format', { ...oldFormat, server: noRelease }, ['Event can not be opened', 1]],
  ['without an id', { entry: { id: undefined } }, ['', 0]],
])('%s', async (_, given, expected) => {
  expect(await open(given)).toEqual(expected);
  // Matters for the events on the device that weren't listed: opening them has to put them back in
  // the list. All rows that end in 'event' use the workshop.
  if (expected[0] === 'event') expect(isEventInstalled(store.getState(), WORKSHOP)).toBe(true);
});

// Only a clear no from the account server keeps the user out. The request count stays at 1 in each
// row, since the account request isn't a release request.
test.each<[string, Case['server'], string]>([
  ['a no keeps a user out', undefined, ''],
  ['a failure does not', refusal, 'event'],
  ['a late answer does not', { delay: 4000 }, 'event'],
])('an installed event for a group: %s', async (_, server, expected) => {
  await signIn(GUEST.id);
  store.dispatch(PRAVIK_LOGIN.SUCCESS({ data: GUEST }));
  // Set here and not through the case's `server`, which is meant for the release server's path.
  if (server) await demo.misbehave({ path: '/getAccountWithEmail', ...server });
  const entry = { groupCanSignOnly: 12 };
  expect(await open({ installed: true, release: 3, entry })).toEqual([expected, 1]);
});

test('an answer about the event tapped before is none about the one that is open', async () => {
  const workshop = getSocietyEventData(store.getState(), WORKSHOP);
  await prepare({ installed: true, release: 2, server: { delay: 300, times: 1 } });
  // Not awaited, so the forum opens while the workshop's answer is still held back for 300 ms.
  const tapped = handleEventInstallation(workshop!);
  await open({ eventId: FORUM, installed: true, studioRelease: 3 });
  await tapped;
  // Longer than that delay, so a late answer has had its chance to overwrite the forum's state.
  await new Promise((resolve) => setTimeout(resolve, 400));
  const { currentEvent, update } = store.getState().eventConfiguration;
  expect([currentEvent.id, update.eventId]).toEqual([FORUM, FORUM]);
});

test('slow servers keep a member a second from an installed event; the next opening has their answer', async () => {
  await signIn(GUEST.id);
  store.dispatch(PRAVIK_LOGIN.SUCCESS({ data: GUEST }));
  await demo.misbehave({ path: '/getAccountWithEmail', delay: 8000 });
  const slow = { installed: true, release: 1, server: { delay: 8000 } };
  const start = Date.now();
  expect(await open({ ...slow, entry: { groupCanSignOnly: 12 } })).toEqual(['event', 1]);
  // Below the 8000 ms that either server takes, which shows that the opening waited for neither of
  // them to the end.
  expect(Date.now() - start).toBeLessThan(7000);
  const { needsUpdate } = store.getState().eventConfiguration.update;
  // The late answer isn't there yet. It still reaches the store afterwards, and the wait below
  // needs more than the usual timeout for it.
  expect(needsUpdate).toBe(false);
  await waitFor(() => expect(store.getState().eventConfiguration.update.needsUpdate).toBe(true), {
    timeout: 30_000,
  });
  // The server is as slow as before, so the details appear thanks to the answer that the first
  // opening left behind.
  expect(await open(slow)).toEqual(['details', 1]);
});

test('an event stays closed for a member who has gone back meanwhile', async () => {
  await prepare({ installed: true, release: 3, server: { delay: 500 } });
  // Gives `goBack` a screen to return to, so that leaving changes the route while the answer is
  // delayed.
  await act(() => NavigationService.navigate({ screenName: 'EventList' }));
  const opening = openWhileHere(getSocietyEventData(store.getState(), WORKSHOP)!);
  await act(() => NavigationService.goBack());
  await opening;
  expect(NavigationService.getCurrentRouteName()).toBe('Society');
  expect(getCurrentEvent(store.getState()).id).toBe('');
});

test('an event that is on the device comes back into the list', async () => {
  // Stores a release without listing the event, which leaves it to `completeInstalledEvents` to
  // find it.
  await prepare({ release: 2 });
  await store.dispatch(completeInstalledEvents());
  expect(isEventInstalled(store.getState(), WORKSHOP)).toBe(true);
});

test('a link out of an event leaves it once the other one has something to show', async () => {
  await open({ installed: true, release: 3 });
  expect(await open({ ...oldFormat, server: noRelease })).toEqual(['Event can not be opened', 1]);
  // The forum had only a dialog to show, so the workshop must still be open behind it.
  expect(getCurrentEvent(store.getState()).id).toBe(WORKSHOP);
  // `open` looks for a dialog first and would report this one again.
  closeDialog();
  expect(await open({ eventId: ASSEMBLY })).toEqual(['details', 2]);
  const { currentEvent, update } = store.getState().eventConfiguration;
  // The assembly's details are something to show: the workshop is left, and the release
  // information is now about the assembly.
  expect([currentEvent.id, update.eventId]).toEqual(['', ASSEMBLY]);
});

test('looking at another event from inside one leaves that one open', async () => {
  await open({ installed: true, release: 3 });
  const entry = { ...getSocietyEventData(store.getState(), FORUM), stickToInfo: true };
  await act(() => handleEventInstallation(entry));
  expect(getCurrentEvent(store.getState()).id).toBe(WORKSHOP);
  // With the workshop still open, the forum's details come with their way into the event turned
  // off.
  expect(shownDetails()).toMatchObject({ disableGoToEvent: true, displayInfo: true });
});
