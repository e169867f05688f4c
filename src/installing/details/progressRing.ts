export const SIZE = 32;
const THICKNESS = 2;
const RADIUS = (SIZE - THICKNESS) / 2;
const LENGTH = 2 * Math.PI * RADIUS;

/** About the time between two reports: the line moves on instead of jumping. */
export const STEP_TIME = 300;

export const ring = { cx: SIZE / 2, cy: SIZE / 2, r: RADIUS, strokeWidth: THICKNESS, fill: 'none' };

/** The part of the ring that begins at its top, `value` in percent. */
export const partOfRing = (value: number) => ({
  ...ring,
  strokeDasharray: LENGTH,
  strokeDashoffset: LENGTH * (1 - value / 100),
  transform: `rotate(-90 ${SIZE / 2} ${SIZE / 2})`,
});
