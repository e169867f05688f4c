/*
 * Checks that joining two versions of a note leaves the text of both, and that a version which
 * already holds the other's text stands alone.
 */
import { joinTexts } from './useNoteText';

const PICTURE = '<p>Tides<img src="data:,"></p>';

test.each([
  ['<p>Tides</p>', '<p>Tides and <b>dunes</b></p>', '<p>Tides and <b>dunes</b></p>'],
  ['<p>Tides and dunes</p>', '<p>Tides</p>', '<p>Tides and dunes</p>'],
  ['<p>Tides, salt</p>', '<p>Tides, sand</p>', '<p>Tides, salt</p><p>Tides, sand</p>'],
  ['<p>Tides</p>', PICTURE, PICTURE],
  ['<p>Tides and dunes</p>', PICTURE, `<p>Tides and dunes</p>${PICTURE}`],
  ['', '<p>Tides</p>', '<p>Tides</p>'],
])('%s and %s lose nothing', (own, other, joined) => {
  expect(joinTexts(own, other)).toBe(joined);
});
