/*
 * Paints shapes into an RGB pixel buffer and encodes the result as a PNG. A shape hands `paint` a
 * bounding box and a function that tells how much of a pixel it covers, and `paint` mixes its
 * colour into what is already there, so later calls lie over earlier ones. Gradients and the
 * insides of large blocks skip that mixing and are written straight into the buffer. `toPng` only
 * reads the buffer, with `chunk` framing the parts of the file.
 */
import { crc32, deflateSync } from 'node:zlib';

export type Color = readonly [number, number, number];
export type Point = readonly [number, number];

export const color = (hex: string): Color => {
  // Drops the leading sign and reads the rest as one 24-bit number, so six digits are needed:
  // '#12474d' gives 18, 71 and 77.
  const value = parseInt(hex.slice(1), 16);
  return [value >> 16, (value >> 8) & 255, value & 255];
};

/**
 * A part of 0 gives `from` and 1 gives `to`. The channels are left unrounded, so whoever needs
 * whole numbers rounds them.
 */
export const blend = (from: Color, to: Color, part: number): Color => [
  from[0] + (to[0] - from[0]) * part,
  from[1] + (to[1] - from[1]) * part,
  from[2] + (to[2] - from[2]) * part,
];

/**
 * A PNG chunk is length, type, data and checksum. The length counts the data alone while the
 * checksum covers type and data, so those two are joined first.
 */
function chunk(type: string, data: Buffer): Buffer {
  const body = Buffer.concat([Buffer.from(type, 'latin1'), data]);
  const frame = Buffer.alloc(8);
  frame.writeUInt32BE(data.length, 0);
  frame.writeUInt32BE(crc32(body), 4);
  return Buffer.concat([frame.subarray(0, 4), body, frame.subarray(4)]);
}

const distanceToLine = (x: number, y: number, [ax, ay]: Point, [bx, by]: Point) => {
  const [dx, dy] = [bx - ax, by - ay];
  // Where on the segment the nearest point lies, held to 0 to 1 so that past an end the distance
  // is to that end; this gives lines round caps. A segment without length would divide by zero,
  // and `|| 1` turns it into a dot.
  const along = Math.max(
    0,
    Math.min(1, ((x - ax) * dx + (y - ay) * dy) / (dx * dx + dy * dy || 1)),
  );
  return Math.hypot(x - ax - along * dx, y - ay - along * dy);
};

/** A picture in memory on which smooth-edged shapes are painted one over the other. */
export class Canvas {
  readonly width: number;
  readonly height: number;
  /**
   * Three bytes a pixel, row by row from the top, black at first. The clamped array rounds the
   * fractions that blending yields and holds them to 0 to 255.
   */
  private readonly pixels: Uint8ClampedArray;

  constructor(width: number, height: number) {
    this.width = width;
    this.height = height;
    this.pixels = new Uint8ClampedArray(width * height * 3);
  }

  /** `cover` gives how much of a pixel is painted, from 0 to 1 and beyond either. */
  paint(
    box: [number, number, number, number],
    paint: Color,
    cover: (x: number, y: number) => number,
  ) {
    // Clipping here lets shapes reach past the canvas. Rounding outwards keeps pixels that the box
    // only partly covers.
    const [left, top] = [Math.max(0, Math.floor(box[0])), Math.max(0, Math.floor(box[1]))];
    const [right, bottom] = [
      Math.min(this.width, Math.ceil(box[2])),
      Math.min(this.height, Math.ceil(box[3])),
    ];
    for (let y = top; y < bottom; y++) {
      for (let x = left; x < right; x++) {
        // Coverage is taken at the pixel's centre. More than 1 would overshoot the paint's colour,
        // hence the cap.
        const part = Math.min(1, cover(x + 0.5, y + 0.5));
        if (part <= 0) continue;
        const at = (y * this.width + x) * 3;
        for (let i = 0; i < 3; i++) this.pixels[at + i] += (paint[i] - this.pixels[at + i]) * part;
      }
    }
  }

  gradient(top: Color, bottom: Color) {
    for (let y = 0; y < this.height; y++) {
      const shade = blend(top, bottom, y / (this.height - 1)).map(Math.round);
      for (let x = 0; x < this.width; x++) this.pixels.set(shade, (y * this.width + x) * 3);
    }
  }

  disc([x, y]: Point, radius: number, paint: Color, alpha = 1) {
    const box: [number, number, number, number] = [
      x - radius - 1,
      y - radius - 1,
      x + radius + 1,
      y + radius + 1,
    ];
    // Coverage is 1 half a pixel inside the rim, 0.5 on it and 0 half a pixel outside. `alpha` is
    // applied after the cap, or the inside of the disc would turn opaque.
    this.paint(
      box,
      paint,
      (px, py) => alpha * Math.min(1, radius - Math.hypot(px - x, py - y) + 0.5),
    );
  }

