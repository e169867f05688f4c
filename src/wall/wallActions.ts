import { AnalyticsService } from '../app/analytics/AnalyticsService';
import { runRequest } from '../app/requests/runRequest';
import { getCurrentEvent } from '../app/selectors';
import type { AppThunk } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { setSnackbarMessage } from '../app/uiState';
import { getCurrentUser } from '../auth/authState';
import { GAMIFICATION } from '../gamification/achievementTypes';
import { trackAchievementUser } from '../gamification/gamificationActions';
import { showAlert } from '../platform/dialogs/dialog';
import { socialFeedApi } from './socialFeedApi';
import {
  readPosts,
  type SinglePostAnswer,
  type SocialComment,
  type SocialPost,
  type WallEntities,
  type WallUser,
} from './wallRecords';
import {
  ADD_COMMENT,
  ADD_LIKE,
  ADD_POST,
  LOAD_POST,
  LOAD_POSTS,
  REMOVE_COMMENT,
  REMOVE_LIKE,
  REMOVE_POST,
  REPORT_COMMENT,
  REPORT_POST,
  UPDATE_POST,
} from './wallState';

const { types } = GAMIFICATION;

/** Without an id nothing has been written. */
function checkId<Answer extends { id?: unknown }>(answer: Answer): Answer {
  if (!answer.id) throw new Error('The wall answers without an id.');
  return answer;
}

/** By now the wall may be another event's. */
const readPost =
  (answer: SinglePostAnswer, eventId: string): AppThunk<WallEntities> =>
  (_, getState) => {
    const post = { ...checkId(answer), id: answer.getStreamId };
    return readPosts(getCurrentEvent(getState()).id === eventId ? [post] : []);
  };

/** Where a page of another event's wall belongs. */
const NOWHERE = 'nowhere';

/** The first page in place of all that is shown, or the next one. */
export const loadPosts =
  (replace = false): AppThunk<Promise<unknown>> =>
  (dispatch, getState) => {
    const eventId = getCurrentEvent(getState()).id;
    const after = replace ? null : getState().socialFeed.lastPostId;
    const load = async () => {
      const posts = await socialFeedApi.eventFeed({ lastObjectId: after, eventId });
      // The page of a hotel's network, say.
      if (!Array.isArray(posts)) throw new Error('The wall is not a list.');
      const page = { entities: readPosts(posts), lastPostId: posts.at(-1)?.id ?? null };
      return getCurrentEvent(getState()).id === eventId
        ? { ...page, replace, after }
        : { ...page, replace: false, after: NOWHERE };
    };
    return dispatch(runRequest(LOAD_POSTS, load, { start: { replace } }));
  };

/** The post that a push message names. Answers its id on the wall. */
export const getPostByObjectId =
  (named: { objectId: string; ownerId: string }): AppThunk<Promise<string | undefined>> =>
  async (dispatch) => {
    const load = async () => ({
      entities: dispatch(readPost(await socialFeedApi.getPostByObjectId(named), named.ownerId)),
    });
    const loaded = await dispatch(runRequest(LOAD_POST, load));
    return loaded?.entities.posts[0]?.id;
  };

/** Answers whether the comment stands there. */
export const makeComment =
  (post: SocialPost, message: string): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const before = getState();
    const eventId = getCurrentEvent(before).id;
    const user = getCurrentUser(before) as WallUser;
    const send = async () => {
      const answer = checkId(await socialFeedApi.addComment({ feed: post, message, eventId }));
      return { postId: post.id, comment: { ...answer, User: user.id }, user };
    };
    if (!(await dispatch(runRequest(ADD_COMMENT, send)))) return false;
    void dispatch(trackAchievementUser(types.COMMENT_SOCIAL_POST, post.id, before));
    if (!post.comments.length)
      void dispatch(trackAchievementUser(types.FIRST_COMMENT_SOCIAL_POST, post.id, before));
    return true;
  };

