import type { EventClock } from '../app/dates/eventClock';
import { getEventClock } from '../app/dates/getEventClock';
import { ErrorService } from '../app/ErrorService';
import { getCurrentEvent, getSocietyEventData } from '../app/selectors';
import type { AppState, AppThunk } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { DatabaseManager } from '../content/DatabaseManager';
import type { CurrentEvent } from '../content/eventConfigurationState';
import { readEventClock } from '../content/readEventClock';
import { toEventRecord } from '../installing/opening/eventEntry';
import {
  reminderAdded,
  emptyRemindersToUpdate,
  remindedSession,
  reminderRemoved,
  REMINDERS,
  type RemindedItem,
  type Reminder,
} from '../news/centre/notificationState';
import { copyOf } from '../platform/objectDatabase/objectDatabase';
import { reminders } from '../platform/services/reminders';
import { checkIfEvaluated } from './evaluated';

/** How long before the start the one rings, and how long after the end the other. */
const TEN_MINUTES = 10 * 60_000;

/** What a reminder hands back when it is tapped. */
export type ReminderNotificationData = {
  id: string;
  event: CurrentEvent;
  timeslotId: string;
  timeslotStartDate?: string | null;
  isAppointment: boolean;
  fullData: RemindedItem;
  reminderType: Reminder['type'];
};

let lastId = 0;

/** Nine digits of the time. Two in one millisecond differ, too. */
export function getRandomId(): string {
  lastId = Math.max(Date.now(), lastId + 1);
  return String(lastId).slice(-9);
}

/** The instant at which an item's reminder is to ring. */
export const getRingTime = (item: RemindedItem, type: Reminder['type'], clock: EventClock) =>
  type === REMINDERS.EVALUATION
    ? clock.instantOf(item, 'end') + TEN_MINUTES
    : clock.instantOf(item) - TEN_MINUTES;

const isAhead = (item: RemindedItem, clock: EventClock) =>
  clock.instantOf(item) - Date.now() >= TEN_MINUTES;

const getReminders = ({ notification }: AppState, itemId: string, type?: Reminder['type']) =>
  notification.reminders.filter(
    (reminder) => reminder.timeslotId === itemId && (!type || reminder.type === type),
  );

function getEventRecord(state: AppState, eventId: string): CurrentEvent {
  const current = getCurrentEvent(state);
  if (current.id === eventId) return current;
  return toEventRecord({ ...getSocietyEventData(state, eventId), id: eventId });
}

const eventOf = (item: RemindedItem, state: AppState) => item.event || getCurrentEvent(state).id;

type Ring = { type: Reminder['type']; text: string; time: number };

/** Answers the notification's id. */
const schedule =
  (item: RemindedItem, { type, text, time }: Ring): AppThunk<string> =>
  (dispatch, getState) => {
    const id = getRandomId();
    const eventId = eventOf(item, getState());
    const isAppointment = item.kind === 'Appointment';
    const fullData = copyOf(isAppointment ? item : remindedSession(item)) as RemindedItem;
    const data: ReminderNotificationData = {
      id,
      event: getEventRecord(getState(), eventId),
      timeslotId: item.id,
      timeslotStartDate: item.start,
      isAppointment,
      fullData,
      reminderType: type,
    };
    reminders.schedule({ id, text, date: new Date(time), data });
    dispatch(reminderAdded({ timeslotId: item.id, eventId, fullData, id, type }));
    return id;
  };

const quoted = ({ name, title }: RemindedItem) => `"${name || title || ''}"`;

async function wantsEvaluation(item: RemindedItem, eventId: string): Promise<boolean> {
  if (item.kind === 'Appointment') return false;
  const database = await DatabaseManager.getInstanceByEventId(eventId);
  const { type } = database.object('Timeslot', item.id) ?? {};
  const sections = (type && database.object('Type', type)?.sections) || [];
  const form = sections.find(({ kind }) => kind === 'evaluations');
  return !!form?.query?.setReminder && !(await checkIfEvaluated(item.id));
}

const scheduleEvaluation = (item: RemindedItem, time: number) => {
  const text = `${translate('evaluationNotificationMessage')} ${quoted(item)}`;
  return schedule(item, { type: REMINDERS.EVALUATION, text, time });
};

