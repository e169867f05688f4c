import { getCurrentEvent } from '../../app/selectors';
import { removeData, storeData } from '../../app/storage/storage';
import type { AppState, AppStore } from '../../app/store';
import { TILE_KIND } from '../../app/tiles';
import type { KnownEvent } from '../../installing/opening/eventEntry';
import { handleEventInstallation } from '../../installing/opening/handleEventInstallation';
import { navigateToDeepLinkedObject, type DeepLinkTarget } from '../../links/storedTargets';
import { APP_LEVELS, getAppLevel, type AppLevel } from '../../news/banner/getAppLevel';

/** A screen that is just opening would lie over the linked one. */
const SAME_EVENT_DELAY = 2000;

export const findEvent = ({ society }: AppState, eventId: string): KnownEvent | undefined =>
  society.data.find(
    (entry): entry is KnownEvent => entry.kind === TILE_KIND.EVENT && entry.id === eventId,
  );

export const levelOf = (state: AppState, eventId: string) =>
  getAppLevel(eventId, getCurrentEvent(state).id);

/** Shows what can be done with an event that is not the open one. Answers false when that failed. */
export async function showLinkedEvent(entry: KnownEvent, level: AppLevel): Promise<boolean> {
  if (level === APP_LEVELS.SOCIETY)
    return (await handleEventInstallation({ ...entry, displayInfo: true })) !== false;
  if (level === APP_LEVELS.EVENT_DIFFERENT)
    await handleEventInstallation({ ...entry, stickToInfo: true });
  return true;
}

/** Opens something inside an event; one that is not open yet does so when it opens. */
export async function openInEvent(
  { getState }: AppStore,
  eventId: string,
  { isObject, key, type }: DeepLinkTarget,
): Promise<void> {
  const level = levelOf(getState(), eventId);
  if (level === APP_LEVELS.EVENT_SAME) {
    setTimeout(() => void navigateToDeepLinkedObject({ isObject, key, type }), SAME_EVENT_DELAY);
    return;
  }
  const entry = findEvent(getState(), eventId);
  if (!entry) return;
  const storageKey = `openDeepLinkAfterEvent_${eventId}`;
  await storeData(storageKey, JSON.stringify({ isObject, key, type }));
  if (!(await showLinkedEvent(entry, level))) await removeData(storageKey);
}
