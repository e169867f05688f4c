/*
 * Paints scenes that fill a canvas: a shore, a chart, a portrait and a logo. Each covers the
 * ground with a gradient first and then adds shapes from back to front, so the order of the calls
 * decides what hides what. The seed chooses the colours and variations through `mix` and `pick`,
 * and measures are shares of the canvas, which lets one scene serve several sizes.
 */
import { mix, pick } from '../content/random.ts';
import { blend, Canvas, color, type Color, type Point } from './canvas.ts';
import { drawDetail } from './details.ts';

export const WHITE = color('#ffffff');
export const INK = color('#12474d');

/** Sky above, sky below, far land, near land, sun. */
const MOODS = [
  ['#dfece9', '#f6e7d2', '#8fb9b3', '#12474d', '#f3b37a'],
  ['#cfe1ea', '#f4efe4', '#86a9bf', '#1f3a5f', '#f7d9a0'],
  ['#f3e3d3', '#f9f3e8', '#c9ab86', '#4d5b46', '#e58f5f'],
  ['#d8e6da', '#f5f1dc', '#9bb995', '#2f5a4c', '#efc36a'],
  ['#e6dfec', '#f8ebe2', '#a99bbb', '#3a3f66', '#f2a98b'],
].map((mood) => mood.map(color));

const moodOf = (seed: number) => pick(MOODS, seed);

/**
 * Height and length are in pixels, `start` is an angle in radians.
 */
type Swell = { height: number; length: number; start: number };
const swells = (seed: number, layer: number, canvas: Canvas): Swell[] =>
  [1, 2, 3].map((part) => {
    // One number feeds all three fields through different shifts. Dividing by `part` makes the
    // second and third wave both shorter and lower than the first, and `start` reaches 7.28, a
    // little more than a full turn.
    const number = mix(seed, layer, part);
    return {
      height: (Math.min(canvas.width, canvas.height) * (0.04 + (number % 50) / 1100)) / part,
      length: (canvas.width * (0.5 + ((number >>> 8) % 100) / 120)) / part,
      start: (number >>> 16) / 9000,
    };
  });

/** Sea and land in layers, lighter with distance, under a low sun. */
export function drawShore(canvas: Canvas, seed: number, horizon = 0.42) {
  const [top, bottom, far, near, sun] = moodOf(seed);
  canvas.gradient(top, bottom);
  const size = Math.min(canvas.width, canvas.height);
  const x = canvas.width * (0.2 + (mix(seed, 72) % 60) / 100);
  // A wide pale disc at half strength forms the glow, and the smaller sun is painted over it.
  canvas.disc([x, canvas.height * horizon * 0.82], size * 0.2, blend(sun, bottom, 0.6), 0.5);
  canvas.disc([x, canvas.height * horizon * 0.82], size * 0.13, sun, 0.9);
  const layers = 6;
  for (let layer = 0; layer < layers; layer++) {
    // 0 for the farthest layer and 1 for the nearest; it sets both position and colour.
    const part = layer / (layers - 1);
    const waves = swells(seed, layer, canvas);
    // Layers run from the horizon to 95% of the height. The exponent draws the far ones closer
    // together: with a horizon of 0.42, layer 1 lies at about 0.503, where even steps would put it
    // at 0.526.
    const base = canvas.height * (horizon + (0.95 - horizon) * part ** 1.15);
    const heightAt = (at: number) =>
      waves.reduce(
        (y, { height, length, start }) =>
          y + height * Math.sin((at / length) * Math.PI * 2 + start),
        base,
      );
    // Slightly less than full strength lets a trace of the layers behind show through.
    canvas.ground(heightAt, blend(far, near, part), 0.94);
    // it stands between the layers, so that the near ones reach over its foot
    if (layer === 1) drawDetail(canvas, seed, horizon, blend(bottom, WHITE, 0.6), near);
  }
}

/** Lines of equal height, as on a sea chart. */
export function drawChart(canvas: Canvas, seed: number) {
  const [top, bottom, far, near, sun] = moodOf(seed);
  canvas.gradient(blend(top, WHITE, 0.3), blend(bottom, WHITE, 0.2));
  // The shorter side spans 5 units whatever its pixels, so the pattern keeps its scale in pictures
  // of different sizes.
  const scale = 5 / Math.min(canvas.width, canvas.height);
  const phase = (mix(seed, 73) % 628) / 100;
  const height = (x: number, y: number) =>
    Math.sin(x * scale + phase) +
    Math.cos(y * scale * 1.2 - phase) +
    0.6 * Math.sin((x + y) * scale * 0.7);
  const whole: [number, number, number, number] = [0, 0, canvas.width, canvas.height];
  // Only heights above 0 are tinted, the stronger the higher; lower ground keeps the gradient.
  canvas.paint(whole, far, (x, y) => 0.5 * Math.max(0, height(x, y)) * 0.6);
  // How far `level` may be from a whole number before its line fades out. It grows with `scale`
  // just as the slope per pixel does, so the lines are equally wide on small and large canvases.
  const steep = scale * 7;
  canvas.paint(whole, near, (x, y) => {
    // Lines run where this is whole: coverage is 0.55 there and falls to 0 at a distance of
    // `steep`. Beyond that it is negative, which `paint` skips.
    const level = height(x, y) * 3.2;
    return 0.55 * (1 - Math.abs(level - Math.round(level)) / steep);
  });
  canvas.disc(
    [canvas.width * 0.72, canvas.height * 0.36],
    Math.min(canvas.width, canvas.height) * 0.07,
    sun,
  );
}

