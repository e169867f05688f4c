/*
 * Turns a file name into a PNG. `draw` splits the name at its hyphens; the first word chooses the
 * painter and decides how the other words are read, as a size, a count or a seed. Painters answer
 * undefined for names they don't know, and that passes through to the caller. `drawPicture` looks
 * in memory first, then asks `keepPicture`, which draws only when it has no stored copy.
 */
import { HALL, type Box } from '../content/floorLayout.ts';
import { floorDrawing } from '../content/places.ts';
import { mix } from '../content/random.ts';
import { blend, Canvas, color, type Color } from './canvas.ts';
import { drawIcon } from './icons.ts';
import { keepPicture } from './keptPictures.ts';
import { write } from './letters.ts';
import { drawChart, drawLogo, drawPortrait, drawShore, INK, WHITE } from './scenes.ts';

const TILES: Record<string, [width: number, height: number]> = {
  small: [480, 298],
  medium: [480, 646],
  large: [984, 630],
};

/** A picture with a title along its lower edge. */
function titled(width: number, height: number, seed: number, title: string): Canvas {
  const canvas = new Canvas(width, height);
  drawShore(canvas, seed, 0.34);
  const lines = title.split('_');
  // The tightest of three limits wins: a tile of 480 by 298 gets 298 / 7, about 42.6, while one of
  // 984 by 630 stops at 58.
  const letter = Math.min(width / 11, height / 7, 58);
  // Counted up from the lower edge, so the last line stays put however many there are. Two lines
  // start 3.95 and 2.2 letter heights above the edge.
  lines.forEach((line, index) => {
    // Wider tiles cut some of the lower edge.
    const top = height - letter * (1.75 * (lines.length - index) + 0.45);
    write(canvas, line, letter * 0.9, top, letter, WHITE);
  });
  return canvas;
}

/** Looks that differ from their neighbours' on the home. */
const LOOKS: Record<string, number> = {
  news: 20,
  topics: 24,
  all_events: 22,
  journal: 23,
  library: 35,
  membership: 21,
  contact: 37,
};

function tile(name: string, size: string): Canvas | undefined {
  // An unknown size becomes a width of 0, which the next line turns into undefined.
  const [width, height] = TILES[size] ?? [0, 0];
  return width && name in LOOKS ? titled(width, height, LOOKS[name], name) : undefined;
}

const PLAN = { width: 1800, height: 1200 };
const WALL = color('#8c9a9c');
const FLOOR = color('#fbfaf6');

/** A box with a wall around it. */
function walled(canvas: Canvas, box: Box, inset: number, wall: number, shade: Color) {
  // The box is given in shares of the canvas. `inset` pulls it in on each side and a negative one
  // pushes it out: the hall's -18 makes it 36 pixels wider and higher.
  const left = box.left * canvas.width + inset;
  const top = box.top * canvas.height + inset;
  const [width, height] = [box.width * canvas.width, box.height * canvas.height];
  const side = (length: number) => length - 2 * inset;
  // The wall is what stays visible of this block once the smaller one is painted over it. Radii of
  // two walls outside and one inside share their centres, so the wall is equally thick round the
  // corners.
  canvas.block(left, top, side(width), side(height), 2 * wall, WALL);
  const inner = (length: number) => side(length) - 2 * wall;
  canvas.block(left + wall, top + wall, inner(width), inner(height), wall, shade);
}

/** A floor as its places are pinned. */
function floor(kind: string, count: number, index: number): Canvas | undefined {
  const drawing = floorDrawing(kind, count, index);
  if (!drawing) return undefined;
  const canvas = new Canvas(PLAN.width, PLAN.height);
  canvas.block(0, 0, PLAN.width, PLAN.height, 0, color('#eef1ee'));
  walled(canvas, HALL, -18, 10, FLOOR);
  drawing.places.forEach(({ box, name }, at) => {
    const shade = blend(color('#d3e6e3'), color('#f3dfc6'), (mix(at, count) % 10) / 10);
    // A place without a name stands further in and has a thinner wall.
    walled(canvas, box, name ? 8 : 14, name ? 6 : 3, shade);
    const [left, top] = [box.left * PLAN.width + 30, box.top * PLAN.height + 30];
    const letter = Math.min(26, (box.width * PLAN.width) / 12);
    write(canvas, name, left, top, letter, INK);
  });
  // Facilities come last, so they lie over any place they overlap.
  for (const box of drawing.facilities) walled(canvas, box, 44, 3, color('#e4e9f2'));
  return canvas;
}

