/*
 * Encrypts each secret with AES-GCM before it goes into IndexedDB and decrypts it on the way out.
 * One key, made on first need and kept in a store of its own, serves all secrets. Access goes
 * through `table`, which shares one connection and begins a new transaction for each request.
 */
import type { CredentialStore } from './credentialStore';

/** Encrypted with a key that scripts can use but not read out, both kept in IndexedDB. */
type Sealed = { iv: Uint8Array<ArrayBuffer>; text: ArrayBuffer };

const SECRETS = 'secrets';
const KEYS = 'keys';
const ALGORITHM = 'AES-GCM';

const done = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

function openDatabase() {
  const request = indexedDB.open('credentials', 1);
  request.onupgradeneeded = () => {
    request.result.createObjectStore(SECRETS);
    request.result.createObjectStore(KEYS);
  };
  return done(request);
}

let database: Promise<IDBDatabase> | undefined;

async function table(name: string, mode: IDBTransactionMode = 'readonly') {
  // Calls that come while the database opens share one promise. A failed opening is forgotten, so
  // the next call tries again.
  database ??= openDatabase().catch((error) => {
    database = undefined;
    throw error;
  });
  return (await database).transaction(name, mode).objectStore(name);
}

async function encryptionKey(): Promise<CryptoKey> {
  const stored: CryptoKey | undefined = await done((await table(KEYS)).get(ALGORITHM));
  if (stored) return stored;
  const created = await crypto.subtle.generateKey({ name: ALGORITHM, length: 256 }, false, [
    'encrypt',
    'decrypt',
  ]);
  // Another call or another tab may have been faster: the first key stays.
  await done((await table(KEYS, 'readwrite')).add(created, ALGORITHM)).catch(() => undefined);
  // Read back rather than return `created`: after a lost race that key is stored nowhere, and what
  // it sealed could not be opened again.
  return done((await table(KEYS)).get(ALGORITHM));
}

async function seal(secret: string): Promise<Sealed> {
  // GCM must not see the same iv twice under one key, so each sealing draws a new one and keeps it
  // beside the text.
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

const keys = async () => (await done((await table(SECRETS)).getAllKeys())).map(String);

const remove = async (key: string) => {
  await done((await table(SECRETS, 'readwrite')).delete(key));
};

export const credentialStore: CredentialStore = {
  async get(key) {
    const sealed: Sealed | undefined = await done((await table(SECRETS)).get(key));
    return sealed ? unseal(sealed) : null;
  },
  async set(key, secret) {
    // Seal first: a transaction ends by itself once no request is pending, so it would not outlast
    // the wait for the encryption.
    const sealed = await seal(secret);
    await done((await table(SECRETS, 'readwrite')).put(sealed, key));
  },
  remove,
  async removeAll(test) {
    await Promise.all((await keys()).filter(test).map(remove));
  },
  keys,
};
