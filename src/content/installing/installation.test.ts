/*
 * Drives installations from the store's actions down to the database files, against a demo server
 * that can be told to misbehave. The usual course is to set up a fault, install, look at the error
 * and the recorded release, and compare the event's content with that of readLatest, which loads
 * the same release into an empty database without the installer. The store is made anew before
 * each test, but the installer, its timing and the process environment are shared, so what a test
 * changes there lasts into the next one.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { waitFor } from '@testing-library/react-native';
import * as Network from 'expo-network';
import { mkdtempSync, readFileSync, writeFileSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { DatabaseSync } from 'node:sqlite';

import { isEventInstalled } from '../../app/selectors';
import {
  getCurrentRelease,
  getStudioCurrentRelease,
  removeCurrentRelease,
  removeData,
  removeStudioCurrentRelease,
  storeCurrentRelease,
} from '../../app/storage/storage';
import { SINGLE_EVENT_LOCAL_DATA_INSTALLED } from '../../app/storage/storageKeys';
import { dialogQueue } from '../../platform/dialogs/dialogQueue';
import { files } from '../../platform/storage/files';
import { deleteDatabase, openDatabase } from '../../platform/objectDatabase/objectDatabase';
import { retryInstallation } from '../../installing/details/retryInstallation';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { loadSocietyData } from '../../society/societyActions';
import { readChangeFile } from './readChangeFile';
import { DatabaseManager } from '../DatabaseManager';
import { INSTALL_EVENT } from '../eventConfigurationState';
import { installEventFromRealm, installNewReleaseFromUrl, uninstallEvent } from '../eventActions';
import { getInstallation, installationChanged } from './installationsState';
import { installer } from './Installer';
import { timing } from './installationWork';
import { leaveEvent } from '../openEvent';
import { saveItem } from '../queries/queries';
import { getReleaseInformation } from '../releaseInformation';
import { removeNewReleaseInterval } from '../releasePoller';
import { EVENT_SCHEMAS } from '../schemas';
import { contentOf } from '../testing/contentOf';

const EVENT = '6a11c0a57e00000000000002';
/** Its file is opened by one test alone. */
const UNOPENED = '6a11c0a57e00000000000006';
/**
 * Not among the events that beforeEach clears; its one test writes a damaged file before it
 * installs.
 */
const NEW = '6a11c0a57e00000000000007';
const OTHER = '6a11c0a57e00000000000008';
const STUDIO = '6a11c0a57e00000000000003';
const CHANGES = '/releases/changes/';

runDemoServer();

const folder = mkdtempSync(path.join(os.tmpdir(), 'events-'));
// Databases get their files in this folder, under the event's id, so that tests can lock, damage
// or overwrite them from outside.
process.env.DATABASE_FOLDER = folder;
/**
 * Replaced before each test. The helpers below read the variable on every call, so they follow the
 * new store.
 */
let store = createTestStore();

const state = () => store.getState().eventConfiguration;
const installation = (id = EVENT) => getInstallation(store.getState(), id);
const read = async (id: string) => contentOf(await DatabaseManager.getInstanceByEventId(id));

/**
 * Resolves whether the installation succeeds or fails; a failure shows only in the error of
 * `installation(id)`.
 */
async function install(id: string) {
  await getReleaseInformation({ eventId: id });
  await store.dispatch(installNewReleaseFromUrl({ event: { id, name: 'An event' } }));
}

/** What the retry button does. */
function retry(id: string) {
  // The test of a stalled stream lowers this limit to 400 ms, and nothing else puts it back. The
  // second try would otherwise have to finish within that time.
  timing.download = 30_000;
  return store.dispatch(retryInstallation(id));
}

/** The latest release on a device that never had another one. */
async function readLatest(id: string) {
  // The 0 at the end of the address asks for the changes since release 0, which is the whole
  // content. The comparison therefore does not depend on any update that the event under test went
  // through.
  const { rev } = await (await fetch(`${demo.url}/api/data/releases/${id}/latest`)).json();
  await files.download(`${demo.url}/api/data/releases/changes/${id}/${rev}/0`, 'latest');
  const database = await openDatabase('latest', EVENT_SCHEMAS);
  const changes = await readChangeFile({ database, file: 'latest', isWhole: true });
  changes.apply();
  await database.close();
  // Opened anew after closing, so that the content is what was stored and not only what the first
  // connection held.
  const content = contentOf(await openDatabase('latest', EVENT_SCHEMAS));
  // The name is used again by the next call, which must start from an empty database.
  await deleteDatabase('latest');
  return { rev, content };
}

