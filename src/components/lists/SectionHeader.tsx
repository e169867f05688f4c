/*
 * Draws a title in a white row and, on request, a chevron at its right. The title is announced as
 * a heading of level 2. Nothing here reacts to a press, so a caller that shows the chevron has to
 * wrap the row in something touchable.
 */
import { StyleSheet, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { Icon } from '../icons/Icon';
import { LargeText } from '../text/texts';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { FONT_FAMILY_CABIN_BOLD } from '../theme/textStyles';

type SectionHeaderProps = {
  title: string;
  showDisclosureIndicator?: boolean;
  containerStyle?: StyleProp<ViewStyle>;
  titleStyle?: StyleProp<TextStyle>;
};

/** The one heading of lists and sections. */
export function SectionHeader(props: SectionHeaderProps) {
  // Without a title the whole row goes, along with its margin and chevron.
  if (!props.title) return null;
  return (
    <View style={[styles.row, props.containerStyle]}>
      <LargeText
        role="heading"
        aria-level={2}
        text={props.title}
        style={[styles.title, props.titleStyle]}
      />
      {props.showDisclosureIndicator && (
        <Icon name="chevron-right" size={23} color={Palette.BLACK_89} />
      )}
    </View>
  );
}

/**
 * The styles of the caller come after these and win, as when Group sets marginTop to 0. In the
 * title, minWidth 0 lets long text shrink so that the chevron keeps its place.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: spacing.s,
    paddingVertical: spacing.s,
    paddingHorizontal: spacing.l,
    backgroundColor: Palette.WHITE,
  },
  title: { flex: 1, minWidth: 0, fontFamily: FONT_FAMILY_CABIN_BOLD, color: Palette.BLACK_87 },
});
