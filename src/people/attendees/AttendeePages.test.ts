/*
 * Checks how AttendeePages collects people page by page from a demo server: overlapping pages,
 * late answers, failures and refreshing. Each test creates its own AttendeePages, starts with find
 * and then reads the state through get. Prepared wrong answers apply once, so they must be set up
 * just before the request they are meant for.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { storeUserToken } from '../../app/storage/storage';
import { PRAVIK_LOGIN } from '../../auth/authState';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { AttendeePages } from './AttendeePages';

runDemoServer();

const WORKSHOP = '6a11c0a57e00000000000002';
const ATTENDEES = '/attendees/event/';

// Each test gets a new store and a signed-in user, with a token that the demo server itself knows.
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
  // An answer is a pair of people and total count. This one repeats the last ten people of page
  // one in place of page two.
  const repeated = [first.slice(-10).map((User) => ({ User })), 120];
  await demo.misbehave({ path: 'page=2', how: 'status', status: 200, body: repeated, times: 1 });
  // The upper limit ends the loop even if hasMore stays true.
  for (let page = 2; page < 9 && pages.get().hasMore; page++) {
    // The end of the list comes near more than once.
    await Promise.all([pages.loadMore(), pages.loadMore()]);
  }
  expect(new Set(idsOf(pages)).size).toBe(pages.get().users.length);
  // The second page's own people were never sent.
  expect(pages.get()).toMatchObject({ hasMore: false, isLoading: false, error: '' });
  // Page one brings 50, the replaced page two nobody new, and the pages after it the other 20 of
  // the 120.
  expect(pages.get().users).toHaveLength(70);
  // Each page was asked for once, although loadMore was called twice at a time.
  const asked = (await demo.requests()).map(({ path }) => /page=(\d)/.exec(path)?.[1]);
  expect(asked).toEqual(['1', '2', '3', '4']);
});

test('the list fits the last search, whichever answer comes last', async () => {
  const pages = new AttendeePages(WORKSHOP);
  await pages.find({ search: 'ren' });
  const found = idsOf(pages);
  // "search=r" is also the start of "search=ren", so the slow search has to be sent first to take
  // up the single delay.
  await demo.misbehave({ path: 'search=r', delay: 300, times: 1 });
  const slow = pages.find({ search: 'r' });
  await pages.find({ search: 'ren' });
  // Only after the late answer has come in can the check show that it changed nothing.
  await slow;
  // Two empty lists would be equal as well, so the search must have found somebody.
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
  // The second call asks for the failed page again: 50 people become 100, with no gap.
  await pages.loadMore();
  expect(pages.get().users).toHaveLength(100);
  await demo.misbehave({ path: ATTENDEES, how: 'status', status: 500, times: 1 });
  await pages.find({ search: 'zzz' });
  expect(pages.get().users).toHaveLength(0);
});

test('who comes back to the list finds who has joined since, and stays at their place', async () => {
  const pages = new AttendeePages(WORKSHOP);
  await pages.find({ search: '' });
  await pages.loadMore();
  const before = idsOf(pages);
  // A first page with one new person, and a total of one more than before.
  const joined = [[{ User: { id: 9001, firstName: 'Ada' } }], before.length + 1];
  const join = () =>
    demo.misbehave({ path: 'page=1', how: 'status', status: 200, body: joined, times: 1 });
  await join();
  await pages.refresh();
  // Straight after loading, a refresh changes nothing, and the prepared answer stays unused for
  // the next one.
  expect(idsOf(pages)).toEqual(before);

  // A minute later by the clock, the refresh does ask the server.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 60_000);
  await pages.refresh();
  // Only page one is replaced: its 50 people give way to the newcomer, and the 50 of page two
  // stay.
  expect(idsOf(pages)).toEqual([9001, ...before.slice(50)]);
  await demo.misbehave({ path: ATTENDEES, how: 'status', status: 500, times: 1 });
  // The clock is already mocked, so this adds a second minute to the first.
  clock.mockReturnValue(Date.now() + 60_000);
  await pages.refresh();
  // A failed refresh keeps what was there: 1 + 50 people.
  expect(idsOf(pages)).toHaveLength(51);
  clock.mockRestore();
});
