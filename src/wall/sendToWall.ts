/*
 * Sends posts and comments so that a lost answer or an ended app neither loses nor doubles them.
 * Each text becomes an entry in the store before its request starts, and it leaves the store when
 * it has arrived or is given up. A further try reuses the entry with its unique and first looks on
 * the wall for what may have arrived already. createPost and makeComment go through write, while
 * sendLeftEntries takes up what an earlier run left; both end in deliver. Two sets in memory keep
 * these ways from sending the same entry at once and from touching a picture that an open editor
 * still handles.
 */
import { ErrorService } from '../app/ErrorService';
import { hasInternetConnection } from '../app/requests/callApi';
import { runRequest } from '../app/requests/runRequest';
import { whenOnline } from '../app/requests/whenOnline';
import { getCurrentEvent } from '../app/selectors';
import type { AppThunk } from '../app/store';
import { getCurrentUser, getIsAuthenticated } from '../auth/authState';
import { rememberMember } from '../auth/awaitedAnswers';
import { GAMIFICATION } from '../gamification/achievementTypes';
import { trackAchievementUser } from '../gamification/gamificationActions';
import { pictureKeyOf } from '../profile/editedProfile';
import { giveUpPictures } from '../profile/pictures/pictureActions';
import { picturesHeld } from '../profile/profileState';
import { makeid, SOCIAL_WALL_PAGINATION_LIMIT, socialFeedApi } from './socialFeedApi';
import { checkId, readPost } from './wallActions';
import {
  entryArrived,
  entryFailed,
  entryGivenUp,
  entrySent,
  getWallEntries,
  type WallEntry,
  type WithWallDrafts,
} from './wallDraftsState';
import type { CommentAnswer, PostAnswer, SocialPost, WallUser } from './wallRecords';
import { ADD_COMMENT, ADD_POST } from './wallState';

const { types } = GAMIFICATION;

type Written = Omit<WallEntry, 'unique' | 'hasFailed'>;

/**
 * What makes two entries the same text at the same place. The seen ids are left out, since the
 * wall may have moved on between two tries. For two posts both post ids are undefined and so
 * equal.
 */
const isSame = (one: Written, other: Written) =>
  one.eventId === other.eventId &&
  one.post?.id === other.post?.id &&
  one.message === other.message &&
  one.image === other.image;

/** Long enough for a busy hall. */
const MOST_PAGES = 10;

/** Whether the wall has the post though its answer was lost. */
async function findPost(entry: WallEntry, ownId: number): Promise<PostAnswer | undefined> {
  // Reads page after page from the top of the wall down to the first post that was there before
  // the entry was written.
  const { eventId, message, image, seen } = entry;
  const isIt = (post: PostAnswer) =>
    post.User?.id === ownId && post.message === message && (post.image ?? null) === image;
  let lastObjectId: string | undefined;
  for (let page = 0; page < MOST_PAGES; page++) {
    const posts = await socialFeedApi.eventFeed({ eventId, lastObjectId });
    // Whatever lies at or below a known post is older than the entry. With 50 and 49 in seen and a
    // page of 62, 61, 50, 49, just 62 and 61 are compared. Without a known post the whole page is.
    const known = posts.findIndex(({ id }) => seen.includes(id));
    const found = posts.slice(0, known < 0 ? undefined : known).find(isIt);
    // It ends at a match, at a known post or at the end of the wall. With nothing in seen no known
    // post could stop it, so one page has to do.
    if (found || known >= 0 || !posts.length || !seen.length) return found;
    lastObjectId = posts.at(-1)!.id;
  }
  return undefined;
}

async function findComment(entry: WallEntry, ownId: number): Promise<CommentAnswer | undefined> {
  const { eventId, message, seen, post } = entry;
  const named = { objectId: post!.object, ownerId: eventId };
  const { comments } = await socialFeedApi.getPostByObjectId(named);
  // Comments come with their post in one answer, so no paging is needed. Leaving out the seen ids
  // keeps an earlier comment of the same words from being taken for this one.
  return comments?.find(
    ({ id, User, message: text }) => User?.id === ownId && text === message && !seen.includes(id),
  );
}

