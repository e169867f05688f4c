import { answered, openBrowserDatabase } from '../storage/browserDatabase';
import { dataOwner } from '../storage/dataOwner';
import { fileName, type PartChange, type Storage } from './storedParts';

// The texts lie there as UTF-8: half the size of the browser's strings, and faster to read.
const PARTS = 'part';

type StoredPart = { name: string; bytes: Uint8Array };

const ofKind = (kind: string) => IDBKeyRange.bound([kind], [kind, []]);

async function readKind(store: IDBObjectStore, kind: string): Promise<StoredPart[]> {
  const [keys, texts] = await Promise.all([
    answered(store.getAllKeys(ofKind(kind))) as Promise<[kind: string, name: string][]>,
    answered<Uint8Array[]>(store.getAll(ofKind(kind))),
  ]);
  return keys.map(([, name], index) => ({ name, bytes: texts[index] }));
}

/** Holds what the browser answered: a later read of the file could not be synchronous. */
class LoadedKinds {
  private readonly loading = new Map<string, Promise<void>>();
  private readonly parts = new Map<string, StoredPart[]>();

  async load(kinds: readonly string[], connected: () => Promise<IDBDatabase>): Promise<void> {
    const missing = kinds.filter((kind) => !this.loading.has(kind));
    if (missing.length) this.start(missing, connected());
    await Promise.all(kinds.map((kind) => this.loading.get(kind)));
  }

  /** Once: who asks again could not read the first answer, and must not find the kind empty. */
  take(kind: string): StoredPart[] {
    const parts = this.parts.get(kind);
    if (!parts) throw new Error(`"${kind}" is damaged`);
    this.parts.delete(kind);
    return parts;
  }

  private start(kinds: readonly string[], connection: Promise<IDBDatabase>): void {
    const store = connection.then((file) => file.transaction(PARTS).objectStore(PARTS));
    for (const kind of kinds) {
      const loaded = store
        .then((opened) => readKind(opened, kind))
        .then((parts) => void this.parts.set(kind, parts));
      this.loading.set(kind, loaded);
      // The next one who needs it tries again.
      loaded.catch(() => this.loading.delete(kind));
    }
  }
}

function change(store: IDBObjectStore, entry: PartChange): IDBRequest {
  const { kind, name } = entry;
  if (name === null) return store.delete(ofKind(kind));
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
  try {
    await handOver(transaction.objectStore(PARTS), changes, ended);
  } catch (error) {
    // Else the browser keeps what it has got so far. It throws when the transaction has ended.
    try {
      transaction.abort();
    } catch {}
    throw error;
  }
  // Told so, the browser finishes it for a page that goes away. It throws when it has ended.
  try {
    transaction.commit();
  } catch {}
  await ended;
}

async function handOver(
  store: IDBObjectStore,
  changes: Iterable<PartChange>,
  ended: Promise<void>,
): Promise<void> {
  let handedOver = 0;
  for (const entry of changes) {
    const request = change(store, entry);
    handedOver += entry.name === null ? 0 : (entry.text?.length ?? 0);
    if (handedOver < STRETCH) continue;
    await Promise.race([answered(request), ended]);
    handedOver = 0;
  }
}

export async function openStorage(id: string): Promise<Storage> {
  let file: IDBDatabase | undefined;
  const connected = async () => {
    if (file) return file;
    const opened = await openBrowserDatabase(fileName(id), [PARTS]);
    opened.onversionchange = () => opened.close();
    opened.onclose = () => (file = undefined);
    return (file = opened);
  };
  await connected();
  /** A browser may drop the connection of a page in the background: the next try has its own. */
  const disconnect = () => {
    file?.close();
    file = undefined;
  };
  const loaded = new LoadedKinds();
  return {
    load: (kinds) =>
      loaded.load(kinds, connected).catch(() => {
        disconnect();
        return loaded.load(kinds, connected);
      }),
    *read(kind) {
      const decoder = new TextDecoder();
      for (const { name, bytes } of loaded.take(kind)) yield { name, text: decoder.decode(bytes) };
    },
    async write(changes) {
      dataOwner.check();
      try {
        await write(await connected(), changes);
      } catch (error) {
        disconnect();
        throw error;
      }
    },
    close: async () => file?.close(),
  };
}

export async function deleteStorage(id: string): Promise<void> {
  dataOwner.check();
  await answered(indexedDB.deleteDatabase(fileName(id)));
}
