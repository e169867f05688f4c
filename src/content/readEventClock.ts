/*
 * Works out the clock for one event. The current event's clock comes from the state once its
 * configuration is ready; otherwise the time zone settings are read from the event's own database.
 */
import type { EventClock } from '../app/dates/eventClock';
import { clockOf, getEventClock } from '../app/dates/getEventClock';
import { getShowsDeviceTime } from '../app/dates/timezoneState';
import { getCurrentEvent, getSocietyEventData } from '../app/selectors';
import type { AppState } from '../app/store';
import { DatabaseManager } from './DatabaseManager';
import { readInstalledRelease } from './installedEvents';
import { readEventSettings } from './readEventConfiguration';

/** Of any installed event. */
export async function readEventClock(eventId: string, state: AppState): Promise<EventClock> {
  const { id, hasStudioReleases } = getCurrentEvent(state);
  if (id === eventId && state.eventConfiguration.ready) return getEventClock(state);
  const database = await DatabaseManager.getInstanceByEventId(eventId, 'Configuration');
  const { timezone, offsetTimezone } = readEventSettings(database, eventId);
  const entry = getSocietyEventData(state, eventId);
  // The state's hasStudioReleases belongs to the current event, so for another one the installed
  // release has to be read.
  const storesInstants =
    id === eventId
      ? hasStudioReleases
      : (await readInstalledRelease({ ...entry, id: eventId })).hasStudioReleases;
  // Without stored settings offsetTimezone is undefined, which counts as an offset of 0.
  return clockOf({
    timezone,
    timeOffset: offsetTimezone || 0,
    storesInstants: !!storesInstants,
    showsDeviceTime: getShowsDeviceTime(state, eventId),
  });
}
