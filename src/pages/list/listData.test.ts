/*
 * Checks how a list page picks, orders and searches its objects, against a small event written to
 * the database. The setup runs once and the tests only read from it. Filters go through
 * getListDataWithFilters, while the sorting and searching tests take the people of one relation as
 * their input. Expected values are names joined by commas, so each comparison also covers the
 * order.
 */
import { DatabaseManager } from '../../content/DatabaseManager';
import { textSearch } from '../../content/queries/textSearch';
import type { EventObject } from '../../content/queries/detailSections';
import { getListDataWithFilters, sortLists } from './listData';

const event = 'list-event';

/**
 * Each person is there for some edge: a small initial letter, a shared ordering name or none at
 * all, and a text with tags inside words, entities and an attribute. Their names serve as ids.
 */
const PEOPLE = [
  { name: 'Banana', type: 'member', orderingName: '2', subNameList: 'from Smith Farm' },
  {
    name: 'apple',
    type: 'member',
    orderingName: '1',
    info: '<p title="farm">Grown by <i>J</i>ohn&nbsp;on H<sub>2</sub>O, pr&egrave;s du pr&eacute;</p><p>Sweet</p>',
  },
  { name: 'Cherry', type: 'guest', orderingName: '1', subNameDetail: 'John Smith’s' },
  { name: 'John Smith', type: 'member', params: { searchableText: 'a+b' } },
];
/** More than any query could name. */
const CROWD = Array.from({ length: 1500 }, (_, index) => `visitor ${index}`);

/**
 * Orchard is an institution among people, so one role has to yield two kinds. The actors stand in
 * another order than the people were created in.
 */
const ROLES = { grower: ['Orchard', 'Cherry', 'apple'] };
/**
 * Related id to object ids. "crowd" holds 1501 ids, with Banana last although it is created first,
 * and "market" holds just the people above.
 */
const RELATIONS = {
  fruit: ['Orchard', 'Banana', 'Cherry'],
  crowd: [...CROWD, 'Banana'],
  market: PEOPLE.map(({ name }) => name),
};

const kindOf = (id: string) => (id === 'Orchard' ? 'Institution' : 'Person');

beforeAll(async () => {
  // The event is chosen before the database is opened, and the rows below carry the same event id.
  await DatabaseManager.setEventId(event);
  const database = await DatabaseManager.getInstance();
  // One write holds all the rows, so the tests start from the complete event.
  database.write(() => {
    database.create('Type', { id: 'member', event, singular: 'Member', target: 'Person' });
    database.create('Type', { id: 'farm', event, singular: 'Institution' });
    for (const person of PEOPLE)
      database.create('Person', { id: person.name, event, kind: 'Person', ...person });
    for (const id of CROWD)
      database.create('Person', { id, event, kind: 'Person', name: id, type: 'visitor' });
    // Its type has no target, so the kind has to come from the type's singular.
    const farm = { id: 'Orchard', event, kind: 'Institution', name: 'Orchard', type: 'farm' };
    database.create('Institution', farm);
    const session = { objectId: 'harvest', objectKind: 'Timeslot' };
    for (const [roleTypeId, actors] of Object.entries(ROLES))
      for (const actorId of actors) database.create('RolesOf', { ...session, roleTypeId, actorId });
    for (const [relatedId, ids] of Object.entries(RELATIONS))
      for (const objectId of ids)
        database.create('RelatedOf', { relatedId, objectId, objectKind: kindOf(objectId) });
  });
});

