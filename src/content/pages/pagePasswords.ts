import { retrieveData, storeData } from '../../app/storage/storage';
import * as storageKeys from '../../app/storage/storageKeys';
import { randomHex, sha256Hex } from '../../platform/storage/encoding';

type RememberedPassword = { salt: string; digest: string };

const SALT_BYTES = 16;

/** Keys of the app itself; some of them go on with an event's id. */
const OWN_KEYS = [
  ...Object.values(storageKeys),
  'viewTypeKey_',
  'LAST_ACTIVE_DATE',
  'TIME_ON_PLATFORM',
  'hasLaunched',
  'persist:',
];

/** Organisers choose the names of pages: none of them may overwrite an entry of the app. */
const isOwnKey = (name: string) =>
  OWN_KEYS.some((key) => (/[_:]$/.test(key) ? name.startsWith(key) : name === key));

const isRemembered = (value: unknown): value is RememberedPassword =>
  typeof (value as RememberedPassword | null)?.salt === 'string' &&
  typeof (value as RememberedPassword).digest === 'string';

/** Keeps a salted digest, so that the page opens without asking until its password changes. */
export async function rememberPagePassword(pageName: string, password: string): Promise<void> {
  if (isOwnKey(pageName)) return;
  const salt = randomHex(SALT_BYTES);
  const entry: RememberedPassword = { salt, digest: await sha256Hex(salt + password) };
  await storeData(pageName, JSON.stringify(entry));
}

export async function isRememberedPagePassword(
  pageName: string,
  password: string,
): Promise<boolean> {
  const entry = await retrieveData(pageName);
  return isRemembered(entry) && entry.digest === (await sha256Hex(entry.salt + password));
}
