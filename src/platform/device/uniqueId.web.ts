import { keyValueStore } from '../storage/keyValueStore';

const KEY = 'UNIQUE_ID';

/** Browsers have none to tell: a random one, kept with the site's data. */
export async function getUniqueId(): Promise<string> {
  const known = await keyValueStore.get(KEY);
  if (known) return known;
  const parts = crypto.getRandomValues(new Uint32Array(4));
  const id = Array.from(parts, (part) => part.toString(16).padStart(8, '0')).join('');
  await keyValueStore.set(KEY, id);
  return id;
}