  /** Fills all below a line given as its height at each x. */
  ground(heightAt: (x: number) => number, paint: Color, alpha = 1) {
    // `paint` asks at pixel centres, 0.5, 1.5 and so on, so `x - 0.5` is a whole index into this
    // list. Each height is worked out once a column instead of once a pixel.
    const line = Array.from({ length: this.width }, (_, x) => heightAt(x));
    const top = line.reduce((least, y) => Math.min(least, y), this.height);
    this.paint(
      [0, top - 1, this.width, this.height],
      paint,
      (x, y) => alpha * Math.min(1, y - line[x - 0.5] + 0.5),
    );
  }

  line(points: readonly Point[], width: number, paint: Color) {
    const reach = width / 2 + 1;
    for (let i = 1; i < points.length; i++) {
      const [from, to] = [points[i - 1], points[i]];
      const box: [number, number, number, number] = [
        Math.min(from[0], to[0]) - reach,
        Math.min(from[1], to[1]) - reach,
        Math.max(from[0], to[0]) + reach,
        Math.max(from[1], to[1]) + reach,
      ];
      // Segments are painted one by one, and their round caps overlap to close the corners. Fewer
      // than two points paint nothing.
      this.paint(box, paint, (x, y) => width / 2 - distanceToLine(x, y, from, to) + 0.5);
    }
  }

  /** A rectangle with round corners. */
  block(left: number, top: number, width: number, height: number, radius: number, paint: Color) {
    const [cx, cy] = [left + width / 2, top + height / 2];
    const cover = (x: number, y: number) => {
      // Both are above zero only in a corner, where the distance to the rounding's centre counts;
      // elsewhere the nearer straight side decides. With width 100 and radius 10, a point 5 inside
      // the right side has dx 45 - 50 + 10 = 5 and coverage 10 - 5 + 0.5, which `paint` caps at 1.
      const dx = Math.abs(x - cx) - width / 2 + radius;
      const dy = Math.abs(y - cy) - height / 2 + radius;
      return (
        radius - Math.hypot(Math.max(dx, 0), Math.max(dy, 0)) - Math.min(0, Math.max(dx, dy)) + 0.5
      );
    };
    const [right, bottom] = [left + width, top + height];
    const edge = radius + 1;
    // The cuts are whole pixels, so the four border strips and the filled middle meet without
    // painting a pixel twice. A block from 0 to 100 with radius 10 is filled from 11 to 89; one
    // too small for a middle is painted in one go.
    const [x1, y1] = [Math.ceil(left + edge), Math.ceil(top + edge)];
    const [x2, y2] = [Math.floor(right - edge), Math.floor(bottom - edge)];
    if (x1 >= x2 || y1 >= y2) return this.paint([left, top, right, bottom], paint, cover);
    this.paint([left, top, right, y1], paint, cover);
    this.paint([left, y1, x1, y2], paint, cover);
    this.fill([x1, y1, x2, y2], paint);
    this.paint([x2, y1, right, y2], paint, cover);
    this.paint([left, y2, right, bottom], paint, cover);
  }

  /** Whole pixels without smooth edges: most of a large shape, at once. */
  private fill([x1, y1, x2, y2]: [number, number, number, number], paint: Color) {
    const [left, right] = [Math.max(0, x1), Math.min(this.width, x2)];
    if (left >= right) return;
    const row = Uint8ClampedArray.from({ length: (right - left) * 3 }, (_, i) => paint[i % 3]);
    for (let y = Math.max(0, y1); y < Math.min(this.height, y2); y++)
      this.pixels.set(row, (y * this.width + left) * 3);
  }

  toPng(): Buffer {
    const stride = this.width * 3;
    const rows = Buffer.alloc((stride + 1) * this.height);
    for (let y = 0; y < this.height; y++) {
      const at = y * (stride + 1);
      // filter "up": each byte less the one above it
      rows[at] = 2;
      for (let i = 0; i < stride; i++) {
        const here = y * stride + i;
        // A difference below zero wraps to a byte, 10 - 20 becoming 246, which is the arithmetic
        // modulo 256 that PNG filters use.
        rows[at + 1 + i] = this.pixels[here] - (y > 0 ? this.pixels[here - stride] : 0);
      }
    }
    const header = Buffer.alloc(13);
    header.writeUInt32BE(this.width, 0);
    header.writeUInt32BE(this.height, 4);
    // Eight bits a channel, colour type 2 for plain RGB, the standard compression and filter
    // methods, no interlacing.
    header.set([8, 2, 0, 0, 0], 8);
    const signature = Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]);
    const end = chunk('IEND', Buffer.alloc(0));
    return Buffer.concat([signature, chunk('IHDR', header), chunk('IDAT', deflateSync(rows)), end]);
  }
}
