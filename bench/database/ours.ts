/*
 * Times the app's own database in Node: importing a release, opening it again, then queries, the
 * programme filter and the change of a favourite. The import comes first because the rest reads
 * the file of round 0. Counts of what was found go to the shared tasks module along with the
 * times.
 */
import { ChangeImport } from '../../src/content/installing/ChangeImport';
import { linesOf, parseLines } from '../../src/content/installing/readChangeFile';
import { EVENT_SCHEMAS, type EventDatabase } from '../../src/content/schemas';
import { openDatabase, wordTest } from '../../src/platform/objectDatabase/objectDatabase';
import { filterDay } from '../../src/programme/filters/filterDay';
import { defaultFilters } from '../../src/programme/programmeFilters';
import { begin, count, finish, mark, readRelease, repeat, rounds, tasks } from './tasks';

// Has to stand before the first openDatabase call.
process.env.DATABASE_FOLDER = tasks.folder;
const open = (round: number) =>
  openDatabase(`event${round}`, EVENT_SCHEMAS) as Promise<EventDatabase>;

/**
 * Opening and closing are left out of the time. The first mark comes when the changes are applied,
 * the second when saved() has resolved as well.
 */
async function importRelease(round: number): Promise<void> {
  const database = await open(round);
  begin();
  const changes = new ChangeImport(database, true);
  for await (const lines of linesOf(readRelease())) changes.add(parseLines(lines));
  changes.apply();
  mark('import');
  await database.saved();
  mark('importSafe');
  await database.close();
}

const SEARCHED = ['name', 'subNameList', 'subNameDetail', 'info'] as const;

/**
 * Reads in two steps, the groups under the day and then the sessions under each group, sorted by
 * start, orderingName and name.
 */
function readDay(database: EventDatabase): void {
  const order = ['start', 'orderingName', 'name'] as const;
  const groups = database.objects('Timeslot', { parent: tasks.day }, undefined, ['start']);
  const sessions = groups.flatMap(({ id }) =>
    database.objects('Timeslot', { parent: id }, undefined, order),
  );
  count('day', groups.length + sessions.length);
}

function measureQueries(database: EventDatabase): void {
  repeat('day', () => readDay(database));
  repeat('lookups', () => {
    // Reading the name makes each lookup touch a field of its object; persons that are missing or
    // have no name are not counted.
    const found = tasks.persons.filter((id) => database.object('Person', id)?.name);
    count('lookups', found.length);
  });
  repeat('byName', () => {
    const persons = database.objects('Person', {}, undefined, ['name']);
    count('byName', persons.filter(({ name }) => name).length);
  });
  repeat('search', () => {
    const holdsWords = wordTest(tasks.words);
    // One field has to pass the test by itself; the words are not gathered from several.
    const isFound = (object: Record<(typeof SEARCHED)[number], string | null>) =>
      SEARCHED.some((field) => holdsWords(object[field]));
    const talks = database.objects('Programelement', {}, isFound);
    count('search', talks.length + database.objects('Person', {}, isFound).length);
  });
}

async function measureFavourite(database: EventDatabase): Promise<void> {
  const timeslot = database.object('Timeslot', tasks.favourite)!;
  let calls = 0;
  // With a listener in place, the time of a change includes telling it. The check below fails the
  // run if it was never told.
  database.listen(timeslot, (names) => (calls += names.length));
  const toggle = (round: number) => database.write(() => (timeslot.isFavorite = round % 2 === 0));
  repeat('favourite', toggle);
  if (!calls) throw new Error('The listener was not called');
  // A loop of its own, as each round must await saved() before its mark.
  for (const round of rounds(15)) {
    begin();
    toggle(round);
    await database.saved();
    mark('favouriteSafe');
  }
}

function measureFilter(database: EventDatabase): void {
  const { words, classifiers } = tasks.filter;
  const groups = database.objects('Timeslot', { parent: tasks.day }, undefined, ['start']);
  // Built once, outside the repeated part, so only filterDay is timed. The sessions are put on the
  // group object itself, as its data.
  const sections = groups.map((group) =>
    Object.assign(group, { data: database.objects('Timeslot', { parent: group.id }) }),
  );
  const Formats = classifiers.map((id) => database.object('Classifier', id)!);
  const filters = { ...defaultFilters.filters, searchQuery: words.join(' '), Formats };
  repeat('filter', () => {
    // The result holds lists under keys, so they are joined before counting: lists of 2 and 3
    // count as 5.
    const found = Object.values(filterDay(database, sections, filters));
    count('filter', found.flat().length);
  });
}

for (const round of rounds(1)) await importRelease(round);
begin();
const database = await open(0);
mark('open');
// This must directly follow the opening: after any other query it would no longer be the first
// read.
begin();
readDay(database);
mark('firstDay');
// Asks for all objects of each kind in turn; the cast only satisfies the types.
for (const kind of Object.keys(EVENT_SCHEMAS)) database.objects(kind as 'Page');
mark('firstUse');
measureQueries(database);
measureFilter(database);
await measureFavourite(database);
await database.close();
finish();
