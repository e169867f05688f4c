import { OBJECT_KIND } from '../app/constants';
import { NavigationService } from '../app/NavigationService';
import { screenInFront } from '../app/screenInFront';
import type { RouteTarget } from '../app/routes';
import { OWN_PAGES } from '../app/screenTypes';
import { getCurrentEvent } from '../app/selectors';
import { takeLinked, type DeepLinkTarget } from '../app/storage/linkedTargets';
import { removeData, retrieveData } from '../app/storage/storage';
import { GO_TO_AFTER_LOGIN } from '../app/storage/storageKeys';
import { store } from '../app/store';
import { holdTurnsUntil } from '../app/turns/turns';
import { translate } from '../app/texts/TranslationService';
import { setSnackbarMessage } from '../app/uiState';
import { getInstallation } from '../content/installing/installationsState';
import { getPageData } from '../content/queries/pages';
import { getItemByIdWithoutSchema } from '../content/queries/queries';
import { navigateToObject } from './navigateToObject';
import { navigateToScreen } from './navigateToScreen';

/** The screen that was just opened needs this long to be ready for the next one. */
const REPLAY_DELAY = 1000;
const replayDelay = () => new Promise((resolve) => setTimeout(resolve, REPLAY_DELAY));

/** Anybody can write a link: the backend's accounts have numbers, and other texts open nobody. */
export function navigateToLinkedUser(id: string, forcePravikProfile = false): void {
  if (!/^\d+$/.test(id)) return;
  void navigateToObject({ id, kind: OBJECT_KIND.PERSON, pravikId: id, forcePravikProfile });
}

const isOwnPage = (name: string) => (OWN_PAGES as readonly string[]).includes(name);

/** Links outlive what they name, and may name anything. */
async function isThere({ isObject, key = '' }: DeepLinkTarget): Promise<boolean> {
  if (isObject) return !!(await getItemByIdWithoutSchema(key));
  return isOwnPage(key) || !!(await getPageData(key));
}

export async function navigateToDeepLinkedObject(target: DeepLinkTarget): Promise<void> {
  const { isObject, key, type } = target;
  if (!key) return;
  if (type === 'user-id') navigateToLinkedUser(key, true);
  else if (!(await isThere(target).catch(() => true)))
    store.dispatch(setSnackbarMessage(translate('itemGoneMessage')));
  else if (isObject) await navigateToObject({ id: key });
  else await navigateToScreen({ screenName: key });
}

/**
 * After a sign-in its last steps stand over the event, and would hide or lose what opens below. The
 * event begins anew after an update.
 */
async function whenEventIsInFront(eventId: string, open: () => Promise<void>) {
  const isBusy = () =>
    NavigationService.getState()?.routes.at(-1)?.name === 'AuthMainScreenStack' ||
    !!getInstallation(store.getState(), eventId);
  do await replayDelay();
  while (getCurrentEvent(store.getState()).id === eventId && isBusy());
  if (getCurrentEvent(store.getState()).id === eventId) await open();
}

/** Goes on to what a link named, now that its event is open. */
export async function navigateToStoredDeepLinkedObject(eventId: string): Promise<void> {
  const target = await takeLinked(eventId);
  if (target) await whenEventIsInFront(eventId, () => navigateToDeepLinkedObject(target));
}

/** Over the screen to which a sign-in has led back, once that is ready. */
async function openOverThis(target: RouteTarget): Promise<void> {
  const screen = screenInFront();
  await replayDelay();
  screen.openNext(target);
}

/** Goes on to the screen that needed a signed-in user. */
export async function navigateToStoredRedirect(): Promise<void> {
  const screen = await retrieveData<RouteTarget>(GO_TO_AFTER_LOGIN);
  if (!screen || !screen.screenName) return;
  await removeData(GO_TO_AFTER_LOGIN);
  holdTurnsUntil(openOverThis(screen));
}
