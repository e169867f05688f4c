import type { UnknownAction } from '@reduxjs/toolkit';

import { ErrorService } from '../../app/ErrorService';
import { failureText } from '../../app/requests/failureText';
import { tellFailure } from '../../app/requests/tellFailure';
import { getCurrentEvent, getSocietyId, isEventInstalled } from '../../app/selectors';
import type { AppState, AppThunk } from '../../app/store';
import { getDataOwner, getIsAuthenticated } from '../../auth/authState';
import {
  countUnread,
  EVENT_NEWS_FEED_LOAD,
  setSocietyNewsFeedUnreadCount,
  SOCIETY_NEWS_FEED_LOAD,
  type Announcement,
  type FeedActions,
  type FeedState,
} from './feedState';
import { newsApi } from './newsApi';
import { cacheNews, readCachedNews } from './newsCache';
import { parseFeed } from './parseFeed';

type FeedLoad = {
  actions: FeedActions;
  getPublished: (ownerId: string) => Promise<Announcement[]>;
  ownerId: string;
  showLoading: boolean;
  /** Whether the device keeps the list. */
  isKept?: (state: AppState) => boolean;
  /** The user may have opened another event meanwhile. */
  isShown?: (state: AppState) => boolean;
};

/**
 * What is meant for one member comes from another server. While that one fails, or their sign-in has
 * run out, the published news come all the same, with what the device has of the others.
 */
const fetchNews =
  (
    { getPublished, ownerId }: FeedLoad,
    readCache: () => Promise<Announcement[]>,
  ): AppThunk<Promise<Announcement[]>> =>
  async (_, getState) => {
    const asked = getIsAuthenticated(getState())
      ? newsApi.getTargetedMessages({ eventId: ownerId }).catch(() => undefined)
      : undefined;
    const [published, targeted] = await Promise.all([getPublished(ownerId), asked]);
    if (targeted) return [...targeted.map((one) => ({ ...one, isTargeted: true })), ...published];
    const isMember = getDataOwner(getState()) !== undefined;
    const known = isMember ? (await readCache()).filter(({ isTargeted }) => isTargeted) : [];
    return [...known, ...published];
  };

const always = () => true;

const loadFeed =
  (load: FeedLoad): AppThunk<Promise<Announcement[]>> =>
  async (dispatch, getState) => {
    const { actions, ownerId, showLoading, isKept = always, isShown = always } = load;
    const owner = getDataOwner(getState());
    const readCache = async () => (isKept(getState()) ? readCachedNews(ownerId) : []);
    const show = (action: UnknownAction) => isShown(getState()) && dispatch(action);
    if (showLoading) show(actions.REQUEST());
    // What is on the device can be read while the server takes its time.
    const cached = showLoading ? await readCache() : [];
    if (cached.length) show(actions.SUCCESS({ data: cached }));
    try {
      const news = await dispatch(fetchNews(load, readCache));
      // They may be meant for another user.
      if (getDataOwner(getState()) !== owner)
        return await dispatch(loadFeed({ ...load, showLoading: false }));
      // Meanwhile some may have been read.
      const data = parseFeed(news, await readCache());
      if (isKept(getState())) await cacheNews(data, ownerId);
      show(actions.SUCCESS({ data }));
      return data;
    } catch (error) {
      ErrorService.handleApiError({ error });
      const data = await readCache();
      show(actions.FAILURE({ error: failureText(error), data }));
      return data;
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
    dispatch(setSocietyNewsFeedUnreadCount({ unreadCount: countUnread(data) }));
    return data;
  };

export const loadEventNewsFeed = (eventId: string, showLoading = true) => {
  const isOpen = (state: AppState) => getCurrentEvent(state).id === eventId;
  return loadFeed({
    actions: EVENT_NEWS_FEED_LOAD,
    getPublished: newsApi.getEventNewsFeed,
    ownerId: eventId,
    showLoading,
    isKept: (state) => !!eventId && (isOpen(state) || isEventInstalled(state, eventId)),
    isShown: isOpen,
  });
};

/** Tells who pulled a list that nothing new came. An empty one says it itself. */
export const tellFailedRefresh =
  (owner: keyof FeedState): AppThunk<Promise<void>> =>
  async (_, getState) => {
    const { data, error } = getState().feed[owner];
    if (error && data.length) await tellFailure();
  };

/** One of the society's. */
export const markFeedMessageAsSeen =
  (id: string): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const societyId = getSocietyId(getState());
    const news = societyId ? await readCachedNews(societyId) : [];
    if (!societyId || !news.some(({ _id, read }) => _id === id && !read)) return;
    const data = news.map((message) => (message._id === id ? { ...message, read: true } : message));
    dispatch(setSocietyNewsFeedUnreadCount({ unreadCount: countUnread(data) }));
    dispatch(SOCIETY_NEWS_FEED_LOAD.SUCCESS({ data }));
    await cacheNews(data, societyId);
  };

/** All of the society's: its list has been opened. */
export const markAllFeedMessagesAsSeen =
  (): AppThunk<Promise<void>> => async (dispatch, getState) => {
    const societyId = getSocietyId(getState());
    if (!societyId) return;
    const news = await readCachedNews(societyId);
    dispatch(setSocietyNewsFeedUnreadCount({ unreadCount: 0 }));
    await cacheNews(
      news.map((message) => ({ ...message, read: true })),
      societyId,
    );
  };
