import { IS_SINGLE_EVENT } from '../../app/build/properties';
import { NavigationService } from '../../app/NavigationService';
import { getIsEventLevel } from '../../app/selectors';
import type { AppState } from '../../app/store';

type StateStore = { getState(): AppState; subscribe(listener: () => void): () => void };

/** Runs `action` once screens can be opened. An app for one event opens that by itself first. */
export function whenScreensReady({ getState, subscribe }: StateStore, action: () => void): void {
  const isReady = () => !IS_SINGLE_EVENT || getIsEventLevel(getState());
  if (isReady()) return NavigationService.whenReady(action);
  const stop = subscribe(() => {
    if (!isReady()) return;
    stop();
    NavigationService.whenReady(action);
  });
}
