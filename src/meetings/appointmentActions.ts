import { ErrorService } from '../app/ErrorService';
import { featureCalls } from '../app/featureCalls';
import { getCurrentEvent } from '../app/selectors';
import { store, type AppThunk } from '../app/store';
import { getCurrentUser, getIsAuthenticated } from '../auth/authState';
import { rememberMember } from '../auth/awaitedAnswers';
import { DatabaseManager } from '../content/DatabaseManager';
import { notificationsApi } from '../news/centre/notificationsApi';
import { changedHere } from '../personal/personalState';
import { copyOf } from '../platform/objectDatabase/objectDatabase';
import { removeItemFromCalendar } from '../reminders/deviceCalendar';
import { removeReminder } from '../reminders/reminderActions';
import { asAnswered, sendChatNotification } from './appointmentNotices';
import { openDatabaseOf, type Appointment } from './appointments';
import { appointmentsApi } from './appointmentsApi';
import { noteAnswer } from './invitations';
import { removeSyncedAppointment, storeAcceptedAppointment } from './storeSyncedAppointment';

type Id = number | string;

type Stored = ReturnType<typeof copyOf<Appointment>>;

/** Soft delete: it stays on the device, unseen, until a sync has told the backend. */
async function markToBeDeleted(id: string): Promise<Stored | undefined> {
  const database = await DatabaseManager.getInstance();
  const appointment = database.object('Appointment', id);
  if (!appointment) return undefined;
  const deleted = copyOf(appointment);
  const now = new Date();
  const times = { timestamp: now.toISOString(), lastUpdate: now.getTime() };
  if (appointment.event) store.dispatch(changedHere({ eventId: appointment.event }));
  database.write(() => database.create('Appointment', { id, deleted: true, ...times }));
  await database.saved();
  store.dispatch(removeReminder(deleted));
  removeItemFromCalendar(deleted).catch(() => undefined);
  return deleted;
}

/** Nobody should wait at the place because the network was gone. */
function tellGuest(deleted?: Stored): void {
  const { id: ownId } = getCurrentUser(store.getState());
  if (!ownId || !deleted?.pravikId || !deleted.buddyId) return;
  store.dispatch(sendChatNotification(deleted.buddyId, asAnswered(deleted, ownId), 'deleted'));
}

type Deleted = { id: string; pravikId?: Id | null };

/** Calls off a meeting of the member's own. Done when it has gone from the screens. */
export const deleteAppointment =
  (appointment: Deleted): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const deleted = await markToBeDeleted(appointment.id);
    if (getIsAuthenticated(getState())) void dispatch(tellDeletion(appointment, deleted));
    else tellGuest(deleted);
  };

/** Nobody waits for a slow server. What fails here the next personal sync makes up for. */
const tellDeletion =
  ({ id, pravikId }: Deleted, deleted?: Stored): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const event = getCurrentEvent(getState());
    const isSameMember = rememberMember();
    // Not before: with the notice the guest's app asks the backend what has become of the meeting.
    const tell = () => void (isSameMember() && tellGuest(deleted));
    try {
      if (pravikId) await appointmentsApi.cancelAppointment({ id }).finally(tell);
      if (pravikId) await forgetInvitation(pravikId);
    } catch (error) {
      ErrorService.handleApiError({ error, context: 'delete appointment' });
    }
    await featureCalls.syncEverything({ event, silentMode: true });
  };

/** In the guest's notification centre. */
async function forgetInvitation(pravikId: Id): Promise<void> {
  const appointment = await appointmentsApi.getAppointmentById({ appointmentId: pravikId });
  const guest = appointment.members?.[0]?.id;
  if (!guest) return;
  const params = { appointmentId: appointment.id };
  await notificationsApi.removeNotificationsByType({ userId: guest, type: 'appointment', params });
}

type Invitation = { pravikId?: Id | null };

/**
 * Who set it up, and when it is, the backend says: the caller may know it from a chat message, which
 * anybody can write.
 */
const findInvitation = ({ pravikId }: Invitation) =>
  appointmentsApi.getAppointmentById({ appointmentId: pravikId ?? '', hideAlert: false });

export const acceptAppointment =
  (invitation: Invitation): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isWanted = rememberMember();
    const appointment = await findInvitation(invitation);
    const { id: pravikId, ownerId: eventId, UserId } = appointment;
    await appointmentsApi.acceptAppointment({ pravikId, eventId });
    noteAnswer();
    const database = await openDatabaseOf(eventId);
    const ownId = getCurrentUser(getState()).id;
    // Whoever has left meanwhile finds it at their next sign-in, and nobody else does.
    if (database && isWanted()) storeAcceptedAppointment(database, appointment, ownId);
    if (isWanted()) dispatch(sendChatNotification(UserId, appointment, 'accepted'));
  };

export const declineAppointment =
  (invitation: Invitation): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const isWanted = rememberMember();
    const appointment = await findInvitation(invitation);
    const { id: pravikId, ownerId: eventId, UserId, reference } = appointment;
    await appointmentsApi.declineAppointment({ pravikId, eventId });
    noteAnswer();
    const database = await openDatabaseOf(eventId);
    if (database) removeSyncedAppointment(database, reference);
    if (isWanted()) dispatch(sendChatNotification(UserId, appointment, 'declined'));
  };
