import { gridOf } from '../content/places.ts';
import { mix } from '../content/random.ts';
import { blend, Canvas, color } from './canvas.ts';
import { drawIcon } from './icons.ts';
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
  const letter = Math.min(width / 11, height / 7, 58);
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
  const [width, height] = TILES[size] ?? [0, 0];
  return width && name in LOOKS ? titled(width, height, LOOKS[name], name) : undefined;
}

/** A floor with one cell for each place, in the order in which the places are pinned. */
function floor(kind: string, count: number): Canvas {
  const canvas = new Canvas(1500, 1000);
  canvas.gradient(color('#f4f1ea'), color('#f4f1ea'));
  canvas.block(45, 40, 1410, 920, 28, INK);
  canvas.block(53, 48, 1394, 904, 22, color('#fbfaf6'));
  const { columns, rows } = gridOf(count);
  const [width, height] = [1320 / columns, 840 / rows];
  const gap = Math.min(width, height) * (kind === 'rooms' ? 0.06 : 0.16);
  for (let index = 0; index < count; index++) {
    const [left, top] = [90 + (index % columns) * width, 80 + Math.floor(index / columns) * height];
    const shade = blend(color('#cfe3e0'), color('#f0d9bd'), (mix(index, count) % 10) / 10);
    canvas.block(left + gap, top + gap, width - 2 * gap, height - 2 * gap, gap, shade);
  }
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
};

/** Width and height of an event's own pictures, by the first word of their name. */
const SIZES: Record<string, [number, number]> = {
  intro: [720, 1280],
  slide: [720, 1280],
  banner: [1200, 300],
  cover: [900, 900],
  sponsor: [1200, 600],
  photo: [1000, 600],
  event: [984, 468],
};

function scene(name: string, seed: number): Canvas | undefined {
  const size = SIZES[name.split('-')[0]];
  if (!size) return undefined;
  const look = name === 'event' ? seed : mix(seed, ...Buffer.from(name)) % 97;
  if (TITLES[name]) return titled(...size, look, TITLES[name]);
  const canvas = new Canvas(...size);
  if (name.endsWith('chart') || name === 'photo-marsh') drawChart(canvas, look);
  else drawShore(canvas, look);
  return canvas;
}

function square(size: number, draw: (canvas: Canvas, seed: number) => void, seed: number): Canvas {
  const canvas = new Canvas(size, size);
  draw(canvas, seed);
  return canvas;
}

function draw(file: string): Canvas | undefined {
  const [kind, name = '', size = ''] = file.replace(/\.png$/, '').split('-');
  switch (kind) {
    case 'tile':
      return tile(name, size);
    case 'floor':
      return Number(size) > 0 ? floor(name, Math.min(400, Number(size))) : undefined;
    case 'portrait':
      return square(240, drawPortrait, Number(name));
    case 'logo':
      return square(240, drawLogo, Number(name));
    case 'menu':
      return drawIcon(name);
    case 'event':
      return size === 'icon' ? square(480, drawShore, Number(name)) : scene('event', Number(name));
    default: {
      const [, title, seed] = /^(.+)-(\d+)\.png$/.exec(file) ?? [];
      return title ? scene(title, Number(seed)) : undefined;
    }
  }
}

const drawn = new Map<string, Buffer | undefined>();

/** The PNG of that name: its name says all that is on it. Nothing for a name that isn't one. */
export function drawPicture(file: string): Buffer | undefined {
  if (!drawn.has(file)) drawn.set(file, draw(file)?.toPng());
  return drawn.get(file);
}