const addEvaluation =
  (item: RemindedItem, clock: EventClock, startId: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    try {
      const time = getRingTime(item, REMINDERS.EVALUATION, clock);
      if (isNaN(time) || !(await wantsEvaluation(item, eventOf(item, getState())))) return;
      // Meanwhile the session may have been given up, or saved again.
      if (!getReminders(getState(), item.id).some(({ id }) => id === startId)) return;
      dispatch(scheduleEvaluation(item, time));
    } catch (error) {
      ErrorService.handleDBError({ error, context: 'add reminder' });
    }
  };

/** What was scheduled by the item's old times rings no more. Answers whether it was to be evaluated. */
const takeBack =
  ({ id: itemId }: RemindedItem): AppThunk<boolean> =>
  (dispatch, getState) => {
    const old = getReminders(getState(), itemId);
    for (const { id } of old) {
      reminders.cancel(id);
      dispatch(reminderRemoved({ id }));
    }
    return old.some(({ type }) => type === REMINDERS.EVALUATION);
  };

/**
 * Rings before a saved session or a meeting begins, and after one that wants to be evaluated. With
 * `replace` its times may have changed, or it has none any more. The clock is the open event's when
 * missing.
 */
export const addReminder =
  (item: RemindedItem, replace = false, clock?: EventClock): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const itsClock = clock ?? getEventClock(getState());
    const isEvaluated = replace && dispatch(takeBack(item));
    if (!isAhead(item, itsClock)) {
      // It begins too soon to ring, and will be evaluated all the same.
      const time = getRingTime(item, REMINDERS.EVALUATION, itsClock);
      if (isEvaluated && time > Date.now()) dispatch(scheduleEvaluation(item, time));
      return;
    }
    if (getReminders(getState(), item.id).length) return;
    const time = getRingTime(item, REMINDERS.TIMESLOT, itsClock);
    const text = `${quoted(item)} ${translate('timeslotNotificationMessage')}`;
    const id = dispatch(schedule(item, { type: REMINDERS.TIMESLOT, text, time }));
    await dispatch(addEvaluation(item, itsClock, id));
  };

/**
 * Who gives up a session that is about to begin, or has begun, may have been there: its evaluation
 * still rings. With a `type` its reminder is done with, whenever the session is.
 */
export const removeReminder =
  (item: RemindedItem, type?: Reminder['type'], clock?: EventClock): AppThunk =>
  (dispatch, getState) => {
    const isOver = !!type || isAhead(item, clock ?? getEventClock(getState()));
    for (const { id } of getReminders(getState(), item.id, type)) {
      if (isOver) reminders.cancel(id);
      dispatch(reminderRemoved({ id }));
    }
  };

/** Of an event that is no longer on the device. */
export const removeReminders =
  (eventId: string): AppThunk =>
  (dispatch, getState) => {
    for (const reminder of getState().notification.reminders) {
      if (reminder.eventId !== eventId) continue;
      reminders.cancel(reminder.id);
      dispatch(reminderRemoved({ id: reminder.id }));
    }
  };

/** The next one to sign in must not hear of them. */
export const removeAllReminders = (): AppThunk => (dispatch, getState) => {
  reminders.cancelAll();
  for (const { id } of getState().notification.reminders) dispatch(reminderRemoved({ id }));
};

async function readClocks(items: RemindedItem[], state: AppState) {
  const eventIds = new Set(items.map((item) => eventOf(item, state)));
  const read = async (id: string) =>
    [id, await readEventClock(id, state).catch(() => undefined)] as const;
  return new Map(await Promise.all([...eventIds].map(read)));
}

/** Sets the reminders of saved sessions anew that an update has changed. */
export const updateReminders = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const { remindersToUpdate: queued } = getState().notification;
  if (!queued.length) return;
  const clocks = await readClocks(queued, getState());
  // Another update has come meanwhile.
  if (queued !== getState().notification.remindersToUpdate) return dispatch(updateReminders());
  dispatch(emptyRemindersToUpdate());
  const scheduled = queued.map((item) => {
    const clock = clocks.get(eventOf(item, getState()));
    return clock && dispatch(addReminder(item, true, clock));
  });
  await Promise.all(scheduled);
};
