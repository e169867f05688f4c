/*
 * Describes the behaviour of the object database as a table of named cases, each with a run and
 * the plain answer it must give. A runner hands each case a database and a way to open it again;
 * what is read after reopening shows what was really stored, not just held in memory. The cases
 * share one set of schemas and a few helpers that create sessions, list ids and turn exceptions
 * into text. They cover field types, links, rollback, listeners, queries, order, staging and
 * unusual input.
 */
import { copyOf, isLive, openDatabase, wordTest } from './objectDatabase';

/**
 * Each link or list names another kind in this table. Kinds with a key are shared between holders,
 * as the case with the link 'l1' shows; Params and Role have none and are written as part of their
 * holder. RolesOf has no key of its own: several rows may carry the same objectId, and removal
 * takes that value.
 */
const SCHEMAS = {
  Session: {
    key: 'id',
    fields: {
      id: { of: 'text', required: true },
      name: { of: 'text', required: true },
      start: { of: 'text' },
      parent: { of: 'text' },
      isFavorite: { of: 'boolean' },
      lastUpdate: { of: 'float' },
      ordering: { of: 'integer' },
      modified: { of: 'date' },
      tags: { of: 'texts', entriesMayBeEmpty: true },
      params: { link: 'Params' },
      roles: { list: 'Role' },
      place: { link: 'Place' },
      links: { list: 'RelatedLink' },
    },
  },
  Params: { fields: { color: { of: 'text' }, tabs: { list: 'RelatedLink' } } },
  Role: { fields: { actor: { of: 'text' }, ordering: { of: 'integer' } } },
  Place: {
    key: 'id',
    fields: { id: { of: 'text', required: true }, name: { of: 'text' }, next: { link: 'Place' } },
  },
  RelatedLink: { key: '_id', fields: { _id: { of: 'text' }, ordering: { of: 'integer' } } },
  RolesOf: {
    groupedBy: 'objectId',
    fields: { objectId: { of: 'text', required: true }, actorId: { of: 'text', required: true } },
  },
} as const;

/**
 * The type of Sessions is derived from this call, so a field added to the schemas is known to
 * every case without further typing.
 */
export const openSessions = (id: string, onFailure?: (error: unknown) => void) =>
  openDatabase(id, SCHEMAS, onFailure);

export type Sessions = Awaited<ReturnType<typeof openSessions>>;

/**
 * A case may close or replace its database. Several assign the reopened one to the parameter, so
 * that helper functions which close over it read the new one.
 */
interface Case {
  /** Answers plain values: they are compared outside the browser. */
  run(database: Sessions, reopen: () => Promise<Sessions>): unknown;
  expected: unknown;
}

const ids = (objects: { id: string }[]) => objects.map(({ id }) => id);

/**
 * Only for synchronous work: a promise that rejects later would count as 'no error'.
 */
const fails = (work: () => unknown) => {
  try {
    work();
    return 'no error';
  } catch (error) {
    return (error as Error).message;
  }
};

/**
 * Id and name are equal, so answers can be read by either. Outside write() each create is a write
 * of its own; for an id that exists, only the name is set again.
 */
const add = (database: Sessions, ...names: string[]) =>
  names.forEach((name) => database.create('Session', { id: name, name }));

