import { hasInternetConnection } from '../../app/requests/callApi';
import { getNetworkInfo } from '../../app/requests/networkState';
import { failureTeller } from '../../app/requests/tellFailure';
import { isEventInstalled } from '../../app/selectors';
import { screenInFront } from '../../app/screenInFront';
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { checkIfUserHasGroupPermissionNonAction } from '../../auth/attendeeCheck';
import { getCurrentUser, getIsAuthenticated } from '../../auth/authState';
import { showAlert } from '../../platform/dialogs/dialog';
import type { KnownEvent } from './eventEntry';

export function showMigrationAlert(): void {
  showAlert(
    translate('migrationErrorTitle'),
    translate('migrationErrorSubtitle'),
    [{ text: translate('migrationErrorCloseButton') }],
    { cancelable: true },
  );
}

/** What is on the device opens soon, whatever the servers do. */
export const openingTime = () => Date.now() + 1000;

/** Right after the start nothing has been reported yet: then the device itself is asked. */
export const isOnline = async (): Promise<boolean> =>
  getNetworkInfo(store.getState()).isConnected ?? hasInternetConnection();

/**
 * Signed-in users may have to belong to a group; the check itself tells them, while `isWanted`. Only
 * a clear no keeps a member out of an event that is on the device.
 */
export async function isRefusedByGroup(
  { id, groupCanSignOnly }: KnownEvent,
  isWanted: () => boolean,
  time = openingTime(),
): Promise<boolean> {
  const screen = screenInFront();
  const tellFailure = failureTeller();
  const state = store.getState();
  if (!groupCanSignOnly || !getIsAuthenticated(state)) return false;
  const check = {
    email: getCurrentUser(state).email,
    restrictedTo: id,
    groupCanSign: 'installation',
    groupId: groupCanSignOnly,
  };
  if (!isEventInstalled(state, id)) {
    const attends = await checkIfUserHasGroupPermissionNonAction(check, screen, { isWanted });
    if (attends === undefined && isWanted()) void tellFailure();
    return !attends;
  }
  if (!(await isOnline())) return false;
  const patience = { isWanted, time };
  return (await checkIfUserHasGroupPermissionNonAction(check, screen, patience)) === false;
}