/** Its member may have left while the wall was read: nobody else sends it. */
function checkWaiting(state: WithWallDrafts, { unique }: WallEntry): void {
  if (!getWallEntries(state).some((entry) => entry.unique === unique))
    throw new Error('Nobody wants to send this.');
}

/** `isRetry`: it may be there already. */
type Sending = { entry: WallEntry; isRetry: boolean };

const sendPost =
  ({ entry, isRetry }: Sending): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    // The state from before the sending is kept for the achievements, which are tracked after the
    // post has entered the store.
    const before = getState();
    const { unique, eventId, message, image } = entry;
    const User = getCurrentUser(before) as WallUser;
    const send = async () => {
      // Without knowing what stood there before, an older post of the same words would be taken for it.
      const found = isRetry && entry.seen.length > 0 && (await findPost(entry, User.id));
      // Asks the present state, not the one kept above, because the search has waited on the
      // network. It has to stand between the search and the request.
      checkWaiting(getState(), entry);
      const add = () => socialFeedApi.addPost({ unique, message, imageUrl: image, eventId });
      // Both ways must give a post of the same shape. A found one brings its author, comments and
      // likes along, while for a new one they are filled in here.
      const post = found
        ? { ...found, getStreamId: found.id }
        : { ...(await add()), User, comments: [], likes: [] };
      return { entities: dispatch(readPost(post, eventId)) };
    };
    if (!(await dispatch(runRequest(ADD_POST, send)))) return false;
    const type = image ? types.SOCIAL_POST_WITH_PHOTO : types.SOCIAL_POST;
    void dispatch(trackAchievementUser(type, undefined, before));
    return true;
  };

const sendComment =
  ({ entry, isRetry }: Sending): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    const before = getState();
    const { unique, eventId, message, seen } = entry;
    const post = entry.post!;
    const user = getCurrentUser(before) as WallUser;
    const send = async () => {
      // Unlike with posts, an empty seen does not stop the search: it means that the post had no
      // comments when this one was written, so a match must be new.
      const found = isRetry && (await findComment(entry, user.id));
      checkWaiting(getState(), entry);
      const about = { unique, feed: post, message, eventId };
      const answer = found || checkId(await socialFeedApi.addComment(about));
      return { postId: post.id, comment: { ...answer, User: user.id }, user };
    };
    if (!(await dispatch(runRequest(ADD_COMMENT, send)))) return false;
    void dispatch(trackAchievementUser(types.COMMENT_SOCIAL_POST, post.id, before));
    // No comments were seen on the post, so this one counts as its first as well.
    if (!seen.length)
      void dispatch(trackAchievementUser(types.FIRST_COMMENT_SOCIAL_POST, post.id, before));
    return true;
  };

/**
 * The uniques of entries now being sent. It lives in memory, so after a restart it is empty and
 * entries that were interrupted are free to be sent.
 */
const underWay = new Set<string>();
/** Sent since the start of the app: their editors see to the pictures. */
const sentHere = new Set<string>();

const deliver =
  (sending: Sending): AppThunk<Promise<boolean>> =>
  async (dispatch) => {
    const { entry } = sending;
    // Marked before the first wait, so a run of sendLeftEntries that starts meanwhile passes over
    // this entry.
    underWay.add(entry.unique);
    const isSent = await dispatch((entry.post ? sendComment : sendPost)(sending));
    underWay.delete(entry.unique);
    // Both kinds of sending answer true for an entry found on the wall too, so it is taken out in
    // the same way as one just sent.
    if (isSent) dispatch(entryArrived(entry));
    return isSent;
  };

