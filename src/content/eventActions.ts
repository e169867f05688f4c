/*
 * Runs an event's life on the device: installing or updating it, opening it, removing it and
 * returning it to its first tab. An installation is entered in the store, handed to `installer`
 * and reports back through the callbacks built here. Their `finalize` records the release in
 * device storage before `finishOpening` reads it and either opens the event or merely counts it as
 * installed. Removal takes the release records away before the content, so the two paths mirror
 * each other. Several steps ask the store anew after a wait, because the user may have moved on
 * meanwhile.
 */
import { AnalyticsService } from '../app/analytics/AnalyticsService';
import { ErrorService } from '../app/ErrorService';
import { hasInternetConnection } from '../app/requests/callApi';
import { failureText } from '../app/requests/failureText';
import { featureCalls } from '../app/featureCalls';
import { NavigationService } from '../app/NavigationService';
import {
  IS_SINGLE_EVENT,
  SINGLE_EVENT,
  SINGLE_EVENT_INITIAL_DATA_VERSION,
} from '../app/build/properties';
import { PushService } from '../app/PushService';
import { screenInFront } from '../app/screenInFront';
import { getCurrentEvent, isEventInstalled } from '../app/selectors';
import {
  removeCurrentRelease,
  removeData,
  removeSavedPasswords,
  removeStudioCurrentRelease,
  retrieveData,
  storeCurrentRelease,
  storeData,
  storeStudioCurrentRelease,
} from '../app/storage/storage';
import { DEVICE_INFO_KEY, SINGLE_EVENT_LOCAL_DATA_INSTALLED } from '../app/storage/storageKeys';
import type { AppThunk } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { setSnackbarMessage } from '../app/uiState';
import { showAlert } from '../platform/dialogs/dialog';
import { imageCache } from '../platform/media/imageCache';
import { keptDocuments } from '../platform/media/keptDocuments';
import { files } from '../platform/storage/files';
import { DatabaseManager } from './DatabaseManager';
import { resetTabStack, UNINSTALL_EVENT, type EventRecord } from './eventConfigurationState';
import { restartEventScreen } from './eventScreens';
import { finalizeUpdate, finishUnseen, type Opening } from './finishOpening';
import type { InstallationCallbacks, InstalledRelease } from './installing/installationRun';
import {
  getInstallation,
  installationChanged,
  installationEnded,
  installationStarted,
  type Installation as InstallationState,
} from './installing/installationsState';
import { installer } from './installing/Installer';
import { leaveEvent } from './openEvent';
import { isBeingRemoved } from './removalsState';

type Installation = {
  event: EventRecord;
  /** Started from inside the open event. */
  internalUpdate?: boolean;
  /** Without a connection the event may come out of the app itself. */
  canSkipDownload?: boolean;
};

/**
 * Serves twice: as the asset's name below `custom/` and as the name of the copy that the installer
 * is given.
 */
const INITIAL_DATA = 'initialData.json';

/**
 * The stored device info goes out without its `_id` and `secret`. With nothing stored, `value` is
 * an empty object.
 */
async function addInstallationSample({ id, name }: EventRecord): Promise<void> {
  const stored = await retrieveData<Record<string, unknown>>(DEVICE_INFO_KEY);
  const { _id, secret, ...value } = stored || {};
  const extras = { eventId: id, eventName: name ?? '' };
  await AnalyticsService.addSample('eventInstallation', undefined, { value, ownerId: id }, extras);
}

/**
 * Release 7 from a download is stored as '7'. Data that came with the build takes the build's own
 * data version instead, or '0' where none is set.
 */
async function storeRelease(eventId: string, installed: InstalledRelease): Promise<void> {
  const { release, hasStudioReleases, skipDownload } = installed;
  const value = String(skipDownload ? (SINGLE_EVENT_INITIAL_DATA_VERSION ?? 0) : release);
  await storeData(SINGLE_EVENT_LOCAL_DATA_INSTALLED, 'true');
  if (!hasStudioReleases) await storeCurrentRelease({ eventId, value });
  else {
    // The studio record is written before the old one goes, so a stop between the two leaves the
    // event with a release. While both exist, `readInstalledRelease` takes the studio's number.
    await storeStudioCurrentRelease({ eventId, value });
    await removeCurrentRelease({ eventId });
  }
}

