import { store } from '../../app/store';
import { isBeingRemoved } from '../../content/removalsState';

const STEP = 100;

/** Whoever opens an event that is leaving the device would lose it before their eyes. */
export async function removalEnded(eventId: string): Promise<void> {
  while (isBeingRemoved(store.getState(), eventId))
    await new Promise((resolve) => setTimeout(resolve, STEP));
}
