import { fileName, type PartChange, type Storage } from './storedParts';

// The texts lie there as UTF-8: half the size of the browser's strings, and faster to read. A
// second tab has objects of its own: where both change one, the later save wins.
const PARTS = 'part';

type StoredPart = { name: string; bytes: Uint8Array };

function answered<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });
}

function connect(id: string): Promise<IDBDatabase> {
  const request = indexedDB.open(fileName(id), 1);
  request.onupgradeneeded = () => void request.result.createObjectStore(PARTS);
  return answered(request);
}

/** All at once: a later read could not be answered synchronously. */
async function readAll(file: IDBDatabase): Promise<Map<string, StoredPart[]>> {
  const store = file.transaction(PARTS).objectStore(PARTS);
  const [keys, texts] = await Promise.all([
    answered(store.getAllKeys()) as Promise<[kind: string, name: string][]>,
    answered<Uint8Array[]>(store.getAll()),
  ]);
  const parts = new Map<string, StoredPart[]>();
  keys.forEach(([kind, name], index) => {
    if (!parts.has(kind)) parts.set(kind, []);
    parts.get(kind)!.push({ name, bytes: texts[index] });
  });
  return parts;
}

function change(store: IDBObjectStore, entry: PartChange): IDBRequest {
  const { kind, name } = entry;
  if (name === null) return store.delete(IDBKeyRange.bound([kind], [kind, []]));
  if (entry.text === null) return store.delete([kind, name]);
  return store.put(new TextEncoder().encode(entry.text), [kind, name]);
}

/** Characters to hand over in one go; after that many, the page gets its turn. */
const STRETCH = 1_000_000;

async function write(file: IDBDatabase, changes: Iterable<PartChange>): Promise<void> {
  const transaction = file.transaction(PARTS, 'readwrite', { durability: 'strict' });
  const ended = new Promise<void>((resolve, reject) => {
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error);
  });
  // It may fail before anybody waits for it.
  ended.catch(() => undefined);
  const store = transaction.objectStore(PARTS);
  let handedOver = 0;
  for (const entry of changes) {
    const request = change(store, entry);
    handedOver += entry.name === null ? 0 : (entry.text?.length ?? 0);
    if (handedOver < STRETCH) continue;
    await Promise.race([answered(request), ended]);
    handedOver = 0;
  }
  await ended;
}

export async function openStorage(id: string): Promise<Storage> {
  let file: IDBDatabase | undefined;
  const connected = async () => {
    if (file) return file;
    const opened = await connect(id);
    opened.onversionchange = () => opened.close();
    opened.onclose = () => (file = undefined);
    return (file = opened);
  };
  const parts = await readAll(await connected());
  return {
    read(kind) {
      const found = parts.get(kind) ?? [];
      parts.delete(kind);
      const decoder = new TextDecoder();
      return found.map(({ name, bytes }) => ({ name, text: decoder.decode(bytes) }));
    },
    async write(changes) {
      try {
        await write(await connected(), changes);
      } catch (error) {
        // A browser may drop the connection of a page in the background: the next try has its own.
        file?.close();
        file = undefined;
        throw error;
      }
    },
    close: async () => file?.close(),
  };
}

export const deleteStorage = (id: string): Promise<void> =>
  answered(indexedDB.deleteDatabase(fileName(id))).then(() => undefined);
