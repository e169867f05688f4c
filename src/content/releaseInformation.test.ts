/*
 * Runs getReleaseInformation against the demo server and checks what it returns and, in several
 * tests, what the store then holds as eventConfiguration.update. The tests put a release number on
 * the device or make the server delay or replace an answer, then ask again.
 */
import { demo, runDemoServer } from '../app/testing/demoServer';

import {
  removeCurrentRelease,
  storeCurrentRelease,
  storeStudioCurrentRelease,
} from '../app/storage/storage';
import { connectFeatures } from '../root/connectFeatures';
import { createTestStore } from '../root/testing/createTestStore';
import { loadSocietyData } from '../society/societyActions';
import { getReleaseInformation } from './releaseInformation';

const EVENT = '6a11c0a57e00000000000002';
const STUDIO = '6a11c0a57e00000000000003';

runDemoServer();

let store = createTestStore();

beforeEach(async () => {
  store = createTestStore();
  connectFeatures();
  await store.dispatch(loadSocietyData());
  // The release numbers are stored apart from the store, so a new store alone would let one test's
  // number reach the next.
  await removeCurrentRelease({ eventId: EVENT });
  await removeCurrentRelease({ eventId: STUDIO });
});

const ask = (eventId = EVENT) => getReleaseInformation({ eventId });
const probes = async () => (await demo.requests()).filter(({ method }) => method === 'HEAD').length;

test('compares the release on the device with the latest one', async () => {
  const first = await ask();
  expect(first).toMatchObject({ currentRelease: 0, needsUpdate: true, needsMigration: false });
  expect(Number(first?.size)).toBeGreaterThan(100_000);
  expect(store.getState().eventConfiguration.update).toMatchObject(first!);
  await storeCurrentRelease({ eventId: EVENT, value: String(first!.latestRelease) });
  expect(await ask()).toMatchObject({ needsUpdate: false, size: 0 });
  // Two questions made one HEAD request: the second found nothing to update and gave size 0
  // without asking for a file's size.
  expect(await probes()).toBe(1);
});

test('an answer that was on its way during an update knows of it', async () => {
  const { latestRelease } = (await ask())!;
  // The HEAD answer takes 300 ms and the release is stored after 150 ms, so the number on the
  // device changes while the question is still open.
  await demo.misbehave({ path: '/changes/', method: 'HEAD', delay: 300, times: 1 });
  const late = ask();
  await new Promise((resolve) => setTimeout(resolve, 150));
  await storeCurrentRelease({ eventId: EVENT, value: String(latestRelease) });
  const known = { currentRelease: latestRelease, needsUpdate: false };
  expect(await late).toMatchObject(known);
  expect(store.getState().eventConfiguration.update).toMatchObject(known);
});

test('waits for a change file that is still being made', async () => {
  // With status 202 no update is offered, even though the device has release 0.
  await demo.misbehave({ path: '/changes/', how: 'status', status: 202 });
  const info = await ask();
  expect(info).toMatchObject({ currentRelease: 0, needsUpdate: false });
});

test('sees that an event has moved to studio releases', async () => {
  await storeCurrentRelease({ eventId: STUDIO, value: '12' });
  const info = await ask(STUDIO);
  // The stored 12 does not count as a studio release, so the current one is 0 and the url asks for
  // data from 0.
  expect(info).toMatchObject({ currentRelease: 0, needsUpdate: true, needsMigration: true });
  expect(info?.url).toMatch(`/release/${STUDIO}/public/data/0`);
  // Killed before it could forget the old number.
  await storeStudioCurrentRelease({ eventId: STUDIO, value: String(info!.latestRelease) });
  // The old 12 is still stored here; the studio number has to win over it, or the migration would
  // be asked for again.
  expect(await ask(STUDIO)).toMatchObject({ needsUpdate: false, needsMigration: false });
});

test.each([
  [200, { rev: '../../x' }],
  [200, { rev: 1.5 }],
  [200, { rev: -1 }],
  [200, { rev: { rev: 1 } }],
  [500, { message: 'Too busy' }],
])('learns nothing from an answer %i with %j', async (status, body) => {
  const before = store.getState().eventConfiguration.update;
  await demo.misbehave({ path: '/latest', how: 'status', status, body });
  expect(await ask()).toBeUndefined();
  // toBe compares identity: a failed question must leave the very same object in the store, not an
  // equal copy.
  expect(store.getState().eventConfiguration.update).toBe(before);
});
