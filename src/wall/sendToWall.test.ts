/*
 * Tests that a post or comment arrives once, whatever happens to the request or the app in
 * between. A demo server loses answers, refuses or delays requests, and the tests compare its wall
 * with the entries and field texts kept in the store. Entries put straight into the store with
 * entrySent stand for those an ended app has left behind, and sendLeftEntries then plays the next
 * start. Each test gets a new store, a wall of two posts and a signed-in member.
 */
import { demo, runDemoServer } from '../app/testing/demoServer';

import { waitFor } from '@testing-library/react-native';
import * as Network from 'expo-network';

import { setEventInfo } from '../content/eventConfigurationState';
import { dialogQueue } from '../platform/dialogs/dialogQueue';
import { uploadFileToS3 } from '../profile/pictures/pictureUpload';
import { connectFeatures } from '../root/connectFeatures';
import { createTestStore } from '../root/testing/createTestStore';
import { signIn } from '../root/testing/signIn';
import { createPost, makeComment, sendLeftEntries } from './sendToWall';
import { loadPosts } from './wallActions';
import {
  entryFailed,
  entryGivenUp,
  entrySent,
  getWallEntries,
  getWallText,
  wallTextChanged,
} from './wallDraftsState';

runDemoServer();

const EVENT = '6a11c0a57e00000000000002';
const INES = 4711;
const TOMAS = 4712;

const { setNetworkState } = Network as unknown as { setNetworkState(state: object): void };
const setOnline = (isConnected: boolean) =>
  setNetworkState({ type: 'WIFI', isConnected, isInternetReachable: isConnected });

const post = (id: number, more: object = {}) => ({
  ...{ id, event: EVENT, userId: INES, time: '2027-03-04T08:00:00.000Z', message: String(id) },
  ...{ image: null, comments: [], likes: [], ...more },
});

let store = createTestStore();
/**
 * Read anew at each call, because the post changes in the store once a comment has arrived.
 */
const held = (id = '50') => store.getState().socialFeed.posts[id];

type Wall = { message: string; comments: { message: string }[]; likes: { userId: number }[] }[];
const onServer = async () => (await demo.state()).wall as Wall;

/** What the app has said since the last look. */
function heard(): string[] {
  // Empties the dialog queue. Each alert is noted and its first button pressed, while other
  // dialogs are dropped without a word.
  const said: string[] = [];
  for (let dialog = dialogQueue.first(); dialog; dialog = dialogQueue.first()) {
    if (dialog.kind === 'alert') {
      said.push(dialog.message!);
      dialog.buttons[0].onPress?.();
    }
    // The loop looks at the first dialog each time, so without this removal it would not end.
    dialogQueue.remove(dialog.id);
  }
  return said;
}

beforeEach(async () => {
  store = createTestStore();
  connectFeatures();
  setOnline(true);
  store.dispatch(setEventInfo({ id: EVENT, name: '' }));
  // The same words from yesterday are another post.
  await demo.has({ wall: [post(50, { message: 'Seals!' }), post(49, { userId: TOMAS })] });
  await signIn();
  await store.dispatch(loadPosts());
});

const write = {
  post: () => store.dispatch(createPost({ message: 'Seals!', image: null })),
  comment: () => store.dispatch(makeComment(held(), 'Where?')),
};
const count = {
  // Yesterday's post has the same words and is taken off: two matches on the server count as one
  // new post.
  post: async () => (await onServer()).filter(({ message }) => message === 'Seals!').length - 1,
  comment: async () => (await onServer()).find(({ comments }) => comments.length)?.comments.length,
};

describe.each(['post', 'comment'] as const)('a %s', (kind) => {
  // With loseAnswer the server keeps the entry though the app hears of a failure; with status it
  // refuses it. The third value lists ids of posts that others write before the next try.
  test.each([
    ['whose answer was lost', { how: 'loseAnswer' }, []],
    ['that has arrived below many others', { how: 'loseAnswer' }, [60, 61, 62, 63, 64, 65, 66]],
    ['that was refused', { how: 'status' }, []],
  ])('%s stands there once after the next try', async (_, rule, others) => {
    await demo.misbehave({ path: `/feed/${kind}`, method: 'POST', times: 1, ...rule });
    expect(await write[kind]()).toBe(false);
    // Seven ids become fourteen posts, 60 to 66 and 70 to 76. They fill more than one page of ten,
    // so a search that stopped after the first page would miss the post and send it twice.
    const more = [...others, ...others.map((id) => id + 10)].map((id) => post(id));
    await demo.has({ wall: [...more, ...(await onServer())] });
    expect(await write[kind]()).toBe(true);
    expect(await count[kind]()).toBe(1);
    // The arrived entry has to be gone, or the next write of the same words would count as another
    // try of it.
    expect(getWallEntries(store.getState())).toEqual([]);
    // Whoever writes the same again means it.
    expect(await write[kind]()).toBe(true);
    expect(await count[kind]()).toBe(2);
  });
});

