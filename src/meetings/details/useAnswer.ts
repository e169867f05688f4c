/*
 * Gives a function that sends a member's answer to an invitation and keeps the shown meeting in
 * step with it. The new status is shown first, then sent; a failure puts the earlier status back
 * and, unless the meeting is gone, is told to the member. The caller owns the shown meeting: the
 * changes go through its updater, so they build on what is shown by then and not on what this hook
 * was given.
 */
import { useRef } from 'react';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { isGone } from '../../app/requests/httpClient';
import { failureTeller } from '../../app/requests/tellFailure';
import { acceptAppointment, declineAppointment } from '../appointmentActions';
import { showSaveToCalendarAlert } from '../appointmentDialogs';
import { APPOINTMENT_PARTICIPANT_STATUS } from '../participantStatus';
import { addToCalendar } from './addToCalendar';
import type { AppointmentDetails } from './appointmentDetails';

type Show = (change: (shown: AppointmentDetails) => AppointmentDetails) => void;

/**
 * Optimistic: the answer shows at once. When the backend refuses it, the earlier one comes back.
 */
export function useAnswer(appointment: AppointmentDetails, show: Show) {
  const dispatch = useAppDispatch();
  // A ref, as a second tap can come before the next render and must already find it set.
  const isBusy = useRef(false);
  const { status: before } = appointment;
  return async (status: number) => {
    if (status === before || isBusy.current) return;
    isBusy.current = true;
    const tellFailure = failureTeller();
    const isAccepted = status === APPOINTMENT_PARTICIPANT_STATUS.ACCEPTED;
    show((shown) => ({ ...shown, status }));
    try {
      await dispatch((isAccepted ? acceptAppointment : declineAppointment)(appointment));
    } catch (error) {
      const isCalledOff = isGone(error);
      show((shown) => ({ ...shown, status: before, isCalledOff }));
      if (!isCalledOff) void tellFailure();
      return;
    } finally {
      // Runs after the early return above as well. It comes before the calendar question, so an
      // open question does not block another answer.
      isBusy.current = false;
    }
    // The details may have come meanwhile, as they were before the answer.
    show((shown) => ({ ...shown, status }));
    if (isAccepted && (await showSaveToCalendarAlert())) await addToCalendar(appointment);
  };
}
