/*
 * Writes text as pen strokes. Each letter is looked up as a string, split into strokes, rounded
 * where marked, then scaled and moved into place and drawn with `Canvas.line`. Letters are
 * measured in units of a sixth of their height, and the pen in `write` advances in the same units,
 * so one factor scales shapes and spacing together.
 */
import type { Canvas, Color, Point } from './canvas.ts';

/**
 * Capitals as pen strokes, six units high: "|" parts strokes, "~" rounds a stroke's corners and
 * "o" also closes it.
 */
const LETTERS: Record<string, string> = {
  A: '0,6 2.1,0 4.2,6|.7,4.1 3.5,4.1',
  B: '0,0 0,6|~0,0 3.5,0 3.5,2.9 0,2.9|~0,2.9 4,2.9 4,6 0,6',
  C: '~4.2,1.3 3.6,0 0,0 0,6 3.6,6 4.2,4.7',
  D: '0,0 0,6|~0,0 4.4,0 4.4,6 0,6',
  E: '3.2,0 0,0 0,6 3.2,6|0,2.9 2.8,2.9',
  F: '3.2,0 0,0 0,6|0,2.9 2.7,2.9',
  G: '~4.1,1.2 3.5,0 0,0 0,6 4.3,6 4.3,3.3|2.6,3.3 4.3,3.3',
  H: '0,0 0,6|4,0 4,6|0,2.9 4,2.9',
  I: '0,0 0,6',
  J: '2.6,0 2.6,3.6|~2.6,3.6 2.6,6 0,6 0,4.6',
  K: '0,0 0,6|3.6,0 0,3.7|1.2,2.5 3.8,6',
  L: '0,0 0,6 3,6',
  M: '0,6 0,0 2.5,4 5,0 5,6',
  N: '0,6 0,0 4,6 4,0',
  O: 'o0,0 4.8,0 4.8,6 0,6',
  P: '0,6 0,0|~0,0 3.8,0 3.8,3.3 0,3.3',
  Q: 'o0,0 4.8,0 4.8,6 0,6|3,4.4 4.7,6.3',
  R: '0,6 0,0|~0,0 3.8,0 3.8,3.3 0,3.3|1.8,3.3 3.9,6',
  S: '~3.5,1 3.1,0 0,0 0,2.8 3.7,3.1 3.7,6 .4,6 0,4.9',
  T: '0,0 3.8,0|1.9,0 1.9,6',
  U: '0,0 0,3.5|~0,3.5 0,6 4,6 4,3.5|4,3.5 4,0',
  V: '0,0 2.1,6 4.2,0',
  W: '0,0 1.5,6 3,1 4.5,6 6,0',
  X: '0,0 3.8,6|3.8,0 0,6',
  Y: '0,0 2,3 4,0|2,3 2,6',
  Z: '0,0 3.6,0 0,6 3.6,6',
  ' ': '',
};
/**
 * Units between two letters, added to the width of each.
 */
const GAP = 1.7;
const SPACE = 1.4;

/** Cuts the corners of a stroke three times over, which leaves a smooth curve. */
function round(points: Point[], closed: boolean): Point[] {
  let curve = points;
  for (let pass = 0; pass < 3; pass++) {
    // Each pass swaps an edge for its points at a quarter and three quarters: 0,0 to 4,0 becomes
    // 1,0 and 3,0. An open stroke keeps its two ends, or it would come loose from the strokes it
    // touches.
    const next: Point[] = closed ? [] : [curve[0]];
    const last = closed ? curve.length : curve.length - 1;
    for (let i = 0; i < last; i++) {
      // In a closed stroke the last edge leads back to the first point, hence the remainder.
      const [a, b] = [curve[i], curve[(i + 1) % curve.length]];
      const between = (part: number): Point => [
        a[0] + (b[0] - a[0]) * part,
        a[1] + (b[1] - a[1]) * part,
      ];
      next.push(between(0.25), between(0.75));
    }
    if (!closed) next.push(curve[curve.length - 1]);
    curve = next;
  }
  // `Canvas.line` doesn't close shapes, so the first point is repeated at the end.
  return closed ? [...curve, curve[0]] : curve;
}

function strokesOf(letter: string): Point[][] {
  // An unknown character is treated like a space: it has no strokes, since `filter` drops the
  // empty string that splitting leaves.
  return (LETTERS[letter] ?? '')
    .split('|')
    .filter(Boolean)
    .map((stroke) => {
      const points = stroke
        .replace(/^[~o]/, '')
        .split(' ')
        .map((pair) => pair.split(',').map(Number) as [number, number]);
      return /^[~o]/.test(stroke) ? round(points, stroke[0] === 'o') : points;
    });
}

/**
 * The largest x is the width because letters start at x 0. Without strokes there is no largest, so
 * `SPACE` stands in.
 */
const widthOf = (strokes: Point[][]) =>
  strokes.length ? Math.max(...strokes.flat().map(([x]) => x)) : SPACE;

/** Writes capitals from `left` and `top` on; answers the width in pixels. */
export function write(
  canvas: Canvas,
  text: string,
  left: number,
  top: number,
  height: number,
  paint: Color,
) {
  const unit = height / 6;
  let pen = 0;
  for (const letter of text.toUpperCase()) {
    const strokes = strokesOf(letter);
    for (const stroke of strokes) {
      const points = stroke.map(([x, y]): Point => [left + (pen + x) * unit, top + y * unit]);
      // The pen is 0.82 units thick, so the ink reaches 0.41 units beyond the letter's own bounds.
      canvas.line(points, unit * 0.82, paint);
    }
    pen += widthOf(strokes) + GAP;
  }
  return (pen - GAP) * unit;
}
