import { answered, openBrowserDatabase } from './browserDatabase';
import type { CredentialStore } from './credentialStore';
import { dataOwner } from './dataOwner';
import { createQueue } from './queue';

/** Encrypted with a key that scripts can use but not read out, both kept in IndexedDB. */
type Sealed = { iv: Uint8Array<ArrayBuffer>; text: ArrayBuffer };

const SECRETS = 'secrets';
const KEYS = 'keys';
const ALGORITHM = 'AES-GCM';

let database: Promise<IDBDatabase> | undefined;

async function openDatabase() {
  const opened = await openBrowserDatabase('credentials', [SECRETS, KEYS]);
  // A browser may drop the connection of a page in the background.
  opened.onclose = () => (database = undefined);
  return opened;
}

async function table(name: string, mode: IDBTransactionMode = 'readonly') {
  if (mode === 'readwrite') dataOwner.check();
  database ??= openDatabase().catch((error) => {
    database = undefined;
    throw error;
  });
  return (await database).transaction(name, mode).objectStore(name);
}

async function encryptionKey(): Promise<CryptoKey> {
  const stored: CryptoKey | undefined = await answered((await table(KEYS)).get(ALGORITHM));
  if (stored) return stored;
  const created = await crypto.subtle.generateKey({ name: ALGORITHM, length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  // Another call or another tab may have been faster: the first key stays.
  await answered((await table(KEYS, 'readwrite')).add(created, ALGORITHM)).catch(() => undefined);
  return answered((await table(KEYS)).get(ALGORITHM));
}

async function seal(secret: string): Promise<Sealed> {
  const iv = crypto.getRandomValues(new Uint8Array(12));
  const bytes = new TextEncoder().encode(secret);
  return {
    iv,
    text: await crypto.subtle.encrypt({ name: ALGORITHM, iv }, await encryptionKey(), bytes),
  };
}

async function unseal({ iv, text }: Sealed): Promise<string> {
  const bytes = await crypto.subtle.decrypt({ name: ALGORITHM, iv }, await encryptionKey(), text);
  return new TextDecoder().decode(bytes);
}

const keys = async () => (await answered((await table(SECRETS)).getAllKeys())).map(String);

const remove = async (key: string) => {
  await answered((await table(SECRETS, 'readwrite')).delete(key));
};

/** A secret takes a while to seal: a removal that comes meanwhile must not be undone by it. */
const inTurn = createQueue();

const keysInTurn = () => inTurn(keys);

export const credentialStore: CredentialStore = {
  get: (key) =>
    inTurn(async () => {
      const sealed: Sealed | undefined = await answered((await table(SECRETS)).get(key));
      return sealed ? unseal(sealed) : null;
    }),
  set: (key, secret) =>
    inTurn(async () => {
      const sealed = await seal(secret);
      await answered((await table(SECRETS, 'readwrite')).put(sealed, key));
    }),
  remove: (key) => inTurn(() => remove(key)),
  removeAll: (test) =>
    inTurn(async () => {
      await Promise.all((await keys()).filter(test).map(remove));
    }),
  keys: keysInTurn,
};

// A question is answered after all that came before.
dataOwner.beforeLeaving(async () => database && keysInTurn());