const TITLES: Record<string, string> = {
  'intro-welcome': 'Welcome_ashore',
  'intro-save': 'Save what_you like',
  'intro-meet': 'Meet_the others',
  'slide-watch': 'Join the_tide watch',
  'slide-boat': 'Come_aboard',
  'banner-keynote': 'Keynotes',
  'banner-watch': 'Happening now',
  'banner-stand': 'Visit a stand',
  'strip-stand': 'See it at our stand',
};

/** Width and height of an event's own pictures, by the first word of their name. */
const SIZES: Record<string, [number, number]> = {
  intro: [720, 1280],
  slide: [720, 1280],
  banner: [1200, 300],
  strip: [1200, 150],
  cover: [900, 900],
  sponsor: [1200, 600],
  photo: [1000, 600],
  event: [984, 468],
};

function scene(name: string, seed: number): Canvas | undefined {
  const size = SIZES[name.split('-')[0]];
  if (!size) return undefined;
  // The bytes of the name are mixed with the seed, so the look depends on both. An event's own
  // picture takes its seed as the look unchanged.
  const look = name === 'event' ? seed : mix(seed, ...Buffer.from(name)) % 97;
  // A title takes precedence over the choice between chart and shore below.
  if (TITLES[name]) return titled(...size, look, TITLES[name]);
  const canvas = new Canvas(...size);
  if (name.endsWith('chart') || name === 'photo-marsh') drawChart(canvas, look);
  else drawShore(canvas, look);
  return canvas;
}

/** What a member shows at the entrance. */
function badge(name: string): Canvas {
  const canvas = new Canvas(720, 960);
  drawShore(canvas, 24, 0.34);
  canvas.block(40, 300, 640, 620, 24, WHITE);
  name.split('_').forEach((part, at) => {
    // Long words shrink to fit the card: up to 8 letters are 90 high, 12 letters are 65.
    const letter = Math.min(90, 780 / part.length);
    write(canvas, part, 90, 420 + at * 170, letter, INK);
  });
  return canvas;
}

function square(size: number, draw: (canvas: Canvas, seed: number) => void, seed: number): Canvas {
  const canvas = new Canvas(size, size);
  draw(canvas, seed);
  return canvas;
}

function draw(file: string): Canvas | undefined {
  // Words left out become empty strings, which `Number` reads as 0.
  const [kind, name = '', size = '', floorIndex = ''] = file.replace(/\.png$/, '').split('-');
  switch (kind) {
    case 'tile':
      return tile(name, size);
    case 'floor':
      return floor(name, Number(size), Number(floorIndex));
    case 'portrait':
      return square(240, drawPortrait, Number(name));
    case 'logo':
      return square(240, drawLogo, Number(name));
    case 'badge':
      return name ? badge(name) : undefined;
    case 'menu':
      return drawIcon(name);
    case 'event':
      return size === 'icon' ? square(480, drawShore, Number(name)) : scene('event', Number(name));
    default: {
      // The other names end in their seed: 'banner-keynote-7.png' gives the title 'banner-keynote'
      // and seed 7. The title may hold hyphens itself, since only the last number is split off.
      // Without a match `title` stays undefined.
      const [, title, seed] = /^(.+)-(\d+)\.png$/.exec(file) ?? [];
      return title ? scene(title, Number(seed)) : undefined;
    }
  }
}

/**
 * Names that yield no picture are remembered too, which is why the lookup asks `has` instead of
 * testing the value.
 */
const drawn = new Map<string, Buffer | undefined>();

/** The PNG of that name: its name says all that is on it. Nothing for a name that isn't one. */
export function drawPicture(file: string): Buffer | undefined {
  if (!drawn.has(file))
    drawn.set(
      file,
      keepPicture(file, () => draw(file)?.toPng()),
    );
  return drawn.get(file);
}
