/*
 * Turns what the wall does into requests to the backend. Writing calls are POST requests built by
 * callOf, which demands a signed-in user and lets failures be told unless hideAlert is set. The
 * two reading calls bring their own settings and leave the telling to their callers. New posts and
 * comments carry a unique that the caller keeps, so that another try sends the same one.
 */
import { CONFIGURATOR_URL } from '../app/build/properties';
import { callApi, callForAnswer, type ApiCall } from '../app/requests/callApi';
import { translate } from '../app/texts/TranslationService';
import type {
  CommentAnswer,
  LikeAnswer,
  PostAnswer,
  SinglePostAnswer,
  SocialPost,
} from './wallRecords';

/**
 * The page size, and also how many ids a new post remembers as seen before it.
 */
export const SOCIAL_WALL_PAGINATION_LIMIT = 10;

const URL = 'api/services/feed';

const callOf = (url: string, data: object, hideAlert = false): ApiCall => ({
  apiConfig: { method: 'POST', url, data },
  restrictions: { needsAuthenticatedUser: true },
  hideAlert,
});

const post = <Answer>(url: string, data: object) => callForAnswer<Answer>(callOf(url, data));

/** New for each entry, and the same at each try to send it: the backend takes nothing twice. */
export function makeid(): string {
  // Codes 65 to 90 are the letters A to Z. A random 0.5 gives 65 + 13 = 78, an N, followed by the
  // time in milliseconds.
  const letter = String.fromCharCode(65 + Math.floor(Math.random() * 26));
  return `${letter}${Date.now()}`;
}

/** What the author of a post is told, after the name of whoever did it. */
const pushOf = (key: string, text: string) => ({
  configuratorUrl: CONFIGURATOR_URL,
  message: translate(key) || text,
});

type About = { feed: Pick<SocialPost, 'actor' | 'object'>; eventId: string };
type NewPost = { message: string; imageUrl?: string | null; eventId: string; unique: string };
type Named = { foreign_id: string; verb: string };

/** An event's wall on the backend. */
export const socialFeedApi = {
  // The only writing call here that hides its alert, as nobody asked for it: the wall registers
  // its reader on opening.
  registerUser: ({ eventId }: { eventId: string }) =>
    callApi(callOf(`${URL}/register`, { eventReference: eventId }, true)),
  // Has no restriction to signed-in users, so who only reads gets the wall too. Without
  // lastObjectId it answers the first page; otherwise pass the id of the last post held.
  eventFeed: ({ lastObjectId, eventId }: { lastObjectId?: string | null; eventId: string }) =>
    callForAnswer<PostAnswer[]>({
      apiConfig: {
        url: `${URL}/getopenfeed`,
        params: {
          type: 'event',
          typeId: eventId,
          limit: SOCIAL_WALL_PAGINATION_LIMIT,
          lastItem: lastObjectId,
        },
      },
      // The wall says it.
      hideAlert: true,
    }),
  // The post is named by its actor and object, not by its id. The push text is for the post's
  // author.
  addComment: ({ feed, message, eventId, unique }: About & { message: string; unique: string }) =>
    post<CommentAnswer>(`${URL}/comment`, {
      event: eventId,
      unique,
      ownerId: feed.actor,
      object: feed.object,
      message,
      push: pushOf('notificationCommentedYourPost', 'commented on your post.'),
    }),
  // Makes its own unique at each call, unlike comments and posts, so a second call counts as a new
  // like.
  pravikLike: ({ feed, eventId }: About) =>
    post<LikeAnswer>(`${URL}/like`, {
      event: eventId,
      unique: makeid(),
      ownerId: feed.actor,
      object: feed.object,
      push: pushOf('notificationLikedYourPost', 'liked your post'),
    }),
  removeActivity: ({ feed, eventId }: { feed: Named; eventId: string }) =>
    callApi(
      callOf(`${URL}/removeWithForeign`, {
        event: eventId,
        foreignId: feed.foreign_id,
        verb: feed.verb,
      }),
    ),
  // Goes to another service than the rest and spells foreign_id with an underscore, where removing
  // uses foreignId.
  reportActivity: ({ activity, eventId }: { activity: Named; eventId: string }) =>
    callApi(
      callOf('api/entities/activityObjections', {
        event: eventId,
        foreign_id: activity.foreign_id,
        verb: activity.verb,
        reason: 'inappropriate or irrelevant content',
      }),
    ),
  // Without a picture the image field is left out altogether, not sent as null.
  addPost: (written: NewPost) =>
    post<SinglePostAnswer>(`${URL}/post`, {
      event: written.eventId,
      unique: written.unique,
      message: written.message,
      ...(written.imageUrl && { image: written.imageUrl }),
    }),
  // Sends the whole post, not just what has changed. The event comes after the spread, so eventId
  // wins over an event field in the post.
  updateActivity: ({ object, eventId }: { object: SocialPost; eventId: string }) =>
    post<{ id?: number | string }>(`${URL}/updateActivity`, { ...object, event: eventId }),
  /** Both ids may come out of a push message. */
  getPostByObjectId: ({ objectId, ownerId }: { objectId: string; ownerId: string }) =>
    callForAnswer<SinglePostAnswer>({
      apiConfig: {
        url: `/${URL}/getpost/${encodeURIComponent(objectId)}/${encodeURIComponent(ownerId)}`,
      },
      restrictions: { needsAuthenticatedUser: true },
      customErrorHandler: true,
      hideAlert: true,
    }),
};
