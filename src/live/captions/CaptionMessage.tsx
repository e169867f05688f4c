/*
 * Draws one caption as a bubble at the left, with the speaker's name in bold above the text where
 * one is given. The component is memoised and takes only two strings and a flag, so a row whose
 * three values are unchanged is not drawn again when the list around it grows.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { MediumText } from '../../components/text/texts';
import { radii, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { textStyles } from '../../components/theme/textStyles';

type CaptionMessageProps = {
  /** Of the speaker, where another one spoke before. */
  name?: string;
  text: string;
  /**
   * Kept apart from `name`, so the space above a new run is there even when the speaker's name is
   * not known.
   */
  startsRun: boolean;
};

export const CaptionMessage = memo(function CaptionMessage(props: CaptionMessageProps) {
  const { name, text, startsRun } = props;
  return (
    <View style={[styles.row, startsRun && styles.firstOfRun]}>
      <View style={styles.bubble}>
        {!!name && <MediumText text={name} style={textStyles.mediumTextBold} />}
        <MediumText text={text} />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { paddingHorizontal: spacing.l, paddingBottom: spacing.xs, alignItems: 'flex-start' },
  firstOfRun: { paddingTop: spacing.m },
  bubble: {
    maxWidth: '90%',
    paddingHorizontal: spacing.m,
    paddingVertical: spacing.s,
    borderRadius: radii.s * 2,
    backgroundColor: Palette.LIGHTGRAY1,
  },
});
