import { demo, runDemoServer } from '../../app/testing/demoServer';

import { storeUserToken } from '../../app/storage/storage';
import { PRAVIK_LOGIN } from '../../auth/authState';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { AttendeePages } from './AttendeePages';

runDemoServer();

const WORKSHOP = '6a11c0a57e00000000000002';
const ATTENDEES = '/attendees/event/';

beforeEach(async () => {
  const store = createTestStore();
  connectFeatures();
  const [token] = Object.keys((await demo.state()).tokens as object);
  await storeUserToken(token!);
  store.dispatch(PRAVIK_LOGIN.SUCCESS({ data: { id: 4711 } }));
});

const idsOf = (pages: AttendeePages) => pages.get().users.map(({ id }) => id);

test('everybody comes once and the last page is reached, though pages overlap', async () => {
  const pages = new AttendeePages(WORKSHOP);
  await pages.find({ search: '' });
  const first = pages.get().users;
  const repeated = [first.slice(-10).map((User) => ({ User })), 120];
  await demo.misbehave({ path: 'page=2', how: 'status', status: 200, body: repeated, times: 1 });
  for (let page = 2; page < 9 && pages.get().hasMore; page++) {
    // The end of the list comes near more than once.
    await Promise.all([pages.loadMore(), pages.loadMore()]);
  }
  expect(new Set(idsOf(pages)).size).toBe(pages.get().users.length);
  // The second page's own people were never sent.
  expect(pages.get()).toMatchObject({ hasMore: false, isLoading: false, error: '' });
  expect(pages.get().users).toHaveLength(70);
  const asked = (await demo.requests()).map(({ path }) => /page=(\d)/.exec(path)?.[1]);
  expect(asked).toEqual(['1', '2', '3', '4']);
});

test('the list fits the last search, whichever answer comes last', async () => {
  const pages = new AttendeePages(WORKSHOP);
  await pages.find({ search: 'ren' });
  const found = idsOf(pages);
  await demo.misbehave({ path: 'search=r', delay: 300, times: 1 });
  const slow = pages.find({ search: 'r' });
  await pages.find({ search: 'ren' });
  await slow;
  expect(found.length).toBeGreaterThan(0);
  expect(idsOf(pages)).toEqual(found);
});

test('a failed page is asked for once more, a failed search shows nobody', async () => {
  const pages = new AttendeePages(WORKSHOP);
  await pages.find({ search: '' });
  await demo.misbehave({ path: ATTENDEES, how: 'status', status: 500, times: 1 });
  await pages.loadMore();
  expect(pages.get().error).toBeTruthy();
  expect(pages.get().users).toHaveLength(50);
  await pages.loadMore();
  expect(pages.get().users).toHaveLength(100);
  await demo.misbehave({ path: ATTENDEES, how: 'status', status: 500, times: 1 });
  await pages.find({ search: 'zzz' });
  expect(pages.get().users).toHaveLength(0);
});
