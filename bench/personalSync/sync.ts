// Reads what a sync sends of 2,000 saved objects, and takes over an answer that changes all of them,
// again and again: with the app's code, and in plain SQLite. Prints the median times as JSON.
import { readFileSync } from 'node:fs';
import path from 'node:path';
import { DatabaseSync } from 'node:sqlite';

import { ChangeImport } from '../../src/content/installing/ChangeImport';
import type { ReleaseChangeLine } from '../../src/content/installing/importLine';
import { EVENT_SCHEMAS, type EventDatabase } from '../../src/content/schemas';
import { applyAnswer } from '../../src/personal/sync/applyAnswer';
import { buildSyncRequest } from '../../src/personal/sync/syncRequest';
import { openDatabase } from '../../src/platform/objectDatabase/objectDatabase';
import { median } from '../rows';

/**
 * The program takes two arguments: a file with one JSON object per line, and a folder, in which
 * the bare database is created too.
 */
const [, , file, folder] = process.argv;
process.env.DATABASE_FOLDER = folder;

const ROUNDS = 30;
const SAVED = { Timeslot: 1000, Programelement: 500, Person: 500 };
const EVENT = 'event';

/**
 * Each line has to be JSON. Even an empty one, as after a final line break, would make
 * `JSON.parse` throw.
 */
const lines: ReleaseChangeLine[] = readFileSync(file, 'utf8')
  .split('\n')
  .map((line) => JSON.parse(line));
/**
 * Takes the first lines of each kind in the file's order. With fewer lines of a kind than `SAVED`
 * asks for, the total is lower, and `check` compares with that total.
 */
const saved = Object.entries(SAVED).flatMap(([kind, count]) =>
  lines.filter(({ objectClass }) => objectClass === kind).slice(0, count),
);
const times: Record<'ours' | 'bare', Record<string, number[]>> = { ours: {}, bare: {} };
/**
 * Appends the time since `begin`, and makes the array when a name comes for the first time.
 */
const note = (side: 'ours' | 'bare', name: string, begin: number) =>
  void (times[side][name] ??= []).push(performance.now() - begin);

/**
 * Both sides have to handle every saved object, else their times would stand for different amounts
 * of work.
 */
function check(found: number): void {
  if (found !== saved.length) throw new Error(`${found} rows instead of ${saved.length}`);
}

/**
 * Builds an answer with the same action for every saved object. A line without data or without a
 * name gets an empty title.
 */
const answerOf = (action: string) => ({
  favorites: saved.map(({ _id, data }) => ({
    action,
    ExternalObject: {
      reference: _id,
      title: String(data?.name ?? ''),
      Event: { reference: EVENT },
    },
  })),
});

/**
 * Fills the app's database with all lines and then makes the saved objects favorites by the same
 * `applyAnswer` that is timed later. Both steps await `saved()`, so that their saving does not run
 * into the first round.
 */
async function openOurs() {
  const database = (await openDatabase(EVENT, EVENT_SCHEMAS)) as EventDatabase;
  const changes = new ChangeImport(database, true);
  changes.add(lines);
  changes.apply();
  await database.saved();
  applyAnswer(database, answerOf('Add'), EVENT, Infinity);
  await database.saved();
  return database;
}

/**
 * One round on the app's side: build and serialise the request, then apply an answer that turns
 * every saved object the other way.
 */
async function runOurs(database: EventDatabase, isSaved: boolean) {
  let begin = performance.now();
  const request = buildSyncRequest(database, { id: EVENT });
  JSON.stringify(request);
  note('ours', 'rows', begin);
  // The two lists are counted together, because the total has to be the same whether the last
  // round added or removed.
  check(request.favorites.length + request.deletedFavorites.length);
  // The answer is made into text before the clock starts, while parsing it counts, as it does in
  // `runBare`.
  const text = JSON.stringify(answerOf(isSaved ? 'Add' : 'Remove'));
  begin = performance.now();
  const { favorites } = applyAnswer(database, JSON.parse(text), EVENT, Infinity);
  note('ours', 'apply', begin);
  await database.saved();
  // Still counts from the `begin` of `apply`, so this time contains that one and the wait for
  // `saved()`.
  note('ours', 'safe', begin);
  check(favorites.length);
}

