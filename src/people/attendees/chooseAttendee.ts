import { createElement } from 'react';

import { NavigationService } from '../../app/NavigationService';
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { setSnackbarMessage } from '../../app/uiState';
import type { BackendUser } from '../../components/people/UserListItem';
import type { UserId } from '../../profile/usersApi';
import { AttendeesList } from './AttendeesList';

type Choice = {
  title: string;
  /** Only these people. */
  attendeeList?: { id: UserId }[];
  onChosen: (user: BackendUser) => void;
};

const LIST = 'CommonModalInner';

/**
 * Opens the attendees above the modal that asks for somebody to meet, and closes them with the one that
 * was tapped.
 */
export function chooseAttendee({ title, attendeeList, onChosen }: Choice): void {
  const choose = (user: BackendUser & { chatAvailable?: boolean }) => {
    // The second of two quick taps must not close the screen below as well.
    if (NavigationService.getCurrentRouteName() !== LIST) return;
    // Their profile offers no meeting either.
    if (user.chatAvailable === false) {
      store.dispatch(setSnackbarMessage(translate('appointmentNotAllowed')));
      return;
    }
    NavigationService.goBack();
    onChosen(user);
  };
  NavigationService.navigate({
    stackName: 'CommonModalStack',
    screenName: LIST,
    params: {
      title,
      children: createElement(AttendeesList, { attendeeList, onAttendeePress: choose }),
    },
  });
}
