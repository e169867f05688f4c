/*
 * Feeds small change files, written as text, into an event database and checks what the database
 * holds afterwards. Before each test the store and the database are made anew, and most tests
 * import the shared lines first, as a known state for a second import to change. The later tests
 * send odd, incomplete or unreadable values, which must neither stop the import nor open what is
 * locked. Objects fetched before an import are read again after it, so they have to show the
 * current data.
 */
import { copyOf, deleteDatabase, openDatabase } from '../../platform/objectDatabase/objectDatabase';
import { createTestStore } from '../../root/testing/createTestStore';
import { mayOpen } from '../mayOpen';
import { EVENT_SCHEMAS, type EventDatabase } from '../schemas';
import { contentOf } from '../testing/contentOf';
import { importText, textOf } from '../testing/importText';

const event = 'e1';
/**
 * No import is handed the store, yet the reminder test finds its result there, so each test needs
 * a new one.
 */
let store = createTestStore();
let database: EventDatabase;

beforeEach(async () => {
  store = createTestStore();
  await deleteDatabase('event');
  database = await openDatabase('event', EVENT_SCHEMAS);
});

/**
 * The event comes before the data, so a test can override it. Lines that must lack it can't be
 * built with this.
 */
const create = (_id: string, objectClass: string, data: object) =>
  ({ _id, op: 'create', objectClass, data: { event, ...data } }) as const;

/**
 * The names hold characters of two, three and four bytes in UTF-8, which small pieces can split.
 * The place of t2 is in none of the lines, so it stays open until a test delivers it.
 */
const LINES = [
  create('p1', 'Place', { name: 'Säl Ångström', params: { description: '<p>Über</p>' } }),
  create('a', 'Person', { name: 'Zoë Łuczak 漢字 😀', classifications: [{ _id: 'c' }] }),
  create('t1', 'Timeslot', {
    name: 'Opening – Ouverture',
    locations: [{ _id: 'p1' }],
    roles: [{ actor: 'a', type: 'speaker' }],
  }),
  create('t2', 'Timeslot', { name: 'Closing', locations: [{ _id: 'nowhere' }] }),
];

test('reads the same from pieces of any size and with any line ends', async () => {
  const contents = [];
  for (const end of ['\n', '\r\n', '\n\n'])
    for (const chunkSize of [1, 7, 4096]) {
      // Without its last line end the text finishes in the middle of a line, which must be read
      // all the same. The doubled line ends add empty lines, which must not count as broken.
      await importText(database, textOf(LINES, end).trimEnd(), { chunkSize });
      contents.push(contentOf(database));
    }
  // The comparison below would also pass if all nine contents were garbled in the same way.
  expect(contents[0].Person).toEqual([expect.stringContaining('Zoë Łuczak 漢字 😀')]);
  for (const content of contents) expect(content).toEqual(contents[0]);
});

test.each([['{"_id":"x","op":"create"'], ['{"_id":"x"}}'], ['[]]']])(
  'changes nothing when a line is broken: %s',
  async (broken) => {
    await importText(database, textOf(LINES));
    const before = contentOf(database);
    // The valid removal comes first, so a reader that wrote line by line would already have lost
    // the person when it met the broken end.
    const text = textOf([{ _id: 'a', op: 'remove', objectClass: 'Person' }]) + broken;
    await expect(importText(database, text, { chunkSize: 7 })).rejects.toThrow();
    expect(contentOf(database)).toEqual(before);
  },
);

test('keeps what the user saves meanwhile, whether the import ends or is cancelled', async () => {
  await importText(database, textOf(LINES));
  const timeslot = database.object('Timeslot', 't1')!;
  const cancel = new AbortController();
  // The name New shows whether anything of a cancelled import got through. The later lines create
  // t1 again without isFavorite, which must not reset the user's choice.
  const update = textOf([{ ...create('t1', 'Timeslot', { name: 'New' }), op: 'update' }, ...LINES]);
  const save = (name: string) => () =>
    database.write(() => database.create('Notes', { objectId: name, content: name, event }));

  // Saves before it cancels, so the rejected import has a finished write of the user to leave
  // alone.
  const saveAndCancel = () => {
    database.write(() => (timeslot.isFavorite = true));
    cancel.abort();
  };
  const cancelled = { chunkSize: 200, signal: cancel.signal, onProgress: saveAndCancel };
  await expect(importText(database, update, cancelled)).rejects.toThrow();
  expect(timeslot).toMatchObject({ isFavorite: true, name: 'Opening – Ouverture' });

  await importText(database, update, { chunkSize: 200, onProgress: save('during') });
  expect(timeslot.isFavorite).toBe(true);
  expect(database.object('Notes', 'during')?.content).toBe('during');
});

