/*
 * Checks the storage helpers by what they return after a write, a removal or a failure. The
 * key-value store is opened directly just to search it for secrets and to make it fail. Links,
 * token and installation secret are stored side by side so that removing one shows whether the
 * others stay.
 */
import { keyValueStore } from '../../platform/storage/keyValueStore';
import {
  checkIfFirstLaunch,
  getCurrentRelease,
  getLinkPassword,
  getSecret,
  getUserToken,
  removeSavedPasswords,
  removeUserToken,
  retrieveData,
  storeCurrentRelease,
  storeData,
  storeLinkPassword,
  storeSecret,
  storeUserToken,
} from './storage';

it('reads JSON back as its value and other texts as they are', async () => {
  // Each text serves as its own key. 'list' is no JSON and comes back unparsed; 'null' parses to
  // null, which looks the same as a missing key.
  const texts = ['true', '12', '{"id":"a"}', 'list', 'null'];
  for (const text of texts) await storeData(text, text);
  expect(await Promise.all(texts.map((text) => retrieveData(text)))).toEqual([
    true,
    12,
    { id: 'a' },
    'list',
    null,
  ]);
  await storeCurrentRelease({ eventId: 'e', value: '7' });
  expect(await getCurrentRelease({ eventId: 'e' })).toBe(7);
  expect(await getCurrentRelease({ eventId: 'other' })).toBeNull();
});

it('keeps secrets apart from each other and out of the key-value store', async () => {
  const link = (eventId: string, name: string) => ({ eventId, link: `Home_https://a.org/${name}` });
  await Promise.all([
    storeUserToken('secret token'),
    storeSecret('installation', 'secret of the device'),
    storeLinkPassword(link('event', '1'), 'secret 1'),
    storeLinkPassword(link('event', '2'), 'secret 2'),
    storeLinkPassword(link('event2', '1'), 'secret 3'),
  ]);
  // Each planted value contains the word "secret", so one search through keys and values covers
  // them all.
  const keys = await keyValueStore.keys();
  const stored = await Promise.all(keys.map((key) => keyValueStore.get(key)));
  expect(JSON.stringify([keys, stored])).not.toContain('secret');

  // The removed prefix ends in an underscore after the id, so "event" does not also match
  // "event2".
  await removeSavedPasswords('event');
  expect(await getLinkPassword(link('event', '1'))).toBeNull();
  expect(await getLinkPassword(link('event', '2'))).toBeNull();
  expect(await getLinkPassword(link('event2', '1'))).toBe('secret 3');

  expect(await getUserToken()).toBe('secret token');
  await removeUserToken();
  expect(await getUserToken()).toBeUndefined();
  expect(await getSecret('installation')).toBe('secret of the device');
});

it('answers false when the device’s store fails', async () => {
  const failure = new Error('full');
  const broken = (['get', 'set', 'remove'] as const).map((name) =>
    jest.spyOn(keyValueStore, name).mockRejectedValue(failure),
  );
  expect([await storeData('a', 'b'), await retrieveData('a')]).toEqual([false, false]);
  // With `get` still rejecting, the first launch below would read false instead of null and pass
  // for a later one.
  broken.forEach((spy) => spy.mockRestore());
});

it('knows the first launch', async () => {
  expect([await checkIfFirstLaunch(), await checkIfFirstLaunch()]).toEqual([true, false]);
});
