import { useEffect } from 'react';

import { NavigationService } from '../../app/NavigationService';
import { IS_SINGLE_EVENT } from '../../app/build/properties';
import { closeApp, onBackKey } from '../../platform/screen/backKey';
import { navigateToSociety } from '../../links/navigateToSociety';

function leaveEvent(): boolean {
  if (IS_SINGLE_EVENT) return closeApp();
  void navigateToSociety();
  return true;
}

/** From the event's first screen, the route `firstScreen`, the back key leaves the event. */
export function useBackKeyLeavesEvent(firstScreen: string): void {
  useEffect(
    () => onBackKey(() => NavigationService.getCurrentRouteName() === firstScreen && leaveEvent()),
    [firstScreen],
  );
}
