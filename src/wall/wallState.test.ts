/*
 * Runs the wall's actions against a demo server and checks what the reducer and the selectors make
 * of the answers. Each test starts with a new store, an open event, a filled wall and a signed-in
 * member. Delays and failures are ordered from the server beforehand, so that a request can be
 * overtaken by a reload, a reset or a change of event.
 */
import { demo, runDemoServer } from '../app/testing/demoServer';

import { setEventInfo } from '../content/eventConfigurationState';
import { createTestStore } from '../root/testing/createTestStore';
import { signIn } from '../root/testing/signIn';
import { createPost } from './sendToWall';
import { addLike, getPostByObjectId, loadPosts, removeLike } from './wallActions';
import { selectAllPosts, selectLikeUsersByPostId } from './wallSelectors';
import { resetState } from './wallState';

runDemoServer();

const WORKSHOP = '6a11c0a57e00000000000002';
const CONGRESS = '6a11c0a57e00000000000001';
const INES = 4711;

let store = createTestStore();
const ids = () => selectAllPosts(store.getState());
const open = (id: string) => store.dispatch(setEventInfo({ id, name: '' }));

const like = (id: number, userId: number) => ({ id, userId, time: '2027-03-04T08:00:00.000Z' });
const post = (id: number, more: object = {}) => ({
  ...{ id, event: WORKSHOP, userId: INES, time: '2027-03-04T08:00:00.000Z', message: String(id) },
  ...{ image: null, comments: [], likes: [], ...more },
});
/** Twelve posts, newest first; the tenth is hidden. */
const WALL = Array.from({ length: 12 }, (_, index) => post(50 - index, { hidden: index === 9 }));
/**
 * Index 9 is post 41 (50 - 9), which leaves eleven ids: 50 to 42, then 40 and 39.
 */
const SHOWN = WALL.filter(({ id }) => id !== 41).map(({ id }) => String(id));

beforeEach(async () => {
  store = createTestStore();
  open(WORKSHOP);
  await demo.has({ wall: WALL });
  await signIn();
});

test('posts keep the order of the server, and pages go on behind a hidden one', async () => {
  await store.dispatch(loadPosts());
  // The page held ten posts, the hidden 41 among them, so nine show.
  expect(ids()).toEqual(SHOWN.slice(0, 9));
  await store.dispatch(loadPosts());
  expect(ids()).toEqual(SHOWN);
  await store.dispatch(loadPosts());
  expect(ids()).toEqual(SHOWN);
  expect(store.getState().socialFeed.lastPostId).toBeNull();
});

test('a page that comes late leaves no gap, and never shows in another event', async () => {
  await store.dispatch(loadPosts());
  const news = Array.from({ length: 5 }, (_, index) => post(60 - index));
  // Two delays: one for the page that the reload overtakes, one for the page that the reset
  // overtakes.
  await demo.misbehave({ path: 'lastItem', delay: 200, times: 2 });
  const late = store.dispatch(loadPosts());
  await demo.has({ wall: [...news, ...WALL] });
  await store.dispatch(loadPosts(true));
  await late;
  const all = [...news.map(({ id }) => String(id)), ...SHOWN];
  // The reload ends at 46, so the page that was asked for after 41 no longer fits.
  expect(ids()).toEqual(all.slice(0, 10));
  const next = store.dispatch(loadPosts());
  open(CONGRESS);
  store.dispatch(resetState());
  await next;
  expect(ids()).toEqual([]);
});

test('a post that is answered late stays on the wall of its event', async () => {
  await demo.misbehave({ path: '/feed/post', delay: 200, times: 1 });
  const sent = store.dispatch(createPost({ message: 'Hello', image: null }));
  open(CONGRESS);
  // Sending counts as a success even though the post does not join the wall that is open now.
  expect(await sent).toBe(true);
  expect(ids()).toEqual([]);
});

test("a post that a push message names joins the wall, with the likers' names", async () => {
  const likes = [like(1, 4712), like(2, 4713), like(3, INES)];
  await demo.has({ wall: [post(50), post(49, { likes })] });
  const id = await store.dispatch(
    getPostByObjectId({ objectId: 'SocialPost:49', ownerId: WORKSHOP }),
  );
  expect(id).toBe('49');
  const likers = () => selectLikeUsersByPostId(store.getState(), '49');
  // The member's own like is the third in the list but leads the label; of three names, one is
  // left to count.
  expect(likers()).toMatchObject({ yourLikeId: 3, label: 'You, Tomás Keane and 1 other' });
  // Read anew on each call, because a change in the reducer yields a new post object.
  const held = () => store.getState().socialFeed.posts['49'];
  await store.dispatch(removeLike(held(), 3));
  expect(likers().label).toBe('Tomás Keane and Noor Haddad');
  // The first attempt fails and must leave no like behind; the second one goes through.
  await demo.misbehave({ path: '/feed/like', how: 'status', times: 1 });
  await store.dispatch(addLike(held()));
  expect(likers().yourLikeId).toBe(0);
  await store.dispatch(addLike(held()));
  expect(likers().label).toBe('You, Tomás Keane and 1 other');
});
