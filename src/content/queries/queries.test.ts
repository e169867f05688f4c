/*
 * Tests the queries against an object database instead of mocks of it. A test describes its
 * objects with `line`, imports them through `hold` into the event that is open at that moment, and
 * compares what the queries make of them. Before each test the event `e1` is opened and the store
 * gets its info and configuration, which some queries read for the clock and the hidden carousels.
 * Tests that need other content or an unread file switch to an event id of their own.
 */
import { getEventClock } from '../../app/dates/getEventClock';
import { PARENT_ID } from '../../app/build/properties';
import { setCarouselVisibility } from '../../details/carouselState';
import { createTestStore } from '../../root/testing/createTestStore';
import { DatabaseManager } from '../DatabaseManager';
import { openDatabase } from '../../platform/objectDatabase/objectDatabase';
import { EVENT_SCHEMAS } from '../schemas';
import { lockOfLink } from './contentLocks';
import { makeItem, makeSponsorItem } from './detailItem';
import { setEventInfo, updateFinished } from '../eventConfigurationState';
import { getDeviceImageKey } from '../../platform/device/deviceImageKey';
import { constructImageUrl } from './images';
import {
  currentEventHasIntroPages,
  getCarouselData,
  getIntroPagesData,
  opensOnIntroPages,
} from './introPages';
import { getPageData, getPageWithName } from './pages';
import { getFloorPlanData, getLocationVisibility, getPlaceDetails } from './places';
import {
  getProgrammeDataForDay,
  getProgrammeDays,
  getProgrammeDataForRootItem,
  getProgrammeDataForWholeDay,
  type ProgrammeGroup,
  getStartAndEndEventDates,
  loadHappeningEvents,
} from './programmeQueries';
import {
  getItemById,
  getItemByIdWithoutSchema,
  getItemsByIds,
  getItemsByType,
  getObjects,
} from './queries';
import { importText, textOf } from '../testing/importText';

const event = 'e1';
const store = createTestStore();

/**
 * One create operation as the import reads it. The name equals the id unless `data` brings its
 * own, because `data` is spread last; so most expectations can use either to tell objects apart.
 */
const line = (objectClass: string, _id: string, data: object = {}) =>
  ({ _id, op: 'create', objectClass, data: { event, name: _id, ...data } }) as const;

/** Fills the open event. */
async function hold(...lines: ReturnType<typeof line>[]) {
  // The instance is fetched at each call, so the lines go to whichever event was set last.
  await importText(await DatabaseManager.getInstance(), textOf(lines));
}

beforeEach(async () => {
  await DatabaseManager.setEventId(event);
  store.dispatch(setEventInfo({ id: event, hasStudioReleases: true }));
  // The expected days and time frames below hold for this time zone only; the queries get it
  // through `getEventClock`.
  const settings = { timezone: 'Europe/Amsterdam' };
  const config = { tabBarNav: [], settings };
  store.dispatch(updateFinished({ config, eventId: event, currentRelease: 1 }));
});

/**
 * A frame ends where the next one starts, so morning runs from 06:00 up to but not including
 * 12:00, and evening up to midnight.
 */
const frames = {
  night: { name: 'Night', start: '00:00' },
  morning: { name: 'Morning', start: '06:00' },
  afternoon: { name: 'Afternoon', start: '12:00' },
  evening: { name: 'Evening', start: '18:00' },
};

