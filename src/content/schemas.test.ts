/*
 * Runs the schemas against a database that is really opened. The first test takes each kind in the
 * table below, leaves out one listed field at a time and expects a refusal, then creates the
 * object from the listed fields alone. The second ties the compile-time types to what happens at
 * run time.
 */
import { openDatabase } from '../platform/objectDatabase/objectDatabase';
import { EVENT_SCHEMAS, SOCIETY_SCHEMAS, type EventKind } from './schemas';

/** What a release or the user must give. */
const REQUIRED: Partial<Record<EventKind, string[]>> = {
  Page: ['id', 'event', 'kind', 'name'],
  Type: ['id', 'event'],
  Configuration: ['id', 'name', 'event'],
  Timeslot: ['id', 'name'],
  Programelement: ['id', 'name'],
  Person: ['id', 'kind'],
  Institution: ['id', 'event'],
  Classifier: ['id', 'event'],
  Floorplan: ['id', 'name', 'type', 'event'],
  Webpage: ['id', 'event'],
  RelatedOf: ['objectId', 'objectKind', 'relatedId'],
  RolesOf: ['objectId', 'objectKind', 'actorId', 'roleTypeId'],
  Notes: ['content', 'event', 'objectId'],
  Appointment: ['id', 'title'],
  Rating: ['objectId'],
  Link: [],
};

test.each(Object.entries(REQUIRED))('%s needs %j and no more', async (name, fields) => {
  const kind = name as EventKind;
  const database = await openDatabase(name, EVENT_SCHEMAS);
  // Returns a function, because toThrow has to make the call itself. The value "x" suits only text
  // fields.
  const create = (names: string[]) => () =>
    database.create(kind, Object.fromEntries(names.map((field) => [field, 'x'])));
  // For Appointment, leaving out title must raise an error naming "Appointment.title"; Link lists
  // nothing, so no round runs.
  for (const left of fields)
    expect(create(fields.filter((field) => field !== left))).toThrow(`${kind}.${left}`);
  create(fields)();
  // A refused attempt that left an extra object behind would show here.
  expect(database.objects(kind)).toHaveLength(1);
  await database.close();
});

test('a misspelt field or kind does not compile', async () => {
  const database = await openDatabase('society', SOCIETY_SCHEMAS);
  // relatedId is the key of Feed, so "event" finds this object again below.
  database.create('Feed', { relatedId: 'event', data: '[]' });
  const feed = database.object('Feed', 'event')!;
  // @ts-expect-error The field is `data`.
  expect(feed.date).toBeUndefined();
  // @ts-expect-error Events have persons, the society has none.
  expect(() => database.objects('Person')).toThrow('There is no kind "Person"');
  await database.close();
});
