/*
 * Runs `recordScreen` for one route after another and compares the sample that reaches the store.
 * The database and the tab bar are filled once for the whole table, while each case connects a
 * sample store of its own that keeps just the name, the object and the value.
 */
import { connectSampleStore } from '../app/analytics/samples';
import { store } from '../app/store';
import { DatabaseManager } from '../content/DatabaseManager';
import { updateFinished, type TabBarNavItem } from '../content/eventConfigurationState';
import { recordScreen } from './screenSamples';
import { createTestStore } from './testing/createTestStore';

const event = 'samples-event';

beforeAll(async () => {
  createTestStore();
  await DatabaseManager.setEventId(event);
  const database = await DatabaseManager.getInstance();
  database.write(() => {
    const page = { event, kind: 'Page', contentKind: 'list' };
    // Title and name differ, so the table shows which goes where: 'Speakers' becomes the object,
    // 'people' the value.
    database.create('Page', { ...page, id: 'p1', name: 'people', params: { title: 'Speakers' } });
    database.create('Type', { id: 't1', event, singular: 'Keynote' });
    const session = { event, kind: 'Timeslot', name: 'Tides' };
    database.create('Timeslot', { ...session, id: 's1', type: 't1' });
    // Without a type the detail screen has no singular to show, and the value falls back to
    // 'object'.
    database.create('Timeslot', { ...session, id: 's2' });
  });
  // The position is the number in the route's name. The first entry can stay empty, as `tab0` is
  // the feed whatever stands here; the last names a page that the database doesn't have.
  const tabs = [
    {},
    { url: 'https://example.org' },
    { contentKind: 'object', screenName: 's1' },
    { contentKind: 'list', screenName: 'people' },
    { contentKind: 'list', screenName: 'gone' },
  ] as TabBarNavItem[];
  const config = { tabBarNav: tabs };
  store.dispatch(updateFinished({ config, eventId: event, currentRelease: 1 }));
});

const item = (id: string) => ({ item: { id } });

test.each([
  ['tab0', {}, ['page', 'Feed', 'Feed']],
  ['tab1', {}, ['page', 'https://example.org', 'webpage']],
  ['tab2', {}, ['object', 's1', 'Tides']],
  ['tab3', {}, ['page', 'Speakers', 'people']],
  ['tab4', {}, undefined],
  ['detail', item('s1'), ['object', 's1', 'Keynote']],
  ['detail', item('s2'), ['object', 's2', 'object']],
  ['detail', item('gone'), undefined],
  ['distributor', { screenName: 'people' }, ['page', 'Speakers', 'people']],
  [
    'distributor',
    { screenName: 'attendees', otherProps: { title: 'Who is here' } },
    ['page', 'Who is here', 'Who is here'],
  ],
  ['CommonModal', { title: 'News Message' }, ['page', 'News Message', 'News Message']],
  ['EventList', {}, ['page', 'EventList', 'EventList']],
])('%s %j is recorded by what it shows', async (name, params, expected) => {
  // Stays undefined when nothing is saved, which is what the rows without a sample expect.
  let saved: unknown;
  connectSampleStore({
    getOwnerId: async () => event,
    save: async (sample) => {
      saved = [sample.name, sample.object, JSON.parse(sample.arguments ?? '{}').value];
    },
    getAll: async () => [],
    remove: async () => undefined,
  });
  await recordScreen({ name, params });
  expect(saved).toEqual(expected);
});
