import { useState } from 'react';

import type { Day, Timed } from '../../app/dates/eventClock';
import { useEventClock } from '../../app/dates/getEventClock';
import { getInitialSessionIndex } from '../sections';

/** Today's list opens at the sessions that are on, another day's at the first one. */
export function useInitialIndex(sessions: readonly Timed[], day: Day): number {
  const clock = useEventClock();
  const [index] = useState(() =>
    clock.programmeDayAt(Date.now()) === day ? getInitialSessionIndex(sessions, clock) : 0,
  );
  return index;
}
