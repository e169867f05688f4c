/*
 * Runs the society's loading, restoring and reporting against a demo server and a real test store.
 * Each test starts with a fresh store that has the features connected, and reads the state through
 * one helper that looks up the current store at every call.
 */
import { demo, runDemoServer } from '../app/testing/demoServer';

import { REHYDRATE } from 'redux-persist';
import { storeUserToken } from '../app/storage/storage';
import { PRAVIK_LOGIN } from '../auth/authState';
import { INSTALL_EVENT } from '../content/eventConfigurationState';
import { updateUserEventInstallations } from '../content/updateUserEventInstallations';
import { connectFeatures } from '../root/connectFeatures';
import { createTestStore } from '../root/testing/createTestStore';
import { loadSocietyData, readGrid } from './societyActions';
import type { SocietyState } from './societyState';

runDemoServer();

let store = createTestStore();
const society = (): SocietyState => store.getState().society;

beforeEach(() => {
  store = createTestStore();
  connectFeatures();
});

test('a failed load keeps the grid that is there', async () => {
  await store.dispatch(loadSocietyData());
  const { data, settings, topicalChat } = society();
  expect([settings.locale, topicalChat?.type, data.length > 10]).toEqual(['en-gb', 'chat', true]);
  // The status is 200, but the body has no settings entry, so it is `readGrid` that throws and
  // turns the answer into a failed load.
  await demo.misbehave({ path: '/grid', how: 'status', status: 200, body: [{ kind: 'event' }] });
  await store.dispatch(loadSocietyData());
  expect(society()).toMatchObject({ data, settings, isLoading: false, error: expect.any(String) });
});

test('a stored grid shows while the new one loads', () => {
  // The stored flags are the opposite of what is expected below: the data must survive the
  // restoring, while `isLoading` and `error` must show the new load.
  const stored = { ...society(), data: [{ id: '5' }], isLoading: false, error: 'offline' };
  store.dispatch({ type: REHYDRATE, key: 'root', payload: { society: stored } });
  store.dispatch({ type: REHYDRATE, key: 'authReducer', payload: {} });
  expect(society()).toMatchObject({ data: [{ id: '5' }], isLoading: true, error: null });
});

test.each([
  ['en-UK', 'en-gb'],
  ['EN-gb', 'en-gb'],
  ['nl', 'en'],
  [undefined, 'en'],
])('dates of the locale %s are written as %s', (locale, expected) => {
  // The cast lets a bare entry stand for full settings, as `readGrid` needs no tiles beside it.
  const settings = { kind: 'settings', locale } as Parameters<typeof readGrid>[0][number];
  expect(readGrid([settings]).settings.locale).toBe(expected);
});

test('the backend hears of the installed events, with the day of their first installation', async () => {
  const [token] = Object.keys((await demo.state()).tokens as object);
  await storeUserToken(token!);
  store.dispatch(PRAVIK_LOGIN.SUCCESS({ data: { id: 4711 } }));
  await store.dispatch(updateUserEventInstallations());
  // With no event installed there is nothing to report, so no request goes out.
  expect(await demo.requests()).toEqual([]);
  const installed = INSTALL_EVENT.SUCCESS({ eventId: '5' });
  store.dispatch(installed);
  // Taken between the two installations of the same event. The body must equal this state, so the
  // second one may not alter the entry.
  const { installedEvents } = society();
  store.dispatch(installed);
  await store.dispatch(updateUserEventInstallations());
  // Arrays must match in length too, so this also proves that just one request was sent.
  expect(await demo.requests()).toMatchObject([{ status: 200, body: { events: installedEvents } }]);
});
