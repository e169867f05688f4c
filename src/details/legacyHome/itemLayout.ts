type Place = { isLandscape: boolean; isTablet: boolean };

/** How many icons stand in a row, and which part of the window's width each is wide. */
export function itemLayout(count: number, { isLandscape, isTablet }: Place) {
  const perRow = count === 8 || count >= 12 ? 4 : 3;
  const narrow = perRow + (isTablet ? 4 : 2);
  return { perRow, size: 1 / (isLandscape ? 10 : narrow) };
}
