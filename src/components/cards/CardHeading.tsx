/*
 * Draws the top of a card: an optional start time at the left, and beside it a column with the
 * line above the title, the title and the subtitle. CardHeading leaves out each part that has no
 * value, and CardTitle decides how the title is announced, as plain heading text or as a button
 * inside a heading.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { DateTime, type DateTimeProps } from '../sessions/DateTime';
import { LargeText, MediumText, XLargeText } from '../text/texts';
import { getReadableColor } from '../theme/colors';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';
import { TitleButton } from './CardBody';
import { cardStyles } from './cardStyles';

export type CardHeadingProps = {
  title?: string;
  big?: boolean;
  /** Of the title and the line above it. */
  titleNumberOfLines?: number;
  TitleIcon?: ReactNode;
  preTitle?: string;
  subtitle?: string;
  subtitleNumberOfLines?: number;
  /** Its start stands beside the title. */
  timedItem?: DateTimeProps['item'];
  /**
   * Makes the title a button; without it the title is only text.
   */
  onTitlePress?: () => void;
};

export function CardHeading(props: CardHeadingProps) {
  const { timedItem, title, subtitle, preTitle, titleNumberOfLines = 10 } = props;
  const { colors } = useTheme();
  // `TitleIcon` is not asked about: an icon alone draws no row.
  if (!timedItem && !title && !subtitle && !preTitle) return null;
  return (
    <View style={cardStyles.row}>
      {timedItem && <DateTime item={timedItem} tintColor={getReadableColor(colors.primary)} />}
      <View style={styles.texts}>
        {!!preTitle && (
          <MediumText text={preTitle} numberOfLines={titleNumberOfLines} style={styles.preTitle} />
        )}
        <CardTitle {...props} />
        {!!subtitle && (
          <MediumText text={subtitle} numberOfLines={props.subtitleNumberOfLines ?? 10} />
        )}
      </View>
    </View>
  );
}

/**
 * Gets the props as the caller gave them, without the defaults set in CardHeading, so the 10 lines
 * are set here again. Change both together.
 */
function CardTitle(props: CardHeadingProps) {
  const { title, big, TitleIcon, titleNumberOfLines = 10, onTitlePress } = props;
  if (!title) return null;
  const Text = big ? XLargeText : LargeText;
  return (
    <View style={styles.titleRow}>
      <TitleButton onPress={onTitlePress}>
        <Text
          {...(!onTitlePress && HEADING)}
          text={title}
          numberOfLines={titleNumberOfLines}
          style={[cardStyles.title, big && styles.big]}
        />
      </TitleButton>
      {TitleIcon}
    </View>
  );
}

/**
 * For a title that is not pressed. TitleButton puts its own heading around a pressed one, and with
 * the role on the text as well there would be two, one inside the other.
 */
const HEADING = { role: 'heading', 'aria-level': 2 } as const;

const styles = StyleSheet.create({
  texts: { flex: 1 },
  titleRow: { flexDirection: 'row', justifyContent: 'space-between', gap: spacing.s },
  preTitle: { color: Palette.BLACK_60, fontSize: 13, lineHeight: 20 },
  big: { fontSize: 20 },
});
