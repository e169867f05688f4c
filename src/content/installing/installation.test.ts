import { demo, runDemoServer } from '../../app/testing/demoServer';

import { waitFor } from '@testing-library/react-native';
import * as Network from 'expo-network';
import { mkdtempSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { DatabaseSync } from 'node:sqlite';

import { isEventInstalled } from '../../app/selectors';
import {
  getCurrentRelease,
  getStudioCurrentRelease,
  removeCurrentRelease,
  removeStudioCurrentRelease,
  storeCurrentRelease,
} from '../../app/storage/storage';
import { dialogQueue } from '../../platform/dialogs/dialogQueue';
import { files } from '../../platform/storage/files';
import { deleteDatabase, openDatabase } from '../../platform/objectDatabase/objectDatabase';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { loadSocietyData } from '../../society/societyActions';
import { readChangeFile } from './readChangeFile';
import { DatabaseManager } from '../DatabaseManager';
import { installEventFromRealm, installNewReleaseFromUrl, uninstallEvent } from '../eventActions';
import { resetCurrentEvent } from '../eventConfigurationState';
import { installer } from './Installer';
import { timing } from './installationWork';
import { saveItem } from '../queries/queries';
import { getReleaseInformation } from '../releaseInformation';
import { removeNewReleaseInterval } from '../releasePoller';
import { EVENT_SCHEMAS } from '../schemas';
import { contentOf } from '../testing/contentOf';

const EVENT = '6a11c0a57e00000000000002';
const BIG = '6a11c0a57e00000000000001';
const OTHER = '6a11c0a57e00000000000008';
const STUDIO = '6a11c0a57e00000000000003';
const CHANGES = '/releases/changes/';

runDemoServer();

const folder = mkdtempSync(path.join(os.tmpdir(), 'events-'));
process.env.DATABASE_FOLDER = folder;
let store = createTestStore();

const state = () => store.getState().eventConfiguration;
const read = async (id: string) => contentOf(await DatabaseManager.getInstanceByEventId(id));

async function install(id: string) {
  await getReleaseInformation({ eventId: id });
  await store.dispatch(installNewReleaseFromUrl({ event: { id, name: 'An event' } }));
}

/** What the retry button does. */
async function retry(id: string) {
  timing.download = 30_000;
  await installer.initialize({ event: { id } });
  await installer.retry();
}

/** The latest release on a device that never had another one. */
async function readLatest(id: string) {
  const { rev } = await (await fetch(`${demo.url}/api/data/releases/${id}/latest`)).json();
  await files.download(`${demo.url}/api/data/releases/changes/${id}/${rev}/0`, 'latest');
  const database = await openDatabase('latest', EVENT_SCHEMAS);
  const changes = await readChangeFile({ database, file: 'latest' });
  changes.apply(true);
  await database.close();
  const content = contentOf(await openDatabase('latest', EVENT_SCHEMAS));
  await deleteDatabase('latest');
  return { rev, content };
}

beforeEach(async () => {
  timing.shortestRun = 0;
  store = createTestStore();
  connectFeatures();
  await store.dispatch(loadSocietyData());
  for (const eventId of [EVENT, OTHER, STUDIO]) {
    await DatabaseManager.deleteEventRealm(eventId);
    await removeCurrentRelease({ eventId });
    await removeStudioCurrentRelease({ eventId });
  }
});

afterEach(() => {
  removeNewReleaseInterval();
  for (let open = dialogQueue.first(); open; open = dialogQueue.first())
    dialogQueue.remove(open.id);
});

type Rule = Parameters<typeof demo.misbehave>[0];
const DOWNLOAD = 'installation_error';
const DATA = 'installation_error_data';

const badAnswers: Record<string, [Omit<Rule, 'path'>, string]> = {
  'a file that is not ready': [{ how: 'status', status: 202, body: { message: 'Soon' } }, DOWNLOAD],
  'a missing file': [{ how: 'status', status: 404, body: { message: 'None' } }, DOWNLOAD],
  'a broken server': [{ how: 'status', status: 500 }, DOWNLOAD],
  'the page of a hotel network': [{ how: 'htmlRedirect' }, DOWNLOAD],
  'a stream that stands still': [{ how: 'stall' }, DOWNLOAD],
  'a stream that ends early': [{ how: 'cutStream' }, DOWNLOAD],
  'a file that ends between two lines': [{ how: 'shortFile' }, DOWNLOAD],
  'a file of another length': [{ how: 'wrongLength' }, DOWNLOAD],
  'a last line that is cut': [{ how: 'cutLastLine' }, DOWNLOAD],
  'a value of a wrong type': [{ how: 'wrongType' }, DATA],
  // The question for its size gets the same answer.
  'an error that passes for a file': [
    { how: 'status', status: 200, body: { error: 'busy' }, method: undefined, times: 2 },
    DATA,
  ],
};

test.each(Object.entries(badAnswers))('survives %s', async (_, [rule, message]) => {
  const fail = async () => {
    if (rule.how === 'stall') timing.download = 400;
    await demo.misbehave({ path: CHANGES, method: 'GET', times: 1, ...rule });
  };
  await fail();
  await install(EVENT);
  expect(state().errorMessage).toBe(message);
  expect(isEventInstalled(store.getState(), EVENT)).toBe(false);
  expect(await getCurrentRelease({ eventId: EVENT })).toBeNull();
  await retry(EVENT);
  const before = await readLatest(EVENT);
  expect(await read(EVENT)).toEqual(before.content);

  await demo.release(EVENT);
  await fail();
  await install(EVENT);
  expect(state().errorMessage).toBe(message);
  expect(await read(EVENT)).toEqual(before.content);
  expect(await getCurrentRelease({ eventId: EVENT })).toBe(before.rev);

  await demo.release(EVENT);
  await retry(EVENT);
  const after = await readLatest(EVENT);
  expect(after.content).not.toEqual(before.content);
  expect(await read(EVENT)).toEqual(after.content);
  expect(await getCurrentRelease({ eventId: EVENT })).toBe(after.rev);
  expect(state()).toMatchObject({ errorMessage: null, loading: false, ready: true });
});

test('skips lines of a class that this version does not know', async () => {
  await demo.misbehave({ path: CHANGES, how: 'unknownClass' });
  await install(EVENT);
  await demo.reset();
  expect(await read(EVENT)).toEqual((await readLatest(EVENT)).content);
  expect(state().errorMessage).toBeNull();
});

test('records no release that the disk did not take', async () => {
  const other = new DatabaseSync(path.join(folder, `${EVENT}.realm`));
  other.exec('BEGIN EXCLUSIVE');
  await install(EVENT);
  expect(state().errorMessage).toBe(DATA);
  expect(await getCurrentRelease({ eventId: EVENT })).toBeNull();
  other.exec('ROLLBACK');
  other.close();
  await retry(EVENT);
  const { rev, content } = await readLatest(EVENT);
  expect(await getCurrentRelease({ eventId: EVENT })).toBe(rev);
  expect(await read(EVENT)).toEqual(content);
});

test('can be tried again when the event’s file could not be opened', async () => {
  process.env.DATABASE_FOLDER = '/dev/null/nowhere';
  await install(BIG);
  process.env.DATABASE_FOLDER = folder;
  expect(state()).toMatchObject({ errorMessage: DATA, loading: true });
  await installer.cancel();
  expect(state()).toMatchObject({ errorMessage: null, loading: false });
});

/** Calls back once, as soon as an event's lines are being read. */
const whileImporting = (work: () => void) => {
  const stop = store.subscribe(() => {
    if (state().progressState !== 2) return;
    stop();
    work();
  });
};

test('gives way to another event, and never mixes the two', async () => {
  let second: Promise<void> | undefined;
  whileImporting(() => (second = install(OTHER)));
  await install(BIG);
  await second;
  expect(await read(OTHER)).toEqual((await readLatest(OTHER)).content);
  expect(state()).toMatchObject({ currentEvent: { id: OTHER }, ready: true, loading: false });
  expect(isEventInstalled(store.getState(), BIG)).toBe(false);
});

test('leaves a user alone who has opened another event meanwhile', async () => {
  await install(OTHER);
  const event = { id: OTHER, name: 'Another event' };
  let opening: Promise<unknown> | undefined;
  whileImporting(() => {
    store.dispatch(resetCurrentEvent());
    opening = store.dispatch(installEventFromRealm({ event }));
  });
  await install(EVENT);
  await opening;
  expect(state()).toMatchObject({ currentEvent: { id: OTHER }, ready: true });
  expect(isEventInstalled(store.getState(), EVENT)).toBe(true);
  expect(await read(EVENT)).toEqual((await readLatest(EVENT)).content);
});

test('runs once when it is started twice, with the information of its own event', async () => {
  await getReleaseInformation({ eventId: OTHER });
  const event = { id: EVENT, name: 'An event' };
  const start = () => store.dispatch(installNewReleaseFromUrl({ event }));
  await Promise.all([start(), start()]);
  const downloads = (await demo.requests()).filter(
    ({ method, path: address }) => method === 'GET' && address.includes(CHANGES),
  );
  expect(downloads.map(({ path: address }) => address.includes(EVENT))).toEqual([true]);
  expect(await read(EVENT)).toEqual((await readLatest(EVENT)).content);
});

test('opens the installed release when the download of an update is cancelled', async () => {
  await install(EVENT);
  const release = await getCurrentRelease({ eventId: EVENT });
  const before = await read(EVENT);
  await demo.release(EVENT);
  await demo.misbehave({ path: CHANGES, how: 'stall', method: 'GET' });
  const stop = store.subscribe(() => {
    if (state().progressState !== 1) return;
    stop();
    void installer.cancel();
  });
  await install(EVENT);
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(state()).toMatchObject({ loading: false, ready: true, errorMessage: null });
  expect(await getCurrentRelease({ eventId: EVENT })).toBe(release);
  expect(await read(EVENT)).toEqual(before);
});

test('moves an event to studio releases with what the user saved', async () => {
  await install(STUDIO);
  const database = await DatabaseManager.getInstanceByEventId(STUDIO);
  const [first, second, third] = database.objects('Programelement');
  const gone = { id: 'gone', name: 'Gone', event: STUDIO, isFavorite: true };
  await saveItem('Timeslot', gone);
  await saveItem('Programelement', { id: first.id, isFavorite: true, lastUpdate: 131072 });
  await saveItem('Programelement', { id: second.id, isCheckin: true });
  await saveItem('Programelement', { id: third.id, isFavorite: false });
  await storeCurrentRelease({ eventId: STUDIO, value: '4' });
  await removeStudioCurrentRelease({ eventId: STUDIO });
  await install(STUDIO);
  expect(database.object('Timeslot', 'gone')).toBeNull();
  expect(first).toMatchObject({ isFavorite: true, lastUpdate: 131072, isCheckin: null });
  expect([second.isCheckin, third.isFavorite]).toEqual([true, false]);
  expect(await getCurrentRelease({ eventId: STUDIO })).toBeNull();
  expect(await getStudioCurrentRelease({ eventId: STUDIO })).toBe(state().update.latestRelease);
});

test('uninstalls an event so that it can come back whole', async () => {
  await install(EVENT);
  const before = await read(EVENT);
  store.dispatch(uninstallEvent(EVENT));
  const prompt = dialogQueue.first();
  if (prompt?.kind !== 'alert') throw new Error('Nobody was asked');
  prompt.buttons.find(({ text }) => text === 'Uninstall')?.onPress?.();
  await waitFor(() => expect(isEventInstalled(store.getState(), EVENT)).toBe(false));
  expect(await getCurrentRelease({ eventId: EVENT })).toBeNull();
  expect(Object.values(await read(EVENT)).flat()).toEqual([]);
  await install(EVENT);
  expect(await read(EVENT)).toEqual(before);
});

test('installs without a network only what came with the app', async () => {
  const { rev, content } = await readLatest(EVENT);
  await files.download(`${demo.url}/api/data/releases/changes/${EVENT}/${rev}/0`, 'bundled');
  const { setNetworkState } = Network as unknown as { setNetworkState(state: object): void };
  setNetworkState({ isConnected: false, isInternetReachable: false });
  await install(EVENT);
  expect(state().errorMessage).toBe('installation_error_internet');
  const installed: object[] = [];
  installer.finalize = async (release) => void installed.push(release);
  await installer.initialize({ event: { id: EVENT }, skipDownload: true, filePath: 'bundled' });
  await installer.run();
  setNetworkState({ isConnected: true, isInternetReachable: true });
  expect(installed).toEqual([{ release: 0, hasStudioReleases: false, skipDownload: true }]);
  expect(await read(EVENT)).toEqual(content);
});
