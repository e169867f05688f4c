// The same work in plain SQLite: one table a kind, with a column and an index for each field that
// a query names and the document beside them.
import path from 'node:path';
import { DatabaseSync, type StatementSync } from 'node:sqlite';

import { begin, count, finish, mark, readRelease, repeat, rounds, same, tasks } from './tasks';

type Line = { _id: string; objectClass: string; data: Record<string, unknown> };

const SEARCHED = ['name', 'subNameList', 'subNameDetail', 'info'];
const COLUMNS: Record<string, string[]> = {
  Timeslot: ['parent', 'start', 'orderingName', 'name', 'isFavorite'],
  Person: SEARCHED,
  Programelement: SEARCHED,
};

const open = (round: number) => {
  const file = new DatabaseSync(path.join(tasks.folder, `bare${round}`));
  file.exec('PRAGMA journal_mode = WAL');
  return file;
};

function createTable(file: DatabaseSync, kind: string): StatementSync {
  const columns = COLUMNS[kind] ?? [];
  file.exec(
    `CREATE TABLE ${kind}(id TEXT PRIMARY KEY, ${columns.map((c) => `${c}, `).join('')}doc)`,
  );
  for (const column of columns) file.exec(`CREATE INDEX ${kind}_${column} ON ${kind}(${column})`);
  return file.prepare(`INSERT INTO ${kind} VALUES(?, ?${', ?'.repeat(columns.length)})`);
}

function importRelease(text: string, round: number): void {
  const file = open(round);
  begin();
  const inserts = new Map<string, StatementSync>();
  file.exec('BEGIN');
  for (const line of text.split('\n')) {
    if (!line) continue;
    const { _id, objectClass: kind, data } = JSON.parse(line) as Line;
    if (!inserts.has(kind)) inserts.set(kind, createTable(file, kind));
    const values = (COLUMNS[kind] ?? []).map((column) => (data[column] as string) ?? null);
    inserts.get(kind)!.run(_id, ...values, JSON.stringify(data));
  }
  file.exec('COMMIT');
  mark('import');
  same('import', 'importSafe');
  file.close();
}

function readAll(file: DatabaseSync): void {
  const kinds = file.prepare("SELECT name FROM sqlite_schema WHERE type = 'table'").all();
  for (const { name } of kinds) file.prepare(`SELECT doc FROM ${name}`).all();
}

const parsed = (rows: unknown[]) => rows.map((row) => JSON.parse((row as { doc: string }).doc));

function measureQueries(file: DatabaseSync): void {
  const groupsOf = file.prepare('SELECT id, doc FROM Timeslot WHERE parent = ? ORDER BY start');
  const sessionsOf = file.prepare(
    'SELECT doc FROM Timeslot WHERE parent = ? ORDER BY start, orderingName, name',
  );
  repeat('day', () => {
    const groups = groupsOf.all(tasks.day);
    const sessions = groups.flatMap(({ id }) => parsed(sessionsOf.all(id)));
    count('day', parsed(groups).length + sessions.length);
  });
  const personOf = file.prepare('SELECT doc FROM Person WHERE id = ?');
  repeat('lookups', () => {
    const found = tasks.persons.map((id) => JSON.parse(personOf.get(id)!.doc as string));
    count('lookups', found.length);
  });
  const byName = file.prepare('SELECT doc FROM Person ORDER BY name');
  repeat('byName', () => count('byName', parsed(byName.all()).length));
  const test = SEARCHED.map((field) => `(${field} LIKE ?1 AND ${field} LIKE ?2)`).join(' OR ');
  const searches = ['Programelement', 'Person'].map((kind) =>
    file.prepare(`SELECT doc FROM ${kind} WHERE ${test}`),
  );
  const [first, second] = tasks.words.map((word) => `%${word}%`);
  repeat('search', () => {
    const found = searches.flatMap((search) => parsed(search.all(first, second)));
    count('search', found.length);
  });
}

function measureFavourite(file: DatabaseSync): void {
  const read = file.prepare('SELECT doc FROM Timeslot WHERE id = ?');
  const write = file.prepare('UPDATE Timeslot SET isFavorite = ?, doc = ? WHERE id = ?');
  repeat('favourite', (round) => {
    const timeslot = JSON.parse(read.get(tasks.favourite)!.doc as string);
    timeslot.isFavorite = round % 2 === 0;
    write.run(round % 2, JSON.stringify(timeslot), tasks.favourite);
  });
  same('favourite', 'favouriteSafe');
}

const release = readRelease();
for (const round of rounds(1)) importRelease(release, round);
begin();
const file = open(0);
readAll(file);
mark('open');
measureQueries(file);
measureFavourite(file);
finish();
