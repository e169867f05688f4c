import { createAction, createReducer, type ActionReducerMapBuilder } from '@reduxjs/toolkit';
import { createRequestTypes } from '../app/requestTypes';

export const actionTypes = {
  SOCIETY_NEWS_FEED_LOAD: createRequestTypes('SOCIETY_NEWS_FEED_LOAD'),
  EVENT_NEWS_FEED_LOAD: createRequestTypes('EVENT_NEWS_FEED_LOAD'),
  SET_SOCIETY_NEWS_FEED_UNREAD_COUNT: 'SET_SOCIETY_NEWS_FEED_UNREAD_COUNT',
} as const;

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
  notificationId?: number | string;
};

export type Feed = {
  data: Announcement[];
  isLoading: boolean;
  error: unknown;
  unreadCount: number;
};

export type FeedState = { society: Feed; event: Feed };

export type WithFeed = { feed: FeedState };

type Loaded = { data: Announcement[] };
type Failed = { data: Announcement[]; error: unknown };

const EMPTY: Feed = { data: [], isLoading: false, error: null, unreadCount: 0 };

function followLoads(
  builder: ActionReducerMapBuilder<FeedState>,
  types: ReturnType<typeof createRequestTypes>,
  owner: keyof FeedState,
) {
  builder
    .addCase(types.REQUEST, (state) => {
      Object.assign(state[owner], { isLoading: true, error: null });
      // The list may be another event's.
      if (owner === 'event') state.event.data = [];
    })
    .addCase(createAction<Loaded>(types.SUCCESS), (state, { payload }) => {
      Object.assign(state[owner], { isLoading: false, data: payload.data });
    })
    .addCase(createAction<Failed>(types.FAILURE), (state, { payload }) => {
      const { error, data } = payload;
      Object.assign(state[owner], { isLoading: false, error, data });
    });
}

export const feedReducer = createReducer<FeedState>({ society: EMPTY, event: EMPTY }, (builder) => {
  followLoads(builder, actionTypes.SOCIETY_NEWS_FEED_LOAD, 'society');
  followLoads(builder, actionTypes.EVENT_NEWS_FEED_LOAD, 'event');
  builder.addCase(
    createAction<{ unreadCount: number }>(actionTypes.SET_SOCIETY_NEWS_FEED_UNREAD_COUNT),
    (state, { payload }) => {
      state.society.unreadCount = payload.unreadCount;
    },
  );
});
