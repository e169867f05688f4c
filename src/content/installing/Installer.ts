import { ErrorService } from '../../app/ErrorService';
import { whenOnline } from '../../app/requests/whenOnline';
import { retrieveData } from '../../app/storage/storage';
import { SINGLE_EVENT_LOCAL_DATA_INSTALLED } from '../../app/storage/storageKeys';
import { files } from '../../platform/storage/files';
import { isDiskFull } from '../../platform/storage/isDiskFull';
import { createQueue } from '../../platform/storage/queue';
import { networkState } from '../../platform/services/networkState';
import {
  prepareRun,
  type InstallationCallbacks,
  type InstallationOptions,
  type InstallationRun,
} from './installationRun';
import { INSTALLATION_ERRORS, INSTALLATION_STEPS, InstallationError } from './installationSteps';
import { timing, WORK } from './installationWork';

const { DOWNLOAD, IMPORT, DOWNLOAD_IMAGES } = INSTALLATION_STEPS;

/** What is read from the app itself must stay until it has been installed. */
async function removeFiles({ file }: InstallationRun): Promise<void> {
  if (!(await retrieveData(SINGLE_EVENT_LOCAL_DATA_INSTALLED))) return;
  // One that stays only takes room, until the next of its name.
  await files.remove(file).catch(() => undefined);
}

/** Several events load side by side, but an import keeps the whole device busy. */
const importInTurn = createQueue();

async function work(run: InstallationRun): Promise<void> {
  for (const { step, error } of run.steps) {
    const perform = async () => {
      // Once the content is in, the event is there: only its pictures are missing.
      if (step !== DOWNLOAD_IMAGES) run.cancel.throwIfAborted();
      run.currentStep = step;
      await WORK[step](run).catch((cause) => {
        if (cause instanceof InstallationError) throw cause;
        const message = isDiskFull(cause) ? INSTALLATION_ERRORS.NO_ROOM : error;
        throw new InstallationError(message, { cause });
      });
    };
    await (step === IMPORT ? importInTurn(perform) : perform());
  }
}

const waitFor = (ms: number, signal: AbortSignal) =>
  new Promise<void>((resolve) => {
    const timer = setTimeout(resolve, ms);
    signal.addEventListener('abort', () => {
      clearTimeout(timer);
      resolve();
    });
  });

/** Fails as soon as the user cancels: what it is raced with may still wait for its server. */
const cancelled = ({ signal }: AbortController) =>
  new Promise<never>((_, reject) =>
    signal.addEventListener('abort', () => reject(new Error('Cancelled.'))),
  );

type Installation = {
  options: InstallationOptions;
  callbacks: InstallationCallbacks;
  cancel: AbortController;
  dropped: AbortController;
  /** Once it is known what to load. */
  run?: InstallationRun;
  hasFailed: boolean;
  /** Whatever the outcome, which goes to the callbacks. */
  done: Promise<void>;
};

/** Up to the end of the download a cancel takes effect at once. */
const isLoading = (run?: InstallationRun) => !run?.currentStep || run.currentStep === DOWNLOAD;

/** Downloads events and their updates, imports them, loads their pictures, and then `finalize`s. */
class Installer {
  /** By event id. A failed one stays until the user tries again or gives up. */
  private readonly installations = new Map<string, Installation>();

  /** Ends when the event's installation does; nothing when there is none. */
  underWay(eventId: string): Promise<void> | undefined {
    const installation = this.installations.get(eventId);
    const isOver = installation?.hasFailed || installation?.cancel.signal.aborted;
    return isOver ? undefined : installation?.done;
  }

  /** Ends when the installation does. Asked again for an event, it waits for the first one. */
  run(options: InstallationOptions, callbacks: InstallationCallbacks): Promise<void> {
    const { id } = options.event;
    const underWay = this.underWay(id);
    if (underWay) return underWay;
    const before = this.installations.get(id);
    const installation: Installation = {
      options,
      callbacks,
      cancel: new AbortController(),
      dropped: new AbortController(),
      hasFailed: false,
      done: Promise.resolve(before?.done)
        .then(() => this.perform(installation))
        .finally(() => !installation.hasFailed && this.forget(installation)),
    };
    this.installations.set(id, installation);
    return installation.done;
  }

  /** Starts again from the download, of what the server has by now. */
  async retry(eventId: string): Promise<void> {
    const failed = this.installations.get(eventId);
    if (failed) await this.run({ event: failed.options.event }, failed.callbacks);
  }

  async cancel(eventId: string): Promise<void> {
    const installation = this.installations.get(eventId);
    if (!installation) return;
    installation.cancel.abort();
    const { hasFailed, run } = installation;
    if (hasFailed) this.forget(installation);
    if (hasFailed || isLoading(run)) await installation.callbacks.onCancel();
  }

  /** For an event that leaves the device: its installation ends without a word. */
  async drop(eventId: string): Promise<void> {
    const installation = this.installations.get(eventId);
    if (!installation) return;
    installation.dropped.abort();
    installation.cancel.abort();
    await installation.done;
    this.forget(installation);
  }

  private forget(installation: Installation): void {
    const { id } = installation.options.event;
    if (this.installations.get(id) === installation) this.installations.delete(id);
  }

  private async perform(installation: Installation): Promise<void> {
    const { callbacks, cancel, dropped, options } = installation;
    try {
      cancel.signal.throwIfAborted();
      const signals = { cancel: cancel.signal, dropped: dropped.signal };
      const preparing = prepareRun(options, callbacks, signals);
      const run = await Promise.race([preparing, cancelled(cancel)]);
      installation.run = run;
      callbacks.onStart({ isUpdate: run.from > 0, size: run.size });
      run.report(0.01, run.skipDownload ? 0 : DOWNLOAD);
      if (!run.skipDownload && (await networkState.read()).isConnected === false)
        throw new InstallationError(INSTALLATION_ERRORS.NO_INTERNET);
      await work(run);
      await this.finish(run, callbacks);
    } catch (error) {
      await this.fail(installation, error);
    }
  }

  private async finish(run: InstallationRun, callbacks: InstallationCallbacks): Promise<void> {
    const rest = run.startTime + timing.shortestRun - Date.now();
    if (rest > 0) await waitFor(rest, run.dropped);
    const { to: release, hasStudioReleases, skipDownload } = run;
    if (!run.dropped.aborted)
      await callbacks.finalize({ release, hasStudioReleases, skipDownload });
    await removeFiles(run);
  }

  private async fail(installation: Installation, error: unknown): Promise<void> {
    const { callbacks, cancel, dropped, run } = installation;
    if (dropped.signal.aborted) return;
    // A cancel that comes after the content does not count.
    if (cancel.signal.aborted && run?.currentStep !== DOWNLOAD_IMAGES) {
      // That has been answered already.
      if (!run || isLoading(run)) return;
      await removeFiles(run);
      await callbacks.onCancel();
      return;
    }
    if (!(error instanceof InstallationError))
      ErrorService.sendCrashReport({ error, context: 'Finish installation' });
    installation.hasFailed = true;
    callbacks.onError(
      error instanceof InstallationError ? error.message : INSTALLATION_ERRORS.GENERAL,
    );
    if ((await networkState.read()).isConnected === false) this.goOnOnceOnline(installation);
  }

  /** Unless the user has given it up by then. */
  private goOnOnceOnline(installation: Installation): void {
    const { id } = installation.options.event;
    whenOnline(`installation of ${id}`, () => {
      if (this.installations.get(id) === installation) void this.retry(id);
    });
  }
}

export const installer = new Installer();
