/*
 * Draws the band that heads a collapsible group: the title in capitals and a chevron that points
 * up while the group is open. It keeps no state of its own. A press calls onPress, and the look
 * changes once the parent passes another isOpen, which also tells screen readers whether the group
 * is expanded.
 */
import { StyleSheet } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { MediumText } from '../text/texts';
import { spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';
import { FONT_FAMILY_CABIN_BOLD } from '../theme/textStyles';

type GroupTitleProps = { title: string; isOpen: boolean; onPress: () => void };

/** Opens and closes a group of rows. */
export function GroupTitle({ title, isOpen, onPress }: GroupTitleProps) {
  return (
    <Touchable onPress={onPress} aria-expanded={isOpen} style={styles.band}>
      <MediumText text={title.toUpperCase()} style={styles.title} />
      <Icon type="material-community" name={isOpen ? 'chevron-up' : 'chevron-down'} />
    </Touchable>
  );
}

/**
 * The title takes the width that the icon leaves, and minWidth 0 lets a long one shrink instead of
 * pushing the icon out.
 */
const styles = StyleSheet.create({
  band: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: TOUCH_TARGET,
    paddingHorizontal: spacing.l,
    backgroundColor: Palette.LIGHTGRAY1,
    // Closed groups lie on each other.
    borderBottomWidth: 1,
    borderBottomColor: Palette.WHITE,
  },
  title: {
    flex: 1,
    minWidth: 0,
    fontFamily: FONT_FAMILY_CABIN_BOLD,
    fontSize: 14,
    letterSpacing: 0.5,
    color: Palette.BLACK_60,
  },
});