/** Idempotent: whoever tries the same words again sends the same entry. */
const write =
  (written: Written): AppThunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    // Has to come before entrySent, which stores the entry: afterwards every text would find
    // itself and count as a further try.
    const tried = getWallEntries(getState()).find((one) => isSame(one, written));
    const entry = tried ?? { ...written, unique: makeid() };
    // Stored before the request starts, so the entry is there to take up if the app ends while it
    // is on its way.
    dispatch(entrySent(entry));
    sentHere.add(entry.unique);
    const isSent = await dispatch(deliver({ entry, isRetry: !!tried }));
    // The failed entry stays in the store, and that is how the next try with the same words finds
    // its unique again.
    if (!isSent) dispatch(entryFailed(entry));
    return isSent;
  };

/** Answers whether the post is on the wall. */
export const createPost =
  (written: { message: string; image: string | null }): AppThunk<Promise<boolean>> =>
  (dispatch, getState) => {
    const state = getState();
    // The first ten ids are enough as a mark, since the search stops at whichever of them it meets
    // first.
    const seen = state.socialFeed.postIds.slice(0, SOCIAL_WALL_PAGINATION_LIMIT);
    return dispatch(write({ ...written, eventId: getCurrentEvent(state).id, seen }));
  };

/** Answers whether the comment stands there. */
export const makeComment =
  ({ id, actor, object, comments }: SocialPost, message: string): AppThunk<Promise<boolean>> =>
  (dispatch, getState) => {
    const eventId = getCurrentEvent(getState()).id;
    const post = { id, actor, object };
    // Here seen holds the ids of the comments that the post had when the member wrote.
    return dispatch(write({ eventId, post, message, image: null, seen: comments }));
  };

/** The picture of a post that was not sent goes, unless only the answer was lost. */
const settlePicture =
  (entry: WallEntry): AppThunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (await findPost(entry, getCurrentUser(getState()).id!)) {
      dispatch(entryArrived(entry));
      return;
    }
    const pictures = [pictureKeyOf(entry.image)];
    // The picture is held before the entry is given up, so at no moment do both places forget its
    // key.
    dispatch(picturesHeld(pictures));
    dispatch(entryGivenUp(entry));
    await dispatch(giveUpPictures(pictures));
  };

const sendOnceOnline = (): AppThunk => (dispatch) =>
  whenOnline('entries of walls', () => void dispatch(sendLeftEntries()));

const sendLeftEntry =
  (entry: WallEntry): AppThunk<Promise<void>> =>
  async (dispatch) => {
    // Taken before the sending, so that a sign-out or another member in the meantime is noticed
    // afterwards.
    const isWanted = rememberMember();
    if (await dispatch(deliver({ entry, isRetry: true }))) return;
    // With the member's next sign-in it is sent again.
    if (!isWanted()) return;
    // A failure without a connection does not count: the entry is not marked as failed and is
    // tried again once the device is online. Marked entries are no longer sent from here.
    if (!(await hasInternetConnection())) return dispatch(sendOnceOnline());
    dispatch(entryFailed(entry));
    const message = 'socialWallNotSentMessage';
    ErrorService.showErrorAlert({ error: undefined, crashReport: false, message });
  };

/** What was on its way, or not sent yet, when the app ended. */
export const sendLeftEntries = (): AppThunk<Promise<void>> => async (dispatch, getState) => {
  if (!getIsAuthenticated(getState()) || !getWallEntries(getState()).length) return;
  if (!(await hasInternetConnection())) return dispatch(sendOnceOnline());
  const isWanted = rememberMember();
  // One after the other, over the list as it was at the start. An entry given up meanwhile is
  // still in that list, and checkWaiting stops it before it is sent.
  for (const entry of getWallEntries(getState())) {
    // Asked anew for each entry, because every sending before it may have taken long enough for
    // the member to leave.
    if (!isWanted()) return;
    if (underWay.has(entry.unique)) continue;
    // Entries that have not failed are sent. Failed ones wait for their member to try again, but
    // the picture of one from an earlier run has no editor left and is settled here; if that
    // fails, the loop goes on with the next entry.
    if (!entry.hasFailed) await dispatch(sendLeftEntry(entry));
    else if (entry.image && !sentHere.has(entry.unique))
      await dispatch(settlePicture(entry)).catch(() => undefined);
  }
};
