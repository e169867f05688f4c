import { NavigationService } from '../../app/NavigationService';
import { getConfiguration } from '../../app/selectors';
import { store } from '../../app/store';

const STEP = 100;
const LOOKS = 50;

/** An event that has only just been opened needs a moment to have its screens. */
export function whenEventIsThere(action: () => void, looks = LOOKS): void {
  if (!looks || NavigationService.canOpen('detail')) return action();
  // Its pictures come first, however long they take.
  const left = getConfiguration(store.getState()).introPagesVisible ? looks : looks - 1;
  setTimeout(() => whenEventIsThere(action, left), STEP);
}