// Filters narrow each other: "member" allows Banana, apple and John Smith, "fruit" allows Orchard,
// Banana and Cherry, and only Banana is in both. Growers and the crowd share nobody, yet both
// kinds stay with empty lists, since neither set of ids is empty by itself. Relations to nobody
// leave no kinds at all.
test.each([
  ['a type', { typeId: 'member' }, { Person: 'Banana, apple, John Smith' }],
  ['a type without a target', { typeId: 'farm' }, { Institution: 'Orchard' }],
  ['a role', { roleTypeId: 'grower' }, { Person: 'apple, Cherry', Institution: 'Orchard' }],
  [
    'relations, by kind as they come',
    { relatedRelatedId: 'fruit' },
    { Institution: 'Orchard', Person: 'Banana, Cherry' },
  ],
  ['a type and relations', { typeId: 'member', relatedRelatedId: 'fruit' }, { Person: 'Banana' }],
  [
    'a role and relations',
    { roleTypeId: 'grower', relatedRelatedId: 'crowd' },
    { Person: '', Institution: '' },
  ],
  ['relations to nobody', { typeId: 'member', relatedRelatedId: 'nobody' }, {}],
  [
    'more relations than a query takes',
    { relatedRelatedId: 'crowd' },
    { Person: `Banana, ${CROWD.join(', ')}` },
  ],
  ['nothing', {}, {}],
])('a list page shows the objects of %s', async (_, filter, expected) => {
  const lists = await getListDataWithFilters(filter);
  const found = lists.map(({ contentKind, realmData }) => [
    contentKind,
    realmData.map(({ name }) => name).join(', '),
  ]);
  // Pairs are compared as arrays, so the order of the kinds counts too: "fruit" names Orchard
  // first, hence Institution before Person.
  expect(found).toEqual(Object.entries(expected));
});

/**
 * The market relates to people only, so the first list is the whole result.
 */
const people = async () =>
  (await getListDataWithFilters({ relatedRelatedId: 'market' }))[0]!.realmData;

// By name alone capitals come before "apple"; beside the ordering name case is ignored. Apple and
// Cherry share ordering name 1, Banana has 2, and John Smith has none and comes last. Without
// fields the order stays as read.
test.each([
  [['name'], 'Banana, Cherry, John Smith, apple'],
  [['name', 'orderingName'], 'apple, Banana, Cherry, John Smith'],
  [['orderingName', 'name'], 'apple, Cherry, Banana, John Smith'],
  [['orderingName'], 'apple, Cherry, Banana, John Smith'],
  [[] as string[], 'Banana, apple, Cherry, John Smith'],
])('people ordered by %j', async (sort, expected) => {
  const sorted = sortLists(await people(), { sort });
  expect(sorted.map(({ name }) => name).join(', ')).toBe(expected);
});

// Letters with marks sort as their base letters: Łukasz stands between Lucy and Lydia, as Lukasz
// would.
test('names stand where people look for them, whatever their accents', () => {
  const names = ['Zoe', 'Øystein', 'Ștefan', 'Tom', 'Łukasz', 'Lydia', 'Lucy', 'Étienne', 'Emma'];
  const people = names.map((name) => ({ name }) as EventObject);
  const sorted = sortLists(people, { sort: 'name' }).map(({ name }) => name);
  expect(sorted.join(', ')).toBe('Emma, Étienne, Lucy, Łukasz, Lydia, Øystein, Ștefan, Tom, Zoe');
});

// All words must be found, in any order and case. Matches in the name come first, then the sub
// names: "SMITH" gives John Smith, Cherry, Banana. Markup is not searched, so "title" finds
// nobody, while "h2o" is found across its tags. Paragraphs keep words apart, so "présweet" fails.
// Blank text finds everybody.
test.each([
  ['smith john', 'John Smith, Cherry'],
  ['SMITH', 'John Smith, Cherry, Banana'],
  ['john . grown', 'apple'],
  ['a+b', 'John Smith'],
  ['john farm', ''],
  ['grown h2o près sweet', 'apple'],
  ['title', ''],
  ['"', ''],
  ['présweet', ''],
  ['  ', 'Banana, apple, Cherry, John Smith'],
])('searching for "%s"', async (text, expected) => {
  const found = textSearch(text).findIn(await people());
  expect(found.map(({ name }) => name).join(', ')).toBe(expected);
});
