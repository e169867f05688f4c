import { removeData, retrieveData, storeData } from './storage';
import { LINKED_TARGET_KEY } from './storageKeys';

export type DeepLinkTarget = {
  /** True for an object or a user, false for a page. */
  isObject: boolean;
  key?: string;
  /** "user-id": `key` is an account on the backend. */
  type?: string;
};

type Linked = DeepLinkTarget & { at?: number };

/** An event behind a gate may open much later, when its visitor has long forgotten the link. */
const LIFETIME = 24 * 60 * 60 * 1000;

/** It opens with its event. */
export const storeLinked = (eventId: string, { isObject, key, type }: DeepLinkTarget) =>
  storeData(LINKED_TARGET_KEY + eventId, JSON.stringify({ isObject, key, type, at: Date.now() }));

export async function takeLinked(eventId: string): Promise<DeepLinkTarget | undefined> {
  const stored = await retrieveData<Linked>(LINKED_TARGET_KEY + eventId);
  if (!stored) return undefined;
  await forgetLinked(eventId);
  const { at = Date.now(), ...target } = stored;
  return target.key && Date.now() - at < LIFETIME ? target : undefined;
}

/** For who has given up on the way into the event. */
export const forgetLinked = (eventId: string) => removeData(LINKED_TARGET_KEY + eventId);
