import { IS_SINGLE_EVENT } from '../../app/build/properties';
import { NavigationService } from '../../app/NavigationService';
import { getCurrentEvent } from '../../app/selectors';
import { forgetLinked, storeLinked, type DeepLinkTarget } from '../../app/storage/linkedTargets';
import type { AppState, AppStore } from '../../app/store';
import { TILE_KIND } from '../../app/tiles';
import { leaveForms } from '../../app/typedForms';
import { holdTurnsUntil } from '../../app/turns/turns';
import { getSingleEvent } from '../../content/singleEvent';
import type { KnownEvent } from '../../installing/opening/eventEntry';
import { handleEventInstallation } from '../../installing/opening/handleEventInstallation';
import { navigateToStoredDeepLinkedObject } from '../../links/storedTargets';
import { APP_LEVELS, getAppLevel, type AppLevel } from '../../news/banner/getAppLevel';

/** An app for one event knows no other. */
export const findEvent = (state: AppState, eventId: string): KnownEvent | undefined =>
  (IS_SINGLE_EVENT ? [getSingleEvent(state)] : state.society.data).find(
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

/** An event that is still opening has one way in, past its gates: at its end the target opens. */
export async function openOnceInside(eventId: string, target: DeepLinkTarget): Promise<void> {
  await storeLinked(eventId, target);
  const { canOpen } = NavigationService;
  if (!canOpen('tab0') && !canOpen('LegacyHome')) return;
  const arrival = navigateToStoredDeepLinkedObject(eventId);
  holdTurnsUntil(arrival);
  await arrival;
}

async function showInEvent(
  { getState }: AppStore,
  eventId: string,
  target: DeepLinkTarget,
): Promise<void> {
  if (IS_SINGLE_EVENT) {
    if (findEvent(getState(), eventId)) await openOnceInside(eventId, target);
    return;
  }
  const level = levelOf(getState(), eventId);
  if (level === APP_LEVELS.EVENT_SAME) return openOnceInside(eventId, target);
  const entry = findEvent(getState(), eventId);
  if (!entry) return;
  await storeLinked(eventId, target);
  if (!(await showLinkedEvent(entry, level))) await forgetLinked(eventId);
}

/** Opens something inside an event; one that is not open yet does so when it opens. */
export async function openInEvent(...wanted: Parameters<typeof showInEvent>): Promise<void> {
  await leaveForms(() => showInEvent(...wanted));
}