// Amsterdam is two hours ahead of UTC in summer and one in winter. On 25 October, 05:00Z is
// therefore 06:00, just in the morning frame, and 22:30Z is 23:30, still the same day although
// 24.5 hours have passed since midnight. On 29 March, 21:30Z is 23:30 and 22:00Z already midnight
// of the 30th.
test('gives every session one day and one time frame, also when clocks change', async () => {
  const starts = {
    // 25 October 2026 has 25 hours there, 29 March 2026 has 23.
    autumnMorning: '2026-10-25T05:00:00.000Z',
    autumnLast: '2026-10-25T22:30:00.000Z',
    nextDay: '2026-10-25T23:00:00.000Z',
    springLast: '2026-03-29T21:30:00.000Z',
    springNext: '2026-03-29T22:00:00.000Z',
  };
  const session = ([name, start]: string[]) => line('Timeslot', name, { start, schedule: 's' });
  // The timeslot `x` has no start, so it must neither add a day nor turn up in a frame.
  await hold(...Object.entries(starts).map(session), line('Timeslot', 'x', { schedule: 's' }));
  const clock = getEventClock(store.getState());
  const days = await getProgrammeDays('s', clock);
  const found = await Promise.all(
    days.map(async (day) => {
      const buckets = await getProgrammeDataForDay({ day, schedule: 's', frames }, clock);
      // Each frame becomes its id followed by the names in it; frames without sessions are left
      // out by the query already.
      return buckets?.map(({ id, data }) => [id, ...data.map(({ name }) => name)]);
    }),
  );
  expect(Object.fromEntries(days.map((day, index) => [day, found[index]]))).toEqual({
    '2026-03-29': [['evening', 'springLast']],
    '2026-03-30': [['night', 'springNext']],
    '2026-10-25': [
      ['morning', 'autumnMorning'],
      ['evening', 'autumnLast'],
    ],
    '2026-10-26': [['night', 'nextDay']],
  });
});

test('knows when an event begins and ends', async () => {
  // An event id of its own, so that no timeslots of other tests are there and the empty case comes
  // first.
  await DatabaseManager.setEventId('dated');
  // Both fields are undefined here, which `toEqual` treats like fields that are absent.
  expect(await getStartAndEndEventDates()).toEqual({});
  await hold(
    line('Timeslot', 'last to end', { start: '2026-10-25T10:00Z', end: '2026-10-27T10:00Z' }),
    line('Timeslot', 'first', { start: '2026-10-24T10:00Z', end: '2026-10-24T11:00Z' }),
    line('Timeslot', 'last to start', { start: '2026-10-26T10:00Z', end: '2026-10-26T11:00Z' }),
    line('Timeslot', 'without a time'),
  );
  // The end belongs to the session that starts second, not to the one that starts last, so the two
  // dates have to be found apart from each other. The stored form has seconds and milliseconds,
  // which the imported texts lack.
  const dates = { start: '2026-10-24T10:00:00.000Z', end: '2026-10-27T10:00:00.000Z' };
  expect(await getStartAndEndEventDates()).toEqual(dates);
});

test('groups the sessions of a root timeslot, with one classifier or all', async () => {
  // The second id has no classifier in the event and must come out as null in its position.
  const tagged = { classifications: [{ _id: 'c' }, { _id: 'unknown' }] };
  await hold(
    line('Classifier', 'c'),
    line('Timeslot', 'group', { parent: 'root', start: '1' }),
    line('Timeslot', 'empty', { parent: 'root', start: '2' }),
    line('Timeslot', 'b', { parent: 'group', start: '2', ...tagged }),
    line('Timeslot', 'a', { parent: 'group', start: '2', orderingName: '1' }),
    line('Timeslot', 'c', { parent: 'group', start: '1' }),
  );
  // Each group becomes its id followed by its sessions, each with the ids of its classifiers. A
  // session without classifications has no `classifiers` at all, which shows as undefined and not
  // as an empty list.
  const shown = (groups: ProgrammeGroup[] | null) =>
    groups?.map(({ id, data }) => [
      id,
      ...data.map((session) => [session.id, session.classifiers?.map((one) => one?.id)]),
    ]);
  const read = async (classifier?: string) =>
    shown(await getProgrammeDataForRootItem('root', classifier));
  const b = ['b', ['c', undefined]];
  // Session `c` starts first. Of the two that start at 2, `a` has an `orderingName` and `b` has
  // none, and what is missing goes last.
  expect(await read()).toEqual([['group', ['c', undefined], ['a', undefined], b], ['empty']]);
  // The filter takes sessions away but no groups: `empty` is there both times.
  expect(await read('c')).toEqual([['group', b], ['empty']]);
  // Here `group` is looked up by its own id instead of its parent's, so it is the single group of
  // the answer.
  expect(shown(await getProgrammeDataForWholeDay('group', 'c'))).toEqual([['group', b]]);
});

