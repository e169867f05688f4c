/*
 * Adds one kind of landmark to a shore, chosen by the seed. `drawDetail` turns shares of the
 * canvas into a point and a size for the lighthouse and the boats, while reeds and birds spread
 * themselves over the canvas with numbers from `mix`. Sizes follow the shorter side of the canvas,
 * so tall and wide pictures get details of like scale.
 */
import { mix } from '../content/random.ts';
import type { Canvas, Color, Point } from './canvas.ts';

/** A sail with its upright edge at `x`, leaning to the right when `lean` is 1. */
function sail(canvas: Canvas, [x, y]: Point, height: number, lean: 1 | -1, paint: Color) {
  const width = height * 0.55;
  const box: [number, number, number, number] = [x - width, y - height, x + width, y + 1];
  // Coverage is the least distance to the upright edge, the foot and the slanting side. The last
  // narrows with height: a sail 100 high is 55 wide at the foot and 27.5 halfway up. The box spans
  // both sides of `x`, so it serves either lean.
  canvas.paint(box, paint, (px, py) => {
    const out = (px - x) * lean;
    return Math.min(out, y - py, width * (1 - (y - py) / height) - out) + 0.5;
  });
}

function boat(canvas: Canvas, [x, y]: Point, size: number, light: Color, dark: Color) {
  sail(canvas, [x + size * 0.06, y], size, 1, light);
  sail(canvas, [x - size * 0.06, y], size * 0.72, -1, light);
  const hull: Point[] = [
    [x - size * 0.42, y + size * 0.12],
    [x + size * 0.46, y + size * 0.12],
  ];
  canvas.line(hull, size * 0.13, dark);
}

function lighthouse(canvas: Canvas, [x, y]: Point, size: number, light: Color, dark: Color) {
  // The tower starts one size above `y` and is 1.3 sizes high, so 0.3 of it hangs below the point
  // for nearer land to cover.
  canvas.block(x - size * 0.11, y - size, size * 0.22, size * 1.3, size * 0.04, light);
  canvas.block(x - size * 0.11, y - size * 0.62, size * 0.22, size * 0.2, 0, dark);
  canvas.block(x - size * 0.15, y - size * 1.05, size * 0.3, size * 0.06, size * 0.02, dark);
  canvas.block(x - size * 0.08, y - size * 1.22, size * 0.16, size * 0.18, size * 0.06, dark);
}

function reeds(canvas: Canvas, seed: number, size: number, dark: Color) {
  for (let blade = 0; blade < 26; blade++) {
    const number = mix(seed, blade, 91);
    const x = canvas.width * (0.5 + (number % 500) / 1000);
    const height = size * (0.9 + ((number >>> 10) % 100) / 90);
    // From 5% of the height to the left up to almost 20% to the right, so most of the range bends
    // one way.
    const lean = height * (((number >>> 18) % 100) / 400 - 0.05);
    const tip: Point = [x + lean, canvas.height - height];
    canvas.line(
      [[x, canvas.height], [x + lean * 0.3, canvas.height - height * 0.55], tip],
      size * 0.022,
      dark,
    );
    // Blades 0, 4, 8 and so on get a short thick stroke on their tip, which carries on in the
    // direction of the lean.
    if (blade % 4 === 0)
      canvas.line([tip, [tip[0] + lean * 0.12, tip[1] - size * 0.18]], size * 0.06, dark);
  }
}

function birds(canvas: Canvas, seed: number, size: number, dark: Color) {
  for (let bird = 0; bird < 6; bird++) {
    const number = mix(seed, bird, 92);
    const wing = size * (0.022 + (number % 20) / 1000);
    // The shift of at most 0.039 is smaller than the step of 0.075, so the birds keep their order
    // from left to right.
    const x = canvas.width * (0.48 + bird * 0.075 + ((number >>> 8) % 40) / 1000);
    const y = canvas.height * (0.1 + ((number >>> 18) % 180) / 1000);
    canvas.line(
      [
        [x - wing, y - wing * 0.5],
        [x, y],
        [x + wing, y - wing * 0.6],
      ],
      size * 0.007 + 0.5,
      dark,
    );
  }
}

/** What tells one shore from the next: a lighthouse, reeds, boats or birds. */
export function drawDetail(
  canvas: Canvas,
  seed: number,
  horizon: number,
  light: Color,
  dark: Color,
) {
  const size = Math.min(canvas.width, canvas.height);
  const at = (x: number, down: number): Point => [
    canvas.width * x,
    canvas.height * (horizon + down),
  ];
  // The second term moves the choice on by one after every 15 seeds, so the kinds don't simply
  // repeat with each fifth seed. Seed 20 gives (20 + 1) % 5 = 1, a lighthouse; remainders 0 and 4
  // both give birds.
  switch ((seed + Math.floor(seed / 15)) % 5) {
    case 1:
      return lighthouse(canvas, at(0.78, 0.08), size * 0.3, light, dark);
    case 2:
      return reeds(canvas, seed, size * 0.4, dark);
    case 3:
      boat(canvas, at(0.7, 0.14), size * 0.19, light, dark);
      return boat(canvas, at(0.52, 0.09), size * 0.1, light, dark);
    default:
      return birds(canvas, seed, size, dark);
  }
}
