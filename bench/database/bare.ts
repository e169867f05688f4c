// The same work in plain SQLite: one table a kind, with a column and an index for each field that
// a query names and the document beside them.
import path from 'node:path';
import { DatabaseSync, type StatementSync } from 'node:sqlite';

import { begin, count, finish, mark, readRelease, repeat, rounds, same, tasks } from './tasks';

type Line = { _id: string; objectClass: string; data: Record<string, unknown> };

const SEARCHED = ['name', 'subNameList', 'subNameDetail', 'info'];
/**
 * A kind that is not named here gets a table with only id and doc.
 */
const COLUMNS: Record<string, string[]> = {
  Timeslot: ['parent', 'start', 'orderingName', 'name', 'isFavorite'],
  Person: SEARCHED,
  Programelement: SEARCHED,
};

/**
 * Each round has a file of its own; round 0's is opened again for the queries.
 */
const open = (round: number) => {
  const file = new DatabaseSync(path.join(tasks.folder, `bare${round}`));
  file.exec('PRAGMA journal_mode = WAL');
  return file;
};

/**
 * Answers the insert for the new table, whose values go in the order id, columns, doc: seven for
 * Timeslot with its five columns. The kind and columns stand in the SQL text, since names cannot
 * be bound.
 */
function createTable(file: DatabaseSync, kind: string): StatementSync {
  const columns = COLUMNS[kind] ?? [];
  file.exec(
    `CREATE TABLE ${kind}(id TEXT PRIMARY KEY, ${columns.map((c) => `${c}, `).join('')}doc)`,
  );
  for (const column of columns) file.exec(`CREATE INDEX ${kind}_${column} ON ${kind}(${column})`);
  return file.prepare(`INSERT INTO ${kind} VALUES(?, ?${', ?'.repeat(columns.length)})`);
}

/**
 * A piece may end in the middle of a line, so its last part waits for the next one: "a\nb" and
 * "c\nd" give "a", "bc" and, at the end, "d".
 */
async function* readLines() {
  let rest = '';
  for await (const piece of readRelease()) {
    const lines = (rest + piece).split('\n');
    rest = lines.pop()!;
    yield* lines;
  }
  yield rest;
}

async function importRelease(round: number): Promise<void> {
  const file = open(round);
  begin();
  const inserts = new Map<string, StatementSync>();
  // One transaction holds all tables and rows; without it every insert would be committed by
  // itself.
  file.exec('BEGIN');
  for await (const line of readLines()) {
    const { _id, objectClass: kind, data } = JSON.parse(line) as Line;
    // The table is made at the first line of its kind, so the kinds need not be known beforehand.
    if (!inserts.has(kind)) inserts.set(kind, createTable(file, kind));
    // A field that the document lacks is stored as NULL, since undefined cannot be bound.
    const values = (COLUMNS[kind] ?? []).map((column) => (data[column] as string) ?? null);
    inserts.get(kind)!.run(_id, ...values, JSON.stringify(data));
  }
  file.exec('COMMIT');
  mark('import');
  same('import', 'importSafe');
  file.close();
}

/**
 * Fetches every document as text without parsing it. It runs before the mark for opening, so that
 * time includes reading the whole file once.
 */
function readAll(file: DatabaseSync): void {
  const kinds = file.prepare("SELECT name FROM sqlite_schema WHERE type = 'table'").all();
  for (const { name } of kinds) file.prepare(`SELECT doc FROM ${name}`).all();
}

const parsed = (rows: unknown[]) => rows.map((row) => JSON.parse((row as { doc: string }).doc));

/**
 * Statements are prepared outside the repeated parts, which therefore time only running them and
 * parsing what they find.
 */
