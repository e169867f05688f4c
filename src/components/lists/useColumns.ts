import { LIST_LAYOUT } from '../../app/constants';
import { cardGrid } from '../cards/cardGrid';
import { useTheme } from '../theme/ThemeProvider';

/** How many cards stand in a row of a list; 0 where it has rows. */
export function useColumns(layout: string | null | undefined): number {
  const { width } = useTheme().dimensions;
  return layout === LIST_LAYOUT.GRID ? cardGrid(width).columns : 0;
}