test('finds what runs now or soon', async () => {
  const now = Date.now();
  // Times are relative to the moment of the test. The query reads the clock itself a little later,
  // and distances of minutes keep that delay from changing the result.
  const at = (minutes: number) => new Date(now + minutes * 60_000).toISOString();
  const slot = (name: string, from: number, to: number, type = 'talk') =>
    line('Timeslot', name, { start: at(from), end: at(to), type });
  await hold(
    slot('soon', 10, 60),
    slot('later', 20, 60),
    slot('running', -10, 10),
    slot('also running', -10, 10),
    slot('over', -60, -10),
    slot('other type', -10, 10, 'lunch'),
  );
  const find = async (offset: number) =>
    (await loadHappeningEvents({ typeIds: ['talk'], offset })).map(({ name }) => name);
  // The two running sessions have the same start, so their names decide the order. What ended ten
  // minutes ago and what has another type stay out.
  expect(await find(0)).toEqual(['also running', 'running']);
  // With 15 minutes of offset, the session that starts in 10 counts as begun, while the one that
  // starts in 20 is still 5 minutes short.
  expect(await find(15)).toEqual(['also running', 'running', 'soon']);
});

test('looks objects and pages up by what callers know of them', async () => {
  // The person and the place share an id on purpose, and the name of the first page is the id of
  // the second, so that each lookup has to choose.
  await hold(
    line('Person', 'same'),
    line('Place', 'same'),
    line('Page', 'p1', { name: 'p2', kind: 'list' }),
    line('Page', 'p2', { name: 'other', kind: 'menu' }),
  );
  // Without a class to go by, the place is preferred to the person.
  expect((await getItemByIdWithoutSchema('same'))?.kind).toBe('Place');
  expect(await getItemsByType('Person', 'none')).toBeNull();
  const people = await getItemsByIds('Person', ['none', 'same']);
  // The answer keeps the positions of the ids asked for, with a gap where nothing was found.
  expect(people.map((person) => person?.id)).toEqual([undefined, 'same']);
  const ids = await Promise.all(['p2', 'p1', 'menu', 'none', ''].map(getPageData));
  // `p2` finds the page of that name before the page of that id. `p1` is no page's name and is
  // found by id, and `menu` is neither and is found by kind. The empty key finds nothing.
  expect(ids.map((page) => page?.id)).toEqual(['p1', 'p1', 'p2', undefined, undefined]);
  // Callers do not wait for it.
  void DatabaseManager.resetEventInstance();
  // The id must have changed as soon as the call returns, since the reset above isn't awaited.
  expect(DatabaseManager.getCurrentRealmId()).toBe(PARENT_ID);
  expect(await getObjects('Person')).toEqual([]);
  expect(await getItemByIdWithoutSchema('same')).toBeNull();
  // A lookup that names the class rejects when the object is missing, whereas the one without a
  // class gives null.
  await expect(getItemById('Person', 'same')).rejects.toThrow('Person');
});

// The key for this device stands second in the list of `b.png`, so the whole list has to be
// searched. With only `a.png` left, nothing fits and the first file is taken. No files, or a first
// file without a name, give null.
test('chooses the picture file for the device, else the first', () => {
  const key = getDeviceImageKey();
  const resources = [
    { devices: ['other_port'], file: 'a.png' },
    { devices: ['other_port', `${key}_port`], file: 'b.png' },
    { devices: [`${key}_land`], file: 'c.png' },
  ];
  const url = (file: string) => expect.stringMatching(`^https?://.+/api/data/imagefiles/${file}$`);
  expect(constructImageUrl({ resources })).toEqual(url('b.png'));
  expect(constructImageUrl({ resources }, false)).toEqual(url('c.png'));
  expect(constructImageUrl({ resources: resources.slice(0, 1) })).toEqual(url('a.png'));
  expect(constructImageUrl({ resources: [] })).toBeNull();
  expect(constructImageUrl({ resources: [{ devices: [], file: null }] })).toBeNull();
});

