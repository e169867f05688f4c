/*
 * Covers two cases in which an answer reaches the app later than it was first wanted. The table
 * test makes a request fail, shows the component while offline, and then lets the server answer
 * and reports the network as back, so the label has to come from what happens after reconnecting.
 * The second test lets two loads of profile settings overlap and finish in the reverse order.
 */
import { demo, runDemoServer } from '../app/testing/demoServer';

import { act, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { Text } from 'react-native';
import { Provider } from 'react-redux';

import { setNetworkInfo } from '../app/requests/networkState';
import { getProfileSettings } from '../auth/authState';
import { loadAuthSettings, loadProfileSettings } from '../auth/settingsActions';
import { SignInButtons } from '../auth/steps/SignInButtons';
import { setEventInfo } from '../content/eventConfigurationState';
import { useDigitalBadge } from '../personal/area/useDigitalBadge';
import { connectFeatures } from './connectFeatures';
import { createTestStore } from './testing/createTestStore';
import { signIn } from './testing/signIn';

runDemoServer();

/**
 * Exposes the hook's value as a label, so that both rows can be checked with the same query.
 */
const Badge = () => <Text aria-label={useDigitalBadge() ?? ''} />;

test.each<[string, string, ReactElement, RegExp]>([
  ['the way in by the society’s own login', 'societyId', <SignInButtons key="" />, /Seamark/],
  ['the badge for the entrance', 'mySettings', <Badge key="" />, /badge-ines/],
])('%s comes with the network', async (_, path, element, found) => {
  const store = createTestStore();
  connectFeatures();
  await signIn();
  store.dispatch(setEventInfo({ id: '6a11c0a57e00000000000002', name: '' }));
  await demo.has({ signInWay: 'organisation' });
  await demo.misbehave({ path, how: 'status' });
  // The fault is set before this load, so the settings are first asked for while the path fails.
  await store.dispatch(loadAuthSettings());
  await render(<Provider store={store}>{element}</Provider>);
  const goOnline = (isConnected: boolean) =>
    act(async () => void store.dispatch(setNetworkInfo({ type: 'WIFI', isConnected })));
  // Going offline first makes the later dispatch a real change of the network's state and not a
  // repeat of it.
  await goOnline(false);
  expect(screen.queryByLabelText(found)).toBeNull();
  await act(() => demo.misbehave({ path }));
  await goOnline(true);
  expect(await screen.findByLabelText(found, undefined, { timeout: 5000 })).toBeTruthy();
});

test('the badge of the open event stays when the answer for an earlier one comes late', async () => {
  const { dispatch, getState } = createTestStore();
  await signIn();
  await demo.misbehave({ path: 'mySettings/earlier', late: 300 });
  // Not awaited, so the load for `open` starts and ends while this answer is held back for 300 ms.
  const late = dispatch(loadProfileSettings('earlier'));
  await dispatch(loadProfileSettings('open'));
  // Without this wait the state would be read before the late answer had its chance to overwrite
  // it, and the test would prove nothing.
  await late;
  expect(getProfileSettings(getState())).toMatchObject({
    eventId: 'open',
    digitalBadge: expect.stringMatching(/badge-ines/),
  });
});
