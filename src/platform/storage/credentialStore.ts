import * as SecureStore from 'expo-secure-store';
import { sha256Hex } from './encoding';
import { createQueue } from './queue';

/** Encrypted texts under keys of any text. */
export type CredentialStore = {
  get(key: string): Promise<string | null>;
  set(key: string, secret: string): Promise<void>;
  remove(key: string): Promise<void>;
  removeAll(test: (key: string) => boolean): Promise<void>;
  keys(): Promise<string[]>;
};

/** The system's store takes only letters, digits and "._-" in keys, and cannot list them. */
const entryOf = async (key: string) => `credential.${await sha256Hex(key)}`;
const INDEX = 'credentials';

const readIndex = async (): Promise<string[]> =>
  JSON.parse((await SecureStore.getItemAsync(INDEX)) ?? '[]');

const writeIndex = (keys: string[]) => SecureStore.setItemAsync(INDEX, JSON.stringify(keys));

const inTurn = createQueue();

async function removeKeys(keys: string[]) {
  if (keys.length === 0) return;
  for (const key of keys) await SecureStore.deleteItemAsync(await entryOf(key));
  await writeIndex((await readIndex()).filter((key) => !keys.includes(key)));
}

export const credentialStore: CredentialStore = {
  get: (key) => inTurn(async () => SecureStore.getItemAsync(await entryOf(key))),
  set: (key, secret) =>
    inTurn(async () => {
      const index = await readIndex();
      // Listed first: a secret that is not in the index could never be removed by a test.
      if (!index.includes(key)) await writeIndex([...index, key]);
      await SecureStore.setItemAsync(await entryOf(key), secret);
    }),
  remove: (key) => inTurn(() => removeKeys([key])),
  removeAll: (test) => inTurn(async () => removeKeys((await readIndex()).filter(test))),
  keys: () => inTurn(readIndex),
};