test('shows intro pages or the carousel first, until the user hides it', async () => {
  await hold(line('Webpage', 'imprint'));
  const database = await DatabaseManager.getInstance();
  expect(opensOnIntroPages(database, event)).toBe(false);
  expect(await getIntroPagesData()).toEqual({ nextPage: { name: 'carrousel' } });
  const imageId = 'picture';
  // The four items differ in what keeps or drops them: `past` has a period that is over, `first`
  // has a start far ahead but no end and so counts as due, and `deleted` names a picture that
  // isn't in the event.
  const items = [
    { name: 'second', order: 2, imageId },
    { name: 'past', start: '2020-01-01T00:00:00Z', end: '2020-01-02T00:00:00Z', imageId },
    { name: 'first', order: 1, duration: 4, start: '2090-01-01T00:00:00Z', imageId },
    { name: 'deleted', order: 3, imageId: 'gone' },
  ];
  // Begins with nothing but the item whose picture is gone, so the carousel exists but has no
  // slide to open on.
  const carousel = { name: 'carrousel', params: { items: items.slice(3), auto: true } };
  const picture = line('Image', imageId, { imageUrl: 'http://picture' });
  await hold(picture, line('Page', 'c', carousel));
  expect(opensOnIntroPages(database, event)).toBe(false);
  carousel.params.items = [{ name: 'partner', order: 1, imageId }];
  await hold(picture, line('Page', 'c', carousel));
  // The one slide has no duration, and as `auto` is set the default of 3000 applies.
  expect(await getCarouselData('carrousel')).toMatchObject({ pageId: 'c', duration: 3000 });
  expect(opensOnIntroPages(database, event)).toBe(true);
  store.dispatch(setCarouselVisibility('carrousel', true));
  // Hiding is kept in the store and not in the page, so the carousel itself is unchanged and yet
  // no longer counts.
  expect(await currentEventHasIntroPages()).toBe(false);
  await hold(picture, line('Page', 'i', { name: 'intro', params: { items } }));
  // Another event is open while the first one's database is asked. The pictures must then be
  // looked up in the database handed over, or the slides would seem to have lost theirs.
  await DatabaseManager.setEventId('another event');
  expect(opensOnIntroPages(database, event)).toBe(true);
  await DatabaseManager.setEventId(event);
  const intro = await getIntroPagesData();
  // `past` and `deleted` are gone, and the other two are sorted by `order` although they were
  // stored the other way round.
  expect(intro.items?.map(({ name }) => name)).toEqual(['first', 'second']);
  // The 4 seconds come from `first`, which is the first item only after sorting.
  expect(intro.duration).toBe(4000);
});

/**
 * Two places of one type, of which only `hall` is on a floor plan and has an exhibitor.
 */
const PLACES = [
  line('Type', 'room', { singular: 'Room', plural: 'Rooms', target: 'Place' }),
  line('Place', 'hall', { type: 'room', floorplan: 'f', exhibitorId: 'i' }),
  line('Place', 'stage', { type: 'room' }),
];

test('puts places on floor plans and shows who and what is there', async () => {
  const plan = line('Floorplan', 'f', { type: 'plan', image: 'm' });
  const page = line('Page', 'floorplan', { params: { sections: [{ typeId: 'room' }] } });
  await hold(
    ...PLACES,
    plan,
    page,
    line('Image', 'm', { resources: [{ file: 'm.png' }], imageUrl: 'http://m' }),
    line('Institution', 'i', { image: 'm' }),
    line('Timeslot', 't', { locations: [{ _id: 'stage' }, { _id: 'hall' }] }),
  );
  const [floor] = await getFloorPlanData();
  // The floor uses the file of image `m`, while the exhibitor below gets the `imageUrl` of that
  // same image.
  expect(floor.imageUrl).toMatch(/imagefiles\/m.png$/);
  // `stage` is missing because it names no floor plan. `hall` can be searched because a section of
  // the page names its type.
  expect(floor.places).toMatchObject([
    { id: 'hall', type: { singular: 'Room' }, searchable: true },
  ]);
  const details = await getPlaceDetails({ id: 'hall', exhibitorId: 'i' });
  expect(details.exhibitor).toMatchObject({ id: 'i', imageUrl: 'http://m' });
  // `hall` is the second location of the session, which is enough to be listed there.
  expect(details.sessions.map(({ id }) => id)).toEqual(['t']);
  // Without a choice of what can be searched there.
  await hold(plan, line('Page', 'floorplan'));
  expect(await getFloorPlanData()).toHaveLength(1);
});

