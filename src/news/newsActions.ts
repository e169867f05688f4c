import { ErrorService } from '../app/ErrorService';
import { failureText } from '../app/requests/failureText';
import { getCurrentEvent } from '../app/selectors';
import type { AppState, AppThunk } from '../app/store';
import { getIsAuthenticated } from '../auth/authState';
import { DatabaseManager } from '../content/DatabaseManager';
import {
  EVENT_NEWS_FEED_LOAD,
  setSocietyNewsFeedUnreadCount,
  SOCIETY_NEWS_FEED_LOAD,
  type Announcement,
  type FeedActions,
} from './feedState';
import { newsApi } from './newsApi';
import { parseFeed } from './parseFeed';

type FeedLoad = {
  actions: FeedActions;
  getPublished: (ownerId: string) => Promise<Announcement[]>;
  ownerId: string;
  showLoading: boolean;
  /** The user may have opened another event meanwhile. */
  isStillOpen?: (state: AppState) => boolean;
};

/** The list as it was loaded last, from the open event's database or the society's. */
export async function getRealmFeedData(ownerId: string): Promise<Announcement[]> {
  const cached = (await DatabaseManager.getInstance('Feed')).object('Feed', ownerId);
  return cached?.data ? JSON.parse(cached.data) : [];
}

export async function saveFeed(data: Announcement[], ownerId: string): Promise<void> {
  const database = await DatabaseManager.getInstance();
  const record = { relatedId: ownerId, data: JSON.stringify(data) };
  database.write(() => database.create('Feed', record));
}

const loadFeed =
  (load: FeedLoad): AppThunk<Promise<Announcement[]>> =>
  async (dispatch, getState) => {
    const { actions, getPublished, ownerId, showLoading, isStillOpen = () => true } = load;
    const isSignedIn = getIsAuthenticated(getState());
    if (showLoading) dispatch(actions.REQUEST());
    // A cache that cannot be read counts as empty.
    const cached = await getRealmFeedData(ownerId).catch(() => []);
    // What is on the device can be read while the server takes its time.
    if (showLoading && cached.length) dispatch(actions.SUCCESS({ data: cached }));
    try {
      const published = await getPublished(ownerId);
      const targeted = isSignedIn ? await newsApi.getTargetedMessages({ eventId: ownerId }) : [];
      const data = parseFeed([...targeted, ...published], cached);
      if (!isStillOpen(getState())) return data;
      await saveFeed(data, ownerId);
      dispatch(actions.SUCCESS({ data }));
      return data;
    } catch (error) {
      ErrorService.handleApiError({ error });
      if (isStillOpen(getState()))
        dispatch(actions.FAILURE({ error: failureText(error), data: cached }));
      return cached;
    }
  };

export const loadSocietyNewsFeed =
  (societyId: string, showLoading = true): AppThunk<Promise<Announcement[]>> =>
  async (dispatch) => {
    const data = await dispatch(
      loadFeed({
        actions: SOCIETY_NEWS_FEED_LOAD,
        getPublished: newsApi.getSocietyNewsFeed,
        ownerId: societyId,
        showLoading,
      }),
    );
    const unreadCount = data.filter(({ read }) => !read).length;
    dispatch(setSocietyNewsFeedUnreadCount({ unreadCount }));
    return data;
  };

export const loadEventNewsFeed = (eventId: string, showLoading = true) =>
  loadFeed({
    actions: EVENT_NEWS_FEED_LOAD,
    getPublished: newsApi.getEventNewsFeed,
    ownerId: eventId,
    showLoading,
    isStillOpen: (state) => getCurrentEvent(state).id === eventId,
  });
