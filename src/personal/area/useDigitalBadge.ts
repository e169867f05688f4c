import { useEffect } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { getCurrentEvent } from '../../app/selectors';
import { getIsAuthenticated, getProfileSettings } from '../../auth/authState';
import { getProfileSettings as loadProfileSettings } from '../../auth/settingsActions';

/** Address of the member's badge for the open event. */
export function useDigitalBadge(): string | null {
  const { id } = useSelector(getCurrentEvent);
  const isAuthenticated = useSelector(getIsAuthenticated);
  const { eventId, digitalBadge } = useSelector(getProfileSettings);
  const dispatch = useAppDispatch();
  useEffect(() => {
    if (id && isAuthenticated) void dispatch(loadProfileSettings(id));
  }, [dispatch, id, isAuthenticated]);
  return eventId === id ? digitalBadge : null;
}