/** What every store must do alike. */
export const databaseCases: Record<string, Case> = {
  'keeps every type of field': {
    async run(database, reopen) {
      // The values are chosen to come back changed where the type demands it. A float has single
      // precision: near 1.7e12 its steps are 131,072 wide, so 1,700,000,000,000 returns as
      // 1,700,000,038,912. The date with +02:00 returns as 10:00 UTC. Fields left out return as
      // null, or as an empty list.
      database.create('Session', {
        id: 'a',
        name: 'École',
        isFavorite: false,
        lastUpdate: 1_700_000_000_000,
        ordering: 7,
        modified: '2026-05-03T12:00:00+02:00',
        tags: ['x', null],
        params: { color: 'red' },
        roles: [{ actor: 'p1', ordering: 2 }],
        place: { id: 'hall', name: 'Hall' },
      });
      const session = (await reopen()).object('Session', 'a')!;
      return [copyOf(session), session.modified instanceof Date, session.place!.name];
    },
    expected: [
      {
        id: 'a',
        name: 'École',
        start: null,
        parent: null,
        isFavorite: false,
        lastUpdate: 1_700_000_038_912,
        ordering: 7,
        modified: '2026-05-03T10:00:00.000Z',
        tags: ['x', null],
        params: { color: 'red', tabs: [] },
        roles: [{ actor: 'p1', ordering: 2 }],
        place: { id: 'hall', name: 'Hall', next: null },
        links: [],
      },
      true,
      'Hall',
    ],
  },

  'refuses wrong and missing values by name and then writes nothing': {
    run(database) {
      const wrong = (record: unknown) =>
        fails(() =>
          database.write(() => {
            // This valid session comes first in the same write. It lets the records with id 'a'
            // omit the name, since the object exists by then, and the count of 0 at the end proves
            // that it was undone each time.
            add(database, 'a');
            database.create('Session', record as never);
          }),
        );
      return [
        wrong({ id: 'b' }),
        wrong({ id: 'a', name: null }),
        wrong({ id: 'a', start: 5 }),
        wrong({ id: 'a', isFavorite: 'yes' }),
        wrong({ id: 'a', modified: 'soon' }),
        wrong({ id: 'a', tags: [1] }),
        wrong({ id: 'a', roles: ['p1'] }),
        wrong({ id: 'a', roles: [{ ordering: '1' }] }),
        wrong({ id: 'a', params: 'red' }),
        fails(() => database.create('__proto__' as never, {})),
        database.objects('Session').length,
      ];
    },
    expected: [
      'Session.name: a value is needed',
      'Session.name: a value is needed',
      'Session.start: text is needed, not number',
      'Session.isFavorite: boolean is needed, not string',
      'Session.modified: date is needed, not string',
      'Session.tags: texts is needed, not object',
      'Session.roles: a list of Role is needed, not object',
      'Role.ordering: integer is needed, not string',
      'Session.params: Params is needed, not string',
      'There is no kind "__proto__"',
      0,
    ],
  },

  'changes only the fields given': {
    async run(database, reopen) {
      const roles = [{ actor: 'p1' }, { actor: 'p2' }];
      database.create('Session', { id: 'a', name: 'A', start: '9', isFavorite: true, roles });
      // Null empties a field, whereas a field left out keeps its value: isFavorite is still true
      // after both later writes. The unknown "colour" is dropped without an error.
      database.create('Session', { id: 'a', name: 'B', start: null, colour: 'x' } as never);
      // A list is replaced whole, not merged: p1 and p2 give way to p3.
      database.create('Session', { id: 'a', roles: [{ actor: 'p3' }] });
      const { name, start, isFavorite, ...rest } = (await reopen()).object('Session', 'a')!;
      return [name, start, isFavorite, rest.roles.map(({ actor }) => actor), 'colour' in rest];
    },
    expected: ['B', null, true, ['p3'], false],
  },

  'shares linked objects that have a key': {
    async run(database, reopen) {
      const params = { tabs: [{ _id: 'l1' }] };
      database.create('Session', {
        id: 'a',
        name: 'A',
        links: [{ _id: 'l1', ordering: 1 }],
        params,
      });
      // Writing 'l1' again changes the one shared object, so session a shows 2 in its links and in
      // the tabs of its params too. The entry without a key is accepted and stands alone, with
      // null as ordering.
      database.create('Session', { id: 'b', name: 'B', links: [{ _id: 'l1', ordering: 2 }, {}] });
      const { links } = database.object('Session', 'a')!;
      // Reading a list twice must give the same array, so that callers can compare by identity.
      const isSameList = links === database.object('Session', 'a')!.links;
      const [a, b] = (await reopen()).objects('Session');
      const orderings = [links, a.links, b.links, a.params!.tabs].map((list) =>
        list.map(({ ordering }) => ordering),
      );
      return [isSameList, orderings];
    },
    expected: [true, [[2], [2], [2, null], [2]]],
  },

  'empties the link to a removed object': {
    async run(database, reopen) {
      database.create('Place', { id: 'hall', name: 'Hall' });
      add(database, 'a');
      const session = database.object('Session', 'a')!;
      database.write(() => (session.place = database.object('Place', 'hall')));
      const before = session.place?.name;
      database.remove('Place', 'hall');
      // A new object with the old id must not bring the link back to life: removal empties the
      // link itself, and the query for a null place finds the session.
      database.create('Place', { id: 'hall', name: 'New hall' });
      const found = database.objects('Session', { place: null }).length;
      return [before, session.place, found, (await reopen()).object('Session', 'a')!.place];
    },
    expected: ['Hall', null, 1, null],
  },

  'shows present values and keeps added fields on one instance': {
    async run(database, reopen) {
      add(database, 'a');
      type Row = { name: string; hideStart?: boolean; toJSON?: unknown };
      const row: Row = database.object('Session', 'a')!;
      const other: Row = database.object('Session', 'a')!;
      // A field outside the schema belongs to this instance alone. The second one for the same
      // session does not have it, though both show the stored name 'C' after the write.
      row.hideStart = true;
      const outside = fails(() => (row.name = 'B'));
      database.write(() => (row.name = 'C'));
      const seen = [{ ...row }.hideStart, { ...other }.hideStart, other.name, isLive(row)];
      // A row that was removed keeps its last values: name still reads 'C', and JSON still holds
      // the empty tags.
      database.remove('Session', 'a');
      await reopen();
      return [outside, seen, row.name, isLive({ ...row }), JSON.parse(JSON.stringify(row)).tags];
    },
    expected: [
      'Session.name: stored fields change inside write()',
      [true, undefined, 'C', true],
      'C',
      false,
      [],
    ],
  },

  'rolls a failed write back whole': {
    async run(database, reopen) {
      add(database, 'a', 'b', 'c');
      database.create('RolesOf', { objectId: 'a', actorId: 'p1' });
      const calls: string[][] = [];
      const row = database.object('Session', 'b')!;
      database.listen(row, (names) => calls.push(names));
      const error = fails(() =>
        database.write(() => {
          // The steps mix changing, removing and creating again under the same id, because each
          // needs its own way back. Afterwards the order, the row in hand and the group in RolesOf
          // must be as before, and the listener must not have been called.
          row.name = 'X';
          database.remove('Session', 'a');
          database.create('Session', { id: 'a', name: 'again' });
          database.remove('RolesOf', 'a');
          database.removeAll('Session');
          add(database, 'b', 'd');
          database.create('Session', { id: 'b', name: 'again' });
          throw new Error('stop');
        }),
      );
      // It reads the variable, not a fixed handle: the second call, after the reassignment, looks
      // into the reopened database.
      const state = () => [database.objects('Session').map(({ name }) => name), row.name, calls];
      const before = state();
      database = await reopen();
      return [error, before, state(), database.objects('RolesOf', { objectId: 'a' }).length];
    },
    expected: ['stop', [['a', 'b', 'c'], 'b', []], [['a', 'b', 'c'], 'b', []], 1],
  },

  'takes back a failed change to an object that was found without its id': {
    async run(database, reopen) {
      add(database, 'a');
      // After reopening, the row is reached through the list and not by its id. The failed change
      // must be gone from that row and from a later search by id alike.
      database = await reopen();
      const [row] = database.objects('Session');
      const error = fails(() =>
        database.write(() => {
          row.name = 'b';
          throw new Error('stop');
        }),
      );
      return [error, row.name, database.object('Session', 'a')?.name];
    },
    expected: ['stop', 'a', 'a'],
  },

  'tells listeners what changed, whoever wrote': {
    run(database) {
      add(database, 'a', 'b');
      const calls: string[] = [];
      const listen = (name: string) =>
        database.listen(database.object('Session', 'a')!, (names) =>
          calls.push(`${name}: ${names.join()}`),
        );
      const stop = listen('one');
      listen('two');
      // Name and roles are given but equal to what is stored, so only isFavorite is reported.
      database.create('Session', { id: 'a', name: 'a', isFavorite: true, roles: [] });
      stop();
      const stage = database.stage();
      stage.create('Session', { id: 'a', start: '9' });
      stage.create('Session', { id: 'b', start: '9' });
      // A stage tells listeners on applying. Only 'two' is left, and it hears of session a but not
      // of b.
      stage.apply();
      database.listen({ id: 'a' }, () => calls.push('plain'));
      // Start is '9' already, so this write reports nothing.
      database.create('Session', { id: 'a', start: '9' });
      return calls;
    },
    expected: ['one: isFavorite', 'two: isFavorite', 'two: start'],
  },

  'finds and sorts': {
    run(database) {
      database.create('Session', { id: '1', name: 'b', start: '10', isFavorite: true });
      database.create('Session', { id: '2', name: 'B', start: '09', isFavorite: false });
      database.create('Session', { id: '3', name: 'a', parent: '1' });
      database.create('Session', { id: '4', name: 'b', start: '09', parent: '1' });
      const favourites = database.objects('Session', { isFavorite: true });
      // The cast lets queries name fields that the schema lacks, such as "constructor".
      const found = (...query: unknown[]) =>
        ids((database.objects as (...args: unknown[]) => { id: string }[])('Session', ...query));
      const answers = [
        found({ isFavorite: false }),
        found({ isFavorite: null, parent: '1', name: 'b' }),
        found({ parent: null }, undefined, ['start']),
        found({}, ({ start }: { start: string }) => start >= '09', ['name', 'start']),
        found({}, undefined, ['start', 'name']),
        found({ constructor: null, parent: '1' }),
        found({ constructor: 'x' }),
      ];
      // Queries must follow changes made through rows too: afterwards none is found as true, and
      // session 1 turns up under false.
      database.write(() => favourites.forEach((session) => (session.isFavorite = null)));
      database.create('Session', { id: '1', isFavorite: false });
      return [...answers, found({ isFavorite: true }), found({ isFavorite: false })];
    },
    expected: [
      ['2'],
      ['4'],
      ['2', '1'],
      ['2', '4', '1'],
      ['2', '4', '1', '3'],
      ['3', '4'],
      [],
      [],
      ['1', '2'],
    ],
  },

  'keeps the order of first storing': {
    async run(database, reopen) {
      const order = () => ids(database.objects('Session')).join('');
      add(database, 'c', 'a', 'd', 'b');
      await database.saved();
      database.remove('Session', 'c');
      // Stored c, a, d, b. With c removed, e is new and goes to the end, c follows as if new, and
      // a keeps its place because it still exists: "adbec".
      database.write(() => add(database, 'e', 'c', 'a'));
      const before = order();
      database = await reopen();
      return [before, order()];
    },
    expected: ['adbec', 'adbec'],
  },

  'keeps thousands of objects through changes and openings': {
    async run(database, reopen) {
      const stage = database.stage();
      for (let index = 0; index < 3000; index++) {
        stage.create('Session', { id: `s${index}`, name: `Session ${index}` });
        stage.create('RolesOf', { objectId: `s${index}`, actorId: `p${index % 7}` });
      }
      stage.apply();
      add(database, 'new');
      database = await reopen();
      database.write(() => {
        // Removes 30 sessions, s0 to s2900. With the one called 'new', 3000 + 1 - 30 leaves 2971,
        // and s1 is now first.
        for (let index = 0; index < 3000; index += 100) database.remove('Session', `s${index}`);
        database.remove('RolesOf', 's7');
        // Of 3000 rows, 429 have p0, those with an index divisible by 7. Index 7 is one of them,
        // so 428 remain, and its replacement with p9 stands last.
        database.create('RolesOf', { objectId: 's7', actorId: 'p9' });
        database.create('Session', { id: 's1', name: 'First' });
      });
      database = await reopen();
      const sessions = database.objects('Session');
      const actors = database.objects('RolesOf', { actorId: 'p0' });
      const last = database.objects('RolesOf').at(-1)!.actorId;
      return [sessions.length, sessions[0].name, sessions.at(-1)!.name, actors.length, last];
    },
    expected: [2971, 'First', 'new', 428, 'p9'],
  },

  'leaves other writes alone while changes are staged': {
    async run(database, reopen) {
      add(database, 'a', 'b');
      const [kept, dropped] = [database.stage(), database.stage()];
      dropped.create('Session', { id: 'a', name: 'dropped' });
      kept.create('Session', { id: 'a', name: 'kept' });
      // The stage holds only the fields it was given, so applying it later sets the name and
      // leaves this newer isFavorite alone. The stage that is never applied leaves no trace.
      database.create('Session', { id: 'a', isFavorite: true });
      kept.remove('Session', 'b');
      const before = database.object('Session', 'a')!.name;
      kept.apply();
      const [{ name, isFavorite }, ...others] = (await reopen()).objects('Session');
      return [before, name, isFavorite, others.length];
    },
    expected: ['a', 'kept', true, 0],
  },

  'exchanges all content in one write under open rows': {
    async run(database, reopen) {
      database.create('Session', { id: 'a', name: 'old', start: '9', isFavorite: true });
      add(database, 'gone');
      const row = database.object('Session', 'a')!;
      const calls: string[][] = [];
      database.listen(row, (names) => calls.push(names));
      const stage = database.stage();
      stage.create('Session', { id: 'b', name: 'b' });
      stage.create('Session', { id: 'a', name: 'new' });
      database.write(() => {
        // The ids must be read before everything is removed. Afterwards only session a is looked
        // up again, which works because the stage has created it anew.
        const saved = ids(database.objects('Session', { isFavorite: true }));
        database.removeAll('Session');
        stage.apply();
        // Listeners compare before and after the whole write. Here isFavorite goes from true to
        // nothing and back, so the single call names only name and start.
        saved.forEach((id) => (database.object('Session', id)!.isFavorite = true));
      });
      const sessions = (await reopen()).objects('Session');
      return [
        row.name,
        calls,
        sessions.map(({ id, start, isFavorite }) => [id, start, isFavorite]),
      ];
    },
    expected: [
      'new',
      [['name', 'start']],
      [
        ['b', null, null],
        ['a', null, true],
      ],
    ],
  },

  'gives two handles of a file the same objects': {
    async run(database, reopen) {
      // The id has to be the one the runner opened for this case, which is the case's title.
      // Change both together, or the handles belong to different stores.
      const other = await openSessions('gives two handles of a file the same objects');
      add(database, 'a');
      const seen = other.object('Session', 'a')?.name;
      await database.close();
      const closed = fails(() => database.objects('Session'));
      add(other, 'b');
      // Closing the first handle must leave the second able to write, so 'b' is stored as well.
      await other.close();
      return [seen, closed.includes('is closed'), ids((await reopen()).objects('Session'))];
    },
    expected: ['a', true, ['a', 'b']],
  },

  'copies deeply, with a way out of circles': {
    run(database) {
      const first: Record<string, unknown> = { id: 'p1', next: { id: 'p2' } };
      database.create('Place', first);
      // The stored objects now form a circle, p1 to p2 to p1. The copy ends it with null where p1
      // would come again, which keeps its JSON short.
      database.create('Place', { id: 'p2', next: database.object('Place', 'p1') });
      first.next = first;
      const copy = copyOf(database.object('Place', 'p1')!);
      // A plain record that contains itself has no end to store, so it is refused by the field's
      // name.
      const endless = fails(() => database.create('Place', first));
      return [copy.next!.id, JSON.stringify(copy).length < 200, endless];
    },
    expected: ['p2', true, 'Place.next: linked too deeply'],
  },

  'takes hostile names and texts as data': {
    async run(database, reopen) {
      const names = ['../x', '__proto__', 'constructor', `'"; DROP TABLE part; --`, '\0\ud800', ''];
      add(database, ...names);
      // JSON.parse makes "__proto__" an ordinary own field, whereas an object literal would set
      // the prototype. Only so does the name reach the store as data.
      const record = JSON.parse('{"id":"p","name":"p","__proto__":{"polluted":1}}');
      database.create('Session', { ...record, params: JSON.parse('{"__proto__":{"polluted":1}}') });
      const row = database.object('Session', 'p')! as unknown as Record<string, unknown>;
      row['__proto__'] = { polluted: 1 };
      // Ten million letters, each two bytes in UTF-8, and a million list entries show that size
      // alone neither cuts nor breaks a record.
      const long = 'é'.repeat(10_000_000);
      const roles = new Array(1_000_000).fill({ ordering: 1 });
      database.create('Session', { id: 'big', name: long, roles });
      database = await reopen();
      const big = database.object('Session', 'big')!;
      return [
        names.every((name) => database.object('Session', name)?.name === name),
        ({} as { polluted?: number }).polluted,
        isLive(row) && row.polluted,
        [big.name === long, big.roles.length],
      ];
    },
    expected: [true, undefined, undefined, [true, 1_000_000]],
  },

  'is empty after everything was removed': {
    async run(database, reopen) {
      add(database, 'a');
      database = await reopen();
      // The removal follows a reopening, so it must also reach what an earlier opening stored, and
      // leave the database usable for 'b'.
      database.removeAll();
      add(database, 'b');
      return ids((await reopen()).objects('Session'));
    },
    expected: ['b'],
  },

  'finds every word, ignoring case': {
    // Every word has to occur, so 'sea' alone spoils the second. Without a text the answer is
    // false even when no word is asked for.
    run: () => [
      wordTest(['école', 'MINES'])('École des Mines'),
      wordTest(['école', 'sea'])('École des Mines'),
      wordTest([])(null),
    ],
    expected: [true, false, false],
  },
};
