import { createAction, createReducer } from '@reduxjs/toolkit';

import type { SocialPost } from './wallRecords';

/** A post, or a comment on one, on its way to the wall. */
export type WallEntry = {
  /** The same at each try: the wall takes nothing twice. */
  unique: string;
  eventId: string;
  /** What a comment is about. */
  post?: Pick<SocialPost, 'id' | 'actor' | 'object'>;
  message: string;
  image: string | null;
  /** Ids of what stood there before it was sent. */
  seen: (number | string)[];
  /** The member has been told that it was not sent. */
  hasFailed?: boolean;
};

export type WallDraftsState = {
  /** What stands in the fields for posts and comments. */
  texts: Record<string, string>;
  entries: WallEntry[];
};

export type WithWallDrafts = { wallDrafts: WallDraftsState };

/** Of the field for a new post, or for comments on one. */
export const getFieldKey = (eventId: string, post?: Pick<SocialPost, 'object'>) =>
  post ? `${eventId}/${post.object}` : eventId;

/** Of the field for a new post, or for changes to one. */
export const getEditorKey = (eventId: string, post?: Pick<SocialPost, 'object'>) =>
  post ? `${eventId}/${post.object}/changes` : eventId;

export const fieldOf = ({ eventId, post }: WallEntry) => getFieldKey(eventId, post);

export const wallTextChanged = createAction<{ key: string; text: string }>('WALL_TEXT_CHANGED');
export const entrySent = createAction<WallEntry>('WALL_ENTRY_SENT');
export const entryArrived = createAction<WallEntry>('WALL_ENTRY_ARRIVED');
/** It will not be tried again; its words stay in their field. */
export const entryGivenUp = createAction<WallEntry>('WALL_ENTRY_GIVEN_UP');
export const entryFailed = createAction<WallEntry>('WALL_ENTRY_FAILED');

const initialState: WallDraftsState = { texts: {}, entries: [] };

const without = (entries: WallEntry[], { unique }: WallEntry) =>
  entries.filter((entry) => entry.unique !== unique);

export const wallDraftsReducer = createReducer(initialState, (builder) =>
  builder
    .addCase(wallTextChanged, ({ texts }, { payload: { key, text } }) => {
      if (text) texts[key] = text;
      else delete texts[key];
    })
    .addCase(entrySent, (state, { payload: entry }) => {
      // Of what has failed only the last is tried again.
      const isGivenUp = (one: WallEntry) => one.hasFailed && fieldOf(one) === fieldOf(entry);
      const others = without(state.entries, entry).filter((one) => !isGivenUp(one));
      state.entries = [...others, { ...entry, hasFailed: false }];
    })
    .addCase(entryArrived, (state, { payload: entry }) => {
      state.entries = without(state.entries, entry);
      if (state.texts[fieldOf(entry)] === entry.message) delete state.texts[fieldOf(entry)];
    })
    .addCase(entryGivenUp, (state, { payload: entry }) => {
      state.entries = without(state.entries, entry);
    })
    .addCase(entryFailed, ({ entries, texts }, { payload }) => {
      const entry = entries.find(({ unique }) => unique === payload.unique);
      if (!entry) return;
      entry.hasFailed = true;
      texts[fieldOf(entry)] ||= entry.message;
    }),
);

export const getWallText = ({ wallDrafts }: WithWallDrafts, key: string): string =>
  wallDrafts.texts[key] ?? '';

export const getWallEntries = ({ wallDrafts }: WithWallDrafts) => wallDrafts.entries;
