import { useEffect } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useInterval } from '../../app/hooks/useInterval';
import { getIsAuthenticated } from '../../auth/authState';
import type { CurrentEvent } from '../../content/eventConfigurationState';
import { syncEverything } from './syncActions';
import { syncEventNewsFeedAndData } from './syncEventNewsFeedAndData';

const INTERVAL = 300_000;

/**
 * Polling: keeps an open event's news and personal data up to date for as long as its shell is
 * there.
 */
export function useEventDataSync({ event }: { event: CurrentEvent }): void {
  const dispatch = useAppDispatch();
  const isAuthenticated = useSelector(getIsAuthenticated);
  useEffect(() => {
    if (event.id) void dispatch(syncEventNewsFeedAndData(true));
  }, [dispatch, event.id, isAuthenticated]);
  useInterval(() => {
    if (event.id) void dispatch(syncEverything({ event }));
  }, INTERVAL);
}
