/*
 * Loads the poll set of an object and keeps it up to date. The first load goes by event and item;
 * its answer brings the ExternalObjectId, with which the live channel is joined. From then on
 * messages, joining and retries all go through the same load.
 */
import { useEffect, useEffectEvent } from 'react';
import { useSelector } from 'react-redux';

import { useRetry } from '../../app/hooks/useRetry';
import { getCurrentEvent } from '../../app/selectors';
import { getIsAuthenticated } from '../../auth/authState';
import { useJoinedObject } from '../useJoinedObject';
import { useApiRequest } from './useApiRequest';
import type { PollSet } from './voteApi';

const SETS = 'api/entities/pollSets/externalObject';

/** The polls of an object as the moderators change them. What is known stays while a load fails. */
export function usePollSet(itemId: string) {
  const { id: eventId } = useSelector(getCurrentEvent);
  const isSignedIn = useSelector(getIsAuthenticated);
  const [{ data, error, loading }, requestData] = useApiRequest<PollSet | PollSet[]>();
  // The answer may be one set or a list. An empty list gives no set but still counts as known.
  const pollSet = Array.isArray(data) ? data[0] : data;
  const objectId = pollSet?.ExternalObjectId;

  const load = () => {
    // Without a sign-in, or before the first answer, the address is made of event and item;
    // afterwards the object's number is enough.
    const name = isSignedIn && objectId ? objectId : `${eventId}/${itemId}`;
    return requestData({ url: `${SETS}/${name}` }, isSignedIn);
  };
  // Reads the latest load without being a dependency, so a sign-in or a newly known objectId does
  // not run the effect again.
  const loadFirst = useEffectEvent(load);
  useEffect(() => {
    if (eventId && itemId) void loadFirst();
  }, [eventId, itemId]);
  // The old error stays during a reload, so loading has to be checked too, or a retry would be
  // wanted while one is running.
  useRetry(!!error && !loading, load);

  const updatePollSet = (message: { action?: string } | null) => {
    if (message?.action === 'updatePollSet') void load();
  };
  useJoinedObject({
    join: 'joinPolls',
    objectId,
    listeners: { updatePollSet },
    load: () => void load(),
  });

  return { pollSet, isKnown: data !== undefined, hasFailed: !!error };
}
