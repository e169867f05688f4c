import { StyleSheet } from 'react-native';
import { spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';
import { atStart } from '../theme/textStyles';

/** Every row reaches from edge to edge and brings the screen's margin itself. */
export const rowStyles = StyleSheet.create({
  row: { flexDirection: 'row' },
  /** A row that is a single button. */
  whole: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.l,
    minHeight: 56,
    paddingVertical: spacing.s,
    paddingHorizontal: spacing.l,
  },
  /** The part that opens the object; a save button stands beside it. */
  main: {
    flex: 1,
    minWidth: 0,
    flexDirection: 'row',
    gap: spacing.m,
    minHeight: 56,
    paddingVertical: spacing.m,
    paddingLeft: spacing.l,
  },
  lastPart: { paddingRight: spacing.l },
  texts: { flex: 1, minWidth: 0, justifyContent: 'center' },
  secondLine: { ...atStart, lineHeight: 20, marginTop: 2, color: Palette.BLACK_54 },
  /** As high as the row, so that a thumb cannot miss it; its icon stands beside the title. */
  save: {
    alignItems: 'flex-start',
    justifyContent: 'center',
    minWidth: TOUCH_TARGET,
    paddingTop: spacing.m,
    paddingLeft: spacing.m,
    paddingRight: spacing.l,
  },
  saveBesidePicture: { paddingTop: spacing.m + spacing.s },
});

/** Rows touch each other: a wider reach would be the next row's button. */
export const NO_SLOP = { top: 0, bottom: 0, left: 0, right: 0 };
