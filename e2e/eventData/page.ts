/*
 * Offers the app's event data to a test as the global `program`, with a real store but no screens.
 * A test calls `start` first, then `install` and `save` to change what is stored and `readState`
 * to see it. `latest` builds the newest release in a separate database, and because both use
 * `fingerprint`, their contents can be compared as short strings.
 */
import './servers';

import { getStudioCurrentRelease } from '../../src/app/storage/storage';
import { serveFeatureCalls } from '../../src/app/testing/serveFeatureCalls';
import { readChangeFile } from '../../src/content/installing/readChangeFile';
import { DatabaseManager } from '../../src/content/DatabaseManager';
import { installNewReleaseFromUrl } from '../../src/content/eventActions';
import { timing } from '../../src/content/installing/installationWork';
import { saveItem } from '../../src/content/queries/queries';
import { getReleaseInformation } from '../../src/content/releaseInformation';
import { EVENT_SCHEMAS, type EventDatabase } from '../../src/content/schemas';
import { contentOf } from '../../src/content/testing/contentOf';
import { sha256Hex } from '../../src/platform/storage/encoding';
import { files } from '../../src/platform/storage/files';
import { deleteDatabase, openDatabase } from '../../src/platform/objectDatabase/objectDatabase';
import { createStore } from '../../src/root/createStore';
import { loadSocietyData } from '../../src/society/societyActions';

const { store } = createStore();
// This page draws none.
serveFeatureCalls({ loadEventScreens: async () => undefined });
timing.shortestRun = 0;

/** The same for events that hold the same, whatever their user saved. */
async function fingerprint(database: EventDatabase): Promise<string> {
  const content = Object.entries(contentOf(database));
  // A database without any objects gets a fixed word instead of a hash, so a test can name that
  // state beforehand.
  if (content.every(([, objects]) => objects.length === 0)) return 'empty';
  // The quotes are escaped because the objects are JSON strings inside the JSON text. Both `true`
  // and `null` are cut out, so a timeslot counts the same before and after it is liked.
  const text = JSON.stringify(content).replace(/\\"isFavorite\\":(true|null)/g, '');
  return sha256Hex(text);
}

/** The latest release as a device shows it that never had another one. */
async function latest(eventId: string) {
  const info = await getReleaseInformation({ eventId });
  // Puts 0 in place of the number that ends the address, so `/7` becomes `/0`. The file is then
  // read as a whole, not as changes to an earlier release.
  await files.download(info!.url.replace(/\d+$/, '0'), 'latest');
  const database = await openDatabase('latest', EVENT_SCHEMAS);
  (await readChangeFile({ database, file: 'latest', isWhole: true })).apply();
  const content = await fingerprint(database);
  await database.close();
  // Deleted after each use, so that the next call begins with an empty database and not with the
  // content of this one.
  await deleteDatabase('latest');
  return { release: info!.latestRelease, content };
}

async function readState(eventId: string) {
  const database = await DatabaseManager.getInstanceByEventId(eventId);
  // No recorded release counts as 0, so that a test can compare it with release numbers.
  return {
    content: await fingerprint(database),
    release: (await getStudioCurrentRelease({ eventId })) || 0,
    notes: database.objects('Notes').map(({ objectId }) => objectId),
    favourites: database.objects('Timeslot', { isFavorite: true }).map(({ id }) => id),
  };
}

/**
 * A failed installation is read from the store rather than caught: the result is its error, or
 * null when there is no entry or no error in it.
 */
async function install(id: string): Promise<string | null> {
  await getReleaseInformation({ eventId: id });
  await store.dispatch(installNewReleaseFromUrl({ event: { id, name: 'An event' } }));
  return store.getState().installations[id]?.error ?? null;
}

/** Saves a note, and a favourite when there is something to like. */
async function save(event: string, note: string): Promise<string | undefined> {
  // Chooses the event first, since `getInstance` is not told which one is meant.
  await DatabaseManager.setEventId(event);
  const database = await DatabaseManager.getInstance();
  await saveItem('Notes', { objectId: note, content: note, event });
  // Looks for a timeslot that is not liked yet, so repeated calls like different ones. Before the
  // event has content there is none, and the result is undefined.
  const liked = database.objects('Timeslot', { isFavorite: null })[0];
  if (liked) database.write(() => (liked.isFavorite = true));
  // The id is returned only after this, so a caller may count on the note and the favourite even
  // if the browser is killed next.
  await database.saved();
  return liked?.id;
}

const start = async () => void (await store.dispatch(loadSocietyData()));

const program = { start, latest, readState, install, save };
export type Program = typeof program;

Object.assign(globalThis, { program });
