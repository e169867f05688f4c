import { credentialStore } from '../../platform/storage/credentialStore';
import { keyValueStore } from '../../platform/storage/keyValueStore';
import { releaseStore } from '../../platform/storage/releaseStore';
import {
  CURRENT_EVENT_KEY,
  CURRENT_RELEASE_KEY,
  LAST_EVENT_KEY,
  SAVED_PASSWORD,
  STUDIO_CURRENT_RELEASE_KEY,
  USER_TOKEN_KEY,
} from './storageKeys';

// Nothing here throws: false says that the device's store failed.

const orFalse = <T>(work: Promise<T>): Promise<T | false> => work.catch(() => false as const);

const succeeds = (work: Promise<unknown>): Promise<boolean> =>
  work.then(
    () => true,
    () => false,
  );

function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return text;
  }
}

export const storeData = (key: string, value: string) => succeeds(keyValueStore.set(key, value));

/** null: missing. A text that reads as JSON comes back as its value, so "12" as a number. */
export const retrieveData = <T = unknown>(
  key: string,
  store = keyValueStore,
): Promise<T | null | false> =>
  orFalse(store.get(key).then((text) => (text === null ? null : (parse(text) as T))));

export const removeData = (key: string) => succeeds(keyValueStore.remove(key));

export const getAllKeys = () => orFalse(keyValueStore.keys());

// The backend's token is the one credential of these three, whatever its user name.

type Credential = { userName: string; secret: string };

const TOKEN_CREDENTIAL = 'token';

export const secureStoreData = (userName: string, secret: string) => {
  const credential: Credential = { userName, secret };
  return succeeds(credentialStore.set(TOKEN_CREDENTIAL, JSON.stringify(credential)));
};

export const secureGetData = (): Promise<string | undefined | false> =>
  orFalse(
    credentialStore
      .get(TOKEN_CREDENTIAL)
      .then((text) => (text === null ? undefined : (JSON.parse(text) as Credential).secret)),
  );

export const secureRemoveData = () => succeeds(credentialStore.remove(TOKEN_CREDENTIAL));

export const storeUserToken = (token: string) => secureStoreData(USER_TOKEN_KEY, token);
export const getUserToken = secureGetData;
export const removeUserToken = secureRemoveData;

/** The event record that the install and open actions were given. */
export type StoredEvent = { id: string; name?: string; [field: string]: unknown };

export const storeCurrentEvent = (event: string) => storeData(CURRENT_EVENT_KEY, event);
export const getStoredEvent = () => retrieveData<StoredEvent>(CURRENT_EVENT_KEY);
export const removeCurrentEvent = () => removeData(CURRENT_EVENT_KEY);

/** Also after it has been left. */
export const storeLastEventId = (id: string) => storeData(LAST_EVENT_KEY, JSON.stringify(id));
export const getLastEventId = () => retrieveData<string>(LAST_EVENT_KEY);

type OfEvent = { eventId: string };
type Release = OfEvent & { value: string };

const storeRelease =
  (start: string) =>
  ({ eventId, value }: Release) =>
    succeeds(releaseStore.set(start + eventId, value));
const getRelease =
  (start: string) =>
  ({ eventId }: OfEvent) =>
    retrieveData<number>(start + eventId, releaseStore);
const removeRelease =
  (start: string) =>
  ({ eventId }: OfEvent) =>
    succeeds(releaseStore.remove(start + eventId));

export const storeCurrentRelease = storeRelease(CURRENT_RELEASE_KEY);
export const getCurrentRelease = getRelease(CURRENT_RELEASE_KEY);
export const removeCurrentRelease = removeRelease(CURRENT_RELEASE_KEY);

export const storeStudioCurrentRelease = storeRelease(STUDIO_CURRENT_RELEASE_KEY);
export const getStudioCurrentRelease = getRelease(STUDIO_CURRENT_RELEASE_KEY);
export const removeStudioCurrentRelease = removeRelease(STUDIO_CURRENT_RELEASE_KEY);

const RELEASE_KEYS = [CURRENT_RELEASE_KEY, STUDIO_CURRENT_RELEASE_KEY];

/** The events of which the device has a release, as these entries tell. */
export async function getEventsWithRelease(): Promise<string[]> {
  const keys = (await orFalse(releaseStore.keys())) || [];
  return RELEASE_KEYS.flatMap((start) =>
    keys.filter((key) => key.startsWith(start)).map((key) => key.slice(start.length)),
  );
}

// Secrets under a key of their own, beside the token: a link's password, the installation's secret.

export const storeSecret = (key: string, secret: string) =>
  succeeds(credentialStore.set(key, secret));
export const getSecret = (key: string) => orFalse(credentialStore.get(key));

/** `link` starts with the name of the route that shows it. */
export type LinkOfEvent = { eventId: string; link: string };

const linkKey = ({ eventId, link }: LinkOfEvent) => `${SAVED_PASSWORD}_${eventId}_${link}`;

export const storeLinkPassword = (link: LinkOfEvent, password: string) =>
  storeSecret(linkKey(link), password);
export const getLinkPassword = (link: LinkOfEvent) => getSecret(linkKey(link));

/** Forgets the passwords of an event that leaves the device. */
export const removeSavedPasswords = (eventId: string) =>
  succeeds(credentialStore.removeAll((key) => key.startsWith(linkKey({ eventId, link: '' }))));

const HAS_LAUNCHED = 'hasLaunched';

export const checkIfFirstLaunch = async (): Promise<boolean> => {
  if ((await retrieveData(HAS_LAUNCHED)) !== null) return false;
  void storeData(HAS_LAUNCHED, 'true');
  return true;
};
