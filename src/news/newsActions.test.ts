import { demo, runDemoServer } from '../app/testing/demoServer';

import { setEventInfo } from '../content/eventConfigurationState';
import { connectFeatures } from '../root/connectFeatures';
import { createTestStore } from '../root/testing/createTestStore';
import { loadEventNewsFeed } from './newsActions';

runDemoServer();

const WORKSHOP = '6a11c0a57e00000000000002';
const FORUM = '6a11c0a57e00000000000003';

let store = createTestStore();
const subjects = () => store.getState().feed.event.data.map(({ subject }) => subject);
const open = (id: string) => store.dispatch(setEventInfo({ id, name: '' }));

beforeEach(() => {
  store = createTestStore();
  connectFeatures();
});

test('news that come late never show in the event that is open by then', async () => {
  open(WORKSHOP);
  await demo.misbehave({ path: `/published/${WORKSHOP}`, delay: 200 });
  const late = store.dispatch(loadEventNewsFeed(WORKSHOP));
  open(FORUM);
  await store.dispatch(loadEventNewsFeed(FORUM));
  const shown = subjects();
  expect((await late).length).toBeGreaterThan(0);
  expect(subjects()).toEqual(shown);
});

test("the page of a hotel's network leaves the news as they were", async () => {
  open(WORKSHOP);
  await store.dispatch(loadEventNewsFeed(WORKSHOP));
  const before = subjects();
  expect(before.length).toBeGreaterThan(0);
  await demo.misbehave({ path: '/published/', how: 'htmlRedirect' });
  await store.dispatch(loadEventNewsFeed(WORKSHOP));
  expect(subjects()).toEqual(before);
});
