import { ErrorService } from '../app/ErrorService';
import { CONFIGURATOR_URL, ZUVO_STUDIO_URL } from '../app/build/properties';
import { getSocietyEventData } from '../app/selectors';
import { getCurrentRelease, getStudioCurrentRelease } from '../app/storage/storage';
import { store } from '../app/store';
import { setUpdateInfo, type UpdateInfo } from './eventConfigurationState';

/** For each answer: an installation that waits for a silent server has to end with a message. */
const PATIENCE = 25_000;
const NOT_READY = 202;

type Source = { latest: string; changes: (latest: number, installed: number) => string };

const sourceOf = (eventId: string, isStudio: boolean): Source =>
  isStudio
    ? {
        latest: `${ZUVO_STUDIO_URL}/release/${eventId}/public/latest`,
        changes: (_, installed) => `${ZUVO_STUDIO_URL}/release/${eventId}/public/data/${installed}`,
      }
    : {
        latest: `${CONFIGURATOR_URL}/api/data/releases/${eventId}/latest`,
        changes: (latest, installed) =>
          `${CONFIGURATOR_URL}/api/data/releases/changes/${eventId}/${latest}/${installed}`,
      };

/** Release numbers become part of addresses and file names: only whole numbers pass. */
function releaseNumber(rev: unknown): number {
  if (rev === undefined || rev === null) return 0;
  const release = Number(rev);
  if (!Number.isSafeInteger(release) || release < 0) throw new Error('The release has no number.');
  return release;
}

const installedNumber = (stored: unknown) => parseInt(String(stored), 10) || 0;

/** By the two kinds of servers; an event moves from the one to the other at most once. */
async function readInstalled(eventId: string) {
  return {
    configurator: installedNumber(await getCurrentRelease({ eventId })),
    studio: installedNumber(await getStudioCurrentRelease({ eventId })),
  };
}

function inTime<Answer>(request: (signal: AbortSignal) => Promise<Answer>): Promise<Answer> {
  const patience = new AbortController();
  const timer = setTimeout(() => patience.abort(), PATIENCE);
  return request(patience.signal).finally(() => clearTimeout(timer));
}

async function askForLatest(url: string): Promise<number> {
  const { rev } = await inTime(async (signal) => {
    const answer = await fetch(url, { signal });
    if (!answer.ok) throw new Error(`The release server answered ${answer.status}.`);
    return answer.json();
  });
  return releaseNumber(rev);
}

async function ask(eventId: string): Promise<UpdateInfo> {
  const entry = getSocietyEventData(store.getState(), eventId);
  if (!entry) throw new Error(`The society has no event ${eventId}.`);
  const hasStudioReleases = Boolean(entry.hasStudioReleases);
  const source = sourceOf(encodeURIComponent(eventId), hasStudioReleases);
  const latestRelease = await askForLatest(source.latest);
  const { configurator, studio } = await readInstalled(eventId);
  const currentRelease = hasStudioReleases ? studio : configurator;
  const url = source.changes(latestRelease, currentRelease);
  const isNewer = latestRelease > currentRelease;
  const probe = isNewer
    ? await inTime((signal) => fetch(url, { method: 'HEAD', signal }))
    : undefined;
  return {
    eventId,
    currentRelease,
    latestRelease,
    size: probe ? probe.headers.get('content-length') : 0,
    url,
    type: 'json',
    needsUpdate: isNewer && probe?.status !== NOT_READY,
    hasStudioReleases,
    // An app that was killed in time has both numbers.
    needsMigration: hasStudioReleases && configurator > 0 && !studio,
  };
}

let lastAskedAbout = '';

/** A slow answer may come when the user has gone on to another event. */
function isStillMeant(eventId: string): boolean {
  const { id: openEvent } = store.getState().eventConfiguration.currentEvent;
  return lastAskedAbout === eventId && (!openEvent || openEvent === eventId);
}

/** The event may have been updated while its server was thinking. */
async function isOutdated({ hasStudioReleases, currentRelease }: UpdateInfo, eventId: string) {
  const { configurator, studio } = await readInstalled(eventId);
  return currentRelease !== (hasStudioReleases ? studio : configurator);
}

/** By event id: also those that came too late for an opening. The next one counts with them. */
const lastAnswers = new Map<string, UpdateInfo>();

export async function getLastReleaseInformation(eventId: string): Promise<UpdateInfo | undefined> {
  const info = lastAnswers.get(eventId);
  return info && !(await isOutdated(info, eventId)) ? info : undefined;
}

type OfEvent = { eventId: string };

/** What of an event is on the device and what its server has. Nothing when that cannot be told. */
export async function getReleaseInformation({ eventId }: OfEvent): Promise<UpdateInfo | undefined> {
  lastAskedAbout = eventId;
  try {
    const info = await ask(eventId);
    if (await isOutdated(info, eventId)) return await getReleaseInformation({ eventId });
    lastAnswers.set(eventId, info);
    if (isStillMeant(eventId)) store.dispatch(setUpdateInfo(info));
    return info;
  } catch (error) {
    ErrorService.handleApiError({ error });
    return undefined;
  }
}
