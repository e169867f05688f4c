import { getTextScale } from '../../platform/screen/textSize';
import { useTheme } from './ThemeProvider';

/** Points at the usual text size. */
const TIGHT = 240;

/**
 * Whether large texts leave too little room for what stands beside each other otherwise: a long word
 * would be cut in two.
 */
export const useIsTight = (): boolean => useTheme().dimensions.width / getTextScale() < TIGHT;