test('leaves one relation row, however often a file or a line comes', async () => {
  // Both rows come before the timeslot they belong to and don't say what kind of object it is. The
  // kind Timeslot, expected below, has to be found through t1.
  const rows = [
    create('r1', 'RolesOf', { typeId: 'chair', actorId: 'a', programId: 't1' }),
    create('r2', 'RelatedOf', { objectId: 't1', relatedId: 'c' }),
  ];
  // Mixes whole files with updates, each holding every timeslot twice, so a row that was added
  // instead of replaced would show up as a duplicate.
  for (const isWhole of [true, false, false, true])
    await importText(database, textOf([...rows, ...LINES, ...LINES]), { isWhole });
  const copies = (kind: 'RolesOf' | 'RelatedOf') =>
    database.objects(kind).map((row) => ({ ...row }));
  const owner = { objectId: 't1', objectKind: 'Timeslot' };
  expect(copies('RolesOf')).toEqual([
    { ...owner, actorId: 'a', roleTypeId: 'speaker' },
    { ...owner, actorId: 'a', roleTypeId: 'chair' },
  ]);
  expect(copies('RelatedOf')).toEqual([
    { objectId: 'a', objectKind: 'Person', relatedId: 'c' },
    { ...owner, relatedId: 'c' },
  ]);
  // The chair role came from a line of its own, r1, but must go with its timeslot as well.
  await importText(database, textOf([{ _id: 't1', op: 'remove', objectClass: 'Timeslot' }]), {
    isWhole: false,
  });
  expect(database.objects('RolesOf')).toEqual([]);
});

test('gives timeslots their place, also when it comes later', async () => {
  await importText(database, textOf(LINES));
  const [first, second] = database.objects('Timeslot');
  expect([first.place?.name, second.place]).toEqual(['Säl Ångström', null]);
  const place = create('nowhere', 'Place', { name: 'Here' });
  await importText(database, textOf([place]), { isWhole: false });
  expect(second.place?.name).toBe('Here');
  // An empty list takes the place away, while a missing one leaves it as it was: t1 ends with
  // null, t2 keeps Here.
  const moved = [create('t1', 'Timeslot', { locations: [] }), create('t2', 'Timeslot', {})];
  await importText(database, textOf(moved), { isWhole: false });
  expect([first.place, second.place?.name]).toEqual([null, 'Here']);
});

test('queues the reminders of saved timeslots that an update changed', async () => {
  await importText(database, textOf(LINES));
  database.write(() => (database.object('Timeslot', 't1')!.isFavorite = true));
  // The data stays the same and t2 is updated too, but only the favourite t1 may be queued.
  const updates = LINES.map((line) => ({ ...line, op: 'update' as const }));
  await importText(database, textOf(updates), { isWhole: false });
  expect(store.getState().notification.remindersToUpdate.map(({ id }) => id)).toEqual(['t1']);
});

test('a note bears the name and time that its session has got, and keeps the last ones', async () => {
  const session = (name: string, start: string) => create('t1', 'Timeslot', { name, start });
  const read = (lines: object[], isWhole = false) =>
    importText(database, textOf(lines as typeof LINES), { isWhole });
  const note = () => database.object('Notes', 't1');
  const [old, moved] = [new Date('2027-01-02T16:00:00Z'), new Date('2027-01-03T09:00:00Z')];
  await read([session('Salt', old.toISOString())], true);
  const written = { objectId: 't1', content: 'Boots', event, title: 'Salt', date: old };
  database.write(() => database.create('Notes', { ...written, timestamp: old.toISOString() }));

  await read([{ ...session('Salt and sand', moved.toISOString()), op: 'update' }]);
  expect(note()).toMatchObject({ title: 'Salt and sand', date: moved, content: 'Boots' });
  expect(note()?.timestamp).toBe(old.toISOString());
  // With its session gone, the note keeps the title and date of the last update, not those it was
  // written with.
  await read([{ _id: 't1', op: 'remove', objectClass: 'Timeslot' }]);
  expect(note()).toMatchObject({ title: 'Salt and sand', date: moved });
});

