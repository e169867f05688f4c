/*
 * Draws menu icons as thick ink lines on white. An icon is a list of strokes and a stroke a list
 * of points that `Canvas.line` joins in order; curves are runs of short straight pieces.
 * `drawIcon` looks up the strokes by name and answers undefined for a name without any.
 */
import { Canvas, type Point } from './canvas.ts';
import { INK, WHITE } from './scenes.ts';

/**
 * The points below are pixels on this field and are not scaled, so another size needs other
 * points.
 */
const SIZE = 96;
/**
 * `from` and `to` are shares of a turn. 0 points right and, as y grows downwards, the turn runs
 * clockwise, so 0.5 to 1 is the upper half. The 25 points include both ends, which lets a full
 * circle close.
 */
const circle = (x: number, y: number, radius: number, from = 0, to = 1): Point[] =>
  Array.from({ length: 25 }, (_, step): Point => {
    const angle = (from + ((to - from) * step) / 24) * Math.PI * 2;
    return [x + radius * Math.cos(angle), y + radius * Math.sin(angle)];
  });

/** Line pictures for the rows of menus, on a field of 96 by 96. */
const ICONS: Record<string, Point[][]> = {
  people: [
    circle(48, 32, 14),
    circle(48, 84, 28, 0.5, 1),
    [
      [20, 84],
      [76, 84],
    ],
  ],
  sessions: [
    [
      [18, 26],
      [78, 26],
      [78, 80],
      [18, 80],
      [18, 26],
    ],
    [
      [18, 44],
      [78, 44],
    ],
    [
      [34, 16],
      [34, 30],
    ],
    [
      [62, 16],
      [62, 30],
    ],
  ],
  topics: [circle(48, 32, 15), circle(32, 62, 15), circle(64, 62, 15)],
  stands: [
    [
      [16, 40],
      [26, 18],
      [70, 18],
      [80, 40],
      [16, 40],
    ],
    [
      [24, 40],
      [24, 80],
      [72, 80],
      [72, 40],
    ],
  ],
  map: [
    circle(48, 38, 22, 0.42, 1.08),
    [
      [28.5, 48],
      [48, 84],
      [67.5, 48],
    ],
    circle(48, 38, 6),
  ],
  info: [
    circle(48, 48, 34),
    [
      [48, 46],
      [48, 66],
    ],
    [
      [48, 30],
      [48, 31],
    ],
  ],
  lock: [
    [
      [22, 44],
      [74, 44],
      [74, 82],
      [22, 82],
      [22, 44],
    ],
    circle(48, 34, 16, 0.5, 1),
    [
      [32, 34],
      [32, 44],
    ],
    [
      [64, 34],
      [64, 44],
    ],
  ],
  link: [
    [
      [40, 22],
      [20, 22],
      [20, 78],
      [76, 78],
      [76, 58],
    ],
    [
      [54, 18],
      [80, 18],
      [80, 44],
    ],
    [
      [78, 20],
      [46, 52],
    ],
  ],
  star: [
    Array.from({ length: 11 }, (_, point): Point => {
      // Tenths of a turn, starting at the top. Even points lie 36 from the centre and odd ones 16,
      // which gives five tips; point 10 falls on point 0 and closes the outline.
      const [angle, radius] = [(point / 10) * Math.PI * 2 - Math.PI / 2, point % 2 ? 16 : 36];
      return [48 + radius * Math.cos(angle), 50 + radius * Math.sin(angle)];
    }),
  ],
};

export function drawIcon(name: string): Canvas | undefined {
  if (!ICONS[name]) return undefined;
  const canvas = new Canvas(SIZE, SIZE);
  // A new canvas is black, so the white ground has to come before the strokes.
  canvas.gradient(WHITE, WHITE);
  for (const stroke of ICONS[name]) canvas.line(stroke, 7, INK);
  return canvas;
}