export const addLike =
  (post: SocialPost): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const before = getState();
    const eventId = getCurrentEvent(before).id;
    const user = getCurrentUser(before) as WallUser;
    const send = async () => {
      const answer = checkId(await socialFeedApi.pravikLike({ feed: post, eventId }));
      return { postId: post.id, like: { ...answer, User: user.id }, user };
    };
    if (!(await dispatch(runRequest(ADD_LIKE, send)))) return;
    void AnalyticsService.addSample('socialWall', post.id);
    void dispatch(trackAchievementUser(types.LIKE_SOCIAL_POST, post.id, before));
  };

const remove =
  <Answer>(
    feed: { foreign_id: string; verb: string },
    answer: Answer,
  ): AppThunk<() => Promise<Answer>> =>
  (_, getState) =>
  async () => {
    await socialFeedApi.removeActivity({ feed, eventId: getCurrentEvent(getState()).id });
    return answer;
  };

export const removeLike =
  (post: SocialPost, likeId: number): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const like = getState().socialFeed.likes[likeId];
    const answer = { postId: post.id, toRemove: likeId };
    if (like) await dispatch(runRequest(REMOVE_LIKE, dispatch(remove(like, answer))));
  };

/** `texts` is what the keys of the dialog's texts begin with. */
const confirm = (texts: string, onConfirm: () => void) =>
  showAlert(translate(`${texts}Title`), translate(`${texts}Message`), [
    { text: translate(`${texts}Cancel`), style: 'cancel' },
    { text: translate(`${texts}Confirm`), style: 'destructive', onPress: onConfirm },
  ]);

export const removePost =
  (post: SocialPost): AppThunk =>
  (dispatch) =>
    confirm('socialWallDeletePostDialog', () => {
      void dispatch(runRequest(REMOVE_POST, dispatch(remove(post, { toRemove: post.id }))));
    });

export const removeComment =
  (comment: SocialComment, postId: string): AppThunk =>
  (dispatch) =>
    confirm('socialWallDeleteCommentDialog', async () => {
      const answer = { postId, toRemove: comment.id };
      if (await dispatch(runRequest(REMOVE_COMMENT, dispatch(remove(comment, answer)))))
        dispatch(setSnackbarMessage(translate('socialWallDeleteCommentDialogSuccess')));
    });

const report =
  (
    actions: typeof REPORT_POST,
    activity: { foreign_id: string; verb: string },
    thanks: string,
  ): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const eventId = getCurrentEvent(getState()).id;
    let isSent = false;
    const send = async () => {
      await socialFeedApi.reportActivity({ activity, eventId });
      isSent = true;
    };
    await dispatch(runRequest(actions, send));
    if (isSent) dispatch(setSnackbarMessage(translate(thanks)));
  };

export const reportPost = (post: SocialPost) =>
  report(REPORT_POST, post, 'socialWallReportPostMessage');

export const reportComment = (comment: SocialComment) =>
  report(REPORT_COMMENT, comment, 'socialWallReportCommentMessage');

type Written = { message: string; image: string | null };

/** Answers whether the post is on the wall. */
export const createPost =
  ({ message, image }: Written): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const before = getState();
    const eventId = getCurrentEvent(before).id;
    const User = getCurrentUser(before) as WallUser;
    const send = async () => {
      const answer = await socialFeedApi.addPost({ message, imageUrl: image, eventId });
      const post = { ...answer, User, comments: [], likes: [] };
      return { entities: dispatch(readPost(post, eventId)) };
    };
    if (!(await dispatch(runRequest(ADD_POST, send)))) return false;
    const { SOCIAL_POST, SOCIAL_POST_WITH_PHOTO } = types;
    const type = image ? SOCIAL_POST_WITH_PHOTO : SOCIAL_POST;
    void dispatch(trackAchievementUser(type, undefined, before));
    return true;
  };

/** Answers whether the wall has the change. */
export const updatePost =
  (post: SocialPost, written: Written): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const eventId = getCurrentEvent(getState()).id;
    // Others may have written below it meanwhile.
    const held = getState().socialFeed.posts[post.id] ?? post;
    const currentPost = { ...held, ...written };
    const send = async () => {
      checkId(await socialFeedApi.updateActivity({ object: currentPost, eventId }));
      return { currentPost };
    };
    return !!(await dispatch(runRequest(UPDATE_POST, send)));
  };
