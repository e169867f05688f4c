import { AnalyticsService } from '../app/analytics/AnalyticsService';
import { readInstant } from '../app/dates/eventClock';
import { ErrorService } from '../app/ErrorService';
import { featureCalls } from '../app/featureCalls';
import { getCurrentEvent } from '../app/selectors';
import { isRefusal } from '../app/requests/httpClient';
import type { AppThunk } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { setSnackbarMessage } from '../app/uiState';
import { getCurrentUser, getIsAuthenticated } from '../auth/authState';
import { DatabaseManager } from '../content/DatabaseManager';
import type { EventDatabase } from '../content/schemas';
import { rememberMember } from '../auth/awaitedAnswers';
import { GAMIFICATION } from '../gamification/achievementTypes';
import { trackAchievementUser } from '../gamification/gamificationActions';
import { virtualApi } from '../live/virtualApi';
import { changedHere } from '../personal/personalState';
import { showAlert } from '../platform/dialogs/dialog';
import { copyOf } from '../platform/objectDatabase/objectDatabase';
import { followInCalendar, saveItemToCalendar } from '../reminders/deviceCalendar';
import { askForAlarms } from '../reminders/askForAlarms';
import { removeReminder, addReminder } from '../reminders/reminderActions';
import { showResendInvitationAlert, showSaveToCalendarAlert } from './appointmentDialogs';
import { asAnswered, sendChatNotification } from './appointmentNotices';
import { updateAppointment, type Appointment } from './appointments';
import { appointmentsApi, type PravikAppointment } from './appointmentsApi';
import {
  convertRealmAppointmentToPravik,
  getAppointmentTypeId,
  hasUnsentChange,
  type LateSave,
} from './appointmentsToSync';

/** What the member has written into the form. Times are true instants. */
export type AppointmentRecord = {
  id: string;
  title: string;
  start: string;
  end: string;
  location: string;
  description: string;
  isVirtual: boolean;
  /** The other one's user id; null without anybody. */
  buddyId: string | null;
};

type Stored = ReturnType<typeof copyOf<Appointment>>;
type Change = { database: EventDatabase; before: Stored | null; stored: Stored };
type RoomChange = Omit<Change, 'before'> & {
  before: Pick<Stored, 'isVirtual' | 'buddyId'> | null;
};

async function store(record: AppointmentRecord, eventId: string): Promise<Change> {
  const database = await DatabaseManager.getInstance();
  // Nobody would ever hear of an invitation that the backend can't take.
  if (record.buddyId) getAppointmentTypeId(database);
  const known = database.object('Appointment', record.id);
  const before = known && copyOf(known);
  const now = new Date();
  const changed = {
    ...record,
    ...(!before && { kind: 'Appointment', event: eventId }),
    timestamp: now.toISOString(),
    lastUpdate: now.getTime(),
    deleted: false,
    // The personal sync leaves out what is accepted, and would never send the change.
    accepted: false,
  };
  database.write(() => database.create('Appointment', changed));
  await database.saved();
  return { database, before, stored: copyOf(database.object('Appointment', record.id)!) };
}

/** Ids of meetings that the backend is being told of. */
const underWay = new Set<string>();

/**
 * The meeting stands without its room: the next personal sync sends it again, and sees to that, unless
 * the backend refuses the room.
 */
function leaveRoomToSync({ database, stored }: Omit<Change, 'before'>, error: unknown): void {
  ErrorService.handleApiError({ error, context: 'virtual room of an appointment' });
  if (isRefusal(error)) return;
  underWay.delete(stored.id);
  updateAppointment(database, stored.id, { sentTimestamp: null });
}

const openRoom =
  (change: RoomChange, { id, ownerId }: PravikAppointment): AppThunk<Promise<void>> =>
  async (_, getState) => {
    const { before, stored } = change;
    if (!stored.isVirtual) return;
    const { id: userId, email, firstName, lastName } = getCurrentUser(getState());
    const isNewRoom = !before?.isVirtual;
    const isNewGuest = !!stored.buddyId && (isNewRoom || before?.buddyId !== stored.buddyId);
    try {
      if (isNewRoom)
        await virtualApi.createVirtualSession({ title: stored.title, appointmentId: id });
      if (!isNewGuest) return;
      await virtualApi.addVirtualEventUsers({
        appointmentId: id,
        participantId: stored.buddyId!,
        currentUser: { id: userId!, email, firstName, lastName },
        eventId: ownerId,
      });
    } catch (error) {
      leaveRoomToSync(change, error);
    }
  };

/** Nobody here knows any more how the meeting was when the backend last heard of it: the room does. */
const mendRoom =
  (change: Omit<Change, 'before'>, answer: PravikAppointment): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const { stored } = change;
    if (!stored.isVirtual) return;
    try {
      const users = await virtualApi.getMeetingUsers(stored.id);
      const isLetIn = users?.some(({ UserId }) => String(UserId) === stored.buddyId);
      const before = users && { isVirtual: true, buddyId: isLetIn ? stored.buddyId : null };
      await dispatch(openRoom({ ...change, before }, answer));
    } catch (error) {
      leaveRoomToSync(change, error);
    }
  };