const callbacksFor =
  ({ event, internalUpdate }: Installation): AppThunk<InstallationCallbacks> =>
  (dispatch, getState) => {
    const eventId = event.id;
    // Has to be read before the run: finishing it counts the event as installed, and a first
    // installation could then no longer be told from an update.
    const opening = { event, wasInstalled: isEventInstalled(getState(), eventId) };
    const change = (changes: Partial<InstallationState>) =>
      dispatch(installationChanged({ eventId, ...changes }));
    return {
      // A new start clears the error that an earlier attempt left in the entry.
      onStart: (started) => change({ ...started, error: null }),
      onProgress: (progress, step) => change({ progress, step }),
      onError: (error) => change({ error }),
      async onCancel() {
        // Read first, as the next line ends the entry that holds it.
        const isAwaited = getInstallation(getState(), eventId)?.isAwaited;
        dispatch(installationEnded({ eventId }));
        // The event is still open behind an update from inside, so there is nothing to open or
        // close.
        if (internalUpdate) return;
        // A cancelled update still opens the event, with the release it already had. A cancelled
        // first installation has nothing to open and closes the awaited screen instead, except in
        // a single-event build.
        if (opening.wasInstalled) await dispatch(finalizeUpdate(opening));
        else if (!IS_SINGLE_EVENT && isAwaited) screenInFront().close();
      },
      async finalize(installed) {
        // Must come before `finalizeUpdate`, which reads the release back from storage to fill the
        // state.
        await storeRelease(eventId, installed);
        // Asked now instead of taken from `internalUpdate`, since the user may have opened or left
        // the event during the run. An open event is restarted at its first tab; one that was
        // awaited elsewhere is navigated to.
        const isOpen = getCurrentEvent(getState()).id === eventId;
        // An event that opens would close the sign-in above its progress.
        const isSigningIn = NavigationService.getCurrentRouteName() === 'AuthMainScreen';
        const { isAwaited } = getInstallation(getState(), eventId) ?? {};
        if (isOpen || (isAwaited && !isSigningIn))
          await dispatch(finalizeUpdate({ ...opening, internalUpdate: isOpen, isNew: true }));
        else dispatch(finishUnseen(opening));
      },
    };
  };

/** What came along with a single-event build, for its event alone, while nothing has been installed. */
async function findInitialData({ id }: EventRecord) {
  const isOwn = IS_SINGLE_EVENT && 'id' in SINGLE_EVENT && SINGLE_EVENT.id === id;
  // `storeRelease` sets this key after any installation and `removeEvent` clears it in a
  // single-event build, which makes the supplied data available again.
  if (!isOwn || (await retrieveData(SINGLE_EVENT_LOCAL_DATA_INSTALLED))) return undefined;
  const isThere = await files.copyAsset(`custom/${INITIAL_DATA}`, INITIAL_DATA);
  return isThere ? { skipDownload: true, filePath: INITIAL_DATA } : undefined;
}

/** Installs or updates an event. Asked again for the same event, it waits for the first run. */
export const installNewReleaseFromUrl =
  (installation: Installation): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { event, canSkipDownload } = installation;
    // Asked before anything is dispatched, so that a second call neither restarts the entry in the
    // store nor sends another sample.
    const underWay = installer.underWay(event.id);
    if (underWay) return underWay;
    const isUpdate = isEventInstalled(getState(), event.id);
    dispatch(installationStarted({ eventId: event.id, isUpdate }));
    const callbacks = dispatch(callbacksFor(installation));
    if (!isUpdate) void addInstallationSample(event);
    const { update } = getState().eventConfiguration;
    // The connection is checked only where the caller allows going without a download.
    const local = canSkipDownload && !(await hasInternetConnection());
    // Later spreads win: `event` replaces a field of that name in `update`, and `skipDownload` and
    // `filePath` come last. If `local` is false or no initial data is found, the last spread adds
    // nothing and the run goes by `update` alone.
    const options = { ...update, event, ...(local && (await findInitialData(event))) };
    return installer.run(options, callbacks);
  };

