/*
 * Draws a white bar with an optional underlined heading at the left and whatever the caller passes
 * at the right. The theme's contrast colour marks the heading, and the room's layout decides
 * whether the bar needs a line above it.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { MediumText } from '../../components/text/texts';
import { getReadableColor } from '../../components/theme/colors';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { textStyles } from '../../components/theme/textStyles';
import { useTheme } from '../../components/theme/ThemeProvider';
import { useIsSideBySide } from './RoomLayout';

type PanelBarProps = {
  /** Looks like the only tab of a tab bar. */
  title?: string;
  /** Stands at its right end, such as a `ContentSwitch`. */
  children?: ReactNode;
};

/** Above the panel of a room that has a single one. */
export function PanelBar({ title, children }: PanelBarProps) {
  const { contrast } = useTheme().colors;
  // When the panel is not beside the video it lies below it, and the bar then gets a top border
  // too.
  const isSideBySide = useIsSideBySide();
  const color = getReadableColor(contrast, Palette.WHITE);
  // Without a title an empty view takes its place: `space-between` puts a single child at the
  // left, so the children would otherwise leave the right end.
  return (
    <View style={[styles.bar, !isSideBySide && styles.below]}>
      {title ? (
        <View role="heading" aria-level={2} style={[styles.title, { borderBottomColor: contrast }]}>
          <MediumText text={title} style={[textStyles.mediumTextBold, { color }]} />
        </View>
      ) : (
        <View />
      )}
      {children}
    </View>
  );
}

/**
 * The title is as high as the bar, which brings its 2 pixel underline down to the bar's lower
 * edge, like that of a chosen tab.
 */
const styles = StyleSheet.create({
  bar: {
    height: 56,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: spacing.l,
    borderBottomWidth: 1,
    borderColor: Palette.GRAY1,
    backgroundColor: Palette.WHITE,
  },
  below: { borderTopWidth: 1 },
  title: { height: '100%', justifyContent: 'center', borderBottomWidth: 2 },
});