const section = (kind: string, query?: object, title?: string) => ({ kind, query, title });

/**
 * One talk, `main`, with something for each section of its type, mixed with entries that must be
 * dropped: a location, an actor and a section kind that don't exist, a role of another type and a
 * classifier that isn't a topic. The orderings are stored against the expected order.
 */
const DETAILS = [
  ...PLACES,
  line('Type', 'speaker', { singular: 'Speaker', plural: 'Speakers', reverse: 'Speaks in' }),
  line('Type', 'topic', { singular: 'Topic', plural: 'Topics', target: 'Classifier' }),
  line('Type', 'talk', {
    singular: 'Talk',
    plural: 'Talks',
    target: 'Timeslot',
    params: { previewType: 'button' },
    sections: [
      section('details', undefined, 'About'),
      section('interactive'),
      section('children', { typeId: 'talk' }),
      section('roles', { roleTypeId: 'speaker' }),
      section('related', { typeId: 'room' }, 'Where'),
      section('related', { typeId: 'topic' }),
      section('parent'),
      section('interactive', { feature: 'voting' }),
      section('evaluations', { name: 'How was it?', typeId: 'form', setReminder: true }),
      section('unknown'),
    ],
  }),
  line('Type', 'person', {
    sections: [section('rolesOf', { roleTypeId: 'speaker' })],
  }),
  line('Type', 'topics', { sections: [section('relatedOf', { typeId: 'talk' })] }),
  line('Classifier', 'sea', { type: 'topic' }),
  line('Classifier', 'sand', { type: 'topic' }),
  line('Classifier', 'collection', { type: 'topics' }),
  line('Person', 'ada', { type: 'person' }),
  line('Institution', 'lab', { type: 'none' }),
  line('Timeslot', 'day', { type: 'talk', locations: [{ _id: 'stage' }] }),
  line('Timeslot', 'main', {
    type: 'talk',
    parent: 'day',
    start: '2',
    info: 'Text',
    params: { sponsoredBy: 'lab' },
    locations: [{ _id: 'missing' }, { _id: 'hall' }],
    classifications: [
      { _id: 'sand', ordering: 2 },
      { _id: 'sea', ordering: 1 },
      { _id: 'collection' },
    ],
    roles: [
      { type: 'speaker', actor: 'lab', ordering: 2 },
      { type: 'speaker', actor: 'ada', ordering: 1 },
      { type: 'speaker', actor: 'nobody' },
      { type: 'chair', actor: 'ada' },
    ],
  }),
  line('Timeslot', 'late', { type: 'talk', parent: 'main', start: '2' }),
  line('Timeslot', 'early', { type: 'talk', parent: 'main', start: '1' }),
  line('Programelement', 'poster', { type: 'talk', parent: 'main' }),
  line('Notes', 'n', { objectId: 'main', content: 'My note' }),
];

const shown = (item: Awaited<ReturnType<typeof makeItem>>) =>
  item.sections?.map(({ type, title, items }) => [type, title, ...items.map(({ id }) => id)]);

