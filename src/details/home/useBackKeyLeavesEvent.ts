import { useEffect } from 'react';

import { IS_SINGLE_EVENT } from '../../app/build/properties';
import { NavigationService } from '../../app/NavigationService';
import { navigateToSociety } from '../../links/navigateToSociety';
import { closeApp, onBackKey } from '../../platform/screen/backKey';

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
