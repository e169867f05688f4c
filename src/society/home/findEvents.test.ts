/*
 * Checks which tiles a typed text finds: letter case, accents and a trailing space do not matter
 * for names, while the key of a hidden event must match in case.
 */
import type { SocietyGridEntry } from '../societyState';
import { findEvents } from './findEvents';

const event = (id: string, more: SocietyGridEntry = {}) => ({
  kind: 'event',
  id,
  name: id,
  ...more,
});

/**
 * 'Board' is found by its key alone, and 'Kept' by name because its id is passed as installed. The
 * shop's name holds 'harbour', but it is no event.
 */
const TILES: SocietyGridEntry[] = [
  event('Harbour Days', { subtitle: 'By the Sea' }),
  event('start', { info: '<p>Conference 2024</p>' }),
  event('word', { info: 'A conference' }),
  event('inside', { info: 'Teleconference, then a conference' }),
  event('Days in Östersjön'),
  event('Board', { hidden: true, hiddenKey: 'LowTide' }),
  event('Kept', { hidden: true }),
  { kind: 'tile', name: 'Harbour shop' },
];

test.each([
  ['harbour', ['Harbour Days']],
  ['the SEA', ['Harbour Days']],
  ['ostersjon', ['Days in Östersjön']],
  ['ÖSTER', ['Days in Östersjön']],
  ['con', ['start', 'word']],
  ['LowTide', ['Board']],
  ['lowtide', []],
  ['board', []],
  ['kept', ['Kept']],
  ['harbour ', ['Harbour Days']],
  ['LowTide ', ['Board']],
])('"%s" finds %j', (typed, ids) => {
  expect(findEvents(TILES, typed, ['Kept']).map(({ id }) => id)).toEqual(ids);
});

// No event is installed here, so the key alone makes it available.
test('who knows the key can open the event', () => {
  expect(findEvents(TILES, 'LowTide', [])).toMatchObject([{ hidden: false, available: true }]);
});
