/*
 * Plays an editor's uploads, saves and closing with the app's own thunks against a demo server,
 * then compares the pictures stored there with the one that the account uses. Each entry of `ways`
 * is such a course of events with the number of pictures that must be left. Some loads and
 * deletions go on after the thunks have returned, so the checks wait for the result.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { waitFor } from '@testing-library/react-native';

import type { AppStore } from '../../app/store';
import { getCurrentUser } from '../../auth/authState';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { startEditing, type PictureChange } from '../editedProfile';
import { getFullProfile, updateFullProfile } from '../profileActions';
import { giveUpPictures, uploadImageToS3 } from './pictureActions';

runDemoServer();

const JPEG = 'data:image/jpeg;base64,/9j/4AAQSkZJRg==';

let store: AppStore;

beforeEach(async () => {
  store = createTestStore();
  connectFeatures();
  await signIn();
  // Must follow the sign-in: `getFullProfile` returns at once while nobody is authenticated.
  await store.dispatch(getFullProfile());
});

/**
 * Answers undefined after a failed upload. `close` leaves such a picture out, since
 * `uploadImageToS3` has given up its key itself.
 */
async function upload() {
  const file = { uploadType: 'profile' as const, uri: JPEG, type: 'image/jpeg' };
  const picture = await store.dispatch(uploadImageToS3(file));
  return picture && { url: picture.imageUrl, key: picture.key };
}

type Picture = Awaited<ReturnType<typeof upload>>;

async function save(change: Picture | 'removed') {
  const tempAvatar: PictureChange =
    change === 'removed'
      ? { status: 'removed' }
      : { status: 'uploaded', localPath: JPEG, ...change! };
  // Read afresh for each save, so that a second one finds the first picture in `stored` and counts
  // it among the changed ones.
  const edited = startEditing(getCurrentUser(store.getState()));
  await store.dispatch(updateFullProfile({ ...edited, tempAvatar }));
}

/** What an editor does with its pictures when it closes. */
const close = (...pictures: Picture[]) =>
  store.dispatch(giveUpPictures(pictures.flatMap((picture) => picture?.key ?? [])));

/** The pictures in the store, and the one that the profile shows. */
async function look() {
  const state = (await demo.state()) as {
    pictures: Record<string, { content?: string }>;
    accounts: { id: number; more?: { imageUrl?: string } }[];
  };
  // An entry without `content` is not counted as a stored picture.
  const stored = Object.keys(state.pictures).filter((key) => state.pictures[key].content);
  const { more } = state.accounts.find(({ id }) => id === 4711)!;
  // A path without its leading slash has the form of a key: "/dev/profile/a.jpeg" becomes
  // "dev/profile/a.jpeg" and can be compared with `stored`.
  return { stored, used: more?.imageUrl ? [new URL(more.imageUrl).pathname.slice(1)] : [] };
}

const PUT = { path: '/dev/profile/', method: 'PUT', times: 1 };
const SAVE = { path: '/users/me', method: 'PATCH', times: 1 };

const ways: [string, pictures: number, () => Promise<unknown>][] = [
  [
    'a new picture takes the place of the old one',
    1,
    async () => {
      const first = await upload();
      await save(first);
      await close(first);
      const second = await upload();
      await save(second);
      await close(second);
    },
  ],
  [
    'a picture is removed',
    0,
    async () => {
      const first = await upload();
      await save(first);
      await close(first);
      await save('removed');
    },
  ],
  ['the editor is left without a save', 0, async () => close(await upload(), await upload())],
  [
    'an upload is refused, and one arrives though its answer is lost',
    0,
    async () => {
      await demo.misbehave({ ...PUT, how: 'status', status: 403 });
      expect(await upload()).toBeUndefined();
      await demo.misbehave({ ...PUT, how: 'loseAnswer' });
      // Both uploads look the same to the app. Only the second has left a picture behind, which
      // must go without any `close`.
      expect(await upload()).toBeUndefined();
    },
  ],
  [
    'the backend saves, but its answer is lost',
    1,
    async () => {
      const first = await upload();
      await save(first);
      await close(first);
      const second = await upload();
      // To the app this save has failed, so it can't tell which picture is in use. Both keys are
      // released, and the profile that `close` loads decides: the second is used, the first is
      // deleted.
      await demo.misbehave({ ...SAVE, how: 'loseAnswer' });
      await save(second);
      await close(second);
    },
  ],
  [
    'the editor closes while its save runs',
    1,
    async () => {
      const first = await upload();
      await demo.misbehave({ ...SAVE, delay: 300 });
      // `save` comes first and holds the picture before `close` releases it. The load that `close`
      // starts can overtake the delayed save and still show a profile without the picture, which
      // must not get it deleted.
      await Promise.all([save(first), close(first)]);
    },
  ],
  [
    'the store cannot delete, until later',
    0,
    async () => {
      const first = await upload();
      // A 503 is no refusal, so `removePicture` leaves the key unsettled and the next load tries
      // again. A status below 500 would settle it.
      await demo.misbehave({ path: 'deletePictures', how: 'status', status: 503, times: 1 });
      await close(first);
      await store.dispatch(getFullProfile());
    },
  ],
];

test.each(ways)('the store keeps the pictures in use when %s', async (_, count, go) => {
  await go();
  let seen = await look();
  // Looks up to 50 times, 100 ms apart, so about five seconds at most, and stops as soon as the
  // count fits.
  for (let tries = 0; tries < 50 && seen.stored.length !== count; tries++) {
    await new Promise((resolve) => setTimeout(resolve, 100));
    seen = await look();
  }
  expect(seen.used).toHaveLength(count);
  // The right number is not enough: it must be the very picture in use that is left.
  expect(seen.stored).toEqual(seen.used);
  const { imageUrl } = getCurrentUser(store.getState());
  expect(imageUrl ? [new URL(imageUrl).pathname.slice(1)] : []).toEqual(seen.used);
});

test('a picture in use stays, however the store names and writes its place', async () => {
  const link = `${demo.url}/live/4711/my%20face.jpeg`;
  // The link has "my%20face.jpeg" where the key has "my face.jpeg", so the address as written does
  // not contain the key.
  const signed = { url: `${link}?signature=1`, link, key: 'live/4711/my face.jpeg' };
  const answer = { how: 'status', status: 200, times: 1 };
  await demo.misbehave({ ...answer, path: 'getUploadSignedLink', body: signed });
  await demo.misbehave({ ...answer, path: '/live/4711/', method: 'PUT', body: {} });
  const picture = await upload();
  await save(picture);
  await close(picture);
  const unsettled = () => store.getState().profile.unsettledPictures;
  // The key is settled only once a loaded profile has been compared with it. Before that, the
  // absence of a delete request would prove nothing.
  await waitFor(() => expect(unsettled()).toEqual([]));
  const paths = (await demo.requests()).map(({ path }) => path);
  expect(paths.filter((path) => path.endsWith('deletePictures'))).toEqual([]);
});
