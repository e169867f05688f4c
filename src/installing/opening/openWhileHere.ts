import { NavigationService } from '../../app/NavigationService';
import { onBackKey } from '../../platform/screen/backKey';
import type { EventEntry } from './eventEntry';
import { handleEventInstallation } from './handleEventInstallation';

/** Opens an event for someone who has tapped it, unless they go back or elsewhere meanwhile. */
export async function openWhileHere(entry: EventEntry): Promise<void> {
  const here = NavigationService.getCurrentRoute()?.key;
  let hasGoneBack = false;
  const forget = onBackKey(() => {
    hasGoneBack = true;
    return false;
  });
  const isHere = () => !hasGoneBack && NavigationService.getCurrentRoute()?.key === here;
  await handleEventInstallation(entry, isHere).finally(forget);
}
