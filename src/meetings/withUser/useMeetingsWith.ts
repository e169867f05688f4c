import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { getIsEventLevel } from '../../app/selectors';
import { getAllAppointmentsWithUser, type AppointmentDetails } from '../details/appointmentDetails';

type Id = number | string;

/** The open event's coming meetings with somebody, and what reads them again. */
export function useMeetingsWith(userId: Id) {
  const dispatch = useAppDispatch();
  const isEventLevel = useSelector(getIsEventLevel);
  const [meetings, setMeetings] = useState<AppointmentDetails[]>([]);
  const load = useCallback(() => {
    if (!isEventLevel) return;
    // A failed read leaves the list as it was.
    dispatch(getAllAppointmentsWithUser(userId)).then(setMeetings, () => undefined);
  }, [dispatch, userId, isEventLevel]);
  // What was changed on the meeting's own screen shows, too.
  useFocusEffect(load);
  return { meetings, reload: load };
}
