import { getCurrentEvent, getSocietyEventData } from '../../../app/selectors';
import type { AppState } from '../../../app/store';

/** Whether the open event has them. Organisers who say nothing have. */
export const getHasBusinessCards = (state: AppState): boolean => {
  const event = getSocietyEventData(state, getCurrentEvent(state).id);
  return !!event && event.businessCardFeatureEnabled !== false;
};
