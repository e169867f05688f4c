/*
 * Answers the requests of the social wall: reading the feed, posting, commenting, liking, editing
 * and removing. All entries live in state.wall, newest post first, and each post carries its own
 * comments and likes. New entries get id, author and time from write, and what the app sees is
 * shaped by toPost and named. addPost and addComment are exported, so that entries can also be
 * made without a request. A comment or like ends in tellAuthor, which sends a push to the post's
 * author.
 */
import { json, problem, type Asked, type Handler } from '../answer.ts';
import { sendPush } from '../pushes.ts';
import type { Account } from '../society/accounts.ts';
import { findUser } from '../society/attendees.ts';
import type { WallPost } from '../society/wall.ts';
import type { DemoState } from '../state.ts';
import { publicProfileOf } from './people.ts';

/**
 * What posts, comments and likes have in common, so that one set of helpers can name, find and
 * remove all three.
 */
type Written = { id: number; userId: number; time: string; unique?: string };

/** The feed's own names for what is written. */
const named = (verb: string, { id, time }: Written) => ({
  ...{ foreign_id: `${verb}:${id}`, verb, time: time.replace('Z', '') },
});

/**
 * The name under which the app refers to a post when it comments, likes or asks for it: post 12 is
 * "SocialPost:12".
 */
const objectOf = ({ id }: Written) => `SocialPost:${id}`;

function toPost(state: DemoState, server: string, post: WallPost) {
  // Gives undefined when the author cannot be found; spreading that adds no keys, so the entry is
  // still shown, only without a User.
  const by = ({ userId }: Written) => {
    const account = findUser(state, userId, server);
    return account && { User: publicProfileOf(state, account) };
  };
  const { id, userId, message, image, hidden = false, comments, likes } = post;
  // In the feed a post's id is text, while comments and likes keep their numbers. An image path
  // that begins with "/" gets the server's address in front; a full address or null goes out
  // unchanged.
  return {
    ...named('post', post),
    ...by(post),
    actor: String(userId),
    object: objectOf(post),
    ...{ message, hidden, image: image?.startsWith('/') ? server + image : image },
    id: String(id),
    comments: comments.map((comment) => ({
      ...named('comment', comment),
      ...by(comment),
      id: comment.id,
      message: comment.message,
    })),
    likes: likes.map((like) => ({ ...named('like', like), ...by(like), id: like.id })),
  };
}

/** The app knows a post by the one, and asks for it by the other. */
const single = (state: DemoState, server: string, post: WallPost) => {
  const answer = toPost(state, server, post);
  return json({ ...answer, id: post.id, getStreamId: answer.id });
};

const findPost = ({ wall }: DemoState, event: string, object: string) =>
  wall.find((post) => post.event === event && objectOf(post) === object);

function write({ wall }: DemoState, userId: number): Written {
  // Posts, comments and likes share one series of numbers: with post 4, comment 9 and like 7 the
  // next id is 10, and on an empty wall it is 1. An entry must be on the wall before the next
  // call, or both would get the same id.
  const ids = wall.flatMap(({ id, comments, likes }) => [
    id,
    ...[...comments, ...likes].map((entry) => entry.id),
  ]);
  return { id: Math.max(0, ...ids) + 1, userId, time: new Date().toISOString() };
}

export type NewPost = { event: string; message: string; image?: string | null; unique?: string };

/**
 * Recognises an entry that the app sends again, for instance after a lost answer: same user and
 * same unique key. Without a key nothing matches, so two equal messages are then two entries.
 */
const isTry =
  (userId: number, unique?: string) =>
  (entry: Written): boolean =>
    !!unique && entry.unique === unique && entry.userId === userId;

export function addPost(state: DemoState, userId: number, written: NewPost) {
  const { event, message, image, unique } = written;
  const known = state.wall.find(isTry(userId, unique));
  if (known) return known;
  const entry = { ...write(state, userId), unique };
  const post = { ...entry, event, message, image: image ?? null, comments: [], likes: [] };
  // Goes to the front, because the feed is read from the start of the list and pages rely on
  // newest first.
  state.wall.unshift(post);
  return post;
}

type About = { post: WallPost; verb: 'comment' | 'like'; push: string };

