import { whenPaused } from '../app/hooks/whenIdle';
import { answerBy } from '../app/requests/answerBy';
import { getInstalledEventIds, getIsEventLevel } from '../app/selectors';
import { getLastEventId } from '../app/storage/storage';
import { store } from '../app/store';
import { isCodeOnDevice } from '../platform/services/codeFiles';
import { networkState } from '../platform/services/networkState';
import type { EventKind } from '../content/schemas';
import { EventScreen, LegacyEventScreen, loadEventShells } from './stacks';

/** Takes kinds of the event that was last open out of its file: a big one's sessions and people take a while. */
async function readLastEvent(kinds: EventKind[]): Promise<void> {
  const eventId = await getLastEventId();
  const { isOnDevice } = await import('../content/installedEvents');
  if (!eventId || !(await isOnDevice(eventId))) return;
  const { DatabaseManager } = await import('../content/DatabaseManager');
  const database = await DatabaseManager.getInstanceByEventId(eventId, ...kinds);
  for (const one of kinds) database.objects(one);
}

const loadTiles = () => import('../society/home/tiles/openTile');

const loadDetails = async () =>
  (await import('../installing/details/InstallableEvent')).InstallableEvent.preload();

async function loadEvent(): Promise<void> {
  await EventScreen.preload();
  await (await loadEventShells()).preloadFirstPages();
}

const LONGEST_WAIT = 1000;

/** For an event that is about to open: its first screen comes at once then, not piece by piece. */
export function loadEventScreens({ legacyMenu }: { legacyMenu?: boolean | null }) {
  const loading = legacyMenu ? LegacyEventScreen.preload() : loadEvent();
  // Who shows the screen asks again.
  return answerBy(Date.now() + LONGEST_WAIT, loading).catch(() => undefined);
}

const PICTURES_TIME = 2000;

/** Whoever comes for the first time has an event to install before they open it. */
const leaveNetworkToPictures = () =>
  new Promise((resolve) => setTimeout(resolve, isCodeOnDevice() ? 0 : PICTURES_TIME));

/** What members do next, in this order: who has an event opens it, the others install one. */
const steps = (hasEvents: boolean) => [
  ...(hasEvents
    ? [() => Promise.all([loadTiles(), loadEvent()]), loadDetails]
    : [loadTiles, loadDetails, leaveNetworkToPictures, loadEvent]),
  async () => readLastEvent((await import('../content/DatabaseManager')).FIRST_KINDS),
  () => readLastEvent(['Timeslot', 'Classifier']),
  async () => (await loadEventShells()).preloadIcons(),
  () => readLastEvent(['Person']),
];

const idleMoment = () => new Promise<void>((resolve) => void whenPaused(resolve));

/**
 * Prefetch: what comes next is on its way while the home is read, one step in each idle moment. Where
 * data are dear nothing comes unasked.
 */
export async function loadAhead(): Promise<void> {
  const { details } = await networkState.read();
  if (details?.isConnectionExpensive && !isCodeOnDevice()) return;
  const hasEvents = getInstalledEventIds(store.getState()).length > 0;
  for (const step of steps(hasEvents)) {
    await idleMoment();
    // An open event reads on by itself, after what it shows.
    if (getIsEventLevel(store.getState())) return;
    // Who needs it asks again.
    await step().catch(() => undefined);
  }
}
