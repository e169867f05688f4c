import { runRequest } from '../app/requests/runRequest';
import { isNow } from '../app/dates/dates';
import { getCurrentEvent, getInstalledEventIds, getIsEventLevel } from '../app/selectors';
import type { AppState, AppThunk } from '../app/store';
import { getIsAuthenticated } from '../auth/authState';
import { DatabaseManager } from '../content/DatabaseManager';
import type { Timeslot } from '../content/schemas';
import { notificationsApi } from './notificationsApi';
import { GET_HAS_UNREAD_NOTIFICATIONS } from './notificationState';

const TEN_MINUTES = 600;

const isDue = ({ start, end }: Timeslot) => isNow(start, end) || isNow(start, end, TEN_MINUTES);

/** Saved sessions that start within ten minutes or are under way. */
export async function getSavedTimeslotsStartingWithin10Minutes(eventIds: string[]) {
  const found: Timeslot[] = [];
  for (const eventId of eventIds) {
    const database = await DatabaseManager.getInstanceByEventId(eventId);
    found.push(...database.objects('Timeslot', { isFavorite: true }, isDue));
  }
  return found;
}

const eventsToLookAt = (state: AppState) =>
  getIsEventLevel(state) ? [getCurrentEvent(state).id] : getInstalledEventIds(state);

async function countUnread(eventIds: string[]) {
  const [{ total, chat }, sessions] = await Promise.all([
    notificationsApi.getHasUnreadNotifications(),
    getSavedTimeslotsStartingWithin10Minutes(eventIds),
  ]);
  return { hasUnreadNotifications: total - chat > 0 || sessions.length > 0 };
}

/** Loads the mark on the bell. */
export const getHasUnreadNotifications =
  (): AppThunk<Promise<void>> => async (dispatch, getState) => {
    if (!getIsAuthenticated(getState())) return;
    const load = () => countUnread(eventsToLookAt(getState()));
    await dispatch(runRequest(GET_HAS_UNREAD_NOTIFICATIONS, load));
  };