beforeEach(async () => {
  // `finish` waits until startTime + shortestRun. With 0 that moment has passed already, so no
  // test has to sit it out.
  timing.shortestRun = 0;
  store = createTestStore();
  connectFeatures();
  await store.dispatch(loadSocietyData());
  // Content and both records of a release go together: a record left behind would describe content
  // that is no longer there.
  for (const eventId of [EVENT, OTHER, STUDIO]) {
    await DatabaseManager.deleteEventRealm(eventId);
    await removeCurrentRelease({ eventId });
    await removeStudioCurrentRelease({ eventId });
  }
});

afterEach(() => {
  removeNewReleaseInterval();
  // `uninstall` takes the first dialog for its own prompt, so one left over from an earlier test
  // would be mistaken for it.
  for (let open = dialogQueue.first(); open; open = dialogQueue.first())
    dialogQueue.remove(open.id);
});

type Rule = Parameters<typeof demo.misbehave>[0];
const DOWNLOAD = 'installation_error';
const DATA = 'installation_error_data';
const BUSY = 'installation_error_servertimeout';

/**
 * What the server does with the release file, and the error that the user then gets. The path is
 * the same for all and is added in the test.
 */
const badAnswers: Record<string, [Omit<Rule, 'path'>, string]> = {
  'a file that is not ready': [{ how: 'status', status: 202, body: { message: 'Soon' } }, BUSY],
  'a missing file': [{ how: 'status', status: 404, body: { message: 'None' } }, DOWNLOAD],
  'a broken server': [{ how: 'status', status: 500 }, DOWNLOAD],
  'the page of a hotel network': [{ how: 'htmlRedirect' }, DOWNLOAD],
  'a stream that stands still': [{ how: 'stall' }, DOWNLOAD],
  'a stream that ends early': [{ how: 'cutStream' }, DOWNLOAD],
  'a file that ends between two lines': [{ how: 'shortFile' }, DOWNLOAD],
  'a file of another length': [{ how: 'wrongLength' }, DOWNLOAD],
  'a last line that is cut': [{ how: 'cutLastLine' }, DOWNLOAD],
  // The question for its size gets the same answer.
  'an error that passes for a file': [
    { how: 'status', status: 200, body: { error: 'busy' }, method: undefined, times: 2 },
    DATA,
  ],
};

// Goes through a failed first installation, its retry, a failed update and the retry of that. A
// failure must leave both the content and the recorded release as they were: nothing the first
// time, the earlier release the second time.
test.each(Object.entries(badAnswers))('survives %s', async (_, [rule, message]) => {
  const fail = async () => {
    // The stream never goes on, so the time limit has to end it; 400 ms keeps the test short.
    if (rule.how === 'stall') timing.download = 400;
    // The rule is spread last, so its own fields win over these. The error that passes for a file
    // thus answers two requests of any method instead of one GET.
    await demo.misbehave({ path: CHANGES, method: 'GET', times: 1, ...rule });
  };
  await fail();
  await install(EVENT);
  expect(installation()?.error).toBe(message);
  expect(isEventInstalled(store.getState(), EVENT)).toBe(false);
  expect(await getCurrentRelease({ eventId: EVENT })).toBeNull();
  await retry(EVENT);
  const before = await readLatest(EVENT);
  expect(await read(EVENT)).toEqual(before.content);

  await demo.release(EVENT);
  await fail();
  await install(EVENT);
  expect(installation()?.error).toBe(message);
  expect(await read(EVENT)).toEqual(before.content);
  expect(await getCurrentRelease({ eventId: EVENT })).toBe(before.rev);

  // One more release comes out between the failure and the retry. The retry must ask the server
  // again, as loading what the failed run was after would give older content than readLatest.
  await demo.release(EVENT);
  await retry(EVENT);
  const after = await readLatest(EVENT);
  // Without a real difference, the comparison that follows would also pass if the update had done
  // nothing.
  expect(after.content).not.toEqual(before.content);
  expect(await read(EVENT)).toEqual(after.content);
  expect(await getCurrentRelease({ eventId: EVENT })).toBe(after.rev);
  expect(installation()).toBeUndefined();
  expect(state().ready).toBe(true);
});

