import { IS_SINGLE_EVENT } from '../../app/build/properties';
import { NavigationService } from '../../app/NavigationService';
import { getCurrentEvent } from '../../app/selectors';
import { store } from '../../app/store';
import { getInstallation } from '../../content/installing/installationsState';

const STEP = 200;

/** The event begins anew after an update, and would close what has been opened over it. */
function isEventReady(): boolean {
  const { id } = getCurrentEvent(store.getState());
  const { canOpen } = NavigationService;
  return (canOpen('tab0') || canOpen('LegacyHome')) && !getInstallation(store.getState(), id);
}

async function openOverEvent(action: () => void): Promise<void> {
  while (!isEventReady()) await new Promise((resolve) => setTimeout(resolve, STEP));
  action();
}

/** Runs `action` once screens can be opened. An app for one event opens that by itself first. */
export function whenScreensReady(action: () => void): void {
  if (IS_SINGLE_EVENT) void openOverEvent(action);
  else NavigationService.whenReady(action);
}
