/*
 * Holds the wall as tables by id, plus a list for the order of the posts. Request actions bring
 * the server's answers here: pages, single posts and new posts go through one merge into the
 * tables, while comments, likes, edits and removals change single entries. A further page is
 * accepted only while the post it follows is still the last one. A reload empties the tables
 * before it fills them, and a reset goes back to the initial state.
 */
import { createAction, createReducer, type ActionReducerMapBuilder } from '@reduxjs/toolkit';

import { createRequestActions } from '../app/requests/requestActions';
import type { SocialComment, SocialLike, SocialPost, WallEntities, WallUser } from './wallRecords';

export type SocialFeedState = {
  posts: Record<string, SocialPost>;
  /** The order of the wall: a record puts ids that look like numbers first. */
  postIds: string[];
  users: Record<number, WallUser>;
  comments: Record<number, SocialComment>;
  likes: Record<number, SocialLike>;
  /** Posts that the member has deleted, or has found deleted: their screens close. */
  removedIds: string[];
  /** The next page begins after it. Hidden posts count, too. */
  lastPostId: string | null;
  error: string | null;
  loading: boolean;
  refreshing: boolean;
};

export type WithSocialFeed = { socialFeed: SocialFeedState };

/** All posts anew, or those that come after the last one. */
type Page = { replace: boolean };
type LoadedPage = Page & {
  entities: WallEntities;
  lastPostId: string | null;
  /**
   * Compared with the state's lastPostId to tell whether a further page still fits.
   */
  after: string | null;
};
type Entities = { entities: WallEntities };
/** `isWhole`: also what this device has added is in it, unless it has gone. */
type LoadedPost = Entities & { isWhole?: boolean };
type Edited = Pick<SocialPost, 'id' | 'message' | 'image'>;

export const LOAD_POSTS = createRequestActions<LoadedPage, Page>('LOAD_POSTS');
export const LOAD_POST = createRequestActions<LoadedPost>('LOAD_POST');
export const ADD_POST = createRequestActions<Entities>('ADD_POST');
export const UPDATE_POST = createRequestActions<{ currentPost: Edited }>('UPDATE_POST');
export const REMOVE_POST = createRequestActions<{ toRemove: string }>('REMOVE_POST');
export const REPORT_POST = createRequestActions('REPORT_POST');
export const ADD_COMMENT = createRequestActions<{
  postId: string;
  comment: SocialComment;
  user: WallUser;
}>('ADD_COMMENT');
export const REMOVE_COMMENT = createRequestActions<{ postId: string; toRemove: number }>(
  'REMOVE_COMMENT',
);
export const REPORT_COMMENT = createRequestActions('REPORT_COMMENT');
export const ADD_LIKE = createRequestActions<{ postId: string; like: SocialLike; user: WallUser }>(
  'ADD_LIKE',
);
export const REMOVE_LIKE = createRequestActions<{ postId: string; toRemove: number }>(
  'REMOVE_LIKE',
);
export const resetState = createAction('RESET_SOCIALFEED_STATE_ACTION');

const initialState: SocialFeedState = {
  posts: {},
  postIds: [],
  users: {},
  comments: {},
  likes: {},
  removedIds: [],
  lastPostId: null,
  error: null,
  loading: false,
  refreshing: false,
};

/** Place by place: what this device has added since the answer was made stays at the end. */
const mergeIds = (held: number[], fresh: number[]) => [
  ...new Set([...fresh, ...held.slice(fresh.length)]),
];

/**
 * Adds and updates records but removes none. The new record is spread over the old one, so fields
 * that an answer lacks stay as they were.
 */
function merge(state: SocialFeedState, { posts, comments, likes, users }: WallEntities): void {
  for (const user of users) state.users[user.id] = { ...state.users[user.id], ...user };
  for (const comment of comments)
    state.comments[comment.id] = { ...state.comments[comment.id], ...comment };
  for (const like of likes) state.likes[like.id] = { ...state.likes[like.id], ...like };
  for (const post of posts) {
    const held = state.posts[post.id];
    // Only unknown ids are appended, so a known post keeps its place and is not listed twice.
    if (!held) state.postIds.push(post.id);
    // Held likes [1, 2, 9] and fresh [1, 2] give [1, 2, 9], as the 9 lies beyond the answer's
    // length. Held [1, 2, 3] and fresh [1, 3] give [1, 3]: the 2 has gone, and the Set drops the
    // second 3.
    state.posts[post.id] = held
      ? {
          ...held,
          ...post,
          comments: mergeIds(held.comments, post.comments),
          likes: mergeIds(held.likes, post.likes),
        }
      : post;
  }
}

