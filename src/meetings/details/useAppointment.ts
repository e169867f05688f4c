/*
 * Holds the meeting that a details screen shows and fills it in two steps: first with the member's
 * own record, then with what the backend tells. Both steps check what is shown at that moment,
 * since the member can answer while they are under way. Once loading is over without a failure
 * worth a retry, the matching notification is removed.
 */
import { useCallback, useEffect, useState } from 'react';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRetry } from '../../app/hooks/useRetry';
import { isGone } from '../../app/requests/httpClient';
import { getCurrentEvent } from '../../app/selectors';
import { store } from '../../app/store';
import { notificationsApi } from '../../news/centre/notificationsApi';
import {
  loadAppointmentDetails,
  withOwnRecord,
  type AppointmentDetails,
} from './appointmentDetails';

type Opened = { appointment?: AppointmentDetails; notificationId?: string | number };

/** Who has read it needs its entry in the notification centre no more. */
function forget(notificationId: string | number): void {
  // The id may come as text: "12" is sent as the number 12.
  const ids = [parseInt(String(notificationId), 10)];
  const eventId = getCurrentEvent(store.getState()).id;
  notificationsApi.removeNotificationsByIds({ ids, eventId }).catch(() => undefined);
}

/** What the opener knows of a meeting, until the backend tells all of it. */
export function useAppointment({ appointment: opened, notificationId }: Opened) {
  const dispatch = useAppDispatch();
  // Kept from the first render. Its identity matters: load depends on it, and the first step
  // compares against it.
  const [given] = useState(opened ?? {});
  const [appointment, setAppointment] = useState(given);
  const [isLoading, setIsLoading] = useState(true);
  const [hasFailed, setHasFailed] = useState(false);
  const load = useCallback(
    () =>
      withOwnRecord(given)
        .catch(() => given)
        .then((known) => {
          // An answer given meanwhile has made a new object, which then stays instead of the own
          // record.
          setAppointment((shown) => (shown === given ? known : shown));
          return dispatch(loadAppointmentDetails({ appointment: known }));
        })
        .then(
          (loaded) => {
            // The member may have answered since this was asked for.
            const show = ({ status }: AppointmentDetails) =>
              status === given.status ? loaded! : { ...loaded, status };
            // With a given status of 0, an answer of 2 and loaded details that still say 0, the
            // rest of the details is shown with 2.
            if (loaded) setAppointment(show);
            setHasFailed(false);
          },
          // What is shown stays.
          (error) => setHasFailed(!isGone(error)),
        )
        .finally(() => setIsLoading(false)),
    [dispatch, given],
  );
  useEffect(() => void load(), [load]);
  useRetry(hasFailed, load);
  // A meeting that is gone counts as read too, because it does not set the failure; a failed
  // connection does, and keeps the notification.
  const isRead = !isLoading && !hasFailed;
  useEffect(() => {
    if (notificationId && isRead) forget(notificationId);
  }, [notificationId, isRead]);
  // The setter goes out as well, so that an answer can change the same state that the loading
  // checks.
  return { appointment, setAppointment, isLoading, hasFailed, load };
}
