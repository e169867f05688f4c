import { createAction, createReducer, type ActionReducerMapBuilder } from '@reduxjs/toolkit';
import { createRequestActions } from '../../app/requests/requestActions';
import { loggedOut } from '../../auth/authState';
import { updateFinished } from '../../content/eventConfigurationState';

/** One news message as the configurator sends it. */
export type Announcement = {
  _id: string;
  subject: string;
  /** HTML */
  body: string;
  date: string;
  mediaImage?: string;
  mediaVideoRaw?: string;
  mediaVideoEmbed?: string;
  pinned?: boolean;
  expired?: boolean;
  deleted?: boolean;
  event?: string;
  /** Known to this device only. */
  read?: boolean;
  /** Meant for the signed-in user alone. */
  isTargeted?: boolean;
  notificationId?: number | string;
};

export type Feed = {
  data: Announcement[];
  isLoading: boolean;
  error: unknown;
  unreadCount: number;
};

export type FeedState = { society: Feed; event: Feed };

type Loaded = { data: Announcement[] };

const createFeedActions = (name: string) => createRequestActions<Loaded, void, Loaded>(name);
export type FeedActions = ReturnType<typeof createFeedActions>;

export const SOCIETY_NEWS_FEED_LOAD = createFeedActions('SOCIETY_NEWS_FEED_LOAD');
export const EVENT_NEWS_FEED_LOAD = createFeedActions('EVENT_NEWS_FEED_LOAD');
export const setSocietyNewsFeedUnreadCount = createAction<{ unreadCount: number }>(
  'SET_SOCIETY_NEWS_FEED_UNREAD_COUNT',
);

export const countUnread = (news: Announcement[]) => news.filter(({ read }) => !read).length;

const EMPTY: Feed = { data: [], isLoading: false, error: null, unreadCount: 0 };

/**
 * The messages lie in their owner's database. Some hold pictures as text: with these the device's small
 * store would take none of the state any more.
 */
export const withoutNews = ({ society }: FeedState): FeedState => ({
  society: { ...EMPTY, unreadCount: society.unreadCount },
  event: EMPTY,
});

function followLoads(
  builder: ActionReducerMapBuilder<FeedState>,
  actions: FeedActions,
  owner: keyof FeedState,
) {
  builder
    .addCase(actions.REQUEST, (state) => {
      Object.assign(state[owner], { isLoading: true, error: null });
    })
    .addCase(actions.SUCCESS, (state, { payload }) => {
      Object.assign(state[owner], { isLoading: false, error: null, data: payload.data });
    })
    .addCase(actions.FAILURE, (state, { payload }) => {
      const { error, data } = payload;
      Object.assign(state[owner], { isLoading: false, error, data });
    });
}

export const feedReducer = createReducer<FeedState>({ society: EMPTY, event: EMPTY }, (builder) => {
  followLoads(builder, SOCIETY_NEWS_FEED_LOAD, 'society');
  followLoads(builder, EVENT_NEWS_FEED_LOAD, 'event');
  // An event opens with what is known of its news; without any, its screen waits for them.
  builder.addCase(updateFinished, (state, { payload: { news = [] } }) => {
    state.event = { ...EMPTY, data: news, isLoading: !news.length };
  });
  builder.addCase(setSocietyNewsFeedUnreadCount, (state, { payload }) => {
    state.society.unreadCount = payload.unreadCount;
  });
  builder.addCase(loggedOut, ({ society, event }) => {
    for (const feed of [society, event])
      feed.data = feed.data.filter(({ isTargeted }) => !isTargeted);
    society.unreadCount = countUnread(society.data);
  });
});
