/*
 * Takes the user into the video room of a meeting. The people are loaded first if they are
 * missing, then the other attendee is picked and handed to the room. The screen and the means to
 * tell a failure are fetched before that wait, since the user may move on during it.
 */
import { isSameId } from '../../app/isSameId';
import { screenInFront } from '../../app/screenInFront';
import { failureTeller } from '../../app/requests/tellFailure';
import { store } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { leaveRoom } from '../../app/typedForms';
import { setSnackbarMessage } from '../../app/uiState';
import { getCurrentUser } from '../../auth/authState';
import { loadAppointmentDetails, type AppointmentDetails } from './appointmentDetails';
import { getOrganiser } from './shownAppointment';

/** In a slow network a meeting's people come after its button. Nothing when they don't come at all. */
async function withPeople(appointment: AppointmentDetails) {
  if (appointment.participants?.length) return appointment;
  try {
    // Null, as without a backend id or a sign-in, falls back to what is known and so ends in the
    // waiting message; only a failed request gives undefined.
    return (await store.dispatch(loadAppointmentDetails({ appointment }))) ?? appointment;
  } catch {
    return undefined;
  }
}

/** A meeting's video room is for two. */
export async function enterMeetingRoom(known: AppointmentDetails): Promise<void> {
  const screen = screenInFront();
  const tellFailure = failureTeller();
  const appointment = await withPeople(known);
  // Comes before the failure is told, so whoever has left sees neither an error nor the room.
  if (!screen.isInFront()) return;
  if (!appointment) return tellFailure();
  const { id, participants = [] } = appointment;
  const { id: ownId } = getCurrentUser(store.getState());
  const other = participants.find((one) => !isSameId(one.id, ownId));
  if (!id || !other) {
    store.dispatch(setSnackbarMessage(translate('appointmentWaitingToJoin')));
    return;
  }
  const params = {
    title: other.name,
    participant: other,
    appointmentReference: id,
    appointmentId: id,
    isHost: isSameId(getOrganiser(appointment), ownId),
  };
  await leaveRoom(() =>
    screen.openNext({ stackName: 'VirtualRoomStack', screenName: 'VirtualRoom', params }),
  );
}