test('needs no length of a file that comes whole', async () => {
  await demo.misbehave({ path: CHANGES, how: 'noLength' });
  await install(EVENT);
  // The rule would also apply to the download in readLatest, so it has to go before the
  // comparison.
  await demo.reset();
  expect(await read(EVENT)).toEqual((await readLatest(EVENT)).content);
});

test.each([
  ['of a class that this version does not know', 'unknownClass'],
  ['without a readable name', 'wrongType'],
] as const)('leaves out an object %s', async (_, how) => {
  // The odd object comes on top of the normal content or is dropped from it, so the result must
  // equal that of the proper file, which is loaded after the reset.
  await demo.misbehave({ path: CHANGES, how });
  await install(EVENT);
  await demo.reset();
  expect(await read(EVENT)).toEqual((await readLatest(EVENT)).content);
  expect(installation()).toBeUndefined();
});

test('records no release that the disk did not take', async () => {
  // A second connection to the event's file holds an exclusive lock, so SQLite refuses the writes
  // of the app's own connection. The release may be recorded only after such a write has
  // succeeded.
  const other = new DatabaseSync(path.join(folder, `${EVENT}.realm`));
  other.exec('BEGIN EXCLUSIVE');
  await install(EVENT);
  expect(installation()?.error).toBe(DATA);
  expect(await getCurrentRelease({ eventId: EVENT })).toBeNull();
  // Frees the lock; the retry could not write either while it is held.
  other.exec('ROLLBACK');
  other.close();
  await retry(EVENT);
  const { rev, content } = await readLatest(EVENT);
  expect(await getCurrentRelease({ eventId: EVENT })).toBe(rev);
  expect(await read(EVENT)).toEqual(content);
});

test('can be tried again when the event’s file could not be opened', async () => {
  // `/dev/null` is no directory, so no file can be created below it. This works only for a
  // database that is not open yet, hence the event of its own.
  process.env.DATABASE_FOLDER = '/dev/null/nowhere';
  await install(UNOPENED);
  // Put back before the first expectation, so that a failing one does not leave the wrong folder
  // to the tests after it.
  process.env.DATABASE_FOLDER = folder;
  expect(installation(UNOPENED)?.error).toBe(DATA);
  // A failed installation stays in the installer until it is given up; cancelling forgets it and
  // calls onCancel, after which the state has none either.
  await installer.cancel(UNOPENED);
  expect(installation(UNOPENED)).toBeUndefined();
});

/** Calls back once, as soon as the event's installation has come to the step. */
const once = (id: string, step: number, work: () => void) => {
  // Unsubscribes before it calls `work`: that may dispatch at once, which runs this listener again
  // while the step is still the same.
  const stop = store.subscribe(() => {
    if (installation(id)?.step !== step) return;
    stop();
    work();
  });
};

// In the first case both events download side by side. In the second, the other event's import has
// to queue in importInTurn until the first one is through.
test.each([
  ['loads', 1],
  ['is imported', 2],
])('goes on while another event %s, and opens only for who waits', async (_, step) => {
  let second: Promise<void> | undefined;
  once(EVENT, step, () => {
    // Says that nobody waits for the first event any more, so its end must not open it. The other
    // one is expected to be open at the end, whichever finishes last.
    store.dispatch(installationChanged({ eventId: EVENT, isAwaited: false }));
    second = install(OTHER);
  });
  await install(EVENT);
  await second;
  for (const id of [EVENT, OTHER]) {
    expect(await read(id)).toEqual((await readLatest(id)).content);
    expect([isEventInstalled(store.getState(), id), installation(id)]).toEqual([true, undefined]);
  }
  expect(state().currentEvent.id).toBe(OTHER);
});

test('leaves a user alone who has opened another event meanwhile', async () => {
  await install(OTHER);
  const event = { id: OTHER, name: 'Another event' };
  let opening: Promise<unknown> | undefined;
  // The other event is opened in the middle of the import, so the end of the installation meets a
  // user who is somewhere else. It must still count as installed, but not become the current
  // event.
  once(EVENT, 2, () => {
    store.dispatch(installationChanged({ eventId: EVENT, isAwaited: false }));
    opening = store.dispatch(installEventFromRealm({ event }));
  });
  await install(EVENT);
  await opening;
  expect(state()).toMatchObject({ currentEvent: { id: OTHER }, ready: true });
  expect(isEventInstalled(store.getState(), EVENT)).toBe(true);
  expect(await read(EVENT)).toEqual((await readLatest(EVENT)).content);
});

