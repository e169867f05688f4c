import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../app/hooks/useAppDispatch';
import { useRetry } from '../app/hooks/useRetry';
import { useLiveChannel } from '../app/requests/useLiveChannel';
import { getIsAuthenticated } from '../auth/authState';
import {
  getVirtualEventSession,
  getVirtualEventSessionByAppointmentReference,
  resetVirtualReducer,
  updateCurrentVirtualSession,
  type SessionMessage,
} from './virtualActions';
import type { WithVirtual } from './virtualState';

type Followed = { id: string | undefined; isMeeting?: boolean };

const getCurrentId = ({ virtual }: WithVirtual) => virtual.currentId;

/**
 * For the screen of an object that may have a virtual room. Its live session is the current one, and
 * up to date, while no other such screen lies above: also while a room stands in front.
 */
export function useLiveSession({ id, isMeeting = false }: Followed): void {
  const dispatch = useAppDispatch();
  // Signing out forgets all sessions, and a meeting's room is for those who meet.
  const isSignedIn = useSelector(getIsAuthenticated);

  const load = useCallback(
    (isWanted: (state: WithVirtual) => boolean) =>
      dispatch((_, getState) => {
        if (!id || (isMeeting && !isSignedIn) || !isWanted(getState())) return undefined;
        const get = isMeeting
          ? getVirtualEventSessionByAppointmentReference
          : getVirtualEventSession;
        return dispatch(get(id, { hideAlert: true }));
      }),
    [dispatch, id, isMeeting, isSignedIn],
  );
  const refresh = useCallback(() => load((state) => getCurrentId(state) === id), [load, id]);

  useFocusEffect(useCallback(() => void load((state) => getCurrentId(state) !== id), [load, id]));

  // In a full hall's network a request is easily lost.
  const hasFailed = useSelector(
    ({ virtual }: WithVirtual) =>
      !!id && virtual.currentId === id && !!virtual.virtualSessions[id]?.error,
  );
  useRetry(hasFailed, refresh);

  useEffect(() => () => void (id && dispatch(resetVirtualReducer(id))), [dispatch, id]);

  const update = (message?: SessionMessage) =>
    void (id && dispatch(updateCurrentVirtualSession(message, id)));
  useLiveChannel({ [`updateData_${id}`]: update, [`refreshSession_${id}`]: refresh }, refresh);
}
