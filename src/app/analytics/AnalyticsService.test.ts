/*
 * Runs the analytics service against the demo server and judges it by the requests that arrived
 * there and the samples still stored on the device. The last test needs no server: it checks only
 * the names made for the outside logger.
 */
import { demo, runDemoServer, type SeenRequest } from '../testing/demoServer';

import { waitFor } from '@testing-library/react-native';
import { credentialStore } from '../../platform/storage/credentialStore';
import { keyValueStore } from '../../platform/storage/keyValueStore';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { AnalyticsService } from './AnalyticsService';
import { loggedEvent } from './loggedEvents';
import { getSamples } from './samples';

runDemoServer();

const sentTo = async (path: string) =>
  (await demo.requests()).filter((request) => request.path === path);

const namesIn = ({ body }: SeenRequest) =>
  (body as { analyticSamples: { name: string }[] }).analyticSamples.map(({ name }) => name);

beforeEach(() => {
  createTestStore();
  connectFeatures();
});

test('a device registers once, then updates its record and uploads what waits', async () => {
  await AnalyticsService.addSample('searchQuery', null, { value: 'dunes' });
  await AnalyticsService.setup();
  // `setup` does not wait for its upload. Without this pause the second `setup` could find the
  // sample still stored and send it again.
  await waitFor(async () => expect(await getSamples()).toEqual([]));
  await AnalyticsService.setup();

  const registrations = await sentTo('/api/installation');
  expect(registrations.map(({ method, status }) => [method, status])).toEqual([
    ['POST', 200],
    ['PUT', 200],
  ]);
  const [upload] = await sentTo('/api/general/analytics/');
  expect(upload.status).toBe(200);
  expect(namesIn(upload)).toEqual(['searchQuery']);
  expect(await keyValueStore.get('DEVICE_INFO_KEY')).not.toContain('secret');
});

test('a phone that was set up from the backup of another one registers anew', async () => {
  await AnalyticsService.setup();
  // Drops the credentials but leaves the key-value store as it is, like a restored backup. The
  // device then has to register with POST, not update with PUT.
  await credentialStore.removeAll(() => true);
  await AnalyticsService.setup();
  const [, registration] = await sentTo('/api/installation');
  expect(registration).toMatchObject({ method: 'POST', status: 200 });
});

test.each([
  { how: 'status', status: 500 },
  // The page of a hotel's network.
  { how: 'htmlRedirect' },
] as const)('samples stay until an upload has worked: %j', async (answer) => {
  await AnalyticsService.setup();
  // Only the first upload fails, so the sample must outlast it and go with the second.
  await demo.misbehave({ path: '/api/general/analytics/', ...answer, times: 1 });
  await AnalyticsService.addSample('page', 'Feed', { value: 'Feed' });
  await AnalyticsService.sendSamplesToBackend();
  expect(await getSamples()).toHaveLength(1);
  await AnalyticsService.sendSamplesToBackend();
  expect(await getSamples()).toEqual([]);
});

// "Chat_" and 35 characters make 40, and the name stays as it is. With 36 it would be 41: then "-"
// and "." turn into "_" and the end is cut, back to 40.
test.each([
  ['page', { pageName: 'My programme' }, 'Page_Myprogramme'],
  ['chat', { objectName: 'a-b.c'.padEnd(35, 'x') }, `Chat_${'a-b.c'.padEnd(35, 'x')}`],
  ['chat', { objectName: 'a-b.c'.padEnd(36, 'x') }, `Chat_${'a_b_c'.padEnd(35, 'x')}`],
  ['socialWall', {}, ''],
])('the outside logger gets a name that it takes: %s %j', (sample, extras, name) => {
  expect(loggedEvent(sample, extras, { id: '', name: '' }).name).toBe(name);
});
