import { fileName, type Part, type PartChange, type Storage } from './storedParts';

const PARTS = 'part';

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
async function readAll(file: IDBDatabase): Promise<Map<string, Part[]>> {
  const store = file.transaction(PARTS).objectStore(PARTS);
  const [keys, texts] = await Promise.all([
    answered(store.getAllKeys()) as Promise<[string, string][]>,
    answered<string[]>(store.getAll()),
  ]);
  const parts = new Map<string, Part[]>();
  keys.forEach(([kind, name], index) => {
    if (!parts.has(kind)) parts.set(kind, []);
    parts.get(kind)!.push({ name, text: texts[index] });
  });
  return parts;
}

function change(store: IDBObjectStore, entry: PartChange): void {
  const { kind, name } = entry;
  if (name === null) store.delete(IDBKeyRange.bound([kind], [kind, []]));
  else if (entry.text === null) store.delete([kind, name]);
  else store.put(entry.text, [kind, name]);
}

function write(file: IDBDatabase, changes: PartChange[]): Promise<void> {
  return new Promise((resolve, reject) => {
    const transaction = file.transaction(PARTS, 'readwrite', { durability: 'strict' });
    transaction.oncomplete = () => resolve();
    transaction.onabort = () => reject(transaction.error);
    for (const entry of changes) change(transaction.objectStore(PARTS), entry);
  });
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
      return found;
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