/**
 * Makes one table per kind with an index on the flag, and prepares the statements once, so that
 * the rounds do not pay for compiling SQL.
 */
function openBare() {
  const database = new DatabaseSync(path.join(folder, 'bare'));
  database.exec('PRAGMA journal_mode = WAL');
  for (const kind of Object.keys(SAVED)) {
    database.exec(`CREATE TABLE ${kind}(id TEXT PRIMARY KEY, isFavorite, doc)`);
    database.exec(`CREATE INDEX ${kind}_isFavorite ON ${kind}(isFavorite)`);
    const insert = database.prepare(`INSERT INTO ${kind} VALUES(?, ?, ?)`);
    // One transaction for the whole table spares a commit for each row.
    database.exec('BEGIN');
    for (const { _id, objectClass, data } of lines) {
      if (objectClass !== kind) continue;
      const isSaved = saved.some((line) => line._id === _id);
      // The flag has three states: 1 for saved, 0 for removed later, and null for never saved.
      // Null equals neither 0 nor 1 in SQL, so `read` leaves those rows out.
      insert.run(_id, isSaved ? 1 : null, JSON.stringify(data));
    }
    database.exec('COMMIT');
  }
  const kinds = Object.keys(SAVED).map((kind) => ({
    read: database.prepare(`SELECT id, doc FROM ${kind} WHERE isFavorite = ?`),
    find: database.prepare(`SELECT doc FROM ${kind} WHERE id = ?`),
    write: database.prepare(`UPDATE ${kind} SET isFavorite = ?, doc = ? WHERE id = ?`),
  }));
  return { database, kinds };
}

function runBare({ database, kinds }: ReturnType<typeof openBare>, isSaved: boolean) {
  let begin = performance.now();
  // Reads the removed rows as well as the saved ones, so the count stays the same after either
  // kind of round.
  const rows = kinds.flatMap(({ read }) =>
    [0, 1].flatMap((flag) =>
      read.all(flag).map(({ id, doc }) => {
        const { name, timestamp } = JSON.parse(doc as string);
        // A timestamp that is missing or can't be parsed gives NaN, which becomes 1.
        return { objectId: id, title: name, lastUpdate: Date.parse(timestamp) || 1 };
      }),
    ),
  );
  JSON.stringify(rows);
  note('bare', 'rows', begin);
  check(rows.length);
  const text = JSON.stringify(answerOf(isSaved ? 'Add' : 'Remove'));
  begin = performance.now();
  const answer: ReturnType<typeof answerOf> = JSON.parse(text);
  database.exec('BEGIN');
  for (const { action, ExternalObject } of answer.favorites)
    for (const { find, write } of kinds) {
      // An answer does not name the kind, so the tables are tried in turn. A person is found at
      // the third lookup, after a miss in the first two.
      const found = find.get(ExternalObject.reference);
      if (!found) continue;
      const isFavorite = action === 'Add';
      // The flag stands in the document and in its own column, and both have to change together.
      const doc = JSON.stringify({ ...JSON.parse(found.doc as string), isFavorite });
      write.run(Number(isFavorite), doc, ExternalObject.reference);
      break;
    }
  database.exec('COMMIT');
  note('bare', 'apply', begin);
}

const ours = await openOurs();
const bare = openBare();
for (let round = 0; round < ROUNDS; round++) {
  // Setting up ended with everything saved, so round 0 removes, round 1 adds, and so on. Each
  // round thereby changes all objects; two equal rounds in a row would leave the second with
  // nothing to change.
  await runOurs(ours, round % 2 === 1);
  runBare(bare, round % 2 === 1);
}
const mediansOf = (side: Record<string, number[]>) =>
  Object.fromEntries(Object.entries(side).map(([name, values]) => [name, median(values)]));
console.log(JSON.stringify({ ours: mediansOf(times.ours), bare: mediansOf(times.bare) }));