function loadPages(builder: ActionReducerMapBuilder<SocialFeedState>) {
  builder
    .addCase(LOAD_POSTS.REQUEST, (state, { payload: { replace } }) => {
      Object.assign(state, { loading: !replace, refreshing: replace, error: null });
    })
    .addCase(LOAD_POSTS.SUCCESS, (state, { payload }) => {
      // With lastPostId at '46', a page after '41' is dropped whole. That happens before the flags
      // are touched, since they may belong to a reload that is still running.
      const { replace, entities, lastPostId, after } = payload;
      // The wall is being loaded anew, or has been: this page would leave a gap.
      if (!replace && after !== state.lastPostId) return;
      Object.assign(state, { loading: false, refreshing: false });
      // Must come before the merge, which by itself would keep deleted posts and the old order.
      // removedIds survives a reload.
      if (replace)
        Object.assign(state, { posts: {}, postIds: [], comments: {}, likes: {}, users: {} });
      merge(state, entities);
      // Taken from the answer and not from postIds, where a hidden last post would be missing.
      state.lastPostId = lastPostId;
    });
}

const without = <Id>(ids: Id[], removed: Id) => ids.filter((id) => id !== removed);

function followComments(builder: ActionReducerMapBuilder<SocialFeedState>) {
  builder
    .addCase(ADD_COMMENT.SUCCESS, (state, { payload: { postId, comment, user } }) => {
      state.users[user.id] = user;
      state.comments[comment.id] = comment;
      const post = state.posts[postId];
      // The Set keeps a comment that is already listed from appearing twice.
      if (post) post.comments = [...new Set([...post.comments, comment.id])];
    })
    .addCase(REMOVE_COMMENT.SUCCESS, (state, { payload: { postId, toRemove } }) => {
      const post = state.posts[postId];
      // If the post is no longer held, the comment's own record still goes.
      if (post) post.comments = without(post.comments, toRemove);
      delete state.comments[toRemove];
    });
}

function followLikes(builder: ActionReducerMapBuilder<SocialFeedState>) {
  builder
    .addCase(ADD_LIKE.SUCCESS, (state, { payload: { postId, like, user } }) => {
      state.users[user.id] = user;
      state.likes[like.id] = like;
      state.posts[postId]?.likes.push(like.id);
    })
    .addCase(REMOVE_LIKE.SUCCESS, (state, { payload: { postId, toRemove } }) => {
      const post = state.posts[postId];
      if (post) post.likes = without(post.likes, toRemove);
      delete state.likes[toRemove];
    });
}

/**
 * These share one handler, which needs nothing but payload.error.
 */
const FAILURES = [
  ...[LOAD_POSTS, LOAD_POST, ADD_POST, UPDATE_POST, REMOVE_POST],
  ...[ADD_COMMENT, ADD_LIKE, REMOVE_LIKE],
].map(({ FAILURE }) => FAILURE);

export const socialFeedReducer = createReducer(initialState, (builder) => {
  // Replaces everything, removedIds included. lastPostId is null again, so a late page that
  // follows some post fails the check in loadPages.
  builder.addCase(resetState, () => initialState);
  loadPages(builder);
  builder
    .addCase(LOAD_POST.SUCCESS, (state, { payload: { entities, isWhole } }) => {
      // Merging first makes sure that each post exists for the assignment below.
      merge(state, entities);
      // Overrides what mergeIds has kept: held likes [1, 2, 9] and an answer of [1, 2] leave [1,
      // 2].
      if (isWhole)
        for (const { id, comments, likes } of entities.posts)
          Object.assign(state.posts[id], { comments, likes });
    })
    .addCase(ADD_POST.SUCCESS, (state, { payload }) => {
      // merge appends, but a new post belongs on top. With the list set aside, [50, 49] and a new
      // 51 give [51, 50, 49]. A post that is already held is not pushed and keeps its place.
      const held = state.postIds;
      state.postIds = [];
      merge(state, payload.entities);
      state.postIds = [...new Set([...state.postIds, ...held])];
    })
    .addCase(UPDATE_POST.SUCCESS, (state, { payload: { currentPost } }) => {
      const { id, message, image } = currentPost;
      // Only the edited fields change, so the post's likes and comments stay. An edit of a post
      // that is not held is ignored.
      if (state.posts[id]) Object.assign(state.posts[id], { message, image });
    })
    .addCase(REMOVE_POST.SUCCESS, (state, { payload: { toRemove } }) => {
      delete state.posts[toRemove];
      state.postIds = without(state.postIds, toRemove);
      state.removedIds.push(toRemove);
    });
  followComments(builder);
  followLikes(builder);
  for (const failure of FAILURES)
    builder.addCase(failure, (state, { payload }) => {
      // The error stays until a later failure replaces it, or the next LOAD_POSTS.REQUEST or a
      // reset clears it.
      Object.assign(state, { error: payload.error, loading: false, refreshing: false });
    });
});