test('an import outlasts the time after which events that nobody is in are closed', async () => {
  const now = Date.now();
  const clock = jest.spyOn(Date, 'now');
  let begins: number | undefined;
  const stop = store.subscribe(() => {
    const { step, progress } = installation() ?? {};
    if (step !== 2) return;
    // Keeps the first progress seen in the import and waits for another value, which proves that
    // lines are being written. If it begins at 0.5, the call with 0.5 returns and one with 0.52
    // goes on.
    begins ??= progress;
    if (progress === begins) return;
    stop();
    // The phone was put away meanwhile.
    clock.mockReturnValue(now + 60 * 60_000);
    // Entering another event after the clock has jumped by an hour is the moment at which idle
    // events would be closed, with the import still writing to this one.
    void DatabaseManager.setEventId(OTHER);
  });
  await install(EVENT);
  clock.mockRestore();
  expect(isEventInstalled(store.getState(), EVENT)).toBe(true);
});

test('runs once when it is started twice, with the information of its own event', async () => {
  // The release information at hand is that of another event. Using it would load the wrong file,
  // which the addresses below would show.
  await getReleaseInformation({ eventId: OTHER });
  const event = { id: EVENT, name: 'An event' };
  const start = () => store.dispatch(installNewReleaseFromUrl({ event }));
  await Promise.all([start(), start()]);
  const downloads = (await demo.requests()).filter(
    ({ method, path: address }) => method === 'GET' && address.includes(CHANGES),
  );
  // One comparison checks two things: a single entry means one download for two starts, and `true`
  // means that it was for this event. The second start gets the promise of the first from the
  // installer.
  expect(downloads.map(({ path: address }) => address.includes(EVENT))).toEqual([true]);
  expect(await read(EVENT)).toEqual((await readLatest(EVENT)).content);
});

test('opens the installed release when the download of an update is cancelled', async () => {
  await install(EVENT);
  const release = await getCurrentRelease({ eventId: EVENT });
  const before = await read(EVENT);
  await demo.release(EVENT);
  await demo.misbehave({ path: CHANGES, how: 'stall', method: 'GET' });
  // The cancel is not awaited, so onCancel, which opens the installed release, may still be at
  // work when `install` returns. The short wait further down gives it time to end.
  once(EVENT, 1, () => void installer.cancel(EVENT));
  await install(EVENT);
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect([installation(), state().ready]).toEqual([undefined, true]);
  expect(await getCurrentRelease({ eventId: EVENT })).toBe(release);
  expect(await read(EVENT)).toEqual(before);
});

test('is cancelled at once while its server thinks, and begins anew without waiting for that', async () => {
  // Only the first question for the latest release is held up, so the one that the second
  // installation asks is answered at once.
  await demo.misbehave({ path: `${EVENT}/latest`, delay: 30_000, times: 1 });
  const event = { id: EVENT, name: 'An event' };
  const first = store.dispatch(installNewReleaseFromUrl({ event }));
  const isAsked = async () =>
    (await demo.requests()).some(({ path: asked }) => asked.endsWith('/latest'));
  // The cancel has to come while the answer is outstanding; before the request is out, it would
  // test something else.
  await waitFor(async () => expect(await isAsked()).toBe(true));
  await installer.cancel(EVENT);
  expect(installation()).toBeUndefined();
  const start = Date.now();
  await install(EVENT);
  await first;
  expect(isEventInstalled(store.getState(), EVENT)).toBe(true);
  // Less than the delay of 30 seconds: had the second run waited for the answer to the first, it
  // would take nearly that long.
  expect(Date.now() - start).toBeLessThan(25_000);
});

