import { stateIs } from '../../app/store';
import { isBeingRemoved } from '../../content/removalsState';

/** Whoever opens an event that is leaving the device would lose it before their eyes. */
export const removalEnded = (eventId: string) =>
  stateIs((state) => !isBeingRemoved(state, eventId));
