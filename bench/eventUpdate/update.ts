// Installs an event, then updates it again and again. Prints the median times as JSON.
import { readFileSync } from 'node:fs';

import { ChangeImport } from '../../src/content/installing/ChangeImport';
import type { ReleaseChangeLine } from '../../src/content/installing/importLine';
import { EVENT_SCHEMAS, type EventDatabase } from '../../src/content/schemas';
import { openDatabase } from '../../src/platform/objectDatabase/objectDatabase';
import { median } from '../rows';

const [, , file, folder] = process.argv;
// The imported modules have run by now: this reaches only what reads the variable later.
process.env.DATABASE_FOLDER = folder;

const ROUNDS = 15;
/** 200 lines of the kinds that change most, in every event the same number of each. */
const CHANGED = { Timeslot: 100, Programelement: 40, Person: 60 };

const open = () => openDatabase('event', EVENT_SCHEMAS) as Promise<EventDatabase>;
const parse = (text: string): ReleaseChangeLine[] =>
  text.split('\n').map((line) => JSON.parse(line));

/**
 * Picks the same lines in every round, spread evenly over each kind: with 1,000 timeslots and 100
 * wanted, n = 3 takes index 30. With fewer lines than wanted some come twice, and a kind without
 * any lines makes this throw. Only `subNameList` differs from round to round, so each update has
 * something new to write.
 */
function changesTo(lines: ReleaseChangeLine[], round: number): string {
  const chosen = Object.entries(CHANGED).flatMap(([kind, count]) => {
    const all = lines.filter(({ objectClass }) => objectClass === kind);
    return Array.from({ length: count }, (_, n) => all[Math.floor((n * all.length) / count)]);
  });
  const changed = chosen.map(({ data, ...line }) =>
    JSON.stringify({ ...line, op: 'update', data: { ...data, subNameList: `Round ${round}` } }),
  );
  return changed.join('\n');
}

async function apply(database: EventDatabase, lines: ReleaseChangeLine[], isWhole: boolean) {
  const changes = new ChangeImport(database, isWhole);
  changes.add(lines);
  changes.apply();
}

const lines = parse(readFileSync(file, 'utf8'));
const times: Record<string, number[]> = { usable: [], safe: [], opened: [] };

async function update(round: number, names: { usable?: string; safe: string }) {
  const text = changesTo(lines, round);
  // The text is made before the clock starts, while opening the database and parsing the lines
  // count.
  const begin = performance.now();
  const database = await open();
  await apply(database, parse(text), false);
  if (names.usable) times[names.usable].push(performance.now() - begin);
  await database.saved();
  // Counted from the same beginning, so this includes the time until usable.
  times[names.safe].push(performance.now() - begin);
  await database.close();
}

const database = await open();
await apply(database, lines, true);
await database.saved();
// `database` stays open during these rounds. It is closed before the next ones, in which each
// update has to open the event anew.
for (let round = 0; round < ROUNDS; round++)
  await update(round, { usable: 'usable', safe: 'safe' });
await database.close();
// The numbers go on from 15, so that no round writes a text that an earlier one has written.
for (let round = 0; round < ROUNDS; round++) await update(ROUNDS + round, { safe: 'opened' });

const medians = Object.entries(times).map(([name, values]) => [name, median(values)]);
// The caller parses the last line of the output, so nothing may be printed after this.
console.log(JSON.stringify(Object.fromEntries(medians)));
