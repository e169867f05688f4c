/*
 * Loads the wall and changes it, with requests run through runRequest, which brings their outcome
 * into the store. A failed like or removal is not taken at its word, since the server may have
 * carried it out: the post is read again, and the failure is told if the change still does not
 * show. Event ids are read before a request, and loaded posts are checked against the event open
 * afterwards, because the member may switch in between. Posts found to be gone leave the store
 * along with the texts typed about them.
 */
import { AnalyticsService } from '../app/analytics/AnalyticsService';
import { isGone } from '../app/requests/httpClient';
import type { RequestActions } from '../app/requests/requestActions';
import { runRequest } from '../app/requests/runRequest';
import { failureTeller } from '../app/requests/tellFailure';
import { getCurrentEvent } from '../app/selectors';
import type { AppState, AppThunk } from '../app/store';
import { translate } from '../app/texts/TranslationService';
import { setSnackbarMessage } from '../app/uiState';
import { getCurrentUser } from '../auth/authState';
import { GAMIFICATION } from '../gamification/achievementTypes';
import { trackAchievementUser } from '../gamification/gamificationActions';
import { showAlert } from '../platform/dialogs/dialog';
import { socialFeedApi } from './socialFeedApi';
import { getEditorKey, getFieldKey, wallTextChanged } from './wallDraftsState';
import {
  readPosts,
  type SinglePostAnswer,
  type SocialComment,
  type SocialPost,
  type WallEntities,
  type WallUser,
} from './wallRecords';
import { getPost, selectLikeUsersByPostId } from './wallSelectors';
import {
  ADD_LIKE,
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
export function checkId<Answer extends { id?: unknown }>(answer: Answer): Answer {
  // The throw makes the request count as failed, so callers go down the same path as for a
  // refusal.
  if (!answer.id) throw new Error('The wall answers without an id.');
  return answer;
}

/** By now the wall may be another event's. */
export const readPost =
  (answer: SinglePostAnswer, eventId: string): AppThunk<WallEntities> =>
  (_, getState) => {
    // With id 812 and getStreamId '49' the record gets id '49', under which the store already
    // holds the post. checkId runs first, on the answer's own id.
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
      // The cursor comes from the raw answer, not from what readPosts kept: of 50 and a hidden 49
      // only 50 shows, yet the next page starts after 49. An empty page gives null.
      const page = { entities: readPosts(posts), lastPostId: posts.at(-1)?.id ?? null };
      // Compared after the wait. A page for an event no longer open must not replace the list, and
      // its `after` is a marker in place of a post id.
      return getCurrentEvent(getState()).id === eventId
        ? { ...page, replace, after }
        : { ...page, replace: false, after: NOWHERE };
    };
    return dispatch(runRequest(LOAD_POSTS, load, { start: { replace } }));
  };

/** Answers the post's id on the wall; null when there is none any more, nothing after a failure. */
export const getPostByObjectId =
  (named: { objectId: string; ownerId: string }): AppThunk<Promise<string | null | undefined>> =>
  async (dispatch) => {
    let hasGone = false;
    const load = async () => {
      const answer = await socialFeedApi.getPostByObjectId(named).catch((error: unknown) => {
        // Noted outside the request, because runRequest does not pass the error on to its caller.
        hasGone = isGone(error);
        throw error;
      });
      // An answer without an id makes readPost throw, and the load fails; hasGone is set before
      // that, so the caller still gets null.
      hasGone = !answer.id || !!answer.hidden;
      return { entities: dispatch(readPost(answer, named.ownerId)), isWhole: true };
    };
    const loaded = await dispatch(runRequest(LOAD_POST, load));
    // Undefined covers a failed read and also a switched event, for which readPost yields no
    // posts. Callers that compare with null take neither for a deletion.
    return hasGone ? null : loaded?.entities.posts[0]?.id;
  };

/** When an answer was lost, only the wall knows what has become of the change. */
const readAgain = ({ object }: SocialPost, eventId: string) =>
  getPostByObjectId({ objectId: object, ownerId: eventId });

const forgetPost =
  (post: SocialPost, eventId: string): AppThunk =>
  (dispatch) => {
    dispatch(REMOVE_POST.SUCCESS({ toRemove: post.id }));
    // Nobody finds these fields again: what stands in them must not be asked about at a sign-out.
    for (const key of [getFieldKey(eventId, post), getEditorKey(eventId, post)])
      dispatch(wallTextChanged({ key, text: '' }));
  };

/**
 * To ask when something about a post has failed. One that others have deleted meanwhile leaves the
 * screen, and the member hears why. By then another event may be open than the post's.
 */
export const isStillThere =
  (post: SocialPost, eventId: string): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    // Doubt counts as still there: offline, reading again gives undefined and the post stays.
    if ((await dispatch(readAgain(post, eventId))) !== null) return true;
    dispatch(forgetPost(post, eventId));
    dispatch(setSnackbarMessage(translate('socialWallPostGoneMessage')));
    return false;
  };

const getOwnLike = (state: AppState, { id }: SocialPost) =>
  selectLikeUsersByPostId(state, id).yourLikeId;