test('an event that moves to studio releases opens with its old data while the new ones fail', async () => {
  await install(STUDIO);
  store.dispatch(leaveEvent());
  // Rewrites the records as if the event still had release 4 of the older kind, so that the next
  // installation is a move to studio releases.
  await storeCurrentRelease({ eventId: STUDIO, value: '4' });
  await removeStudioCurrentRelease({ eventId: STUDIO });
  await demo.misbehave({ path: '/public/data/', method: 'GET', how: 'status', status: 500 });
  await getReleaseInformation({ eventId: STUDIO });
  const event = { id: STUDIO, name: 'An event', hasStudioReleases: true };
  await store.dispatch(installNewReleaseFromUrl({ event }));
  expect(installation(STUDIO)?.error).toBe(DOWNLOAD);
  await installer.cancel(STUDIO);
  // Its times are stored in another way.
  const opened = { id: STUDIO, hasStudioReleases: false };
  expect(state()).toMatchObject({ ready: true, currentEvent: opened });
  await demo.reset();
  await store.dispatch(installNewReleaseFromUrl({ event }));
  expect(state().currentEvent).toMatchObject({ id: STUDIO, hasStudioReleases: true });
});

test('moves an event to studio releases with what the user saved', async () => {
  await install(STUDIO);
  const database = await DatabaseManager.getInstanceByEventId(STUDIO);
  // These objects are not fetched again after the move. The expectations at the end rely on them
  // showing what the database holds by then.
  const [first, second, third] = database.objects('Programelement');
  // No release contains this session, so the move must remove it although it is a favorite.
  const gone = { id: 'gone', name: 'Gone', event: STUDIO, isFavorite: true };
  await saveItem('Timeslot', gone);
  await saveItem('Programelement', {
    id: first.id,
    isFavorite: true,
    lastUpdate: 131072,
    sentTimestamp: '2027',
  });
  await saveItem('Programelement', { id: second.id, isCheckin: true });
  await saveItem('Programelement', { id: third.id, isFavorite: false });
  // Back to a release of the older kind, now with the user's own data in the database.
  await storeCurrentRelease({ eventId: STUDIO, value: '4' });
  await removeStudioCurrentRelease({ eventId: STUDIO });
  await install(STUDIO);
  expect(database.object('Timeslot', 'gone')).toBeNull();
  // What the user saved is back, while isCheckin, which was never set here, stays null.
  expect(first).toMatchObject({ isFavorite: true, lastUpdate: 131072, isCheckin: null });
  expect(first.sentTimestamp).toBe('2027');
  expect([second.isCheckin, third.isFavorite]).toEqual([true, false]);
  expect(await getCurrentRelease({ eventId: STUDIO })).toBeNull();
  expect(await getStudioCurrentRelease({ eventId: STUDIO })).toBe(state().update.latestRelease);
});

async function uninstall(id: string) {
  // Goes the user's way: the action only opens a prompt, and the removal begins when its button is
  // pressed. As the press gives nothing to wait for, the state has to tell when the event is gone.
  store.dispatch(uninstallEvent(id));
  const prompt = dialogQueue.first();
  if (prompt?.kind !== 'alert') throw new Error('Nobody was asked');
  prompt.buttons.find(({ text }) => text === 'Uninstall')?.onPress?.();
  await waitFor(() => expect(isEventInstalled(store.getState(), id)).toBe(false));
}

test.each([
  ['from its beginning', '6a11c0a57e00000000000004', 0],
  // It still opens.
  ['further on', '6a11c0a57e00000000000005', 4096],
])(
  'an event whose file is damaged %s can be removed, and comes back whole',
  async (_, id, from) => {
    const name = `${id}.realm`;
    const { rev } = await (await fetch(`${demo.url}/api/data/releases/${id}/latest`)).json();
    await files.download(`${demo.url}/api/data/releases/changes/${id}/${rev}/0`, 'content');
    // Built without the installer and then closed, so that the app has no connection to the file
    // when it is overwritten.
    const database = await openDatabase(name, EVENT_SCHEMAS);
    (await readChangeFile({ database, file: 'content', isWhole: true })).apply();
    await database.close();
    const file = path.join(folder, name);
    // Overwrites everything from the given byte to the end. From 0 not even the beginning of the
    // file is left; from 4096 the first 4096 bytes stay intact.
    writeFileSync(file, readFileSync(file).fill('Not a database', from));
    // The store has to believe that the event is installed, as no installer has told it so.
    store.dispatch(INSTALL_EVENT.SUCCESS({ eventId: id }));
    await signIn();
    await uninstall(id);
    await install(id);
    expect(installation(id)).toBeUndefined();
    expect(isEventInstalled(store.getState(), id)).toBe(true);
  },
);

