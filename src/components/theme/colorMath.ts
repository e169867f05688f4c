import { processColor } from 'react-native';
import { Palette } from './palette';

/** Red, green and blue from 0 to 255, opacity from 0 to 1. */
export type Rgba = [red: number, green: number, blue: number, alpha: number];
type Hsl = [hue: number, saturation: number, lightness: number];

/** Small text needs at least this much contrast to be read (WCAG AA). */
export const READABLE = 4.5;

/** Reads any colour text that a style takes; undefined for anything else. */
export function parseColor(color?: string | null): Rgba | undefined {
  const value = color ? processColor(color) : undefined;
  if (typeof value !== 'number') return undefined;
  return [(value >> 16) & 255, (value >> 8) & 255, value & 255, ((value >>> 24) & 255) / 255];
}

export function darken(color: string, ratio: number): string {
  return withLightness(color, (lightness) => lightness * (1 - ratio));
}

export function lighten(color: string, ratio: number): string {
  return withLightness(color, (lightness) => lightness * (1 + ratio));
}

/** `color` lightened by `ratio`, or by as much more as it takes to read `color` on it. */
export function paleShade(color: string, ratio: number): string {
  const pale = lighten(color, ratio);
  const shades = [0, 0.1, 0.2, 0.3, 0.4, 0.5, 0.6, 0.7, 0.8, 0.9, 1].map((share) =>
    withLightness(pale, (lightness) => lightness + (1 - lightness) * share),
  );
  return shades.find((shade) => contrastRatio(color, shade) >= READABLE) ?? Palette.WHITE;
}

/** Perceived brightness below the middle of the scale. */
export function isDark(color: string): boolean {
  const [red, green, blue] = parseColor(color) ?? [255, 255, 255, 1];
  return (299 * red + 587 * green + 114 * blue) / 1000 < 128;
}

/** Contrast of a text colour (which may be see-through) on a background: 1 to 21. */
export function contrastRatio(text: string, background: string): number {
  const below = parseColor(background) ?? [255, 255, 255, 1];
  const above = parseColor(text) ?? [0, 0, 0, 1];
  const mixed = above.map((part, i) => part * above[3] + below[i]! * (1 - above[3])) as Rgba;
  const [light, dark] = [luminance(mixed), luminance(below)].sort((a, b) => b - a);
  return (light! + 0.05) / (dark! + 0.05);
}

/** So close to the background that nobody sees it there. */
export function isLostOn(background: string, color?: string): boolean {
  const [own, below] = [parseColor(color), parseColor(background)];
  return !own || !below || [0, 1, 2].every((part) => Math.abs(own[part]! - below[part]!) < 16);
}

function luminance([red, green, blue]: Rgba): number {
  const [r, g, b] = [red, green, blue].map((part) => {
    const value = part / 255;
    return value <= 0.04045 ? value / 12.92 : ((value + 0.055) / 1.055) ** 2.4;
  });
  return 0.2126 * r! + 0.7152 * g! + 0.0722 * b!;
}

function withLightness(color: string, change: (lightness: number) => number): string {
  const parsed = parseColor(color);
  if (!parsed) return color;
  const [hue, saturation, lightness] = toHsl(parsed);
  return toHex([hue, saturation, Math.min(1, Math.max(0, change(lightness)))]);
}

function toHsl(color: Rgba): Hsl {
  const [red, green, blue] = color.map((part) => part / 255) as Rgba;
  const max = Math.max(red, green, blue);
  const min = Math.min(red, green, blue);
  const range = max - min;
  const lightness = (max + min) / 2;
  if (!range) return [0, 0, lightness];
  const saturation = range / (1 - Math.abs(2 * lightness - 1));
  if (max === red) return [((green - blue) / range + 6) % 6, saturation, lightness];
  if (max === green) return [(blue - red) / range + 2, saturation, lightness];
  return [(red - green) / range + 4, saturation, lightness];
}

// `hue` counts sixths of the colour wheel.
function toHex([hue, saturation, lightness]: Hsl): string {
  const reach = saturation * Math.min(lightness, 1 - lightness);
  const part = (offset: number) => {
    const place = (offset + hue * 2) % 12;
    const value = lightness - reach * Math.max(-1, Math.min(place - 3, 9 - place, 1));
    return Math.round(value * 255)
      .toString(16)
      .padStart(2, '0');
  };
  return `#${part(0)}${part(8)}${part(4)}`;
}
