import { confirmAccount } from '../../auth/signIn/accountActions';
import { openAuthStep } from '../../auth/attendeeCheck';
import { AUTH_CONTEXT } from '../../auth/authSteps';
import { OBJECT_KIND } from '../../app/constants';
import { getCurrentEvent } from '../../app/selectors';
import { storeData } from '../../app/storage/storage';
import type { AppStore } from '../../app/store';
import { TILE_KIND } from '../../app/tiles';
import { handleEventInstallation } from '../../installing/opening/handleEventInstallation';
import { APP_LEVELS, getAppLevel } from '../../news/getAppLevel';
import { appLinks } from '../../platform/services/appLinks';
import { navigateToObject } from '../links/navigateToObject';
import { navigateToDeepLinkedObject } from '../links/storedTargets';
import { deepLinkOf, type DeepLink } from './deepLink';

/** A screen that is just opening would lie over the linked one. */
const SAME_EVENT_DELAY = 2000;

type EventLink = Extract<DeepLink, { opens: 'event' }>;

/** The event replays the target once it is open. */
async function openEvent({ getState }: AppStore, { eventId, target }: EventLink): Promise<void> {
  const level = getAppLevel(eventId, getCurrentEvent(getState()).id);
  if (level === APP_LEVELS.EVENT_SAME) {
    setTimeout(() => navigateToDeepLinkedObject(target), SAME_EVENT_DELAY);
    return;
  }
  const entry = getState().society.data.find(
    ({ id, kind }) => kind === TILE_KIND.EVENT && id === eventId,
  );
  if (!entry) return;
  const key = `openDeepLinkAfterEvent_${eventId}`;
  const { isObject, key: wanted, type } = target;
  await storeData(key, JSON.stringify({ isObject, key: wanted, type }));
  const how = level === APP_LEVELS.SOCIETY ? { displayInfo: true } : { stickToInfo: true };
  await handleEventInstallation({ ...entry, ...how });
}

async function follow(store: AppStore, url: string): Promise<void> {
  const link = deepLinkOf(url);
  switch (link.opens) {
    case 'event':
      return openEvent(store, link);
    case 'user': {
      const { userId: id } = link;
      return navigateToObject({ id, kind: OBJECT_KIND.PERSON, pravikId: id });
    }
    case 'newPassword':
      return openAuthStep(AUTH_CONTEXT.ENTER_NEW_PASSWORD, { token: link.token });
    case 'confirmation':
      return store.dispatch(confirmAccount(link.token));
  }
}

/** Settles once the society's events are known. */
const societyIsThere = ({ getState, subscribe }: AppStore) =>
  new Promise<void>((resolve) => {
    const isThere = () => getState().society.data.length > 0;
    if (isThere()) return resolve();
    const stop = subscribe(() => {
      if (!isThere()) return;
      stop();
      resolve();
    });
  });

/** Follows the link that started the app, and those that come later. */
export async function followLinks(store: AppStore): Promise<void> {
  appLinks.listen((url) => void follow(store, url));
  const first = await appLinks.takeFirst();
  if (!first) return;
  await societyIsThere(store);
  await follow(store, first);
}