function measureQueries(file: DatabaseSync): void {
  const groupsOf = file.prepare('SELECT id, doc FROM Timeslot WHERE parent = ? ORDER BY start');
  const sessionsOf = file.prepare(
    'SELECT doc FROM Timeslot WHERE parent = ? ORDER BY start, orderingName, name',
  );
  repeat('day', () => {
    const groups = groupsOf.all(tasks.day);
    // One query for the day's groups, then one for each group's sessions: a day of 10 groups takes
    // 11 queries.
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
  // Both words have to be in the same field; one in name and the other in info is no match. The
  // numbered parameters serve all four fields, so two values are bound instead of eight.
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

/**
 * The flag is kept twice, in its column and in the document, and both are written together so that
 * they agree. Even rounds set it, odd ones clear it.
 */
function measureFavourite(file: DatabaseSync): void {
  const read = file.prepare('SELECT doc FROM Timeslot WHERE id = ?');
  const write = file.prepare('UPDATE Timeslot SET isFavorite = ?, doc = ? WHERE id = ?');
  repeat('favourite', (round) => {
    const timeslot = JSON.parse(read.get(tasks.favourite)!.doc as string);
    timeslot.isFavorite = round % 2 === 0;
    write.run(round % 2, JSON.stringify(timeslot), tasks.favourite);
  });
  // Each update outside a transaction commits by itself, so there is no later saving to wait for.
  same('favourite', 'favouriteSafe');
}

/** What the filter asks for, in columns and tables of its own. */
const FILTER_TABLES = `
  CREATE TABLE Slot AS SELECT id, parent, name, doc ->> 'subNameDetail' AS detail,
    doc ->> 'subNameList' AS list, doc ->> 'info' AS info, doc FROM Timeslot;
  CREATE TABLE Element AS SELECT doc ->> 'parent' AS parent, name FROM Programelement;
  CREATE TABLE Classified AS SELECT Timeslot.id AS slot, value ->> '_id' AS classifier
    FROM Timeslot, json_each(doc, '$.classifications');
  CREATE TABLE Actor AS SELECT Timeslot.id AS slot, value ->> 'actor' AS actor
    FROM Timeslot, json_each(doc, '$.roles');
  CREATE TABLE Holder AS SELECT id, name FROM Person
    UNION ALL SELECT id, doc ->> 'name' FROM Institution;
  CREATE INDEX SlotParent ON Slot(parent);
  CREATE INDEX ElementParent ON Element(parent);
  CREATE INDEX ClassifiedSlot ON Classified(slot, classifier);
  CREATE INDEX ActorSlot ON Actor(slot);
  CREATE INDEX HolderId ON Holder(id);`;

function measureFilter(file: DatabaseSync): void {
  // Making these tables is not timed. They stay in the file, so a second call on it would fail.
  file.exec(FILTER_TABLES);
  const holds = (field: string) => `(${field} LIKE ?1 AND ${field} LIKE ?2)`;
  const own = ['s.name', 's.detail', 's.list', 's.info'].map(holds).join(' OR ');
  // One of the two classifiers is enough.
  const isChosen = 'EXISTS(SELECT 1 FROM Classified WHERE slot = s.id AND classifier IN (?3, ?4))';
  // Goes two steps down: the inner query finds the day's groups, the outer one the sessions in
  // them.
  const sessions = 'SELECT id FROM Slot WHERE parent IN (SELECT id FROM Slot WHERE parent = ?5)';
  // The first half finds sessions by their own fields or by the names of their children, elements
  // or actors; the second finds children of the sessions, by their own fields alone. Both need a
  // chosen classifier.
  const filter = file.prepare(`
    SELECT doc FROM Slot s WHERE id IN (${sessions}) AND ${isChosen} AND (${own}
      OR EXISTS(SELECT 1 FROM Slot c WHERE c.parent = s.id AND ${holds('c.name')})
      OR EXISTS(SELECT 1 FROM Element e WHERE e.parent = s.id AND ${holds('e.name')})
      OR EXISTS(SELECT 1 FROM Actor a JOIN Holder h ON h.id = a.actor
        WHERE a.slot = s.id AND ${holds('h.name')}))
    UNION ALL SELECT doc FROM Slot s WHERE parent IN (${sessions}) AND ${isChosen} AND (${own})`);
  const [first, second] = tasks.filter.words.map((word) => `%${word}%`);
  repeat('filter', () => {
    // The order is that of ?1 to ?5. There must be exactly two classifiers, or the day would not
    // land on ?5.
    const found = parsed(filter.all(first, second, ...tasks.filter.classifiers, tasks.day));
    count('filter', found.length);
  });
}

for (const round of rounds(1)) await importRelease(round);
begin();
const file = open(0);
readAll(file);
mark('open');
measureQueries(file);
measureFavourite(file);
measureFilter(file);
finish();
