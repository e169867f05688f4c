import { whenPaused } from '../app/hooks/whenIdle';
import { getIsEventLevel } from '../app/selectors';
import { getStoredEvent } from '../app/storage/storage';
import { store } from '../app/store';
import { isCodeOnDevice } from '../platform/services/codeFiles';
import { networkState } from '../platform/services/networkState';
import type { EventKind } from '../content/schemas';
import { loadEventShells } from './stacks';

/** A kind of the last open event, taken out of its file: a big one's sessions and people take a while. */
async function readLastEvent(kind?: EventKind): Promise<void> {
  const event = await getStoredEvent();
  const { isOnDevice } = await import('../content/installedEvents');
  if (!event || !(await isOnDevice(event.id))) return;
  const { DatabaseManager, FIRST_KINDS } = await import('../content/DatabaseManager');
  const kinds = kind ? [kind] : FIRST_KINDS;
  const database = await DatabaseManager.getInstanceByEventId(event.id, ...kinds);
  for (const one of kinds) database.objects(one);
}

const PICTURES_TIME = 2000;

/** Whoever comes for the first time has an event to install before they open it. */
const leaveNetworkToPictures = () =>
  new Promise((resolve) => setTimeout(resolve, isCodeOnDevice() ? 0 : PICTURES_TIME));

/** What members do next, in this order. */
const STEPS = [
  () => import('../society/home/tiles/openTile'),
  async () => (await import('../installing/details/InstallableEvent')).InstallableEvent.preload(),
  leaveNetworkToPictures,
  async () => (await loadEventShells()).preloadFirstPages(),
  () => readLastEvent(),
  () => readLastEvent('Timeslot'),
  async () => (await loadEventShells()).preloadIcons(),
  () => readLastEvent('Person'),
];

const idleMoment = () => new Promise<void>((resolve) => void whenPaused(resolve));

/**
 * Prefetch: what comes next is on its way while the home is read, one step in each idle moment. Where
 * data are dear nothing comes unasked.
 */
export async function loadAhead(): Promise<void> {
  const { details } = await networkState.read();
  if (details?.isConnectionExpensive && !isCodeOnDevice()) return;
  for (const step of STEPS) {
    await idleMoment();
    // An open event reads on by itself, after what it shows.
    if (getIsEventLevel(store.getState())) return;
    // Who needs it asks again.
    await step().catch(() => undefined);
  }
}
