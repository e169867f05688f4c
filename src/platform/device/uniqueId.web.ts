import { randomHex } from '../storage/encoding';
import { keyValueStore } from '../storage/keyValueStore';

const KEY = 'UNIQUE_ID';

/** Browsers have none to tell: a random one, kept with the site's data. */
export async function getUniqueId(): Promise<string> {
  const known = await keyValueStore.get(KEY);
  if (known) return known;
  const id = randomHex(16);
  await keyValueStore.set(KEY, id);
  return id;
}
