import { GENERATING_SCREENSHOTS } from '../../app/constants';
import type { UpdateInfo } from '../eventConfigurationState';
import { getReleaseInformation } from '../releaseInformation';
import {
  INSTALLATION_STEPS,
  STEP_TABLE,
  type InstallationStep,
  type StepEntry,
} from './installationSteps';

/** What an installation brought to the device. */
export type InstalledRelease = {
  release: number;
  hasStudioReleases: boolean;
  /** The event came out of the app itself. */
  skipDownload: boolean;
};

export type InstallationCallbacks = {
  /** Once it is known what will be loaded. */
  onStart(what: { isUpdate: boolean; size: number }): void;
  /** Percent of the whole run. */
  onProgress(percent: number, step: InstallationStep | 0): void;
  /** The key of a text. */
  onError(key: string): void;
  onCancel(): unknown;
  finalize(installed: InstalledRelease): Promise<unknown>;
};

export type InstallationOptions = Partial<UpdateInfo> & {
  event: { id: string; hasStudioReleases?: boolean };
  skipDownload?: boolean;
  /** A file of the cache folder that is there already. */
  filePath?: string | null;
};

/** One installation or update. Each keeps its own values, whatever runs beside it. */
export type InstallationRun = {
  eventId: string;
  /** The installed release; 0 for none. */
  from: number;
  to: number;
  hasStudioReleases: boolean;
  needsMigration: boolean;
  skipDownload: boolean;
  url: string;
  /** Bytes of the change file; 0 when the server doesn't tell. */
  size: number;
  file: string;
  chunkSize?: number;
  steps: readonly StepEntry[];
  currentStep: InstallationStep | 0;
  startTime: number;
  offlineImages: string[];
  onlineImages: string[];
  /** By the user. */
  cancel: AbortSignal;
  /** The event leaves the device: nobody hears of the run any more. */
  dropped: AbortSignal;
  report(fraction: number, step: InstallationStep | 0): void;
};

/** Before the first step. */
const NOTHING_YET = { from: 0, to: 0 };

/** Throttle: tells each percent once, since every report draws the screen anew. */
function reporter(
  { onProgress }: InstallationCallbacks,
  dropped: AbortSignal,
): InstallationRun['report'] {
  let last = '';
  return (fraction, step) => {
    const { from, to } = STEP_TABLE.find((entry) => entry.step === step) ?? NOTHING_YET;
    const percent = Math.trunc((from + fraction * (to - from)) * 100);
    if (dropped.aborted || last === `${step} ${percent}`) return;
    last = `${step} ${percent}`;
    onProgress(percent, step);
  };
}

/** Release information may be about another event, the one that was asked about last. */
async function findRelease(options: InstallationOptions): Promise<Partial<UpdateInfo>> {
  const { event, eventId, url, latestRelease, skipDownload } = options;
  const isAboutEvent = eventId === undefined || eventId === event.id;
  if (skipDownload) return isAboutEvent ? options : {};
  if (isAboutEvent && url && latestRelease) return options;
  const asked = await getReleaseInformation({ eventId: event.id });
  return asked ?? (isAboutEvent ? options : {});
}

type Signals = Pick<InstallationRun, 'cancel' | 'dropped'>;

export async function prepareRun(
  options: InstallationOptions,
  callbacks: InstallationCallbacks,
  signals: Signals,
): Promise<InstallationRun> {
  const startTime = Date.now();
  const { event, skipDownload = false, filePath } = options;
  const info = await findRelease(options);
  const { currentRelease: from = 0, latestRelease: to = 0, type = 'json' } = info;
  return {
    eventId: event.id,
    from,
    to,
    hasStudioReleases: info.hasStudioReleases ?? event.hasStudioReleases ?? false,
    needsMigration: info.needsMigration ?? false,
    skipDownload,
    url: info.url ?? '',
    size: Number(info.size) || 0,
    file: filePath || `${event.id} ${from}to${to}.${type}`,
    chunkSize: GENERATING_SCREENSHOTS ? 500_000 : undefined,
    steps: STEP_TABLE.filter(({ step }) => !skipDownload || step !== INSTALLATION_STEPS.DOWNLOAD),
    currentStep: 0,
    startTime,
    offlineImages: [],
    onlineImages: [],
    ...signals,
    report: reporter(callbacks, signals.dropped),
  };
}