test('what was on its way when the app ended arrives, or is told of and waits in its field', async () => {
  const entry = { eventId: EVENT, message: 'Late', image: null, seen: ['50', '49'] };
  // Leaves the traces of an interrupted sending: the words in their field and an entry that has
  // not failed. No editor sent it in this run, so sendLeftEntries takes it up.
  const left = () => {
    store.dispatch(wallTextChanged({ key: EVENT, text: 'Late' }));
    store.dispatch(entrySent({ ...entry, unique: `A${Date.now()}` }));
    return store.dispatch(sendLeftEntries());
  };
  const texts = async () => (await onServer()).map(({ message }) => message);

  setOnline(false);
  await left();
  // Being offline is no failure: nothing is told and the entry stays.
  expect([heard(), await texts()]).toEqual([[], ['Seals!', '49']]);
  setOnline(true);
  // Nobody calls sendLeftEntries again here; the return of the connection alone has to set it off.
  await waitFor(() => expect(getWallEntries(store.getState())).toEqual([]));
  expect([heard(), await texts()]).toEqual([[], ['Late', 'Seals!', '49']]);
  expect(getWallText(store.getState(), EVENT)).toBe('');

  await demo.misbehave({ path: '/feed/post', how: 'status', times: 1 });
  // The empty wall makes sure that the search finds nothing, so the post is really sent and meets
  // the refusal.
  await demo.has({ wall: [] });
  await left();
  expect(heard()).toEqual([expect.stringContaining('social wall could not be sent')]);
  expect(getWallText(store.getState(), EVENT)).toBe('Late');
  // The entry is now marked as failed and has no picture, so this run must leave it to its member.
  // The refusal was for one request, so a second sending would show on the wall.
  await store.dispatch(sendLeftEntries());
  expect(await texts()).toEqual([]);
});

test('what its member has taken along is sent by nobody else', async () => {
  const entry = { unique: 'A1798873501486', eventId: EVENT, message: 'Mine', image: null };
  store.dispatch(entrySent({ ...entry, seen: ['50', '49'] }));
  const readings = async () =>
    (await demo.requests()).filter(({ path }) => path.includes('getopenfeed')).length;
  const before = await readings();
  // The slow answer holds the search open for 300 ms, long enough to take the entry away between
  // the search and the sending.
  await demo.misbehave({ path: 'getopenfeed', late: 300, times: 1 });
  const sent = store.dispatch(sendLeftEntries());
  // Giving the entry up before the reading has begun would not test the check that follows the
  // search.
  await waitFor(async () => expect(await readings()).toBeGreaterThan(before));
  store.dispatch(entryGivenUp(getWallEntries(store.getState())[0]!));
  await sent;
  // Had the entry been sent after all, Mine would stand first.
  expect((await onServer()).map(({ message }) => message)).toEqual(['Seals!', '49']);
});

test.each([
  ['goes', false],
  ['stays when only the answer was lost', true],
])('the picture of a post that failed before the app ended %s', async (_, hasArrived) => {
  const file = { uploadType: 'socialfeed', uri: 'data:image/jpeg;base64,/9j/4A==' } as const;
  const { imageUrl: image } = await uploadFileToS3({ file });
  // With nothing in seen, the search ends after the first page, which is enough to find post 60.
  const entry = { unique: 'A1798873501485', eventId: EVENT, message: 'Fog', image, seen: [] };
  if (hasArrived) await demo.has({ wall: [post(60, { message: 'Fog', image })] });
  // Marked as failed without having been written in this run, the entry takes the path that
  // settles its picture and is not sent again.
  store.dispatch(entryFailed(store.dispatch(entrySent(entry)).payload));
  await store.dispatch(sendLeftEntries());
  const pictures = async () => Object.keys((await demo.state()).pictures as object).length;
  await waitFor(async () => expect(await pictures()).toBe(hasArrived ? 1 : 0));
  // A post that did arrive leaves no words behind; one that did not gives them back to the field.
  expect(getWallText(store.getState(), EVENT)).toBe(hasArrived ? '' : 'Fog');
  expect(getWallEntries(store.getState())).toEqual([]);
});
