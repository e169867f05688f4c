import { openStorage } from '../objectDatabase/storage';
import { keyValueStore, type KeyValueStore } from './keyValueStore';

const KIND = 'entry';
/** In place of an entry that was removed: `keyValueStore` may still have it from an earlier version. */
const REMOVED = '';

async function open() {
  const file = await openStorage('releases');
  await file.load([KIND]);
  return { file, texts: new Map(file.read(KIND).map(({ name, text }) => [name, text])) };
}

let opening: ReturnType<typeof open> | undefined;

const opened = () =>
  (opening ??= open().catch((error) => {
    opening = undefined;
    throw error;
  }));

async function write(name: string, text: string) {
  const { file, texts } = await opened();
  await file.write([{ kind: KIND, name, text }]);
  texts.set(name, text);
}

/**
 * Browsers bring what `keyValueStore` holds to the disk late: one that dies would have the content
 * of an event, and not know that it is installed.
 */
export const releaseStore: KeyValueStore = {
  async get(key) {
    const text = (await opened()).texts.get(key);
    return text === undefined ? keyValueStore.get(key) : text || null;
  },
  set: write,
  remove: (key) => write(key, REMOVED),
  async keys() {
    const { texts } = await opened();
    const keys = new Set([...(await keyValueStore.keys()), ...texts.keys()]);
    return [...keys].filter((key) => texts.get(key) !== REMOVED);
  },
};
