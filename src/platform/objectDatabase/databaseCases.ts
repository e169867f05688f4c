import { containsWords, copyOf, isLive, openDatabase } from './objectDatabase';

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

export const openSessions = (id: string, onFailure?: (error: unknown) => void) =>
  openDatabase(id, SCHEMAS, onFailure);

export type Sessions = Awaited<ReturnType<typeof openSessions>>;

interface Case {
  /** Answers plain values: they are compared outside the browser. */
  run(database: Sessions, reopen: () => Promise<Sessions>): unknown;
  expected: unknown;
}

const ids = (objects: { id: string }[]) => objects.map(({ id }) => id);

const fails = (work: () => unknown) => {
  try {
    work();
    return 'no error';
  } catch (error) {
    return (error as Error).message;
  }
};

const add = (database: Sessions, ...names: string[]) =>
  names.forEach((name) => database.create('Session', { id: name, name }));

/** What every store must do alike. */
export const databaseCases: Record<string, Case> = {
  'keeps every type of field': {
    async run(database, reopen) {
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
};
