/*
 * Loads the profile settings for the open event once the member is signed in, hands failures to
 * useRetry, and gives out the badge address they contain. Badges that are pictures are also
 * fetched ahead into the image cache.
 */
import { Image } from 'expo-image';
import { useCallback, useEffect } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRetry } from '../../app/hooks/useRetry';
import { getCurrentEvent } from '../../app/selectors';
import { getIsAuthenticated, getProfileSettings } from '../../auth/authState';
import { loadProfileSettings } from '../../auth/settingsActions';

/** Else it is a picture. */
export const isDocument = (badge: string) => badge.endsWith('.pdf');

/** Address of the member's badge for the open event. */
export function useDigitalBadge(): string | null {
  const { id } = useSelector(getCurrentEvent);
  const isAuthenticated = useSelector(getIsAuthenticated);
  const { eventId, digitalBadge, request } = useSelector(getProfileSettings);
  const dispatch = useAppDispatch();
  const isWanted = !!id && isAuthenticated;
  // Stays the same function while the event does. A new one on each render would run the effect
  // below, and with it the request, every time.
  const load = useCallback(() => dispatch(loadProfileSettings(id)), [dispatch, id]);
  useEffect(() => {
    if (isWanted) void load();
  }, [load, isWanted]);
  useRetry(isWanted && !!request?.error, load);
  // The store may still hold the settings of another event, whose badge must not show here.
  const address = eventId === id ? digitalBadge : null;
  useEffect(() => {
    // Before the entrance, where the network may be gone.
    if (address && !isDocument(address)) void Image.prefetch(address);
  }, [address]);
  return address;
}
