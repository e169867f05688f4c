/*
 * Asks the member whose times to show for as long as the state says that the open event waits for
 * an answer. Either answer ends the waiting and then stores the choice, which the event's clock is
 * chosen by.
 */
import { useSelector } from 'react-redux';

import { TIMEZONE_DIALOG_VISIBILITY } from '../constants';
import { useAppDispatch } from '../hooks/useAppDispatch';
import { getCurrentEvent } from '../selectors';
import { translate } from '../texts/TranslationService';
import { useQuestion } from '../turns/useQuestion';
import { toggleTimezoneDialog } from '../uiState';
import { setTimezoneSettings } from './timezoneActions';
import { isTimezoneAsked } from './timezoneState';

/** Whose times the open event shall show, where the organiser leaves that to its members. */
export function useTimezoneQuestion(): void {
  const { id: eventId } = useSelector(getCurrentEvent);
  const dispatch = useAppDispatch();
  const answer = (text: string, useLocalTimezone: boolean) => ({
    text: translate(text),
    // Both dispatches carry the id from the render that built the answer, so they concern the same
    // event.
    onPress: () => {
      const { HIDE } = TIMEZONE_DIALOG_VISIBILITY;
      dispatch(toggleTimezoneDialog({ eventId, displayTimezoneDialog: HIDE }));
      // Nothing waits for this promise: the choice is stored before the thunk first pauses, and
      // only the call to the backend goes on.
      void dispatch(setTimezoneSettings({ eventId, useLocalTimezone }));
    },
  });
  useQuestion('timezone', useSelector(isTimezoneAsked), {
    title: translate('timezoneIntroDialogTitle'),
    message: translate('timezoneIntroDialogSubtitle'),
    answers: [answer('timezoneUseEventShort', false), answer('timezoneUseLocalShort', true)],
  });
}