test('the first installation, too, leaves no downloaded file behind', async () => {
  // While this is missing, removeFiles keeps the downloaded file. It is called after finalize, so
  // the file goes only if the flag has been stored by then.
  await removeData(SINGLE_EVENT_LOCAL_DATA_INSTALLED);
  await install(EVENT);
  // The name tells from which release to which the file leads. A first installation starts at 0,
  // so release 7 would give `0to7`.
  const file = `${EVENT} 0to${state().update.latestRelease}.json`;
  expect([isEventInstalled(store.getState(), EVENT), await files.exists(file)]).toEqual([
    true,
    false,
  ]);
});

test('an event whose earlier file is damaged can be installed at the second try', async () => {
  writeFileSync(path.join(folder, `${NEW}.realm`), 'Not a database'.repeat(1000));
  await install(NEW);
  expect(installation(NEW)?.error).toBe('notSavedMessage');
  await retry(NEW);
  expect(installation(NEW)).toBeUndefined();
  expect(isEventInstalled(store.getState(), NEW)).toBe(true);
});

test('uninstalls an event so that it can come back whole', async () => {
  await install(EVENT);
  const before = await read(EVENT);
  store.dispatch(leaveEvent());
  // Who looks at its details on the home has its release asked for.
  await getReleaseInformation({ eventId: EVENT });
  await uninstall(EVENT);
  expect(await getCurrentRelease({ eventId: EVENT })).toBeNull();
  expect(Object.values(await read(EVENT)).flat()).toEqual([]);
  // Dispatched directly, because `install` would ask for the release information again and so hide
  // anything stale from before the removal.
  await store.dispatch(installNewReleaseFromUrl({ event: { id: EVENT, name: 'An event' } }));
  expect(await read(EVENT)).toEqual(before);
});

test.each([1, 2, 3])(
  'an event that is uninstalled in step %i of its update stays away',
  async (step) => {
    await install(EVENT);
    await demo.release(EVENT);
    let removal: Promise<void> | undefined;
    // The removal starts inside the running step. Once the pictures load, `work` no longer looks
    // for a cancel; from there it is the dropped signal that keeps `finish` from calling finalize.
    once(EVENT, step, () => (removal = uninstall(EVENT)));
    await install(EVENT);
    await removal;
    expect(await getCurrentRelease({ eventId: EVENT })).toBeNull();
    expect(Object.values(await read(EVENT)).flat()).toEqual([]);
    expect([installation(), state().currentEvent.id]).toEqual([undefined, '']);
  },
);

test('installs without a network only what came with the app', async () => {
  // Both the expected content and the file that stands for the bundled one are fetched while the
  // network is still on.
  const { rev, content } = await readLatest(EVENT);
  await files.download(`${demo.url}/api/data/releases/changes/${EVENT}/${rev}/0`, 'bundled');
  // Not part of the library's types, but added by the mock that the tests run with; hence the
  // cast.
  const { setNetworkState } = Network as unknown as { setNetworkState(state: object): void };
  setNetworkState({ isConnected: false, isInternetReachable: false });
  await install(EVENT);
  expect(installation()?.error).toBe('installation_error_internet');
  // Gives up the failed installation. Otherwise it would start again by itself as soon as the
  // network is switched back on below.
  await installer.cancel(EVENT);
  const installed: object[] = [];
  const nothing = () => undefined;
  // With skipDownload, `perform` does not ask for a connection at all, so the same network that
  // stopped the event above is no obstacle.
  await installer.run(
    { event: { id: EVENT }, skipDownload: true, filePath: 'bundled' },
    {
      onStart: nothing,
      onProgress: nothing,
      onError: nothing,
      onCancel: nothing,
      finalize: async (release) => void installed.push(release),
    },
  );
  setNetworkState({ isConnected: true, isInternetReachable: true });
  expect(installed).toEqual([{ release: 0, hasStudioReleases: false, skipDownload: true }]);
  expect(await read(EVENT)).toEqual(content);
});

test('goes on by itself where the network has broken it off', async () => {
  const { setNetworkState } = Network as unknown as { setNetworkState(state: object): void };
  setNetworkState({ isConnected: false, isInternetReachable: false });
  await install(EVENT);
  expect(installation()?.error).toBeTruthy();
  // Nobody retries here: `fail` found the device offline and registered with whenOnline, which
  // starts the installation again.
  setNetworkState({ isConnected: true, isInternetReachable: true });
  await waitFor(async () => expect(installation()).toBeUndefined());
  expect(state().currentEvent.id).toBe(EVENT);
});