/** Who is no longer invited hears of it, too. */
const tellGuests =
  ({ before, stored }: Change, answer: PravikAppointment): AppThunk<Promise<void>> =>
  async (dispatch) => {
    const isSameGuest = before?.buddyId === stored.buddyId;
    if (before?.buddyId && !isSameGuest)
      dispatch(sendChatNotification(before.buddyId, answer, 'deleted'));
    if (!stored.buddyId || (isSameGuest && !(await showResendInvitationAlert()))) return;
    const guest = answer.member?.UserId ?? stored.buddyId;
    dispatch(sendChatNotification(guest, answer, isSameGuest ? 'updated' : 'scheduled'));
  };

/** What follows once the backend knows the meeting. Nobody else on this device speaks for its member. */
const finishSave =
  (
    change: Change,
    appointment: PravikAppointment,
    isWanted: () => boolean,
  ): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (!isWanted()) return;
    await dispatch(openRoom(change, appointment));
    if (isWanted()) await dispatch(tellGuests(change, appointment));
  };

/**
 * For meetings that a sync has brought to the backend, as after a lost network: the guests of new ones
 * hear of them now, and rooms open that are missing, or let in who is invited since.
 */
export const finishLateSaves =
  (database: EventDatabase, saved: LateSave[]): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const isWanted = rememberMember();
    for (const { id, isNew } of saved) {
      const found = database.object('Appointment', id);
      if (!found || found.deleted || underWay.has(id) || readInstant(found.end) < Date.now())
        continue;
      const stored = copyOf(found);
      const answer = asAnswered(stored, getCurrentUser(getState()).id!);
      if (isNew) await dispatch(finishSave({ database, before: null, stored }, answer, isWanted));
      else if (isWanted()) await dispatch(mendRoom({ database, stored }, answer));
    }
  };

/** What fails here the next personal sync makes up for. */
const tellBackend =
  (change: Change): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { database, before, stored } = change;
    const event = getCurrentEvent(getState());
    const isWanted = rememberMember();
    const sync = () => void featureCalls.syncEverything({ event, skipRealmUpdate: true });
    underWay.add(stored.id);
    try {
      const typeId = getAppointmentTypeId(database);
      const form = { ...convertRealmAppointmentToPravik(stored), typeId };
      const appointment = before ? form : { ...form, eventTitle: event.name };
      const answer = await appointmentsApi.saveAppointment({ appointment });
      const known = { pravikId: String(answer.id), sentTimestamp: stored.timestamp };
      updateAppointment(database, stored.id, known);
      await dispatch(finishSave(change, answer, isWanted));
      const isRoomMissing = !underWay.has(stored.id);
      if (isRoomMissing) sync();
    } catch (error) {
      ErrorService.handleApiError({ error, context: 'save appointment' });
      underWay.delete(stored.id);
      // Known there from before, or from a sync that was faster than this failure.
      const found = database.object('Appointment', stored.id);
      const pravikId = found?.pravikId;
      // The sync that sends the change sees to its room.
      const isSent = !!found && !hasUnsentChange(found);
      sync();
      const ownId = getCurrentUser(getState()).id!;
      if (pravikId) {
        const known = asAnswered({ ...stored, pravikId }, ownId);
        if (isSent) await dispatch(finishSave(change, known, isWanted));
        else if (isWanted()) await dispatch(tellGuests(change, known));
      }
    }
    underWay.delete(stored.id);
  };

const offerCalendar =
  ({ database, before, stored }: Change): AppThunk<Promise<void>> =>
  async (dispatch) => {
    if (stored.calendarEventId) return followInCalendar(stored);
    const isAhead = readInstant(stored.start) > Date.now();
    if (!isAhead || !(await showSaveToCalendarAlert())) return;
    try {
      const calendarEventId = await saveItemToCalendar(stored);
      if (!calendarEventId) return;
      updateAppointment(database, stored.id, { calendarEventId });
      if (!before) dispatch(setSnackbarMessage(translate('calendar_added')));
    } catch (error) {
      showAlert('', (error as Error).message);
    }
  };

/**
 * Keeps what the member has planned, on the device first. Fails only when that does not take it;
 * the questions that follow are answered when it ends.
 */
export const saveAppointment =
  (record: AppointmentRecord): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const state = getState();
    const eventId = getCurrentEvent(state).id;
    dispatch(changedHere({ eventId }));
    const change = await store(record, eventId);
    const { before, stored } = change;
    if (before) dispatch(removeReminder(before));
    void dispatch(addReminder(stored, true));
    void askForAlarms();
    if (getIsAuthenticated(getState())) await dispatch(tellBackend(change));
    await dispatch(offerCalendar(change));
    if (before) return;
    const value = JSON.stringify(convertRealmAppointmentToPravik(stored));
    void AnalyticsService.addSample('appointment', stored.id, { value });
    void dispatch(trackAchievementUser(GAMIFICATION.types.APPOINTMENT, stored.id, state));
  };
