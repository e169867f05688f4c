/*
 * Asks the store of the running platform for its current version and page address, and tells
 * whether that version is newer than the one passed in. iOS uses Apple's lookup service, other
 * platforms the Play Store page. A failed request rejects the promise.
 */
import * as Application from 'expo-application';
import { Platform } from 'react-native';

export type StoreVersion = { needsUpdate: boolean; storeUrl: string };

/** Compares dotted numbers: 1.10 is newer than 1.9. */
export function isNewer(version: string, than: string): boolean {
  const [one, other] = [version, than].map((text) => text.split('.').map(Number));
  // Finds the first part that differs, a missing one counting as 0: 1.10 against 1.9 stops at
  // index 1, where 10 > 9, while 1.9.0 against 1.9 gives -1 and is not newer.
  const at = one.findIndex((number, index) => number !== (other[index] ?? 0));
  return at !== -1 && one[at] > (other[at] ?? 0);
}

async function askAppStore(id: string) {
  const answer = await fetch(`https://itunes.apple.com/lookup?bundleId=${id}`);
  const { results } = await answer.json();
  return { version: results[0].version as string, storeUrl: results[0].trackViewUrl as string };
}

/** The store has no address for this; its page carries the version in a script. */
async function askPlayStore(id: string) {
  const storeUrl = `https://play.google.com/store/apps/details?id=${id}`;
  const page = await (await fetch(storeUrl)).text();
  const version = /\[\[\["(\d+(?:\.\d+)+)"\]\]/.exec(page)?.[1];
  if (!version) throw new Error('The store page names no version.');
  return { version, storeUrl };
}

export async function checkStoreVersion(version: string): Promise<StoreVersion> {
  const id = encodeURIComponent(Application.applicationId ?? '');
  const held = await (Platform.OS === 'ios' ? askAppStore(id) : askPlayStore(id));
  return { needsUpdate: isNewer(held.version, version), storeUrl: held.storeUrl };
}
