/*
 * Draws a centred title in a bar above the video, and for a closed session adds a translated
 * prefix and a red ground.
 */
import { StyleSheet, View, type ViewProps } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { MediumText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { textStyles } from '../../components/theme/textStyles';

/**
 * `onLayout` is passed to the outer view, so it measures the whole bar with its padding.
 */
type StickTitleProps = { title: string; closed?: boolean; onLayout?: ViewProps['onLayout'] };

/** Names the session above its video. */
export const StickTitle = ({ title, closed = false, onLayout }: StickTitleProps) => (
  <View onLayout={onLayout} style={[styles.bar, closed && styles.closed]}>
    <MediumText
      text={closed ? `${translate('virtualRoomStickTitleClosedPrefix')} \n ${title}` : title}
      numberOfLines={closed ? 4 : 3}
      style={[textStyles.mediumTextSemibold, styles.title]}
    />
  </View>
);

/**
 * The closed title starts on a line of its own after the prefix. It may take 4 lines instead of 3,
 * so a prefix of one line costs the title nothing.
 */
const styles = StyleSheet.create({
  bar: {
    paddingVertical: spacing.m,
    paddingHorizontal: spacing.l,
    borderBottomWidth: 1,
    borderBottomColor: Palette.GRAY1,
    backgroundColor: Palette.WHITE,
  },
  closed: { backgroundColor: Palette.RED_9 },
  title: { textAlign: 'center', lineHeight: 22 },
});
