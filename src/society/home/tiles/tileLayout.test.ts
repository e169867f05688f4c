/*
 * Pins the layout of tiles to exact pixel positions, worked out for one upright phone unless a
 * test brings its own windows. Small helpers build tiles with a place in that phone's grid and
 * reduce each box to id, left and top. The later tests cover the shapes of windows, the size of
 * cards, which tiles show and which picture they take.
 */
import type { SocietyGridEntry } from '../../societyState';
import { cardLayout, layOutTiles, pictureOf, shownTiles } from './tileLayout';

/**
 * Two columns of (360 - 3 * 16) / 2 = 156 and a strip of 360 * 0.15 = 54 make a medium tile 156 by
 * 210. So the second column starts at 16 + 156 + 16 = 188, and a tile below a medium one at 16 +
 * 210 + 16 = 242.
 */
const PHONE = { width: 360, height: 740, isTablet: false };

/**
 * `more` is spread last, so its `size` or `grid` replaces the one built here. Left out, `row`
 * stays undefined and the tile counts as one without a place.
 */
const tile = (_id: string, row?: number, col?: number, more: SocietyGridEntry = {}) => ({
  _id,
  size: 'medium',
  grid: { pp: { row, col } },
  ...more,
});
const wide = { size: 'large', grid: { pp: { row: 0, col: 0, sizeX: 2 } } };

/**
 * The boxes come sorted by row, then column, so expectations list tiles in that order and not in
 * the order given.
 */
const placesOf = (tiles: SocietyGridEntry[], window = PHONE) =>
  layOutTiles(tiles, window).boxes.map((box) => [box.tile._id, box.left, box.top]);

test('an empty cell pushes its column down', () => {
  // Nothing stands in row 1, column 0. C's height therefore also goes to the first column, whose
  // end moves from 226 to 452, and D starts at 468 instead of 242.
  const tiles = [tile('D', 2, 0), tile('A', 0, 0), tile('B', 0, 1), tile('C', 1, 1)];
  expect(placesOf(tiles)).toEqual([
    ['A', 16, 16],
    ['B', 188, 16],
    ['C', 188, 242],
    ['D', 16, 468],
  ]);
  expect(layOutTiles(tiles, PHONE).height).toBe(694);
});

test.each<[string, SocietyGridEntry[], unknown[]]>([
  [
    'two small tiles are as high as a medium one',
    [
      tile('a', 0, 0, { size: 'small' }),
      tile('b', 0, 1),
      tile('c', 1, 0, { size: 'small' }),
      tile('d', 2, 0),
    ],
    [
      ['a', 16, 16],
      ['b', 188, 16],
      ['c', 16, 129],
      ['d', 16, 242],
    ],
  ],
  [
    'a wide tile ends both of its columns',
    [tile('a', 0, 0, wide), tile('b', 1, 1)],
    [
      ['a', 16, 16],
      ['b', 188, 242],
    ],
  ],
  [
    'tiles without a row follow below, in their order',
    [tile('x'), tile('a', 3, 0), tile('y')],
    [
      ['a', 16, 16],
      ['x', 16, 242],
      ['y', 16, 468],
    ],
  ],
  [
    'a large tile without a place lies over no other',
    [tile('a', 0, 0), tile('b', 0, 1), tile('c', 1, 1), { _id: 'x', size: 'large' }],
    [
      ['a', 16, 16],
      ['b', 188, 16],
      ['c', 188, 242],
      ['x', 16, 468],
    ],
  ],
  [
    'an empty cell of the first row takes no room',
    [tile('a', 0, 1), tile('b', 1, 0)],
    [
      ['a', 188, 16],
      ['b', 16, 16],
    ],
  ],
])('%s', (_, tiles, places) => expect(placesOf(tiles)).toEqual(places));

test('each shape of window has its own positions and columns', () => {
  const everywhere = {
    size: 'medium',
    grid: { pp: { row: 0, col: 1 }, tp: { row: 0, col: 2 }, tl: { row: 0, col: 3 } },
  };
  const lefts = [
    PHONE,
    { width: 740, height: 360, isTablet: false },
    { width: 820, height: 1180, isTablet: true },
    { width: 1180, height: 820, isTablet: true },
  ].map((window) => layOutTiles([everywhere], window).boxes[0].left);
  // Three columns of 740 are (740 - 64) / 3 = 225.33 wide, so the third starts at 498.67: hence
  // the rounding.
  expect(lefts.map(Math.round)).toEqual([188, 499, 552, 889]);
  expect(layOutTiles([], PHONE).height).toBe(0);
});

test('cards fill a phone and flow in two columns on a tablet that lies', () => {
  expect(cardLayout(PHONE)).toMatchObject({ width: 328, height: 216, columns: 1 });
  expect(cardLayout({ width: 820, isTablet: true })).toMatchObject({ width: 386, columns: 2 });
});

test('hidden events and tiles that are off do not show; events stand first', () => {
  const shown = shownTiles([
    { _id: 'link', kind: 'tile', available: true },
    { _id: 'off', kind: 'tile' },
    { _id: 'soon', kind: 'event', available: false },
    { _id: 'hidden', kind: 'event', hidden: true },
    { _id: 'other', kind: 'announcements', available: true },
  ]);
  expect(shown.map(({ _id }) => _id)).toEqual(['soon', 'link']);
});

test.each([
  ['tile', 'small', 'icon'],
  ['tile', 'medium', 'iconMd'],
  ['tile', 'large', 'iconLg'],
  ['event', 'small', undefined],
  ['event', 'medium', 'icon'],
  ['event', 'large', 'banner'],
])('a %s of size %s shows its %s', (kind, size, picture) => {
  const pictures = { icon: 'icon', iconMd: 'iconMd', iconLg: 'iconLg', banner: 'banner' };
  expect(pictureOf({ kind, size, ...pictures })).toBe(picture);
});
