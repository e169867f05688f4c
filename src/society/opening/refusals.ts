/*
 * Holds two answers to somebody who cannot go on to an event: a dialog about migration, and a
 * check whether a group keeps the signed-in user out.
 */
import { store } from '../../app/store';
import { translate } from '../../app/TranslationService';
import { checkIfUserHasGroupPermissionNonAction } from '../../auth/attendeeCheck';
import { getCurrentUser, getIsAuthenticated } from '../../auth/authState';
import { showAlert } from '../../platform/dialog';
import type { KnownEvent } from './eventEntry';

export function showMigrationAlert(): void {
  showAlert(
    translate('migrationErrorTitle'),
    translate('migrationErrorSubtitle'),
    [{ text: translate('migrationErrorCloseButton') }],
    { cancelable: true },
  );
}

/** Signed-in users may have to belong to a group. The check itself tells them. */
export async function isRefusedByGroup({ id, groupCanSignOnly }: KnownEvent): Promise<boolean> {
  // Events without a group, and users who are not signed in, pass without the check being called.
  const state = store.getState();
  if (!groupCanSignOnly || !getIsAuthenticated(state)) return false;
  const isMember = await checkIfUserHasGroupPermissionNonAction({
    email: getCurrentUser(state).email,
    restrictedTo: id,
    groupCanSign: 'installation',
    groupId: groupCanSignOnly,
  });
  // Only a plain `true` lets the user in; any other answer counts as a refusal.
  return isMember !== true;
}
