import { createElement } from 'react';

import { answerBy } from '../../app/requests/answerBy';
import { ErrorService } from '../../app/ErrorService';
import { NavigationService } from '../../app/NavigationService';
import { getNetworkInfo } from '../../app/requests/networkState';
import { CONFIGURATOR_URL, IS_SINGLE_EVENT } from '../../app/build/properties';
import { getIsEventLevel, isEventInstalled } from '../../app/selectors';
import { store } from '../../app/store';
import { installEventFromRealm, installNewReleaseFromUrl } from '../../content/eventActions';
import { setUpdateInfo, updateStart, type UpdateInfo } from '../../content/eventConfigurationState';
import { leaveEvent } from '../../content/openEvent';
import { getReleaseInformation } from '../../content/releaseInformation';
import { hideSplash } from '../../platform/device/device';
import { InstallableEvent } from '../details/InstallableEvent';
import { isComingSoon, toEventRecord, type EventEntry, type KnownEvent } from './eventEntry';
import { isRefusedByGroup, openingTime, showMigrationAlert } from './refusals';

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

/** A late answer still reaches the store, and the details or the event that show by then. */
async function askForRelease(entry: KnownEvent, time: number, isInstalled: boolean) {
  const isSingleUpdate = IS_SINGLE_EVENT && !entry.canSkipDownload;
  if (isComingSoon(entry) && !entry.hiddenKey && !isSingleUpdate) return null;
  const answer = getReleaseInformation({ eventId: entry.id, configuratorUrl: CONFIGURATOR_URL });
  return IS_SINGLE_EVENT && !isInstalled ? answer : answerBy(time, answer);
}

const openFromDatabase = (entry: KnownEvent, skipEventNavigation = false) =>
  store.dispatch(installEventFromRealm({ event: toEventRecord(entry), skipEventNavigation }));

/** Opens what is there; the event's own screen then runs the update. */
async function installOrUpdateSingleEvent(entry: KnownEvent) {
  const event = toEventRecord(entry);
  if (entry.canSkipDownload) {
    void store.dispatch(installNewReleaseFromUrl({ event, canSkipDownload: true }));
    await hideSplash();
    return;
  }
  await openFromDatabase(entry, true);
  store.dispatch(updateStart());
  NavigationService.navigate({
    screenName: event.legacyMenu ? 'EventLegacy' : 'Event',
    params: event,
  });
  await wait(SPLASH_DELAY);
  await hideSplash();
}

async function openOrShowDetails(entry: KnownEvent, release: Release, isInstalled: boolean) {
  const hasDatabase = isInstalled ? !release : (release?.currentRelease ?? 0) > 0;
  const needsDetails = !release || release.needsUpdate || !isInstalled || entry.displayInfo;
  if ((!IS_SINGLE_EVENT && hasDatabase) || !needsDetails) {
    await openFromDatabase(entry);
    if (!IS_SINGLE_EVENT) return;
    await wait(SPLASH_DELAY);
    await hideSplash();
  } else if (IS_SINGLE_EVENT) await installOrUpdateSingleEvent(entry);
  else showDetails(entry, { displayInfo: entry.displayInfo ?? false });
}

/** Whoever follows a link out of an event keeps it until the other one has something to show. */
function leaveOpenEvent(release?: Release) {
  if (IS_SINGLE_EVENT) return;
  if (getIsEventLevel(store.getState())) {
    store.dispatch(leaveEvent());
    NavigationService.navigate({ screenName: 'Society' });
  }
  if (release) store.dispatch(setUpdateInfo(release));
}

/** The newest call: an older one that still waits for its server must not open its event later. */
let latestOpening = 0;

async function openEvent(entry: KnownEvent): Promise<Release | false> {
  const opening = ++latestOpening;
  if (!IS_SINGLE_EVENT && !getIsEventLevel(store.getState())) store.dispatch(leaveEvent());
  const state = store.getState();
  const isInstalled = isEventInstalled(state, entry.id);
  if (isInstalled && !getNetworkInfo(state).isConnected) {
    leaveOpenEvent();
    await openFromDatabase(entry);
    return undefined;
  }
  const time = openingTime();
  const release = await askForRelease(entry, time, isInstalled);
  if (opening !== latestOpening) return false;
  if (entry.forceDisplayInfo) {
    leaveOpenEvent(release);
    showDetails(entry, {});
  } else if (release?.needsMigration && !release.needsUpdate) {
    showMigrationAlert();
    return undefined;
  } else if (!isInstalled || !(await isRefusedByGroup(entry, time))) {
    if (opening !== latestOpening) return false;
    leaveOpenEvent(release);
    await openOrShowDetails(entry, release, isInstalled);
  }
  return release;
}

/**
 * The one way into an event: opens it from its database, or shows its details with what can be
 * done there, or tells why it cannot be opened. A single-event build installs and updates at once.
 */
export async function handleEventInstallation(entry: EventEntry): Promise<Release | false> {
  try {
    if (!entry?.id) {
      if (IS_SINGLE_EVENT) await hideSplash();
      return false;
    }
    const event = { ...entry, id: entry.id };
    if (!entry.stickToInfo) return await openEvent(event);
    showDetails(event, { disableGoToEvent: true });
    return false;
  } catch (error) {
    ErrorService.handleApiError({ error, context: 'handle event installation' });
    return false;
  }
}
