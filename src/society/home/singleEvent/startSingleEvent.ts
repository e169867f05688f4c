import { GENERATING_SCREENSHOTS } from '../../../app/constants';
import { AUTH_CONTEXT } from '../../../app/authSteps';
import { NavigationService } from '../../../app/NavigationService';
import { SINGLE_EVENT } from '../../../app/build/properties';
import { getInstalledEventIds, getIsEventLevel } from '../../../app/selectors';
import { storeData } from '../../../app/storage/storage';
import { BUNDLED_SINGLE_EVENT_DATA } from '../../../app/storage/storageKeys';
import { store, type AppState } from '../../../app/store';
import { getIsAuthenticated } from '../../../auth/authState';
import { isOnDevice } from '../../../content/installedEvents';
import {
  getIsSingleEventInstalled,
  getNeedsSignIn,
  getSingleEvent,
} from '../../../content/singleEvent';
import { hideSplash } from '../../../platform/device/device';
import { loadAtLast } from '../../../platform/services/codeFiles';
import type { SocietyGridEntry } from '../../societyState';

/** Whether the event's password was given since the app last opened the event. */
let isPasswordPassed = false;

let opening: Promise<void> | undefined;

/** Asked again while the event is opening, it waits for that. */
function openEvent(event: SocietyGridEntry): Promise<void> {
  opening ??= openOnce(event).finally(() => {
    opening = undefined;
  });
  return opening;
}

/**
 * The organisers have gone on from these. What members made there waits for them at the backend; of who
 * has never signed in it is only here.
 */
async function removeFormerEvents(): Promise<void> {
  const state = store.getState();
  if (!getIsAuthenticated(state) || !getIsSingleEventInstalled(state)) return;
  const { id } = getSingleEvent(state);
  const former = getInstalledEventIds(state).filter((other) => other !== id);
  if (!former.length) return;
  const { removeEvent } = await loadAtLast(() => import('../../../content/eventActions'));
  for (const other of former) await store.dispatch(removeEvent(other));
}

async function openOnce(event: SocietyGridEntry) {
  // Organisers go on to their next event: that one, too, is installed before it opens.
  const isInstalled = !!event.id && (await isOnDevice(event.id));
  const { handleEventInstallation } = await loadAtLast(
    () => import('../../../installing/opening/handleEventInstallation'),
  );
  await handleEventInstallation({ ...event, canSkipDownload: !isInstalled });
  // Still there when the event was refused or failed to open: nobody would see why.
  await hideSplash();
  isPasswordPassed = false;
  await storeData(BUNDLED_SINGLE_EVENT_DATA, JSON.stringify(SINGLE_EVENT));
  void removeFormerEvents();
}

function getNeedsPassword(state: AppState): boolean {
  if (getIsAuthenticated(state) || !getSingleEvent(state).hiddenPassword) return false;
  return getNeedsSignIn(state) || (!getIsSingleEventInstalled(state) && !isPasswordPassed);
}

const isSigningIn = () => NavigationService.getCurrentRouteName() === 'AuthMainScreen';

/** Below it nothing stays open. Who is signing in already stays at their step. */
async function openGate(params: object) {
  const context = AUTH_CONTEXT.SINGLE_EVENT_ONBOARDING;
  if (!isSigningIn() || NavigationService.getCurrentRoute()?.params?.context === context) {
    NavigationService.navigate({
      stackName: 'AuthMainScreenStack',
      screenName: 'AuthMainScreen',
      params: { context, ...params },
    });
  }
  if (!getIsEventLevel(store.getState())) return;
  NavigationService.closeAllBelow();
  const { leaveEvent } = await loadAtLast(() => import('../../../content/openEvent'));
  store.dispatch(leaveEvent());
}

/** Opens or installs the event, or the gate that stands before it. */
export async function startSingleEvent(): Promise<void> {
  const state = store.getState();
  const event = getSingleEvent(state);
  const needsPassword = getNeedsPassword(state);
  if (GENERATING_SCREENSHOTS || (!needsPassword && !getNeedsSignIn(state))) {
    // The end of a sign-in leads back to the start.
    if (!isSigningIn()) await openEvent(event);
    return;
  }
  await hideSplash();
  if (!needsPassword) {
    await openGate({ event });
    return;
  }
  await openGate({
    event,
    isPasswordContext: true,
    onPasswordCompleted: () => {
      isPasswordPassed = true;
    },
    onRequirementsCompleted: () => openEvent(event),
  });
}
