import type { UserData } from '../auth/authState';
import { credentialStore } from '../platform/storage/credentialStore';
import { keyValueStore } from '../platform/storage/keyValueStore';
import { createQueue } from '../platform/storage/queue';
import type { PersistedStorage } from './createPersistedReducer';

/** The stored form: each field of the slice as a JSON text of its own. */
type StoredFields = Record<string, string>;
type User = Partial<UserData>;
type Secrets = Partial<Record<string, User>>;

const USERS = ['userData', 'tempUserData'];
const SECRETS_KEY = 'authReducer';

/** Takes out the chat's password and the tokens of an outside organisation. */
function split({ accessToken, accessTokenOld, jpassword, chat, ...user }: User) {
  const isSecret = accessToken || accessTokenOld || jpassword || chat?.jpassword;
  const secrets = { accessToken, accessTokenOld, jpassword, chat };
  const blank = { accessToken: '', accessTokenOld: '', jpassword: '' };
  const plain = { ...user, ...blank, chat: { ...chat, jpassword: '' } };
  return { plain, secrets: isSecret ? secrets : undefined };
}

async function read(key: string) {
  const text = await keyValueStore.get(key);
  if (!text) return null;
  const fields: StoredFields = JSON.parse(text);
  const users = USERS.map((name): [string, User] => [name, JSON.parse(fields[name] ?? '{}')]);
  // A guest has no secrets: the first screen need not wait for the slower store.
  if (!users.some(([, user]) => user.id)) return text;
  const stored = await credentialStore.get(SECRETS_KEY).catch(() => null);
  const secrets: Secrets = JSON.parse(stored ?? '{}');
  for (const [name, user] of users) fields[name] = JSON.stringify({ ...user, ...secrets[name] });
  return JSON.stringify(fields);
}

/** Keeps the `auth` slice in the key-value store, but its secrets in the credential store. */
export function createAuthStorage(): PersistedStorage {
  let writtenSecrets: string | undefined;
  const inTurn = createQueue();

  async function writeSecrets(secrets: Secrets) {
    const text = JSON.stringify(secrets);
    if (text === writtenSecrets) return;
    if (text === '{}') await credentialStore.remove(SECRETS_KEY);
    else await credentialStore.set(SECRETS_KEY, text);
    writtenSecrets = text;
  }

  async function write(key: string, text: string) {
    const fields: StoredFields = JSON.parse(text);
    const secrets: Secrets = {};
    for (const name of USERS) {
      const parts = split(JSON.parse(fields[name] ?? '{}'));
      fields[name] = JSON.stringify(parts.plain);
      secrets[name] = parts.secrets;
    }
    // Without a credential store the user signs in again; the rest is kept.
    await writeSecrets(secrets).catch(() => undefined);
    await keyValueStore.set(key, JSON.stringify(fields));
  }

  return {
    getItem: read,
    setItem: (key, text) => inTurn(() => write(key, text)),
    removeItem: keyValueStore.remove,
  };
}
