/*
 * Opens the member's own id as the profile screen of the profile stack, and another id as a common
 * modal whose body is the lazily loaded details element. Both ways pass on the room's context.
 */
import { createElement } from 'react';

import { VIRTUAL_CONTEXT } from '../../app/constants';
import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import { later } from '../../components/later';
import type { BackendUser } from '../../components/people/UserListItem';

const UserDetails = later(async () => (await import('./UserDetails')).UserDetails);

const context = VIRTUAL_CONTEXT.ROOM;

/** Above the room, which goes on. */
export function openProfileFromRoom(id: BackendUser['id'], ownId: number | undefined): void {
  // A strict comparison: while ownId is undefined, a given id doesn't match it and opens in the
  // modal.
  if (id === ownId) {
    NavigationService.navigate({
      stackName: 'ProfileStack',
      screenName: 'Profile',
      params: { context, inModalStack: false },
    });
    return;
  }
  NavigationService.navigate({
    stackName: 'CommonModalStack',
    screenName: 'CommonModal',
    params: {
      title: translate('profileTitle'),
      children: createElement(UserDetails, { id }),
      context,
    },
  });
}
