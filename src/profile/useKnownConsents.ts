import { useEffect } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { getCurrentEvent } from '../app/selectors';
import { getIsAuthenticated } from '../auth/authState';
import { loadUserSettings } from './userSettingsActions';

/** The steps after a sign-in ask only for what the member has not answered before, on any device. */
export function useKnownConsents(isSigningIn = true): void {
  const { id: eventId } = useSelector(getCurrentEvent);
  const isNeeded = useSelector(getIsAuthenticated) && isSigningIn;
  const dispatch = useAppDispatch();
  useEffect(() => {
    if (isNeeded) void dispatch(loadUserSettings(eventId));
  }, [dispatch, eventId, isNeeded]);
}
