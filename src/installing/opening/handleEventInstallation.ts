import { createElement } from 'react';

import { answerBy } from '../../app/requests/answerBy';
import { ErrorService } from '../../app/ErrorService';
import { NavigationService } from '../../app/NavigationService';
import { IS_SINGLE_EVENT } from '../../app/build/properties';
import { getIsEventLevel, isEventInstalled } from '../../app/selectors';
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { installEventFromRealm, installNewReleaseFromUrl } from '../../content/eventActions';
import { setUpdateInfo, type UpdateInfo } from '../../content/eventConfigurationState';
import { openEventScreen } from '../../content/eventScreens';
import { prepareOpening } from '../../content/finishOpening';
import { isOnDevice } from '../../content/installedEvents';
import { getInstallation } from '../../content/installing/installationsState';
import { leaveEvent } from '../../content/openEvent';
import { getLastReleaseInformation, getReleaseInformation } from '../../content/releaseInformation';
import { hideSplash } from '../../platform/device/device';
import { InstallableEvent } from '../details/InstallableEvent';
import { isComingSoon, toEventRecord, type EventEntry, type KnownEvent } from './eventEntry';
import { offerReinstallation } from './offerReinstallation';
import { removalEnded } from './removalEnded';
import { isOnline, isRefusedByGroup, openingTime, showMigrationAlert } from './refusals';

/** null: not asked for; undefined: no answer. */
type Release = UpdateInfo | null | undefined;

/** The first screen needs this long to be drawn behind the splash screen. */
const SPLASH_DELAY = 100;

const wait = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));

function showDetails(entry: KnownEvent, { displayInfo = true, disableGoToEvent = false }) {
  const options = { displayInfo, disableGoToEvent, isComingSoon: isComingSoon(entry) };
  NavigationService.navigate({
    stackName: 'CommonModalStack',
    screenName: 'CommonModal',
    params: {
      title: entry.name,
      children: createElement(InstallableEvent, { event: entry, ...options }),
    },
  });
}

/** A late answer still reaches the store, the details or the event that show by then, and the next opening. */
async function askForRelease(entry: KnownEvent, time: number, isInstalled: boolean) {
  const isSingleUpdate = IS_SINGLE_EVENT && !entry.canSkipDownload;
  if (isComingSoon(entry) && !entry.hiddenKey && !isSingleUpdate) return null;
  let isLate = true;
  const answer = getReleaseInformation({ eventId: entry.id }).finally(() => (isLate = false));
  if (IS_SINGLE_EVENT && !isInstalled) return answer;
  const inTime = await answerBy(time, answer);
  return isLate ? getLastReleaseInformation(entry.id) : inTime;
}

type Wish = () => boolean;

const openFromDatabase = (entry: KnownEvent, isWanted: Wish, skipEventNavigation = false) =>
  store.dispatch(
    installEventFromRealm({ event: toEventRecord(entry), skipEventNavigation, isWanted }),
  );

/** Opens what is there; the event's own screen then runs the update. */
async function installOrUpdateSingleEvent(entry: KnownEvent, release: Release, isWanted: Wish) {
  const event = toEventRecord(entry);
  if (entry.canSkipDownload) {
    void store.dispatch(installNewReleaseFromUrl({ event, canSkipDownload: true }));
    await hideSplash();
    return;
  }
  await openFromDatabase(entry, isWanted, true);
  if (release?.needsUpdate)
    void store.dispatch(installNewReleaseFromUrl({ event, internalUpdate: true }));
  if (isWanted()) openEventScreen(event);
  await wait(SPLASH_DELAY);
  await hideSplash();
}

type Known = { release: Release; isInstalled: boolean; isWanted: Wish };