const SKIN = ['#f0cdb0', '#d9a47a', '#b57b50', '#8a5a3b', '#5f3d2a', '#e8bd9b'].map(color);
const HAIR = ['#2b2320', '#5a3a26', '#8c6239', '#c9a56b', '#9a9a98', '#3a2f3f', '#a5512f'].map(
  color,
);
const CLOTH = ['#0f6f73', '#d98e4a', '#4d6b4f', '#2b5d8a', '#a34a28', '#7a6a9b', '#51636b'].map(
  color,
);

/** A person without a face: head, hair and shoulders in quiet colours. */
export function drawPortrait(canvas: Canvas, seed: number) {
  const n = mix(seed, 74);
  const u = canvas.width / 100;
  const [top, , far] = moodOf(n);
  canvas.gradient(top, blend(far, WHITE, 0.35));
  // Different shifts of one number let skin, hair and clothes vary apart from each other.
  const [skin, hair, cloth] = [pick(SKIN, n), pick(HAIR, n >>> 4), pick(CLOTH, n >>> 8)];
  // 0 leaves the plain head of hair, 1 adds a tuft, and 2 adds long hair as well.
  const long = (n >>> 12) % 3;
  const at = (x: number, y: number): Point => [x * u, y * u];
  // Long hair has to come first, so that shoulders, neck and face cover its middle.
  if (long === 2) canvas.block(27 * u, 26 * u, 46 * u, 50 * u, 21 * u, hair);
  // The centre lies below the picture, so only the top of the disc shows, as shoulders from 72
  // down.
  canvas.disc(at(50, 112), 40 * u, cloth);
  canvas.block(43 * u, 56 * u, 14 * u, 22 * u, 7 * u, blend(skin, INK, 0.12));
  // The face is smaller and sits lower than the hair, which leaves a rim 10 units high above the
  // forehead.
  canvas.disc(at(50, 39), 22 * u, hair);
  canvas.disc(at(50, 46), 19 * u, skin);
  if (long > 0) canvas.disc(at(40 + 20 * ((n >>> 16) % 2), 30), 13 * u, hair);
}

/** A mark on white for a company. */
export function drawLogo(canvas: Canvas, seed: number) {
  const n = mix(seed, 75);
  const u = canvas.width / 100;
  const [main, second] = [pick(CLOTH, n), pick(CLOTH, (n >>> 5) + 3)];
  canvas.gradient(WHITE, WHITE);
  const at = (x: number, y: number): Point => [x * u, y * u];
  // Five marks held as functions, so that only the picked one paints: rings, waves, a ring of
  // leaves, rising bars, or four squares of which one is round.
  const draw: (() => void)[] = [
    () =>
      [36, 25, 14].forEach((radius, i) =>
        canvas.disc(at(50, 50), radius * u, i % 2 ? WHITE : i ? second : main),
      ),
    () =>
      [0, 1, 2].forEach((row) =>
        canvas.line(
          Array.from({ length: 41 }, (_, x) =>
            at(20 + x * 1.5, 35 + row * 15 + 5 * Math.sin(x / 5)),
          ),
          7 * u,
          row === 1 ? second : main,
        ),
      ),
    () =>
      [0, 1, 2, 3, 4, 5].forEach((leaf) =>
        canvas.disc(
          at(50 + 17 * Math.cos((leaf * Math.PI) / 3), 50 + 17 * Math.sin((leaf * Math.PI) / 3)),
          14 * u,
          leaf % 2 ? main : second,
          0.82,
        ),
      ),
    () =>
      [0, 1, 2].forEach((bar) =>
        canvas.block(
          (24 + bar * 19) * u,
          (56 - bar * 14) * u,
          14 * u,
          (22 + bar * 14) * u,
          5 * u,
          bar === 1 ? second : main,
        ),
      ),
    () =>
      [
        [22, 22],
        [52, 22],
        [22, 52],
        [52, 52],
      ].forEach(([x, y], i) =>
        canvas.block(
          x * u,
          y * u,
          26 * u,
          26 * u,
          (i === mix(n) % 4 ? 13 : 5) * u,
          i % 3 ? second : main,
        ),
      ),
  ];
  // Shifted past the lowest bits, so the mark doesn't simply follow the main colour.
  pick(draw, n >>> 10)();
}

/**
 * The colour of the nearest land in `drawShore` for the same seed, to be had without drawing
 * anything.
 */
export const tint = (seed: number): Color => moodOf(seed)[3];
