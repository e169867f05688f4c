import { useSelector } from 'react-redux';

import { createSelector } from '../deepEqual';
import type { AppState } from '../store';
import { createEventClock, type ClockSettings, type EventClock } from './eventClock';
import { getShowsDeviceTime, getTimezoneInfo } from './timezoneState';

const clocks = new Map<string, EventClock>();

const getDeviceOffset = () => new Date().getTimezoneOffset();

/** Equal settings get the same clock: what was worked out with it holds as long as it does. */
export function clockOf(settings: ClockSettings): EventClock {
  const { timezone, timeOffset, storesInstants, showsDeviceTime } = settings;
  // Who travels reads another clock.
  const place = showsDeviceTime && getDeviceOffset();
  const key = [timezone, timeOffset, storesInstants, place].join();
  const clock = clocks.get(key) ?? createEventClock(settings);
  clocks.set(key, clock);
  return clock;
}

/** For what belongs to no event. */
export const getDeviceClock = () =>
  clockOf({ timeOffset: 0, storesInstants: true, showsDeviceTime: true });

/** The open event's; without one the device's own. */
export const getEventClock = createSelector(
  [
    (state: AppState) => state.eventConfiguration,
    (state: AppState) => getShowsDeviceTime(state, state.eventConfiguration.currentEvent.id),
    getDeviceOffset,
  ],
  (eventConfiguration, showsDeviceTime) => {
    const { id, hasStudioReleases } = eventConfiguration.currentEvent;
    if (!id) return getDeviceClock();
    const storesInstants = !!hasStudioReleases;
    return clockOf({ ...getTimezoneInfo({ eventConfiguration }), storesInstants, showsDeviceTime });
  },
);

/** Draws the caller again when the member chooses another time zone. */
export const useEventClock = (): EventClock => useSelector(getEventClock);
