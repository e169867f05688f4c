import { files } from '../../platform/storage/files';
import { imageCache } from '../../platform/media/imageCache';
import { readChangeFile } from './readChangeFile';
import { DatabaseManager } from '../DatabaseManager';
import { isOnDevice } from '../installedEvents';
import type { InstallationRun } from './installationRun';
import {
  INSTALLATION_ERRORS,
  INSTALLATION_STEPS,
  InstallationError,
  type InstallationStep,
} from './installationSteps';

/** In milliseconds. */
export const timing = {
  /** A download without anything new for so long is given up. */
  download: 30_000,
  /** Pictures without anything new for so long come later. */
  images: 3000,
  /** A shorter installation would only flicker. */
  shortestRun: 3000,
};

const { DOWNLOAD, IMPORT, DOWNLOAD_IMAGES } = INSTALLATION_STEPS;

/** Watchdog: calls `expired` unless it is told in time, again and again, that things go on. */
function watchdog(expired: () => void, limit: number) {
  let timer = setTimeout(expired, limit);
  return {
    goesOn() {
      clearTimeout(timer);
      timer = setTimeout(expired, limit);
    },
    end: () => clearTimeout(timer),
  };
}

/** The server is still making the file. */
const NOT_READY = 202;

async function downloadData({ url, file, size, cancel, report }: InstallationRun): Promise<void> {
  if (!url) throw new Error('The release has no address.');
  const transfer = new AbortController();
  const stop = () => transfer.abort();
  const watch = watchdog(stop, timing.download);
  cancel.addEventListener('abort', stop);
  const onProgress = (received: number, total: number) => {
    watch.goesOn();
    const expected = total > 0 ? total : size;
    if (expected) report(Math.min(received / expected, 0.99), DOWNLOAD);
  };
  try {
    const { status, bytes } = await files.download(url, file, {
      signal: transfer.signal,
      onProgress,
    });
    if (status === NOT_READY) throw new InstallationError(INSTALLATION_ERRORS.SERVER_TIMEOUT);
    if (status < 200 || status >= 300) throw new Error(`The server answered ${status}.`);
    if (bytes < size) throw new Error(`${bytes} of ${size} bytes came.`);
    report(0.99, DOWNLOAD);
  } finally {
    watch.end();
    cancel.removeEventListener('abort', stop);
  }
}

async function importData(run: InstallationRun): Promise<void> {
  const { eventId, file, size, from, needsMigration, skipDownload, report } = run;
  report(0.01, IMPORT);
  const database = await DatabaseManager.getInstanceByEventId(eventId).catch((cause) => {
    // The release is not to blame: some browsers keep nothing for anybody.
    throw new InstallationError(INSTALLATION_ERRORS.NO_ROOM, { cause });
  });
  if (!(await files.exists(file))) throw new Error('There is no file to install.');
  const changes = await readChangeFile({
    database,
    file,
    isWhole: from === 0 || needsMigration || skipDownload,
    chunkSize: run.chunkSize,
    signal: run.cancel,
    onProgress: (read) => size && report(Math.min(read / size, 1), IMPORT),
  });
  changes.apply();
  // Only what is in the file may be recorded as installed.
  await database.saved();
  run.offlineImages = changes.results.offlineImages;
  run.onlineImages = changes.results.onlineImages;
}

async function installData(run: InstallationRun): Promise<void> {
  try {
    await DatabaseManager.keepOpen(run.eventId, () => importData(run));
  } catch (error) {
    // A damaged file of an earlier installation would stop the next try, too.
    if (!(await isOnDevice(run.eventId))) await DatabaseManager.deleteEventRealm(run.eventId);
    throw error;
  }
}

/** Waits for the pictures that are needed offline, but not for those that don't come. */
async function downloadImages(run: InstallationRun): Promise<void> {
  const { eventId, offlineImages, onlineImages, dropped, report } = run;
  report(0.01, DOWNLOAD_IMAGES);
  if (offlineImages.length > 0)
    await new Promise<void>((resolve, reject) => {
      dropped.addEventListener('abort', () => resolve());
      const watch = watchdog(resolve, timing.images);
      const onProgress = (loaded: number, total: number) => {
        watch.goesOn();
        report(loaded / total, DOWNLOAD_IMAGES);
      };
      imageCache
        .load(eventId, offlineImages, onProgress, dropped)
        .then(resolve, reject)
        .finally(watch.end);
    });
  report(1, DOWNLOAD_IMAGES);
  imageCache.load(eventId, onlineImages, undefined, dropped).catch(() => undefined);
}

export const WORK: Record<InstallationStep, (run: InstallationRun) => Promise<void>> = {
  [DOWNLOAD]: downloadData,
  [IMPORT]: installData,
  [DOWNLOAD_IMAGES]: downloadImages,
};
