/*
 * Fills the notification centre and sets the mark on its bell. Both loads join the backend's
 * answer with the saved sessions that start within ten minutes, which are looked up in the events'
 * databases. Each load goes through runRequest with its own set of request actions, which the
 * reducer in notificationState turns into state. forSameUser wraps both questions, so an answer
 * that outlives its user is rejected before it can be stored.
 */
import { runRequest } from '../../app/requests/runRequest';
import { failureTeller } from '../../app/requests/tellFailure';
import { getCurrentEvent, getInstalledEventIds, getIsEventLevel } from '../../app/selectors';
import { store, type AppState, type AppThunk } from '../../app/store';
import { getIsAuthenticated, getLoggedUserId } from '../../auth/authState';
import { DatabaseManager } from '../../content/DatabaseManager';
import { readEventClock } from '../../content/readEventClock';
import type { Timeslot } from '../../content/schemas';
import { notificationsApi } from './notificationsApi';
import {
  GET_HAS_UNREAD_NOTIFICATIONS,
  getHasNotificationsFailed,
  getNotificationsSelector,
  LOAD_NOTIFICATIONS,
  NOTIFICATION_TYPE,
  setHasUnreadNotifications,
  type NotificationEntry,
} from './notificationState';

const TEN_MINUTES = 10 * 60_000;

/** By the clock of the event. */
async function findDueIn(eventId: string): Promise<Timeslot[]> {
  // The clock is awaited before `now` is taken, so the time spent waiting for it does not shift
  // the ten minutes.
  const clock = await readEventClock(eventId, store.getState());
  const now = Date.now();
  const isDue = (session: Timeslot) => {
    const wait = clock.instantOf(session) - now;
    // A session that starts at this very moment is already out. At 09:00 one that starts at 09:10
    // has a wait of 600,000 ms and is just in; one at 09:11 has 660,000 and is not.
    return wait > 0 && wait <= TEN_MINUTES;
  };
  const database = await DatabaseManager.getInstanceByEventId(eventId, 'Timeslot');
  return database.objects('Timeslot', { isFavorite: true }, isDue);
}

/** An event that can't be read, which has been reported, keeps back nothing else. */
export async function getSavedTimeslotsStartingWithin10Minutes(
  eventIds: readonly string[],
): Promise<Timeslot[]> {
  // The catch belongs to each event's own promise. A single one around Promise.all would lose the
  // sessions of all events as soon as one failed.
  const found = await Promise.all(eventIds.map((id) => findDueIn(id).catch(() => [])));
  return found.flat();
}

/**
 * With an event open only its own sessions count, otherwise those of every installed event.
 */
const findDueSessions = (state: AppState) =>
  getSavedTimeslotsStartingWithin10Minutes(
    getIsEventLevel(state) ? [getCurrentEvent(state).id] : getInstalledEventIds(state),
  );

/**
 * Such an entry has no id, as the backend does not know it. Its updatedAt is the moment of
 * loading, which sorts it among the newest, and params.timeslotId is what openReminded searches
 * for.
 */
const toEntry = ({ id, name }: Timeslot): NotificationEntry => ({
  type: NOTIFICATION_TYPE.REMINDER,
  title: `Session ${name} starts in 10 minutes`,
  updatedAt: new Date().toISOString(),
  params: { timeslotId: id },
});

async function readCentre(state: AppState): Promise<NotificationEntry[]> {
  const entries = await notificationsApi.getAllNotifications();
  // The page of a hotel's network, say.
  if (!Array.isArray(entries)) throw new Error('The notifications are not a list.');
  // Reached only with a usable list. A failed call rejects the whole load, whereas an unreadable
  // event merely adds no sessions.
  const sessions = await findDueSessions(state);
  return [...entries, ...sessions.map(toEntry)];
}

async function countUnread(state: AppState): Promise<boolean> {
  const [{ total, chat }, sessions] = await Promise.all([
    notificationsApi.getHasUnreadNotifications(),
    findDueSessions(state),
  ]);
  // Unread chat messages don't light the bell. A total of 3 with 3 in chats leaves 0, so only a
  // due session could set the mark; a total of 4 with 3 in chats sets it.
  return total - chat > 0 || sessions.length > 0;
}

/** An answer that comes after the sign-out is nobody's. */
const forSameUser =
  <Answer>(ask: (state: AppState) => Promise<Answer>): AppThunk<Promise<Answer>> =>
  async (_, getState) => {
    // Taken before the question goes out, since by the time of the answer the state may belong to
    // somebody else. The comparison also catches another user who has signed in meanwhile.
    const userId = getLoggedUserId(getState());
    const answer = await ask(getState());
    if (getLoggedUserId(getState()) !== userId) throw new Error('The user has signed out.');
    return answer;
  };

/** Loads what the bell leads to. */
export const loadNotifications = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  // Signed out, nothing is dispatched, so the list and its loading flag stay as they are.
  if (!getIsAuthenticated(getState())) return;
  const load = async () => ({ notifications: await dispatch(forSameUser(readCentre)) });
  await dispatch(runRequest(LOAD_NOTIFICATIONS, load));
};

/** For who asks for them, and is told that older ones stay. An empty list says it itself. */
export const refreshNotifications = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  const tellFailure = failureTeller();
  await dispatch(loadNotifications());
  // How the load ended is read from the state: a success clears the stored error, and a failure
  // sets it but keeps the old entries. That is why a filled list with an error means old entries.
  const isOld = getHasNotificationsFailed(getState());
  if (isOld && getNotificationsSelector(getState()).length) await tellFailure();
};

/** Loads the mark on the bell. */
export const loadHasUnreadNotifications =
  (): AppThunk<Promise<void>> => async (dispatch, getState) => {
    if (!getIsAuthenticated(getState())) return;
    const load = async () => ({
      hasUnreadNotifications: await dispatch(forSameUser(countUnread)),
    });
    await dispatch(runRequest(GET_HAS_UNREAD_NOTIFICATIONS, load));
  };

/** Something has come that the user has not looked at. */
export const markUnread = (): AppThunk => (dispatch, getState) => {
  // Sets the mark without asking the backend. The next successful load, of the entries or of the
  // mark, overwrites it.
  if (getIsAuthenticated(getState())) dispatch(setHasUnreadNotifications({ hasUnread: true }));
};
