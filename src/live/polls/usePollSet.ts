import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';

import { useTimeout } from '../../app/hooks/useTimeout';
import { getIsOnline } from '../../app/requests/networkState';
import { getCurrentEvent } from '../../app/selectors';
import { getIsAuthenticated } from '../../auth/authState';
import { useJoinedObject } from '../useJoinedObject';
import { useApiRequest } from './useApiRequest';
import type { PollSet } from './voteApi';

const RETRY_DELAY = 10_000;
const SETS = 'api/entities/pollSets/externalObject';

/** The polls of an object as the moderators change them. What is known stays while a load fails. */
export function usePollSet(itemId: string) {
  const { id: eventId } = useSelector(getCurrentEvent);
  const isSignedIn = useSelector(getIsAuthenticated);
  const isOnline = useSelector(getIsOnline);
  const [{ data, error, loading }, requestData] = useApiRequest<PollSet | PollSet[]>();
  const pollSet = Array.isArray(data) ? data[0] : data;
  const objectId = pollSet?.ExternalObjectId;

  const load = () => {
    const name = isSignedIn && objectId ? objectId : `${eventId}/${itemId}`;
    void requestData({ url: `${SETS}/${name}` }, isSignedIn);
  };
  const loadFirst = useEffectEvent(load);
  useEffect(() => {
    if (eventId && itemId) loadFirst();
  }, [eventId, itemId, isOnline]);
  useTimeout(load, error && !loading ? RETRY_DELAY : null);

  const updatePollSet = (message: { action?: string } | null) => {
    if (message?.action === 'updatePollSet') load();
  };
  useJoinedObject({ join: 'joinPolls', objectId, listeners: { updatePollSet }, load });

  return { pollSet, isKnown: data !== undefined, hasFailed: !!error };
}
