import { openStorage } from '../objectDatabase/storage';
import { keyValueStore, type KeyValueStore } from './keyValueStore';

const KIND = 'entry';
/** In place of an entry that was removed: `keyValueStore` may still have it from an earlier version. */
const REMOVED = '';

async function open() {
  const file = await openStorage('releases');
  await file.load([KIND]);
  return { file, texts: new Map(Array.from(file.read(KIND), ({ name, text }) => [name, text])) };
}

let opening: ReturnType<typeof open> | undefined;

const opened = () =>
  (opening ??= open().catch((error) => {
    opening = undefined;
    throw error;
  }));

async function write(name: string, text: string | null) {
  const { file, texts } = await opened();
  await file.write([{ kind: KIND, name, text }]);
  if (text === null) texts.delete(name);
  else texts.set(name, text);
}

/** On a full disk nothing can be written, only deleted. */
const remove = async (name: string) =>
  write(name, (await keyValueStore.get(name)) === null ? null : REMOVED);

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
  remove,
  async keys() {
    const { texts } = await opened();
    const keys = new Set([...(await keyValueStore.keys()), ...texts.keys()]);
    return [...keys].filter((key) => texts.get(key) !== REMOVED);
  },
};
