/*
 * Runs the wall's actions against a demo server that can refuse a request, or carry it out and
 * lose the answer. Each test starts with a fresh store, two posts on the wall and a signed-in
 * member; the dialog queue is shared, so answerDialogs empties it. What counts is that store and
 * server agree afterwards, and that the member hears of a failure when the change really did not
 * happen.
 */
import { demo, runDemoServer } from '../app/testing/demoServer';

import { waitFor } from '@testing-library/react-native';

import { setEventInfo } from '../content/eventConfigurationState';
import { dialogQueue } from '../platform/dialogs/dialogQueue';
import { connectFeatures } from '../root/connectFeatures';
import { createTestStore } from '../root/testing/createTestStore';
import { signIn } from '../root/testing/signIn';
import { wallDrafts } from './unsentWords';
import {
  addLike,
  isStillThere,
  loadPosts,
  removeComment,
  removeLike,
  removePost,
  reportPost,
} from './wallActions';
import { getEditorKey, getFieldKey, wallTextChanged } from './wallDraftsState';
import { selectLikeUsersByPostId } from './wallSelectors';

runDemoServer();

const EVENT = '6a11c0a57e00000000000002';
const INES = 4711;
const TOMAS = 4712;

const time = '2027-03-04T08:00:00.000Z';
const comment = { id: 7, userId: INES, time, message: 'Where?' };
const post = (id: number, userId: number, comments: object[] = []) => ({
  ...{ id, userId, comments, event: EVENT, time, message: String(id), image: null, likes: [] },
});

let store = createTestStore();
const held = (id: number) => store.getState().socialFeed.posts[id];

type Wall = { id: number; comments: object[]; likes: { userId: number }[] }[];
const onServer = async () => (await demo.state()).wall as Wall;

/** Presses the last button of what comes up, and answers how often it was only to say something. */
function answerDialogs(): number {
  let told = 0;
  for (let dialog = dialogQueue.first(); dialog; dialog = dialogQueue.first()) {
    // Taken out before its button is pressed, so the loop goes on to whatever that press puts in
    // the queue.
    dialogQueue.remove(dialog.id);
    if (dialog.kind !== 'alert') continue;
    // A question has a way out and so two buttons; one button alone means a notice.
    if (dialog.buttons.length === 1) told += 1;
    dialog.buttons.at(-1)!.onPress?.();
  }
  return told;
}

beforeEach(async () => {
  store = createTestStore();
  connectFeatures();
  store.dispatch(setEventInfo({ id: EVENT, name: '' }));
  await demo.has({ wall: [post(50, INES, [comment]), post(49, TOMAS)] });
  await signIn();
  await store.dispatch(loadPosts());
});

/**
 * Spoils just the next matching request, so the reading again that follows gets through.
 */
const fail = (how: string) => demo.misbehave({ path: '/feed/', method: 'POST', how, times: 1 });

test('a like is given and taken back though answers are lost; a refusal is told', async () => {
  const isLiked = () => !!selectLikeUsersByPostId(store.getState(), '49').yourLikeId;
  const like = () => store.dispatch(addLike(held(49)));
  const unlike = () => store.dispatch(removeLike(held(49), held(49).likes[0]));
  // The wall was filled with 50 and then 49, so index 1 is post 49.
  const likers = async () => (await onServer())[1].likes.map(({ userId }) => userId);
  const go = async (how: string, act: () => Promise<void>) => {
    await fail(how);
    await act();
    return [isLiked(), await likers(), answerDialogs()];
  };
  expect(await go('status', like)).toEqual([false, [], 1]);
  // The lost answer leaves the like on the server; reading the post again brings it into the
  // store, so nothing is told.
  expect(await go('loseAnswer', like)).toEqual([true, [INES], 0]);
  expect(await go('status', unlike)).toEqual([true, [INES], 1]);
  expect(await go('loseAnswer', unlike)).toEqual([false, [], 0]);
});

test.each([
  ['a post', () => store.dispatch(removePost(held(50))), () => !!held(50)],
  [
    'a comment',
    () => store.dispatch(removeComment(store.getState().socialFeed.comments[7], '50')),
    () => held(50).comments.length > 0,
  ],
])(
  '%s stays and says so when it could not be deleted, and goes with a lost answer',
  async (...[, remove, isShown]) => {
    await fail('status');
    remove();
    // This confirms the question; the polled call below then counts the notice of the failure.
    answerDialogs();
    await waitFor(() => expect(answerDialogs()).toBe(1));
    expect(isShown()).toBe(true);
    await fail('loseAnswer');
    remove();
    answerDialogs();
    await waitFor(() => expect(isShown()).toBe(false));
    expect(answerDialogs()).toBe(0);
  },
);

test('what was typed about a post goes with it', async () => {
  // Both keys belong to the post: one for comments on it, one for changes to its text.
  for (const getKey of [getFieldKey, getEditorKey])
    store.dispatch(wallTextChanged({ key: getKey(EVENT, held(50)), text: 'Half a word' }));
  store.dispatch(removePost(held(50)));
  answerDialogs();
  await waitFor(() => expect(held(50)).toBeUndefined());
  await waitFor(async () => expect(await wallDrafts.find()).toEqual({}));
});

test.each([
  ['liked', () => store.dispatch(addLike(held(49)))],
  ['no longer liked', () => store.dispatch(removeLike(held(49), held(49).likes[0]))],
  ['commented on', () => store.dispatch(isStillThere(held(49), EVENT))],
])(
  'a post that was deleted meanwhile goes when it is %s, and is not called our fault',
  async (...[, act]) => {
    // Gives the second case a like to take back.
    await store.dispatch(addLike(held(49)));
    await demo.has({ wall: [] });
    await act();
    expect(held(49)).toBeUndefined();
    expect(answerDialogs()).toBe(0);
    expect(store.getState().ui.snackbarMessage).toContain('no longer on the wall');
  },
);

test('a like that fails when another event is open leaves the post on its wall', async () => {
  const before = held(49);
  // The delay keeps the like under way while the event is switched.
  await demo.misbehave({ path: '/feed/', method: 'POST', how: 'status', delay: 300, times: 1 });
  const liking = store.dispatch(addLike(before));
  store.dispatch(setEventInfo({ id: 'other', name: '' }));
  await liking;
  // For an event that is no longer open readPost yields no posts, so reading again answers
  // undefined, not null, and the post is not forgotten.
  expect(held(49)).toBe(before);
  expect(store.getState().ui.snackbarMessage).toBeFalsy();
  // Empties the shared queue for the next test.
  answerDialogs();
});

test('a report that was refused is told', async () => {
  await demo.misbehave({ path: 'activityObjections', how: 'status', times: 1 });
  await store.dispatch(reportPost(held(49)));
  expect(answerDialogs()).toBe(1);
});
