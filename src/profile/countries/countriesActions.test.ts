/*
 * Runs the countries thunk against the demo server with a fresh store, then checks the stored list
 * and the order of the requests. The steps build on one another: each dispatch starts from the
 * version and the list that the one before left behind.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { removeData } from '../../app/storage/storage';
import { COUNTRIES_KEY } from '../../app/storage/storageKeys';
import { createTestStore } from '../../root/testing/createTestStore';
import { getApiCountries, getLocalCountries } from './countriesActions';

runDemoServer();

const asked = async () => (await demo.requests()).map(({ path }) => path.split('/').at(-1));

test('the list is fetched when another one is out, or the own one is gone', async () => {
  const store = createTestStore();
  await demo.misbehave({ path: '/countries', how: 'status', status: 503, times: 1 });
  await store.dispatch(getApiCountries());
  expect(await getLocalCountries()).toEqual([]);
  await store.dispatch(getApiCountries());
  const countries = await getLocalCountries();
  expect(countries).toContainEqual(expect.objectContaining({ alpha2code: 'PT' }));
  await store.dispatch(getApiCountries());
  // The refused run leaves one entry, the second asks for the version and the list, and the third
  // stops after finding the same version.
  expect(await asked()).toEqual(['version', 'version', 'countries', 'version']);

  // The store still knows the version here, so only the missing list can cause another fetch.
  await removeData(COUNTRIES_KEY);
  await store.dispatch(getApiCountries());
  expect(await getLocalCountries()).toEqual(countries);
});