async function openOrShowDetails(entry: KnownEvent, { release, isInstalled, isWanted }: Known) {
  const hasDatabase = isInstalled ? !release : (release?.currentRelease ?? 0) > 0;
  const needsDetails = !release || release.needsUpdate || !isInstalled || entry.displayInfo;
  if ((!IS_SINGLE_EVENT && hasDatabase) || !needsDetails) {
    await openFromDatabase(entry, isWanted);
    if (!IS_SINGLE_EVENT) return;
    await wait(SPLASH_DELAY);
    await hideSplash();
  } else if (IS_SINGLE_EVENT) await installOrUpdateSingleEvent(entry, release, isWanted);
  else {
    leaveOpenEvent(release);
    showDetails(entry, { displayInfo: entry.displayInfo ?? false });
  }
}

/** Whoever follows a link out of an event keeps it until the other one has something to show. */
function leaveOpenEvent(release?: Release) {
  if (getIsEventLevel(store.getState())) {
    store.dispatch(leaveEvent());
    NavigationService.navigate({ screenName: 'Society' });
  }
  if (release) store.dispatch(setUpdateInfo(release));
}

/**
 * Against races, the number of the newest call. An older one that still waits for its server must
 * not open its event later.
 */
let latestOpening = 0;

async function openEvent(entry: KnownEvent, isStillWanted: Wish): Promise<Release | false> {
  const opening = ++latestOpening;
  const isWanted = () => opening === latestOpening && isStillWanted();
  await removalEnded(entry.id);
  // A browser can lose an event's data and still have it in the list of those installed.
  const hasData = await isOnDevice(entry.id);
  const isInstalled = hasData && isEventInstalled(store.getState(), entry.id);
  if (!IS_SINGLE_EVENT && getInstallation(store.getState(), entry.id)) {
    // They tell how far it is, and open the event when it is ready.
    leaveOpenEvent();
    showDetails(entry, { displayInfo: false });
    return undefined;
  }
  if (hasData && !(await isOnline())) {
    await openFromDatabase(entry, isWanted);
    return undefined;
  }
  // It mostly opens: all is made ready while the servers think.
  if (hasData) prepareOpening(toEventRecord(entry)).catch(() => undefined);
  const time = openingTime();
  // Both have this time together.
  const isRefused =
    isInstalled && !entry.forceDisplayInfo && isRefusedByGroup(entry, isWanted, time);
  const release = await askForRelease(entry, time, isInstalled);
  if ((await isRefused) || !isWanted()) return release ?? false;
  if (entry.forceDisplayInfo) {
    leaveOpenEvent(release);
    showDetails(entry, {});
  } else if (release?.needsMigration && !release.needsUpdate) showMigrationAlert();
  else await openOrShowDetails(entry, { release, isInstalled, isWanted });
  return release;
}

/**
 * The one way into an event: opens it from its database, or shows its details with what can be
 * done there, or tells why it cannot be opened. A single-event build installs and updates at once.
 * `isStillWanted` says whether the user still waits for it.
 */
export async function handleEventInstallation(
  entry: EventEntry,
  isStillWanted: Wish = () => true,
): Promise<Release | false> {
  try {
    if (!entry?.id) {
      if (IS_SINGLE_EVENT) await hideSplash();
      return false;
    }
    const event = { ...entry, id: entry.id };
    if (!entry.stickToInfo) return await openEvent(event, isStillWanted);
    showDetails(event, { disableGoToEvent: true });
    return false;
  } catch (error) {
    const context = 'handle event installation';
    if (!isStillWanted()) ErrorService.handleApiError({ error, context });
    else if (IS_SINGLE_EVENT && isEventInstalled(store.getState(), entry.id)) {
      ErrorService.sendCrashReport({ error, context });
      // Where there is no other event, nothing else leads on.
      offerReinstallation({
        eventId: entry.id!,
        title: 'eventReinstallTitle',
        message: 'eventReinstallMessage',
        other: { text: translate('retry'), onPress: () => void handleEventInstallation(entry) },
        install: () => handleEventInstallation({ ...entry, canSkipDownload: true }),
      });
    } else ErrorService.showErrorAlert({ error, context });
    return false;
  }
}
