/*
 * Draws an optional heading and an optional text, with a gap between them only when both are
 * there.
 */
import { StyleSheet } from 'react-native';
import { MediumText } from '../text/texts';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { textStyles } from '../theme/textStyles';

/** What an alert or prompt says above its buttons. */
export function PromptText({ title, text }: { title?: string; text?: string }) {
  // The double negation turns an empty string into false, which React skips, so no bare string
  // lands outside a text element.
  return (
    <>
      {!!title && <MediumText role="heading" aria-level={2} text={title} style={styles.title} />}
      {!!text && <MediumText text={text} style={[styles.text, !!title && styles.belowTitle]} />}
    </>
  );
}

const styles = StyleSheet.create({
  title: { ...textStyles.largeTextSemibold, fontSize: 18, lineHeight: 24 },
  text: { lineHeight: 22, color: Palette.BLACK_70 },
  belowTitle: { marginTop: spacing.s },
});
