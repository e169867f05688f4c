import { useEffect, useState } from 'react';
import { useSelector } from 'react-redux';

import type { EventClock } from '../app/dates/eventClock';
import { getDeviceClock, useEventClock } from '../app/dates/getEventClock';
import { getShowsDeviceTime } from '../app/dates/timezoneState';
import { getCurrentEvent, isEventInstalled } from '../app/selectors';
import { store, type AppState } from '../app/store';
import { readEventClock } from './readEventClock';

/** Who scrolls back to it needs no second reading. */
const known = new Map<string, EventClock>();

/**
 * The clock of what may belong to another event than the open one. Events that are not on the device
 * have the device's. Nothing until it has been read.
 */
export function useClockOf(eventId?: string | null): EventClock | undefined {
  const id = eventId ?? '';
  const isOpen = useSelector((state: AppState) => !id || getCurrentEvent(state).id === id);
  const isInstalled = useSelector((state: AppState) => isEventInstalled(state, id));
  const showsDeviceTime = useSelector((state: AppState) => getShowsDeviceTime(state, id));
  const open = useEventClock();
  const [read, setRead] = useState(() => known.get(id));
  const isElsewhere = !isOpen && isInstalled;
  useEffect(() => {
    if (!isElsewhere) return undefined;
    let isWanted = true;
    const show = (clock: EventClock) => {
      known.set(id, clock);
      if (isWanted) setRead(clock);
    };
    readEventClock(id, store.getState()).then(show, () => show(getDeviceClock()));
    return () => {
      isWanted = false;
    };
  }, [id, isElsewhere, showsDeviceTime]);
  if (isOpen) return open;
  return isElsewhere ? read : getDeviceClock();
}
