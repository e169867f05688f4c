/*
 * Feeds single release lines to importLine and checks the item that comes back. The table compares
 * the params after cleaning, while the second test covers what is removed, refused or moved to
 * another field. Both go through one helper that fills in the id and the operation.
 */
import { createTestStore } from '../../root/testing/createTestStore';
import { importLine, type ReleaseChangeLine } from './importLine';

createTestStore();

/**
 * The id is `x` throughout, which is why the tab `info` comes out as `info_x`. The cast lets in
 * operations and classes that the type rules out.
 */
const imported = (objectClass: string, data?: object, op = 'create') =>
  importLine({ _id: 'x', op, objectClass, data } as ReleaseChangeLine);

test.each<[string, string, object, object]>([
  [
    'folds accents',
    'Person',
    { name: 'Café', subNameList: 'Zürich' },
    { searchableText: 'Cafe Zurich' },
  ],
  [
    'folds what has accents',
    'Person',
    { name: 'Cafe', subNameList: 'Zürich' },
    { searchableText: ' Zurich' },
  ],
  ['folds nothing', 'Person', { name: 'Cafe', subNameDetail: '漢字' }, { searchableText: '' }],
  [
    'folds letters',
    'Person',
    { name: 'Þórður Łęcki Ærø ße\u0301 Ștefan Nguyễn' },
    { searchableText: 'Thordur Lecki Aero sse Stefan Nguyen' },
  ],
  [
    'names a font icon',
    'Type',
    { params: { icon: { webappIcon: 'star' } } },
    { icon: 'material::star' },
  ],
  [
    'opens a virtual session',
    'Timeslot',
    { params: { virtualSession: true } },
    { virtualSession: 'virtual' },
  ],
  [
    'closes a virtual session',
    'Timeslot',
    { params: { virtualSession: false } },
    { virtualSession: null },
  ],
  [
    'lets any user in',
    'Type',
    { params: { tabInfoRestrictedGroup: 'pravikOnly' } },
    { tabInfoRestrictedGroup: -1 },
  ],
  [
    'gives each type its tabs',
    'Type',
    { params: { tabRestrictionsWithOrder: [{ id: 'info' }] } },
    { tabRestrictionsWithOrder: [{ id: 'info_x' }] },
  ],
  ['reads a tab number', 'Page', { params: { initialItem: '2' } }, { initialItem: 2 }],
  [
    'finds a picture',
    'Page',
    { params: { items: [{ item: { _id: 'i' }, imageId: {} }] } },
    { items: [{ item: { _id: 'i' }, imageId: 'i' }] },
  ],
])('%s', (_, objectClass, data, params) => {
  // Rows without a name expect no searchableText: a created item gets an empty name, and
  // addSearchableText stops there.
  expect(imported(objectClass, data).item.params).toEqual(params);
});

test('removes, skips and reports', () => {
  expect(imported('Person', undefined, 'remove')).toEqual({
    op: 'remove',
    item: { id: 'x', kind: 'Person' },
  });
  const skipped = { op: 'abort', item: {} };
  expect(imported('Person', undefined, 'update')).toEqual(skipped);
  // Object literals inherit the last two names, so a plain lookup in CLEAN would find something
  // for them.
  for (const unknown of ['Dummy', 'constructor', '__proto__'])
    expect(imported(unknown, { name: 'A' })).toEqual(skipped);
  expect(imported('Person', { name: 'A' }, 'archive')).toEqual(skipped);
  expect(imported('Notes', { content: 'Without an object' })).toEqual(skipped);
  // With neither name nor params, cleanPlace throws on reading the description, and importLine
  // turns that into a skipped line.
  expect(imported('Place', { floorplan: 'f' })).toEqual(skipped);
  // The page's own kind moves to contentKind, because kind holds the class.
  expect(imported('Page', { kind: 'list', accessRestrictions: 12 }).item).toMatchObject({
    kind: 'Page',
    contentKind: 'list',
    accessRestrictions: '12',
  });
});
