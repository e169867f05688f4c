import { mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { DatabaseSync } from 'node:sqlite';

import { databaseCases, openSessions } from './databaseCases';
import { deleteDatabase } from './objectDatabase';

test.each(Object.entries(databaseCases))('%s', async (name, { run, expected }) => {
  const database = await openSessions(name);
  const reopen = async () => {
    await database.close();
    return openSessions(name);
  };
  expect(await run(database, reopen)).toEqual(expected);
});

describe('with files', () => {
  beforeEach(() => {
    process.env.DATABASE_FOLDER = mkdtempSync(path.join(os.tmpdir(), 'databases-'));
  });
  afterEach(() => {
    rmSync(process.env.DATABASE_FOLDER!, { recursive: true });
    delete process.env.DATABASE_FOLDER;
  });

  test('a file that takes no changes is reported, and gets them later', async () => {
    const failures: unknown[] = [];
    const database = await openSessions('a', (error) => failures.push(error));
    database.create('Session', { id: '1', name: 'first' });
    await database.saved();
    const other = new DatabaseSync(path.join(process.env.DATABASE_FOLDER!, 'a'));
    other.exec('BEGIN IMMEDIATE');
    database.create('Session', { id: '1', name: 'second' });
    database.remove('Session', '1');
    database.create('Session', { id: '2', name: 'third' });
    await expect(database.saved()).rejects.toThrow('locked');
    await database.close();
    const again = await openSessions('a');
    expect(again.object('Session', '2')?.name).toBe('third');
    expect(failures).toHaveLength(1);
    other.exec('ROLLBACK');
    await again.saved();
    await again.close();
    const reopened = await openSessions('a');
    expect(reopened.objects('Session').map(({ name }) => name)).toEqual(['third']);
    await reopened.close();
  });

  test('a row of a closed file can still be read', async () => {
    const database = await openSessions('closed');
    database.create('Session', { id: '1', name: 'first', place: { id: 'hall' } });
    await database.close();
    const again = await openSessions('closed');
    const row = again.object('Session', '1')!;
    await again.close();
    expect([row.name, row.place]).toEqual(['first', null]);
  });

  test('no id leaves the folder, and a deleted database starts empty', async () => {
    const ids = ['../x', '..', '.', 'a/b', '__proto__', `'"`];
    for (const id of ids) (await openSessions(id)).create('Session', { id, name: id });
    const databases = await Promise.all(ids.map((id) => openSessions(id)));
    expect(databases.map((database) => database.objects('Session')[0].name)).toEqual(ids);
    expect(readdirSync(path.dirname(process.env.DATABASE_FOLDER!))).not.toContain('x');
    await Promise.all(ids.map(deleteDatabase));
    expect(readdirSync(process.env.DATABASE_FOLDER!)).toEqual([]);
    expect((await openSessions('..')).objects('Session')).toEqual([]);
    await deleteDatabase('..');
  });

  test('a file that is no database cannot be opened until it is gone', async () => {
    const folder = process.env.DATABASE_FOLDER!;
    writeFileSync(path.join(folder, 'broken'), 'no database '.repeat(1000));
    await expect(openSessions('broken')).rejects.toThrow('not a database');
    await deleteDatabase('broken');
    await expect(openSessions('broken')).resolves.toBeDefined();
    await deleteDatabase('broken');
  });
});
