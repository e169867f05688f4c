import { GENERATING_SCREENSHOTS } from '../../../app/constants';
import { AUTH_CONTEXT } from '../../../app/authSteps';
import { NavigationService } from '../../../app/NavigationService';
import { SINGLE_EVENT } from '../../../app/build/properties';
import { retrieveData, storeData } from '../../../app/storage/storage';
import {
  BUNDLED_SINGLE_EVENT_DATA,
  SINGLE_EVENT_LOCAL_DATA_INSTALLED,
} from '../../../app/storage/storageKeys';
import { store, type AppState } from '../../../app/store';
import { getIsAuthenticated } from '../../../auth/authState';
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

async function openEvent(event: SocietyGridEntry) {
  const wasInstalled = await retrieveData(SINGLE_EVENT_LOCAL_DATA_INSTALLED);
  const { handleEventInstallation } = await loadAtLast(
    () => import('../../../installing/opening/handleEventInstallation'),
  );
  await handleEventInstallation({ ...event, canSkipDownload: !wasInstalled });
  // Still there when the event was refused or failed to open: nobody would see why.
  await hideSplash();
  isPasswordPassed = false;
  await storeData(BUNDLED_SINGLE_EVENT_DATA, JSON.stringify(SINGLE_EVENT));
}

function getNeedsPassword(state: AppState): boolean {
  if (getIsAuthenticated(state) || !getSingleEvent(state).hiddenPassword) return false;
  return getNeedsSignIn(state) || (!getIsSingleEventInstalled(state) && !isPasswordPassed);
}

export const getIsGated = (state: AppState) => getNeedsPassword(state) || getNeedsSignIn(state);

const openGate = (params: object) =>
  NavigationService.navigate({
    stackName: 'AuthMainScreenStack',
    screenName: 'AuthMainScreen',
    params: { context: AUTH_CONTEXT.SINGLE_EVENT_ONBOARDING, ...params },
  });

/** Opens or installs the event, or the gate that stands before it. */
export async function startSingleEvent(): Promise<void> {
  const state = store.getState();
  const event = getSingleEvent(state);
  const needsPassword = getNeedsPassword(state);
  if (GENERATING_SCREENSHOTS || (!needsPassword && !getNeedsSignIn(state))) {
    await openEvent(event);
    return;
  }
  await hideSplash();
  if (!needsPassword) {
    openGate({ event });
    return;
  }
  openGate({
    event,
    isPasswordContext: true,
    onPasswordCompleted: () => {
      isPasswordPassed = true;
    },
    onRequirementsCompleted: () => openEvent(event),
  });
}
