import { Platform } from 'react-native';
import { AnalyticsService } from '../app/analytics/AnalyticsService';
import { keepTyped } from '../app/keepTyped';
import { NavigationService } from '../app/NavigationService';
import { PushService } from '../app/PushService';
import { getCurrentEvent, getInstalledEventIds } from '../app/selectors';
import { removeData, removeUserToken, retrieveData, storeData } from '../app/storage/storage';
import { CLEARING, DEVICE_INFO_KEY } from '../app/storage/storageKeys';
import { stateStored, type AppThunk } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { setSnackbarMessage } from '../app/uiState';
import { loadEventNewsFeed } from '../news/feed/newsActions';
import { clearAllPersonalData } from './clearAllPersonalData';
import { closeInAppBrowser } from '../platform/pages/openUrl';
import { openLinkInNativeBrowser } from '../links/openLinkInNativeBrowser';
import {
  getAuthSettings,
  getDataOwner,
  loggedOut,
  RESTRICTIONS,
  setLoginType,
  signInEnded,
} from './authState';
import { forgetKept } from './keptThings';
import { keepUnsent, settleUnsent } from './unsentActions';

/** Long enough for the organisation's page to end its session. */
const EXTERNAL_LOGOUT_TIME = 1000;

export async function removeTokens(): Promise<void> {
  await removeUserToken();
}

/** Lets the organisation behind an outside login sign the user out on its side. */
export const handleExternalLogout = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  if (!getState().auth.externalLoggedIn) return;
  const { host, logoutPath, organizationColor } =
    getAuthSettings(getState()).externalLoginSettings?.externalLoginOptions ?? {};
  if (host && logoutPath) {
    const page = { url: host + logoutPath, primaryColor: organizationColor };
    const left = openLinkInNativeBrowser(page);
    if (Platform.OS === 'ios') setTimeout(closeInAppBrowser, EXTERNAL_LOGOUT_TIME);
    else await left.then(closeInAppBrowser);
  } else dispatch(setSnackbarMessage(translate('logoutExternalBrowserLogoutNeeded')));
  dispatch(setLoginType({ externalLogin: false }));
};

type Clearing = {
  context?: string;
  /** Nobody has signed in yet: what is here goes to whoever does first. */
  keepsData?: boolean;
};

/** Forgets the member, or an account that was never confirmed. */
const clearDevice =
  ({ context, keepsData = false }: Clearing = {}): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const eventIds = getInstalledEventIds(getState());
    if (!keepsData) await storeData(CLEARING, 'true');
    // From here on nothing of the member's goes out by itself, and no answer for them is taken.
    dispatch(signInEnded());
    await removeTokens();
    PushService.removeUserTag();
    PushService.removeMemberTag();
    PushService.removeExternalUserId();
    if (!keepsData) await clearAllPersonalData(eventIds);
    await removeData(DEVICE_INFO_KEY);
    dispatch(loggedOut({ context }));
    await stateStored().catch(() => undefined);
    await removeData(CLEARING);
    // Without its record the device registers as a new one.
    void AnalyticsService.setup();
    // The news that the open event has for everybody.
    const { id } = getCurrentEvent(getState());
    if (id) void dispatch(loadEventNewsFeed(id, false));
  };

/** At the start: the app may have ended while it forgot a member. */
export const finishClearing = (): AppThunk<Promise<void>> => async (dispatch) => {
  if (await retrieveData(CLEARING)) await dispatch(clearDevice());
};

type SignOut = {
  /** EVENT_INSTALLATION_CONTEXT keeps the event that waits to be installed. */
  context?: string;
  /** The account is gone: nothing can be sent any more, and there is nothing to ask. */
  isOver?: boolean;
};

/**
 * Sends what only this device has, and forgets the member. Answers false when something can't be
 * sent and they would rather stay.
 */
export const logoutUser =
  ({ context, isOver = false }: SignOut = {}): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const owner = getDataOwner(getState());
    if (!isOver && !(await dispatch(settleUnsent()))) return false;
    if (owner !== undefined) await forgetKept(owner);
    void dispatch(handleExternalLogout());
    await dispatch(clearDevice({ context, keepsData: owner === undefined }));
    return true;
  };

/**
 * To be called before an account enters. Where another member's sign-in had run out, it finds a
 * clean device, and what the other one had not sent waits for their return.
 */
export const handOver =
  (userId: number | undefined): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const owner = getDataOwner(getState());
    if (owner === undefined || owner === userId) {
      // From now on there is something to lose again.
      await removeData(CLEARING);
      return;
    }
    await keepTyped();
    NavigationService.renewAllBelow();
    await keepUnsent(owner);
    await dispatch(clearDevice({ context: RESTRICTIONS.EVENT_INSTALLATION_CONTEXT }));
  };
