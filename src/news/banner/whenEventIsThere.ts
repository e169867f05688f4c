import { NavigationService } from '../../app/NavigationService';

const STEP = 100;
const LOOKS = 50;

/** An event that has only just been opened needs a moment to have its screens. */
export function whenEventIsThere(action: () => void, looks = LOOKS): void {
  if (!looks || NavigationService.canOpen('detail')) action();
  else setTimeout(() => whenEventIsThere(action, looks - 1), STEP);
}
