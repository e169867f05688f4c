import { whenIdle } from '../app/hooks/whenIdle';
import { getStoredEvent } from '../app/storage/storage';
import { isCodeOnDevice } from '../platform/services/codeFiles';
import { networkState } from '../platform/services/networkState';
import { loadEventShells } from './stacks';

async function openLastEvent(): Promise<void> {
  const event = await getStoredEvent();
  const { isOnDevice } = await import('../content/installedEvents');
  if (!event || !(await isOnDevice(event.id))) return;
  const { DatabaseManager, FIRST_KINDS } = await import('../content/DatabaseManager');
  await DatabaseManager.getInstanceByEventId(event.id, ...FIRST_KINDS);
}

/** What members do next, in this order. */
const STEPS = [
  () => import('../society/home/tiles/openTile'),
  async () => (await import('../installing/details/InstallableEvent')).InstallableEvent.preload(),
  async () => (await loadEventShells()).preloadFirstPages(),
  openLastEvent,
  async () => (await loadEventShells()).preloadIcons(),
  async () => (await loadEventShells()).preloadCarousel(),
];

const idleMoment = () => new Promise<void>((resolve) => void whenIdle(resolve));

/**
 * Prefetch: what comes next is on its way while the home is read, one step in each idle moment. Where
 * data are dear nothing comes unasked.
 */
export async function loadAhead(): Promise<void> {
  const { details } = await networkState.read();
  if (details?.isConnectionExpensive && !isCodeOnDevice()) return;
  for (const step of STEPS) {
    await idleMoment();
    // Who needs it asks again.
    await step().catch(() => undefined);
  }
}
