import { NavigationService } from '../../app/NavigationService';
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { setSnackbarMessage } from '../../app/uiState';
import { getCurrentUser } from '../../auth/authState';
import type { AppointmentDetails } from './appointmentDetails';
import { getOrganiser, isSameId } from './shownAppointment';

/** A meeting's video room is for two. */
export function enterMeetingRoom(appointment: AppointmentDetails): void {
  const { id, participants = [] } = appointment;
  const { id: ownId } = getCurrentUser(store.getState());
  const other = participants.find((one) => !isSameId(one.id, ownId));
  if (!id || !other) {
    store.dispatch(setSnackbarMessage(translate('appointmentWaitingToJoin')));
    return;
  }
  NavigationService.navigate({
    stackName: 'VirtualRoomStack',
    screenName: 'VirtualRoom',
    params: {
      title: other.name,
      participant: other,
      appointmentReference: id,
      appointmentId: id,
      isHost: isSameId(getOrganiser(appointment), ownId),
    },
  });
}
