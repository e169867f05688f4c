/*
 * Runs the settings screen in a real navigator and store against the demo server, and checks what
 * Save does. The screen lies on top of an empty `tab0`, so the name of the current route tells
 * whether it has closed. Dialogs aren't drawn: a test takes the first one from `dialogQueue`,
 * removes it and calls its handler itself. The cases cover untouched settings, another time zone
 * with a slow server, and a request that fails once.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { NavigationContainer } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { act, fireEvent, render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { getTimezoneSettings } from '../../app/dates/timezoneState';
import { navigationRef } from '../../app/NavigationService';
import type { AppStore } from '../../app/store';
import { storeTimezoneSettings } from '../../app/uiState';
import { ThemeProvider } from '../../components/theme/ThemeProvider';
import { setEventInfo } from '../../content/eventConfigurationState';
import { dialogQueue, type ActionSheet, type Alert } from '../../platform/dialogs/dialogQueue';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { SOCIETY_DATA_LOAD } from '../../society/societyState';
import { Settings } from './Settings';

runDemoServer();

const EVENT = '6a11c0a57e00000000000001';
const Stack = createNativeStackNavigator();

/**
 * The initial state puts `UserSettings` above `tab0`; without a route beneath it, closing would
 * have nowhere to go.
 */
const open = (store: AppStore) =>
  render(
    <Provider store={store}>
      <ThemeProvider colors={{ contrast: '#0b7a75' } as never}>
        <NavigationContainer
          ref={navigationRef}
          initialState={{ routes: [{ name: 'tab0' }, { name: 'UserSettings' }] }}
        >
          <Stack.Navigator>
            <Stack.Screen name="tab0">{() => null}</Stack.Screen>
            <Stack.Screen name="UserSettings" component={Settings} />
          </Stack.Navigator>
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  );

/**
 * Signs in first, because the society's settings are read back from the store and handed in again
 * with the event's tile. The stored choice is local time, so a test that picks the event's time
 * makes a real change.
 */
async function enterEvent(timezoneSelection: string) {
  const store = createTestStore();
  connectFeatures();
  await signIn();
  const { settings } = store.getState().society;
  const tile = { id: EVENT, name: 'Congress', timezoneSelection };
  store.dispatch(SOCIETY_DATA_LOAD.SUCCESS({ events: [tile], settings }));
  store.dispatch(setEventInfo({ id: EVENT, name: 'Congress' }));
  store.dispatch(storeTimezoneSettings({ eventId: EVENT, useLocalTimezone: true }));
  return store;
}

test.each([
  ['choice', /Local \(/],
  // The organiser has decided.
  ['event', /Event \(/],
])(
  'with "%s", settings that nobody touches show what is in force, and change nothing',
  async (...[timezoneSelection, inForce]) => {
    const store = await enterEvent(timezoneSelection);
    // Kept to compare with after Save: local time is stored in both cases, even where the button
    // shows the event's time.
    const before = getTimezoneSettings(store.getState());
    await open(store);
    const choice = await screen.findByRole('button', { name: inForce });
    if (timezoneSelection === 'choice') expect(choice).toBeEnabled();
    else expect(choice).toBeDisabled();
    // Counted once the form is there, so the requests that loaded it are left out and one more
    // would come from Save.
    const asked = (await demo.requests()).length;
    await userEvent.press(screen.getByText('Save'));
    expect(dialogQueue.first()).toBeUndefined();
    expect(navigationRef.getCurrentRoute()?.name).toBe('tab0');
    expect(getTimezoneSettings(store.getState())).toBe(before);
    expect(await demo.requests()).toHaveLength(asked);
  },
);

test('another time zone restarts the event at once, and not when a slow server has answered', async () => {
  const store = await enterEvent('choice');
  await open(store);
  await userEvent.press(await screen.findByRole('button', { name: /Local \(/ }));
  const sheet = dialogQueue.first() as { id: number } & ActionSheet;
  dialogQueue.remove(sheet.id);
  // Index 1 is the event's time: the options are local, event and then the cancel entry.
  await act(() => sheet.onSelect(1));
  // The delay of 3000 ms is longer than the 2000 ms that the test waits below, so it passes only
  // if the way back doesn't wait for this answer.
  await demo.misbehave({ path: 'chatAvailability', delay: 3000 });
  await userEvent.press(screen.getByText('Save'));
  const question = dialogQueue.first() as { id: number } & Alert;
  dialogQueue.remove(question.id);
  // The last button is the one that confirms; the first cancels.
  await act(() => question.buttons.at(-1)?.onPress?.());
  const isBack = () => expect(navigationRef.getCurrentRoute()?.name).toBe('tab0');
  await waitFor(isBack, { timeout: 2000 });
  expect(getTimezoneSettings(store.getState())).toBe(false);
});

// No event is entered here, so the form leaves out the time zone and the visibility, and the chat
// switch is the only one that `findByRole` can find.
test('a setting that could not be saved stays chosen, and its page open', async () => {
  const store = createTestStore();
  connectFeatures();
  await signIn();
  await open(store);
  await fireEvent(await screen.findByRole('switch'), 'valueChange', true);
  // Fails a single time: the first Save meets the error, the second one goes through with the same
  // choice.
  await demo.misbehave({ path: 'chatAvailability/update', how: 'status', times: 1 });
  await userEvent.press(screen.getByText('Save'));
  await waitFor(() => expect(dialogQueue.first()).toBeDefined());
  expect(navigationRef.getCurrentRoute()?.name).toBe('UserSettings');
  expect(screen.getByRole('switch').props).toMatchObject({ value: true });
  await userEvent.press(screen.getByText('Save'));
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('tab0'));
  expect((await demo.requests()).at(-1)).toMatchObject({ status: 200, body: { available: true } });
});
