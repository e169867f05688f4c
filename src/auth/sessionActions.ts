import { Platform } from 'react-native';
import { AnalyticsService } from '../app/analytics/AnalyticsService';
import { IS_SINGLE_EVENT } from '../app/build/properties';
import { PushService } from '../app/PushService';
import { getCurrentEvent, getInstalledEventIds, getIsEventLevel } from '../app/selectors';
import { removeData, removeUserToken } from '../app/storage/storage';
import { DEVICE_INFO_KEY } from '../app/storage/storageKeys';
import type { AppThunk } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { setSnackbarMessage } from '../app/uiState';
import { loadEventNewsFeed } from '../news/feed/newsActions';
import { clearAllPersonalData } from './clearAllPersonalData';
import { closeInAppBrowser } from '../platform/pages/openUrl';
import { openLinkInNativeBrowser } from '../links/openLinkInNativeBrowser';
import { getAuthSettings, loggedOut, setLoginType } from './authState';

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

/** The context EVENT_INSTALLATION_CONTEXT keeps the event that waits to be installed. */
export const logoutUser =
  (context?: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const installedEventIds = getInstalledEventIds(getState());
    const isEventLevel = getIsEventLevel(getState());
    await removeTokens();
    PushService.removeUserTag();
    PushService.removeMemberTag();
    PushService.removeExternalUserId();
    void dispatch(handleExternalLogout());
    await Promise.all([clearAllPersonalData(installedEventIds), removeData(DEVICE_INFO_KEY)]);
    dispatch(loggedOut({ context }));
    // Without its record the device registers as a new one.
    void AnalyticsService.setup();
    // The news that the open event has for everybody.
    if (isEventLevel || IS_SINGLE_EVENT)
      void dispatch(loadEventNewsFeed(getCurrentEvent(getState()).id, false));
  };
