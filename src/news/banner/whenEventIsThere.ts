import { NavigationService } from '../../app/NavigationService';
import { getConfiguration } from '../../app/selectors';
import { store } from '../../app/store';
import { holdTurnsUntil } from '../../app/turns/turns';

const STEP = 100;
const LOOKS = 50;

const isThere = () => NavigationService.canOpen('detail');

async function untilEventIsThere(): Promise<void> {
  for (let looks = LOOKS; looks > 0 && !isThere();) {
    // Its pictures come first, however long they take.
    if (!getConfiguration(store.getState()).introPagesVisible) looks -= 1;
    await new Promise((resolve) => setTimeout(resolve, STEP));
  }
}

/** An event that has only just been opened needs a moment to have its screens. */
export function whenEventIsThere(action: () => void): void {
  if (isThere()) return action();
  const arrival = untilEventIsThere();
  holdTurnsUntil(arrival);
  void arrival.then(action);
}
