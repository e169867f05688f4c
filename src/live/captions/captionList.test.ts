/*
 * Checks how live captions and the backlog are merged into one ordered map. The results are
 * compared as a line of text in which the exclamation mark tells the source: a live caption has a
 * German text such as 'one!', while one from the backlog has only the plain 'one'.
 */
import { textOf, withBacklog, withCaption, type Captions } from './captionList';

const said = (id: number | string, en: string, complete = true) => ({
  ...{ id, objectId: 'session', participantId: 1, translations: { en, de: `${en}!` } },
  complete,
});
const listOf = (...captions: ReturnType<typeof said>[]) =>
  captions.reduce<Captions>(withCaption, new Map());
const backlogOf = (texts: Record<number, string>) =>
  Object.entries(texts).map(([id, text]) => ({ id: Number(id), text, UserId: 1 }));
const shown = (captions: Captions) =>
  [...captions.values()].map((caption) => textOf(caption, ['fr', 'de', 'en'])).join(' ');

/**
 * One id is text and the other a number, since both occur in messages; either must match the
 * backlog's numeric ids.
 */
const one = said('1', 'one');
const two = said(2, 'two');

// After the name come the captions held now, how many were held when the backlog was asked for,
// the backlog and the expected line. In the second row that count is 0, so 'two' is newer than the
// backlog and 'one' goes above it.
test.each([
  ['all of it at first', listOf(), 0, { 1: 'one', 2: 'two' }, 'one two'],
  ['above what came since', listOf(two), 0, { 1: 'one' }, 'one two!'],
  ['in its place', listOf(one, said('4', 'four')), 2, { 1: '', 2: 'two', 4: '' }, 'one! two four!'],
  [
    'below what the backlog lacks',
    listOf(one, two),
    2,
    { 1: 'one', 3: 'three' },
    'one! two! three',
  ],
  ['after a silent clearing', listOf(one), 1, { 7: 'seven' }, 'one! seven'],
  ['before what came since', listOf(one, said('3', 'three')), 1, { 2: 'two' }, 'one! two three!'],
  ['the end of a sentence', listOf(said('1', 'on', false)), 1, { 1: 'one' }, 'one'],
  ['no more than was read', listOf(said('1', 'one', false)), 1, { 1: 'one' }, 'one!'],
])('the backlog adds %s', (_, captions, heldCount, backlog, expected) => {
  expect(shown(withBacklog(captions, heldCount, backlogOf(backlog)))).toBe(expected);
});

// The third message has the id of the first, so it replaces the text in the first place and is not
// added at the end.
test('a caption that grows keeps its place', () => {
  expect(shown(listOf(said(1, 'on', false), two, one))).toBe('one! two!');
});
