import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useLiveChannel } from '../../app/requests/useLiveChannel';
import type { AppState } from '../../app/store';
import { useNextPage } from '../../components/lists/useNextPage';
import { getVirtualRoomAttendees } from '../virtualActions';
import { compareNames } from './compareNames';

const PAGE = 12;
/** The platform counts who is there about once a minute. */
const RELOAD_DELAY = 60_000;
/** When a broadcast begins everybody comes at once: one reload shows all who came in these ms. */
const CROWD = 5_000;

/** Throttle: loads again a while after the signals that somebody has come or gone. */
function useComingAndGoing(itemId: string, reload: () => void) {
  const [timers] = useState(() => new Set<ReturnType<typeof setTimeout>>());
  const lastSignal = useRef(-Infinity);
  const wait = () => {
    if (Date.now() - lastSignal.current < CROWD) return;
    lastSignal.current = Date.now();
    const timer = setTimeout(() => {
      timers.delete(timer);
      reload();
    }, RELOAD_DELAY);
    timers.add(timer);
  };
  useLiveChannel({ [`refreshAttendees_${itemId}`]: wait }, reload);
  useEffect(() => () => timers.forEach(clearTimeout), [timers, itemId]);
}

/** Those in a room, page by page. Who has left stays listed until the room is opened again. */
export function useAttendees(itemId: string) {
  const dispatch = useAppDispatch();
  const { rows, count, loading, error } = useSelector(
    ({ virtual }: AppState) => virtual.virtualAttendees,
  );
  const lastPage = useRef(0);

  const load = useCallback(
    async (page: number, clearState = false) => {
      const asked = { timeslotId: itemId, page, limit: PAGE, clearState };
      const isLoaded = !!(await dispatch(getVirtualRoomAttendees(asked)));
      if (isLoaded) lastPage.current = page;
      return isLoaded;
    },
    [dispatch, itemId],
  );
  useEffect(() => void load(1, true), [load]);
  useComingAndGoing(itemId, () => void load(1));

  const loadMore = useNextPage({
    last: rows.at(-1)?.userId,
    isLoading: loading,
    load: () => {
      const isLast = lastPage.current * PAGE >= (count ?? 0);
      return isLast || rows.length >= (count ?? 0) || load(lastPage.current + 1);
    },
  });
  const attendees = useMemo(
    () => rows.map((row) => ({ ...row, id: row.userId })).sort(compareNames),
    [rows],
  );
  return {
    attendees,
    isKnown: count !== null,
    isLoading: loading,
    hasFailed: !!error,
    loadMore,
    reload: () => void load(1),
  };
}
