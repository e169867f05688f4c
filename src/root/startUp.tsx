// Before the other files: what fails while they load is reported, too.
import './reportCrashes';

import { registerRootComponent } from 'expo';
import { AppState, LogBox } from 'react-native';
import type { Persistor } from 'redux-persist';

import { IS_SINGLE_EVENT } from '../app/build/properties';
import { GENERATING_SCREENSHOTS } from '../app/constants';
import { whenIdle } from '../app/hooks/whenIdle';
import { hasInternetConnection } from '../app/requests/callApi';
import { NetworkManager } from '../app/requests/NetworkManager';
import { getCurrentEvent } from '../app/selectors';
import { getEventsWithRelease } from '../app/storage/storage';
import { store, type AppStore } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { setSnackbarMessage } from '../app/uiState';
import { device, hideSplash, keepSplash, lockPortrait } from '../platform/device/device';
import { appLinks } from '../platform/services/appLinks';
import { retryCodeFiles, type LostCodeFile } from '../platform/services/codeFiles';
import { dataOwner } from '../platform/storage/dataOwner';
import { getFreePictures } from '../profile/profileState';
import { connectFeatures } from './connectFeatures';
import { createStore } from './createStore';
import { MyApp } from './MyApp';
import { OneTab } from './OneTab';

function tellLostCode({ isOutdated }: LostCodeFile) {
  const message = isOutdated ? 'newVersionMessage' : 'warningNoNetworkTitle';
  store.dispatch(setSnackbarMessage(translate(message)));
}

/** Every step of the start, in its order. Code that the first screen does without loads later. */
export function startUp(): void {
  appLinks.passOn();
  void keepSplash();
  retryCodeFiles(tellLostCode);
  // Reads the stored state while the first components are being made.
  const { store, persistor } = createStore();
  connectFeatures();
  // Browsers take a while to open their first database. Whoever taps an event at once needs it.
  void dataOwner.here.then(getEventsWithRelease);
  registerRootComponent(() => (
    <OneTab>
      <MyApp
        store={store}
        persistor={persistor}
        onMount={() => void onceMounted(persistor)}
        onRestored={() => onceRestored(store)}
      />
    </OneTab>
  ));
}

async function onceMounted(persistor: Persistor): Promise<void> {
  flushInBackground(persistor);
  if (!device.isTablet) await lockPortrait();
  // Online, a single event's own start hides it once there is something to see.
  if (!IS_SINGLE_EVENT || !(await hasInternetConnection())) await hideSplash();
  LogBox.ignoreAllLogs();
  whenIdle(async () => {
    NetworkManager.start();
    const { setLocale } = await import('../app/dates/dates');
    setLocale();
    const { AnalyticsService } = await import('../app/analytics/AnalyticsService');
    await AnalyticsService.setup();
  });
}

/** The stored state is back, and the first screen comes up with it. */
function onceRestored(store: AppStore): void {
  whenIdle(() => void completeEvents(store));
  whenIdle(() => void checkAccounts(store));
  if (!GENERATING_SCREENSHOTS) whenIdle(() => void loadSignInSettings(store));
  whenIdle(() => void openLinks(store));
  whenIdle(() => void removeLeftPictures(store));
  syncInForeground(store);
}

async function completeEvents({ dispatch }: AppStore): Promise<void> {
  const { completeInstalledEvents } = await import('../content/installedEvents');
  await dispatch(completeInstalledEvents());
  const { restoreTypedNote } = await import('../personal/noteEditor/typedNote');
  await dispatch(restoreTypedNote());
}

async function checkAccounts(store: AppStore): Promise<void> {
  const { finishClearing } = await import('../auth/sessionActions');
  await store.dispatch(finishClearing());
  const checks = await import('../auth/accountChecks');
  await store.dispatch(checks.removeStaleToken());
  checks.endAccountsWithSociety(store);
  checks.sendWithSignIn(store);
}

async function loadSignInSettings({ dispatch }: AppStore): Promise<void> {
  const { loadAuthSettings, verifyPolicyVersion } = await import('../auth/settingsActions');
  void dispatch(loadAuthSettings());
  void dispatch(verifyPolicyVersion());
}

async function openLinks(store: AppStore): Promise<void> {
  const { followLinks } = await import('../society/deepLinks/followLinks');
  await followLinks(store);
}

/** The app may have ended while a member was choosing pictures. */
async function removeLeftPictures({ dispatch, getState }: AppStore): Promise<void> {
  if (!getFreePictures(getState()).length) return;
  const { getFullProfile } = await import('../profile/profileActions');
  await dispatch(getFullProfile(true));
}

/** Brings the open event's personal data up to date each time the app comes to the front. */
function syncInForeground({ dispatch, getState }: AppStore): void {
  const sync = async () => {
    const event = getCurrentEvent(getState());
    if (!event.id) return;
    const { syncEverything } = await import('../personal/sync/syncActions');
    await dispatch(syncEverything({ event, silentMode: false }));
  };
  void sync();
  AppState.addEventListener('change', (state) => state === 'active' && void sync());
}

/** Android stops the timers of an app in the background, and what is still to be written with them. */
function flushInBackground(persistor: Persistor): void {
  AppState.addEventListener('change', (state) => {
    if (state !== 'active') void persistor.flush().catch(() => undefined);
  });
}