test('builds what a type wants around its objects', async () => {
  await hold(...DETAILS);
  const item = await makeItem({ id: 'main' });
  // The children form two sections, one per class, under the same title. An institution can stand
  // among the speakers, a section's own title replaces the plural of the type, and the parent is
  // titled with the singular.
  expect(shown(item)).toEqual([
    ['Timeslot', 'Talks', 'early', 'late'],
    ['Programelement', 'Talks', 'poster'],
    ['Person', 'Speakers', 'ada', 'lab'],
    ['Place', 'Where', 'hall'],
    ['Classifier', 'Topics', 'sea', 'sand'],
    ['Timeslot', 'Talk', 'day'],
  ]);
  // The `interactive` section without a feature adds no entry.
  expect(item.interactivity).toEqual([
    { id: 'voting', name: 'Voting', filled: true },
    { id: 'evaluations', name: 'How was it?', filled: true, setReminder: true, typeId: 'form' },
  ]);
  expect(item).toMatchObject({
    room: { id: 'hall' },
    notesContent: 'My note',
    infoObj: { title: 'About', text: 'Text', previewType: 'button' },
    sponsor: { name: 'lab' },
    objectType: { id: 'talk' },
  });
  // `early` has no location of its own and must not take over the one of `main`.
  expect(item.sections?.[0].items[0].room?.id).toBeUndefined();
  expect(item.sections?.at(-1)).toMatchObject({
    isParent: true,
    items: [{ room: { id: 'stage' } }],
  });
  // Seen from the speaker, the section is titled with the `reverse` text of the role's type, and
  // `main` is listed once although `ada` has two roles in it.
  expect(shown(await makeItem({ id: 'ada', kind: 'Person' }))).toEqual([
    ['Timeslot', 'Speaks in', 'main'],
  ]);
  expect(shown(await makeItem({ id: 'collection' }))).toEqual([['Timeslot', 'Talks', 'main']]);
  // Its type was deleted.
  expect(await makeItem({ id: 'lab' })).toMatchObject({ name: 'lab', infoObj: { title: null } });
  const day = await getItemById('Timeslot', 'day');
  // Holds only if the day carries `stage` as its place and the type `talk` has a section for
  // `room`.
  expect(await getLocationVisibility(day)).toBe(true);
});

test('leads from a sponsor to pages, web pages and places', async () => {
  await hold(
    ...PLACES,
    line('Type', 'web', { target: 'Webpage' }),
    line('Type', 'sponsor', {}),
    line('Institution', 'lab', { type: 'sponsor' }),
    line('Page', 'partner', {
      params: {
        sponsorId: 'lab',
        items: [
          { name: 'Site', typeId: 'web', contentId: 'w' },
          { name: 'Booth', typeId: 'room', contentId: 'hall' },
          { name: 'Stand that is gone', typeId: 'room', contentId: 'gone' },
          { name: 'News', contentId: 'home', icon: 'm' },
        ],
      },
    }),
  );
  const { institution, links } = await makeSponsorItem((await getPageWithName('partner'))!);
  expect(institution.id).toBe('lab');
  const plain = { url: null, isExternal: null, imageId: null };
  // Three of the four items become links, since the place `gone` doesn't exist. The type's target
  // decides the form: a web page id, or the floor plan with the place selected. Without a type,
  // `contentId` is used as the screen name.
  expect(links).toEqual([
    { ...plain, title: 'Site', webpageId: 'w' },
    {
      ...plain,
      title: 'Booth',
      screenName: 'floorplan',
      extraParams: { initialSelectedPlaceId: 'hall' },
    },
    { ...plain, title: 'News', screenName: 'home', imageId: 'm' },
  ]);
});

// The file is written and closed before its event is opened, so the answer must come from what was
// stored. The link has no lock of its own: `keynote` refers to it, and the type of `keynote`
// restricts the resources tab to 12, which becomes the lock of the link.
test('a link has its lock before the rest of the event is read from its file', async () => {
  const file = await openDatabase('unread.realm', EVENT_SCHEMAS);
  const params = { tabResourcesRestrictedGroup: 12 };
  await importText(
    file,
    textOf([
      line('Type', 'talk', { target: 'Timeslot', params }),
      line('Timeslot', 'keynote', { type: 'talk', links: [{ _id: 'slides', ordering: 0 }] }),
    ]),
  );
  await file.saved();
  await file.close();
  await DatabaseManager.setEventId('unread');
  expect(await lockOfLink('slides')).toBe(12);
});