/**
 * Leaves out `wasInstalled`, `isNew` and `internalUpdate`, so `finalizeUpdate` uses its defaults:
 * an installed event, no installation to end and a normal navigation to its screen.
 */
type RealmOpening = Pick<Opening, 'event' | 'skipEventNavigation' | 'isWanted'>;

/** Opens an event from the device. */
export const installEventFromRealm =
  (opening: RealmOpening): AppThunk<Promise<void>> =>
  (dispatch) =>
    dispatch(finalizeUpdate(opening));

export const removeEvent =
  (eventId: string, goToSociety?: boolean): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // A second request during a removal returns at once, without waiting for the first.
    if (isBeingRemoved(getState(), eventId)) return;
    dispatch(UNINSTALL_EVENT.REQUEST({ eventId }));
    try {
      // An installation that ends later would bring the event back.
      dispatch(installationEnded({ eventId }));
      await installer.drop(eventId);
      // Runs while the database still exists and hands back a function for the second half, which
      // is called once the database is deleted.
      const keepUnsent = await featureCalls.saveFromRemoval(eventId);
      // Before its content: an event that lost some of its content must not count as installed.
      await removeCurrentRelease({ eventId });
      await removeStudioCurrentRelease({ eventId });
      // What came with the app may be installed again.
      if (IS_SINGLE_EVENT) await removeData(SINGLE_EVENT_LOCAL_DATA_INSTALLED);
      await DatabaseManager.deleteEventRealm(eventId);
      // A failure here is shown but caught on its own, so the rest of the removal goes on.
      await keepUnsent().catch((error: unknown) =>
        ErrorService.showErrorAlert({ error, context: 'Keep unsent changes' }),
      );
      imageCache.remove(eventId);
      keptDocuments.remove(eventId);
      await PushService.removeEventTag(eventId);
      await removeSavedPasswords(eventId);
      await featureCalls.removeReminders(eventId);
      // Reported after all stored traces are gone. It also resets the update info if that is about
      // this event.
      dispatch(UNINSTALL_EVENT.SUCCESS({ eventId }));
      // Without `goToSociety`, the screen changes only if the removed event is the open one;
      // removing another event leaves the user in place.
      if (goToSociety) void featureCalls.navigateToSociety();
      else if (getCurrentEvent(getState()).id === eventId) dispatch(leaveEvent());
    } catch (error) {
      // Steps that were done before the failure are not undone. As the release records go early, a
      // half-removed event is not taken for a complete one.
      dispatch(UNINSTALL_EVENT.FAILURE({ eventId, error: failureText(error) }));
      ErrorService.showErrorAlert({ error, context: 'Uninstall event' });
    }
  };

export const uninstallEvent =
  (eventId: string, goToSociety?: boolean): AppThunk =>
  (dispatch) =>
    showAlert(translate('eventUninstallTitle'), translate('eventUninstallMessage'), [
      { text: translate('eventUninstallCancelButton'), style: 'cancel' },
      {
        text: translate('eventUninstallConfirmButton'),
        style: 'destructive',
        // The removal starts only here; the cancel button has no handler.
        onPress: () => void dispatch(removeEvent(eventId, goToSociety)),
      },
    ]);

/** The message stands for a moment before the screen changes. */
const RESET_DELAY = { withMessage: 2500, without: 100 };

/** Back to the event's first tab. */
export const resetEvent =
  (message?: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    // Remembered before the delay, to be compared with whichever event is open after it.
    const event = getCurrentEvent(getState());
    if (message) dispatch(setSnackbarMessage(message));
    const delay = message ? RESET_DELAY.withMessage : RESET_DELAY.without;
    await new Promise((resolve) => setTimeout(resolve, delay));
    // If the user left or opened another event during the wait, restarting would pull them back.
    if (getCurrentEvent(getState()).id !== event.id) return;
    // Clears the first tab's `needsReset`. An event with `legacyMenu` restarts at `LegacyHome`
    // instead of a tab.
    if (!event.legacyMenu) dispatch(resetTabStack(0));
    restartEventScreen(event, { eventId: event.id });
  };