test('collects the pictures that are shown before anyone asks for them', async () => {
  const image = (_id: string, tags: string[], offline?: boolean) =>
    create(_id, 'Image', { tags, offline, imageUrl: `http://pictures/${_id}` });
  const results = await importText(
    database,
    textOf([
      image('portrait', ['persons']),
      image('kept portrait', ['persons'], true),
      image('banner', ['sponsor', 'banners']),
      image('second tag', ['general', 'banners']),
      image('slide', ['intro']),
    ]),
  );
  // The picture called second tag has banners only in second place and is in neither list, as is
  // the portrait without the offline mark.
  expect(results.offlineImages).toEqual([
    'http://pictures/kept portrait',
    'http://pictures/banner',
  ]);
  expect(results.onlineImages).toEqual(['http://pictures/slide']);
});

/**
 * Each entry pairs the data sent with the fields that must be stored. A time without a zone counts
 * as UTC and a number as seconds: 1798970400 becomes 10:00 on 3 January 2027. An end at 08:00
 * before a start at 09:00 is dropped, and the start stays.
 */
const oddLines: Record<string, [object, object]> = {
  'a number in place of a text': [{ name: 2027 }, { name: '2027' }],
  'a text in place of a number': [
    { roles: [{ actor: 'a', ordering: '3' }] },
    { roles: [{ ordering: 3 }] },
  ],
  'a text in place of a yes': [
    { params: { isLargeCard: 'true' } },
    { params: { isLargeCard: true } },
  ],
  'a single one in place of a list': [
    { locations: { _id: 'p1' } },
    { locations: [{ _id: 'p1' }], place: { id: 'p1' } },
  ],
  'an empty list in place of a record': [{ params: [], posterPdf: [] }, { posterPdf: null }],
  'what can be no time': [{ start: { at: 9 } }, { start: null }],
  'an entry that is none': [
    { classifications: [null, 7, { _id: 7 }] },
    { classifications: [{ _id: '7' }] },
  ],
  'times as a table program writes them': [
    { start: '2027-01-03 09:00', end: 1798970400 },
    { start: '2027-01-03T09:00:00.000Z', end: '2027-01-03T10:00:00.000Z' },
  ],
  'an end before the start': [
    { start: '2027-01-03T09:00Z', end: '2027-01-03T08:00Z' },
    { start: '2027-01-03T09:00:00.000Z', end: null },
  ],
  'times that are none': [{ start: 'tomorrow', end: '' }, { start: null }],
  'an emptied text': [{ info: '<p>&nbsp;</p>\n<p class="x"><br></p>' }, { info: null }],
  'a text of one picture': [{ info: '<p><img src="a"></p>' }, { info: '<p><img src="a"></p>' }],
  'no name': [{ name: null }, { name: '' }],
};

test.each(Object.entries(oddLines))('an event survives %s', async (_, [data, expected]) => {
  // The data comes last so that the case without a name can replace Odd.
  const odd = create('odd', 'Timeslot', { name: 'Odd', ...data });
  await importText(database, textOf([odd, ...LINES]));
  // The expected times are ISO texts, so the comparison needs the copy and not the object itself.
  expect(copyOf(database.object('Timeslot', 'odd')!)).toMatchObject(expected);
  expect(database.object('Timeslot', 't2')?.name).toBe('Closing');
});

test('leaves out what lacks the event or type that it needs', async () => {
  // Written out by hand, because the helper would add the event that has to be missing here.
  const floor = {
    _id: 'f',
    op: 'create',
    objectClass: 'Floorplan',
    data: { name: 'Level 1' },
  } as const;
  await importText(database, textOf([floor, ...LINES]));
  expect(database.objects('Floorplan')).toEqual([]);
  expect(database.objects('Timeslot')).toHaveLength(2);
});

test('a lock that cannot be read lets nobody in', async () => {
  const params = { tabInfoRestrictedGroup: 'board', tabResourcesRestrictedGroup: '12' };
  const page = {
    name: 'board',
    kind: 'list',
    accessRestrictions: ['12', '13'],
    isPasswordProtected: 1,
  };
  await importText(database, textOf([create('t', 'Type', { params }), create('b', 'Page', page)]));
  // The group id is a number while the locks hold texts: '12' must match it, 'board' can't match
  // any, and the list stays shut although it contains '12'.
  const member = { isMember: true, userGroups: [{ id: 12 }] };
  const { tabInfoRestrictedGroup: info, tabResourcesRestrictedGroup: resources } = database.object(
    'Type',
    't',
  )!.params!;
  const locks = [info, resources, database.object('Page', 'b')!.accessRestrictions];
  expect(locks.map((lock) => mayOpen(lock, member))).toEqual([false, true, false]);
  expect(database.object('Page', 'b')?.isPasswordProtected).toBe(true);
});
