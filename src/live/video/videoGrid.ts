/** Fills a row that has fewer tiles than columns. */
export type BlankCell = { key: string; empty: true };

export function getNoOfColumns({ totalItems }: { totalItems: number }): number {
  if (totalItems === 1) return 1;
  return Math.min(5, Math.max(2, Math.ceil(Math.sqrt(totalItems))));
}

/** The tiles, and the blank cells that their last row needs. */
export function formatData<Tile>(tiles: Tile[], columns: number): (Tile | BlankCell)[] {
  const inLastRow = tiles.length % columns;
  const blanks = inLastRow ? columns - inLastRow : 0;
  return [
    ...tiles,
    ...Array.from({ length: blanks }, (_, i) => ({
      key: `blank-${inLastRow + i}`,
      empty: true as const,
    })),
  ];
}
