import type { Size } from './Image';

type Side = number | string | null | undefined;
export type WantedSize = { width?: Side; height?: Side };

// The side distance of texts on both edges of the window.
const MARGINS = 32;

function width(wanted: WantedSize, natural: Size, window: Size) {
  if (wanted.width === 'auto') return (natural.width * Number(wanted.height)) / natural.height;
  return share(wanted.width, window.width - MARGINS);
}

function height(wanted: WantedSize, natural: Size, window: Size) {
  if (wanted.height === 'auto') return (natural.height * Number(wanted.width)) / natural.width;
  return share(wanted.height, window.height);
}

const share = (side: Side, whole: number) =>
  typeof side === 'string' && side.includes('%')
    ? (parseInt(side, 10) / 100) * whole
    : Number(side) || 0;

/** The size at which a picture of a natural size is drawn for what an author wrote in HTML. */
export function scaledSize(wanted: WantedSize, natural: Size, window: Size): Size {
  const ratio = natural.width / natural.height;
  const w = wanted.width ? width(wanted, natural, window) || 0 : 0;
  const h = wanted.height ? height(wanted, natural, window) || 0 : 0;
  if (w && h) return { width: w, height: h };
  if (w) return { width: w, height: w / ratio };
  if (h) return { width: h * ratio, height: h };
  const fitting = Math.min(natural.width, window.width - MARGINS);
  return { width: fitting, height: fitting / ratio };
}
