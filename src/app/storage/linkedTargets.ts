import { removeData, storeData } from './storage';
import { LINKED_TARGET_KEY } from './storageKeys';

export type DeepLinkTarget = {
  /** True for an object or a user, false for a page. */
  isObject: boolean;
  key?: string;
  /** "user-id": `key` is an account on the backend. */
  type?: string;
};

/** It opens with its event. */
export const storeLinked = (eventId: string, { isObject, key, type }: DeepLinkTarget) =>
  storeData(LINKED_TARGET_KEY + eventId, JSON.stringify({ isObject, key, type }));

/** For who has given up on the way into the event. */
export const forgetLinked = (eventId: string) => removeData(LINKED_TARGET_KEY + eventId);
