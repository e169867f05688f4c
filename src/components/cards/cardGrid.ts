import { GRID_WIDTH, spacing } from '../theme/layout';

const NARROWEST_CARD = 205;

/** How many small cards stand side by side in a window, and how wide they are. A large one takes two places. */
export function cardGrid(windowWidth: number) {
  const width = Math.min(windowWidth, GRID_WIDTH) - spacing.l;
  const columns = Math.max(2, Math.floor(width / (NARROWEST_CARD + spacing.l)));
  const small = width / columns - spacing.l;
  return { columns, small, large: 2 * small + spacing.l };
}
