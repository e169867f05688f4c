import type { EventClock } from '../app/dates/realInstant';
import { getTimezoneInfo } from '../app/dates/timezoneState';
import { getCurrentEvent, getSocietyEventData } from '../app/selectors';
import type { AppState } from '../app/store';
import { DatabaseManager } from './DatabaseManager';
import { readEventSettings } from './readEventConfiguration';

/** The open event's. */
export const getEventClock = (state: AppState): EventClock => ({
  ...getTimezoneInfo(state),
  storesInstants: !!getCurrentEvent(state).hasStudioReleases,
});

/** Of any installed event. */
export async function readEventClock(eventId: string, state: AppState): Promise<EventClock> {
  const { id, hasStudioReleases } = getCurrentEvent(state);
  if (id === eventId && state.eventConfiguration.ready) return getEventClock(state);
  const database = await DatabaseManager.getInstanceByEventId(eventId, 'Configuration');
  const { timezone, offsetTimezone } = readEventSettings(database, eventId);
  const storesInstants =
    id === eventId ? hasStudioReleases : getSocietyEventData(state, eventId)?.hasStudioReleases;
  return { timezone, timeOffset: offsetTimezone || 0, storesInstants: !!storesInstants };
}
