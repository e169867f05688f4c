import { useEffect } from 'react';

import { showAlert } from '../platform/dialogs/dialog';
import { keepTyped } from './keepTyped';
import { NavigationService } from './NavigationService';
import type { RouteTarget } from './routes';
import { translate } from './texts/TranslationService';

type Leave = () => unknown;

const forms = new Set<object>();

/** For a form whose changes are nowhere else: whoever follows a banner or link is asked first. */
export function useTypedForm(hasChanges: boolean): void {
  useEffect(() => {
    if (!hasChanges) return;
    const form = {};
    forms.add(form);
    return () => void forms.delete(form);
  }, [hasChanges]);
}

export const askToLeave = (leave: Leave) =>
  showAlert(translate('profileCancelEditTitle'), translate('profileCancelEditMessage'), [
    { text: translate('profileCancelEditConfirmationButton'), onPress: () => void leave() },
    { text: translate('messageCancel'), style: 'cancel' },
  ]);

let askForRoom: ((leave: Leave) => void) | undefined;

/** For a video room: others there would see the member vanish. `ask` goes on with what it is given. */
export function askBeforeLeaving(ask: (leave: Leave) => void): () => void {
  askForRoom = ask;
  return () => {
    if (askForRoom === ask) askForRoom = undefined;
  };
}

/** For what must not go on beside a video room: another room, or a recording. */
export const leaveRoom = (leave: Leave) => (askForRoom ? askForRoom(leave) : leave());

/**
 * For banners and links. Where they lead into the event, or back to a stack that is open, all above
 * closes: what is typed there is kept, or its member asked.
 */
export async function leaveForms(leave: Leave, stackName?: RouteTarget['stackName']) {
  const isOpen = NavigationService.getState()?.routes.some(({ name }) => name === stackName);
  if (stackName && !isOpen) return leave();
  const isKept = await keepTyped();
  const goOn = () => leaveRoom(leave);
  return forms.size || !isKept ? askToLeave(goOn) : goOn();
}
