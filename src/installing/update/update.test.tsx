/*
 * Runs an update against the demo server with two update components mounted at once, and checks
 * that the changes are fetched a single time. The order matters: the event is installed first,
 * then the server gets a new release, and release information is asked for again before the
 * components mount.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { render, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { getAppColors } from '../../app/selectors';
import { ThemeProvider } from '../../components/theme/ThemeProvider';
import { installNewReleaseFromUrl } from '../../content/eventActions';
import type { CurrentEvent } from '../../content/eventConfigurationState';
import { getInstallation } from '../../content/installing/installationsState';
import { timing } from '../../content/installing/installationWork';
import { getReleaseInformation } from '../../content/releaseInformation';
import { removeNewReleaseInterval } from '../../content/releasePoller';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { loadSocietyData } from '../../society/societyActions';
import { UpdateComponent } from './UpdateComponent';

runDemoServer();

const event = { id: '6a11c0a57e00000000000002', name: 'Workshop' } as CurrentEvent;
let store = createTestStore();

beforeEach(() => {
  // A new store for each test, so that no installation or configuration carries over; `show` and
  // `configuration` read the variable when called and so get the current one.
  store = createTestStore();
  connectFeatures();
  timing.shortestRun = 0;
});
afterEach(removeNewReleaseInterval);

const show = (children: React.ReactNode) =>
  render(
    <Provider store={store}>
      <ThemeProvider colors={getAppColors(store.getState())}>{children}</ThemeProvider>
    </Provider>,
  );

const configuration = () => store.getState().eventConfiguration;
const count = async (part: string) =>
  (await demo.requests()).filter(({ path }) => path.includes(part)).length;

test('two prompts for one release install it once', async () => {
  await store.dispatch(loadSocietyData());
  await getReleaseInformation({ eventId: event.id });
  await store.dispatch(installNewReleaseFromUrl({ event }));
  await demo.release(event.id);
  await getReleaseInformation({ eventId: event.id });
  const { currentRelease } = configuration().update;
  // Taken after the first installation, so that its own requests don't count towards the one
  // expected below.
  const before = await count('/changes/');
  // Both render before either has started, so each sees `isUnderWay` as false and dispatches; the
  // single installation has to come from the action behind them.
  await show(
    <>
      <UpdateComponent event={event} visible />
      <UpdateComponent event={event} visible />
    </>,
  );
  await waitFor(() => expect(configuration().update.currentRelease).toBe(currentRelease + 1));
  expect(configuration().update.needsUpdate).toBe(false);
  expect(getInstallation(store.getState(), event.id)).toBeUndefined();
  expect((await count('/changes/')) - before).toBe(1);
});