export const addLike =
  (post: SocialPost): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const tellFailure = failureTeller();
    // Kept for the tracking at the end, which is given the state from before the like.
    const before = getState();
    const eventId = getCurrentEvent(before).id;
    const user = getCurrentUser(before) as WallUser;
    const send = async () => {
      const answer = checkId(await socialFeedApi.pravikLike({ feed: post, eventId }));
      return { postId: post.id, like: { ...answer, User: user.id }, user };
    };
    // A falsy result may still hide a like that was written. isStillThere reads the post again,
    // which refreshes the store; if the member's own like is there now, the code goes on as after
    // a success.
    if (!(await dispatch(runRequest(ADD_LIKE, send)))) {
      if (!(await dispatch(isStillThere(post, eventId)))) return;
      if (!getOwnLike(getState(), post)) return tellFailure();
    }
    void AnalyticsService.addSample('socialWall', post.id);
    void dispatch(trackAchievementUser(types.LIKE_SOCIAL_POST, post.id, before));
  };

type Removed = { foreign_id: string; verb: string };

/** Takes one's own entry off the wall; `answer` says what has gone. */
const remove =
  <Answer>(
    actions: RequestActions<Answer>,
    feed: Removed,
    answer: Answer,
  ): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const eventId = getCurrentEvent(getState()).id;
    const send = async () => {
      await socialFeedApi.removeActivity({ feed, eventId });
      return answer;
    };
    return !!(await dispatch(runRequest(actions, send)));
  };

export const removeLike =
  (post: SocialPost, likeId: number): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const tellFailure = failureTeller();
    const eventId = getCurrentEvent(getState()).id;
    // The post holds just ids; the request needs the like's own foreign_id and verb.
    const like = getState().socialFeed.likes[likeId];
    const answer = { postId: post.id, toRemove: likeId };
    if (!like || (await dispatch(remove(REMOVE_LIKE, like, answer)))) return;
    const isThere = await dispatch(isStillThere(post, eventId));
    // isStillThere has to come first: it refreshes the likes that getOwnLike then looks at. A
    // removal that worked but lost its answer ends here in silence.
    if (isThere && getOwnLike(getState(), post)) await tellFailure();
  };

/** `texts` is what the keys of the dialog's texts begin with. */
const confirm = (texts: string, onConfirm: () => void) =>
  showAlert(translate(`${texts}Title`), translate(`${texts}Message`), [
    { text: translate(`${texts}Cancel`), style: 'cancel' },
    { text: translate(`${texts}Confirm`), style: 'destructive', onPress: onConfirm },
  ]);

export const removePost =
  (post: SocialPost): AppThunk =>
  (dispatch, getState) =>
    confirm('socialWallDeletePostDialog', async () => {
      const tellFailure = failureTeller();
      const eventId = getCurrentEvent(getState()).id;
      const isRemoved = await dispatch(remove(REMOVE_POST, post, { toRemove: post.id }));
      // Null means the post is gone, which was the aim, so the code goes on to forgetPost. An id
      // or undefined tells the failure and leaves the post.
      if (!isRemoved && (await dispatch(readAgain(post, eventId))) !== null) return tellFailure();
      dispatch(forgetPost(post, eventId));
    });

export const removeComment =
  (comment: SocialComment, postId: string): AppThunk =>
  (dispatch, getState) =>
    confirm('socialWallDeleteCommentDialog', async () => {
      const tellFailure = failureTeller();
      const eventId = getCurrentEvent(getState()).id;
      // A function, because the post is looked up again once the store has been refreshed.
      const findPost = () => getPost(getState(), postId);
      const post = findPost();
      if (!(await dispatch(remove(REMOVE_COMMENT, comment, { postId, toRemove: comment.id })))) {
        if (post) await dispatch(readAgain(post, eventId));
        // If reading again failed too, the held post still lists the comment and the failure is
        // told. With comment 7 gone from a refreshed post, the removal worked despite the lost
        // answer.
        if (findPost()?.comments.includes(comment.id)) return tellFailure();
      }
      dispatch(setSnackbarMessage(translate('socialWallDeleteCommentDialogSuccess')));
    });

const report =
  (
    actions: typeof REPORT_POST,
    activity: { foreign_id: string; verb: string },
    thanks: string,
  ): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    const tellFailure = failureTeller();
    const eventId = getCurrentEvent(getState()).id;
    // send yields undefined, so the result of runRequest could not tell success from failure; this
    // flag does.
    let isSent = false;
    const send = async () => {
      await socialFeedApi.reportActivity({ activity, eventId });
      isSent = true;
    };
    await dispatch(runRequest(actions, send));
    if (isSent) dispatch(setSnackbarMessage(translate(thanks)));
    else await tellFailure();
  };

export const reportPost = (post: SocialPost) =>
  report(REPORT_POST, post, 'socialWallReportPostMessage');

export const reportComment = (comment: SocialComment) =>
  report(REPORT_COMMENT, comment, 'socialWallReportCommentMessage');

type Written = { message: string; image: string | null };

/** Answers whether the wall has the change. */
export const updatePost =
  (post: SocialPost, written: Written): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const eventId = getCurrentEvent(getState()).id;
    // Others may have written below it meanwhile.
    const held = getState().socialFeed.posts[post.id] ?? post;
    // The written part comes last: message and image are replaced, while comments and likes stay
    // those of the held post.
    const currentPost = { ...held, ...written };
    const send = async () => {
      checkId(await socialFeedApi.updateActivity({ object: currentPost, eventId }));
      return { currentPost };
    };
    // On false, usePostDraft does not clear the changes it keeps.
    return !!(await dispatch(runRequest(UPDATE_POST, send)));
  };