/** Nobody hears of what they did themselves. */
function tellAuthor(state: DemoState, user: Account, { post, verb, push }: About) {
  if (post.userId === user.id) return;
  // The push service takes no colons.
  const object = objectOf(post).replaceAll(':', ' ');
  const body = `${user.firstName} ${user.lastName} ${push}`;
  sendPush(state, { user: post.userId, body, data: { type: verb, event: post.event, object } });
}

type NewComment = { message: string; unique?: string };

export function addComment(state: DemoState, user: Account, about: About, written: NewComment) {
  const known = about.post.comments.find(isTry(user.id, written.unique));
  // A repeated comment returns before the push, so the author hears of it once.
  if (known) return known;
  const comment = { ...write(state, user.id), ...written };
  // about.post is the object on the wall itself, so the comment is stored with this push.
  about.post.comments.push(comment);
  tellAuthor(state, user, about);
  return comment;
}

function removeOwn({ user, body }: Asked, { wall }: DemoState): boolean {
  // foreignId is the name given out by named, such as "like:14". The author is compared as well,
  // so nobody can remove what another user wrote.
  const isGone = ({ id, userId }: Written) =>
    userId === user!.id && body.foreignId === `${body.verb}:${id}`;
  // The outer array is new, but the lists in it are those of the state, so the splice below
  // removes the entry from the wall itself. Ids are shared by all kinds of entries, hence one
  // search through all lists will do.
  const lists = [wall, ...wall.flatMap(({ comments, likes }) => [comments, likes])] as Written[][];
  for (const list of lists) {
    const index = list.findIndex(isGone);
    if (index >= 0) return list.splice(index, 1).length > 0;
  }
  return false;
}

const done = json({});

export const wallAnswers: Record<string, Handler> = {
  registerUser: () => done,
  eventFeed: ({ query, server }, state) => {
    const posts = state.wall.filter(({ event }) => event === query.typeId);
    // Without lastItem, or with one that is not in the feed, findIndex gives -1 and the page
    // starts at 0. If the last item is at index 4 and the limit is 5, the page holds the posts 5
    // to 9.
    const before = posts.findIndex(({ id }) => String(id) === query.lastItem);
    const page = posts.slice(before + 1, before + 1 + Number(query.limit));
    return json(page.map((post) => toPost(state, server, post)));
  },
  getPostByObjectId: ({ path, server }, state) => {
    const post = findPost(state, path.ownerId, path.objectId);
    return post ? single(state, server, post) : problem(404, 'No such post');
  },
  addPost: ({ user, body, server }, state) =>
    single(state, server, addPost(state, user!.id, body as NewPost)),
  updateActivity: ({ user, body }, { wall }) => {
    // Another user's post is answered like one that does not exist.
    const post = wall.find(({ id, userId }) => String(id) === body.id && userId === user!.id);
    if (!post) return problem(404, 'No such post');
    Object.assign(post, { message: body.message, image: body.image });
    return json({ id: post.id });
  },
  addComment: ({ user, body }, state) => {
    const post = findPost(state, body.event, body.object);
    if (!post) return problem(404, 'No such post');
    // The text of the push comes from the app's request; tellAuthor puts the user's name before
    // it.
    const about: About = { post, verb: 'comment', push: body.push.message };
    const { message, unique } = body;
    const comment = addComment(state, user!, about, { message, unique });
    return json({ ...named('comment', comment), id: comment.id, message: comment.message });
  },
  pravikLike: ({ user, body }, state) => {
    const post = findPost(state, body.event, body.object);
    if (!post) return problem(404, 'No such post');
    // A user can like a post once. This is checked before write, so a refused like leaves no trace
    // and sends no push.
    if (post.likes.some(({ userId }) => userId === user!.id)) return problem(409, 'Liked already');
    const like = write(state, user!.id);
    post.likes.push(like);
    tellAuthor(state, user!, { post, verb: 'like', push: body.push.message });
    return json({ ...named('like', like), id: like.id });
  },
  removeActivity: (asked, state) =>
    removeOwn(asked, state) ? done : problem(404, 'No such entry'),
  reportActivity: () => done,
};
