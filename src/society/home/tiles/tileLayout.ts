import { TILE_KIND, TILE_SIZE } from '../../../app/tiles';
import type { SocietyGridEntry } from '../../societyState';

export const GAP = 16;

/** A window in which tiles are laid out. A square one counts as upright. */
export type TileWindow = { width: number; height: number; isTablet: boolean };

type LayoutKey = keyof NonNullable<SocietyGridEntry['grid']>;
type Position = { row: number; col: number; isWide: boolean };
type Size = { width: number; height: number };

export type TileBox = Size & { tile: SocietyGridEntry; left: number; top: number };
export type TileLayout = { boxes: TileBox[]; height: number; stripHeight: number };

const COLUMNS: Record<LayoutKey, number> = { pp: 2, tp: 3, tl: 4 };

/** A phone on its side is laid out as an upright tablet. */
function layoutKeyOf({ width, height, isTablet }: TileWindow): LayoutKey {
  if (height >= width) return isTablet ? 'tp' : 'pp';
  return isTablet ? 'tl' : 'tp';
}

function sizesOf(unit: number, stripHeight: number): Record<string, Size> {
  const height = unit + stripHeight;
  return {
    // Two small ones with their gap are as high as a medium one.
    [TILE_SIZE.SMALL]: { width: unit, height: (height - GAP) / 2 },
    [TILE_SIZE.MEDIUM]: { width: unit, height },
    [TILE_SIZE.LARGE]: { width: 2 * unit + GAP, height },
  };
}

/** Tiles without a row of their own follow below all others, in the first column. */
function positionsOf(tiles: SocietyGridEntry[], key: LayoutKey): [SocietyGridEntry, Position][] {
  const rows = tiles.map(({ grid }) => grid?.[key]?.row).filter((row) => typeof row === 'number');
  let last = Math.max(0, ...rows);
  const placed = tiles.map((tile): [SocietyGridEntry, Position] => {
    const { row, col = 0, sizeX } = tile.grid?.[key] ?? {};
    const isWide = sizeX === 2 || tile.size === TILE_SIZE.LARGE;
    if (typeof row !== 'number') return [tile, { row: ++last, col: 0, isWide }];
    return [tile, { row, col, isWide }];
  });
  return placed.sort(([, a], [, b]) => a.row - b.row || a.col - b.col);
}

/** Each column stacks by itself; an empty cell to the left of a tile takes that tile's height. */
export function layOutTiles(tiles: SocietyGridEntry[], window: TileWindow): TileLayout {
  const key = layoutKeyOf(window);
  const unit = (window.width - (COLUMNS[key] + 1) * GAP) / COLUMNS[key];
  const stripHeight = window.width * (window.isTablet ? 0.075 : 0.15);
  const sizes = sizesOf(unit, stripHeight);
  const placed = positionsOf(tiles, key);
  const taken = new Set(placed.map(([, { row, col }]) => `${row},${col}`));
  const bottoms: (number | undefined)[] = [];

  const boxes = placed.map(([tile, { row, col, isWide }]): TileBox => {
    const size = sizes[tile.size ?? ''] ?? { width: 0, height: 0 };
    const above = Math.max(bottoms[col] ?? 0, (isWide && bottoms[col + 1]) || 0);
    const bottom = above + GAP + size.height;
    bottoms[col] = bottom;
    if (isWide) bottoms[col + 1] = bottom;
    for (let left = 0; left < col; left++) {
      const end = bottoms[left];
      if (end === undefined || end > above || taken.has(`${row},${left}`)) continue;
      bottoms[left] = end + GAP + size.height;
    }
    return { tile, left: GAP + col * (unit + GAP), top: above + GAP, ...size };
  });
  const lowest = bottoms.reduce<number>((low, end) => Math.max(low, end ?? 0), 0);
  const height = boxes.length ? lowest + GAP : 0;
  return { boxes, height, stripHeight };
}

/** The cards of lists of events, each as wide as two tiles. */
export function cardLayout({ width, isTablet }: Omit<TileWindow, 'height'>) {
  const columns = isTablet ? 2 : 1;
  const unit = (width - (2 * columns + 1) * GAP) / (2 * columns);
  const height = 2 * (unit / 1.56) + GAP;
  return { width: 2 * unit + GAP, height, stripHeight: height * 0.259, columns };
}

/** Events first, then the other tiles, both in the order of the grid. */
export const shownTiles = (tiles: SocietyGridEntry[]): SocietyGridEntry[] => [
  ...tiles.filter(({ kind, hidden }) => kind === TILE_KIND.EVENT && !hidden),
  ...tiles.filter(({ kind, available }) => kind === TILE_KIND.TILE && available),
];

/** Small event tiles have no picture. */
export function pictureOf({ kind, size, ...tile }: SocietyGridEntry): string | undefined {
  const { SMALL, MEDIUM, LARGE } = TILE_SIZE;
  if (kind === TILE_KIND.EVENT) {
    return size === LARGE ? tile.banner : size === MEDIUM ? tile.icon : undefined;
  }
  if (kind !== TILE_KIND.TILE) return undefined;
  const pictures = { [SMALL]: tile.icon, [MEDIUM]: tile.iconMd, [LARGE]: tile.iconLg };
  return pictures[size as keyof typeof pictures];
}
