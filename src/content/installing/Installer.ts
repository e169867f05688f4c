import { ErrorService } from '../../app/ErrorService';
import { retrieveData } from '../../app/storage/storage';
import { SINGLE_EVENT_LOCAL_DATA_INSTALLED } from '../../app/storage/storageKeys';
import { files } from '../../platform/storage/files';
import { networkState } from '../../platform/services/networkState';
import {
  prepareRun,
  type InstallationCallbacks,
  type InstallationOptions,
  type InstallationRun,
} from './installationRun';
import { INSTALLATION_ERRORS, INSTALLATION_STEPS } from './installationSteps';
import { timing, WORK } from './installationWork';

const { DOWNLOAD, DOWNLOAD_IMAGES } = INSTALLATION_STEPS;

/** A failure that the user is told about: its message is the key of a text. */
class InstallationError extends Error {}

const nothing = () => undefined;
const nothingLater = () => Promise.resolve();

/** What is read from the app itself must stay until it has been installed. */
async function removeFiles({ file }: InstallationRun): Promise<void> {
  if (!(await retrieveData(SINGLE_EVENT_LOCAL_DATA_INSTALLED))) return;
  // One that stays only takes room, until the next of its name.
  await files.remove(file).catch(() => undefined);
}

const stayingRelease = ({ from, hasStudioReleases }: InstallationRun) => ({
  release: from,
  hasStudioReleases,
  skipDownload: false,
});

async function work(run: InstallationRun): Promise<void> {
  for (const step of run.steps.filter((candidate) => candidate >= run.currentStep)) {
    // Once the content is in, the event is there: only its pictures are missing.
    if (step !== DOWNLOAD_IMAGES) run.cancel.signal.throwIfAborted();
    run.currentStep = step;
    try {
      await WORK[step].work(run);
    } catch (cause) {
      throw new InstallationError(WORK[step].failure, { cause });
    }
  }
}

const waitFor = (ms: number, { signal }: AbortController) =>
  new Promise<void>((resolve) => {
    const timer = setTimeout(resolve, ms);
    signal.addEventListener('abort', () => {
      clearTimeout(timer);
      resolve();
    });
  });

/** One installation or update at a time: download, import, pictures, and then `finalize`. */
class Installer implements InstallationCallbacks {
  onProgress: InstallationCallbacks['onProgress'] = nothing;
  onError: InstallationCallbacks['onError'] = nothing;
  resetError: InstallationCallbacks['resetError'] = nothing;
  onCancel: InstallationCallbacks['onCancel'] = nothing;
  finalize: InstallationCallbacks['finalize'] = nothingLater;

  private next: InstallationRun | undefined;
  private running: { run: InstallationRun; done: Promise<void> } | undefined;
  /** The failure that the user has not answered yet. */
  private error: string | undefined;

  isRunning(eventId: string): boolean {
    const run = this.running?.run;
    return run?.eventId === eventId && !run.cancel.signal.aborted;
  }

  /** Prepares a run. While the event's run is under way, that one goes on. */
  async initialize(options: InstallationOptions): Promise<void> {
    const { id } = options.event;
    const { onProgress, onError, resetError, onCancel, finalize } = this;
    await this.stopOthers(id);
    if (this.isRunning(id)) return;
    const callbacks = { onProgress, onError, resetError, onCancel, finalize };
    const run = await prepareRun(options, callbacks);
    if (this.isRunning(id)) return;
    this.error = undefined;
    this.next = run;
    run.report(0.01, run.skipDownload ? 0 : DOWNLOAD);
  }

  /** Ends when the run does; its outcome goes to the callbacks. */
  async run(): Promise<void> {
    const run = this.next;
    if (!run) return;
    await this.stopOthers(run.eventId);
    if (!this.running) {
      const done = this.perform(run).finally(() => (this.running = undefined));
      this.running = { run, done };
    }
    await this.running.done;
  }

  async cancel(): Promise<void> {
    const run = this.running?.run ?? this.next;
    if (!run) return;
    const isDownloading = this.running && run.currentStep === DOWNLOAD;
    run.cancel.abort();
    const { error } = this;
    this.error = undefined;
    if (!isDownloading && !error) return;
    const cancelled = run.callbacks.onCancel(stayingRelease(run));
    if (error) run.callbacks.resetError();
    await cancelled;
  }

  /** Goes on with the step that failed. */
  async retry(): Promise<void> {
    const run = this.next;
    if (run && !this.isRunning(run.eventId)) {
      run.cancel = new AbortController();
      this.error = undefined;
      run.callbacks.resetError();
    }
    await this.run();
  }

  /** Two runs would write into each other's event. The one that gives way ends without a word. */
  private async stopOthers(eventId: string): Promise<void> {
    while (this.running && !this.isRunning(eventId)) {
      const { run, done } = this.running;
      if (run.eventId !== eventId) run.replaced.abort();
      run.cancel.abort();
      await done;
    }
  }

  private async perform(run: InstallationRun): Promise<void> {
    try {
      if (!run.skipDownload && (await networkState.read()).isConnected === false)
        throw new InstallationError(INSTALLATION_ERRORS.NO_INTERNET);
      await work(run);
      await this.finish(run);
    } catch (error) {
      await this.fail(run, error);
    }
  }

  private async finish(run: InstallationRun): Promise<void> {
    await removeFiles(run);
    const rest = run.startTime + timing.shortestRun - Date.now();
    if (rest > 0) await waitFor(rest, run.replaced);
    if (run.replaced.signal.aborted) return;
    const { to: release, hasStudioReleases, skipDownload } = run;
    await run.callbacks.finalize({ release, hasStudioReleases, skipDownload });
    if (this.next === run) this.next = undefined;
  }

  private async fail(run: InstallationRun, error: unknown): Promise<void> {
    if (run.replaced.signal.aborted) return;
    // A cancel that comes after the content does not count.
    if (run.cancel.signal.aborted && run.currentStep !== DOWNLOAD_IMAGES) {
      // A cancelled download has been answered already.
      if (run.currentStep === DOWNLOAD) return;
      await removeFiles(run);
      await run.callbacks.onCancel(stayingRelease(run));
      return;
    }
    if (!(error instanceof InstallationError))
      ErrorService.sendCrashReport({ error, context: 'Finish installation' });
    this.error = error instanceof InstallationError ? error.message : INSTALLATION_ERRORS.GENERAL;
    run.callbacks.onError(this.error);
  }
}

export const installer = new Installer();
export default installer;
