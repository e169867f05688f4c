import { isSameId, type Id } from '../app/isSameId';
import { NavigationService } from '../app/NavigationService';
import { store } from '../app/store';
import { getLoggedUserId } from '../auth/authState';
import { getProfileTarget } from '../components/people/profileTarget';

/** The profile of an account. Who taps their own name comes to the one that they can edit. */
export function openMember(id: Id): void {
  const isOwn = isSameId(id, getLoggedUserId(store.getState()));
  NavigationService.navigate(
    isOwn
      ? { stackName: 'ProfileStack', screenName: 'Profile', params: { inModalStack: false } }
      : getProfileTarget(id),
  );
}
