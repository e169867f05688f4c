/*
 * Runs the shared cases against the database and then tests what depends on files: a locked file,
 * reading after closing, odd ids, deletion and a broken file. Each shared case uses its own name
 * as the id, so cases do not meet in one database. The tests with files get a fresh temporary
 * folder through DATABASE_FOLDER, which is removed with its contents after each test.
 */
import { mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs';
import os from 'node:os';
import path from 'node:path';
import { DatabaseSync } from 'node:sqlite';

import { databaseCases, openSessions } from './databaseCases';
import { connectDatabase, deleteDatabase } from './objectDatabase';

test.each(Object.entries(databaseCases))('%s', async (name, { run, expected }) => {
  const database = await openSessions(name);
  const reopen = async () => {
    await database.close();
    return openSessions(name);
  };
  expect(await run(database, reopen)).toEqual(expected);
});

test('a kind that nobody has loaded is no empty one', async () => {
  const schemas = { Place: { fields: {} }, Session: { fields: {} } };
  const database = await connectDatabase('partly loaded', schemas);
  // Place links to nothing, so loading it leaves Session out.
  await database.load(['Place']);
  expect(database.objects('Place')).toEqual([]);
  expect(() => database.objects('Session')).toThrow('"Session" is not loaded yet');
});

describe('with files', () => {
  beforeEach(() => {
    process.env.DATABASE_FOLDER = mkdtempSync(path.join(os.tmpdir(), 'databases-'));
  });
  afterEach(() => {
    rmSync(process.env.DATABASE_FOLDER!, { recursive: true });
    delete process.env.DATABASE_FOLDER;
  });

  test('what the file refuses is told, and all goes back to what the file holds', async () => {
    const failures: unknown[] = [];
    let database = await openSessions('a', (error) => failures.push(error));
    for (const id of ['1', '2', '3']) database.create('Session', { id, name: id });
    await database.saved();
    const names = () => database.objects('Session').map(({ name }) => name);
    const seen: string[][] = [];
    database.listen(database.object('Session', '1')!, () => seen.push(names()));
    const other = new DatabaseSync(path.join(process.env.DATABASE_FOLDER!, 'a'));
    // A second connection holds the write lock, so the four writes below change the memory but
    // cannot reach the file.
    other.exec('BEGIN IMMEDIATE');
    database.create('Session', { id: '1', name: 'changed' });
    database.remove('Session', '2');
    database.removeAll('Session');
    database.create('Session', { id: '1', name: 'new' });
    await expect(database.saved()).rejects.toThrow('locked');
    expect(names()).toEqual(['1', '2', '3']);
    // The undoing is told to listeners as well, not only to `saved`.
    expect(seen.at(-1)).toEqual(['1', '2', '3']);
    // Four refused writes make one failure.
    expect(failures).toHaveLength(1);
    other.exec('ROLLBACK');
    database.create('Session', { id: '2', name: 'later' });
    await database.close();
    database = await openSessions('a');
    // `names` reads the variable `database`, now the reopened one. Object 2 was changed, not
    // added, so it keeps its place between 1 and 3.
    expect(names()).toEqual(['1', 'later', '3']);
    await database.close();
  });

  test('a row of a closed file can still be read', async () => {
    const database = await openSessions('closed');
    database.create('Session', { id: '1', name: 'first', place: { id: 'hall' } });
    await database.close();
    const again = await openSessions('closed');
    const row = again.object('Session', '1')!;
    await again.close();
    // The name comes from the entry that was read before closing. The linked kind was not read by
    // then, and a table first read after closing is empty, so the link gives null.
    expect([row.name, row.place]).toEqual(['first', null]);
  });

  test('no id leaves the folder, and a deleted database starts empty', async () => {
    const ids = ['../x', '..', '.', 'a/b', '__proto__', `'"`];
    for (const id of ids) (await openSessions(id)).create('Session', { id, name: id });
    const databases = await Promise.all(ids.map((id) => openSessions(id)));
    expect(databases.map((database) => database.objects('Session')[0].name)).toEqual(ids);
    // As a path, `../x` would have made a file x beside the folder.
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
