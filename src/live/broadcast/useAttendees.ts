import { useCallback, useEffect, useMemo, useRef } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { spreadOut } from '../../platform/services/spreadOut';
import { useLiveChannel } from '../../app/requests/useLiveChannel';
import type { AppState } from '../../app/store';
import { useNextPage } from '../../components/lists/useNextPage';
import { getVirtualRoomAttendees } from '../virtualActions';
import { compareNames } from './compareNames';

const PAGE = 12;
/** The platform counts who is there about once a minute: half of this. */
const RELOAD_DELAY = 120_000;

/**
 * Loads again a while after somebody has come or gone. In a crowd that happens all the time, and all
 * devices hear of it at once: each waits for its own moment, and for one load at a time.
 */
function useComingAndGoing(itemId: string, reload: () => void) {
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const hasMissedSome = useRef(false);
  const wait = () => {
    hasMissedSome.current = !!timer.current;
    timer.current ??= setTimeout(() => {
      timer.current = undefined;
      reload();
      if (hasMissedSome.current) wait();
    }, spreadOut(RELOAD_DELAY));
  };
  useLiveChannel({ [`refreshAttendees_${itemId}`]: wait }, reload);
  useEffect(
    () => () => {
      clearTimeout(timer.current);
      timer.current = undefined;
    },
    [itemId],
  );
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
