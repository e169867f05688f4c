/*
 * Fills its parent with a centred icon, an optional title and a fixed English sentence that does
 * not pass through `translate`. It keeps no state and offers no action. A missing or empty title
 * draws no text, so no gap is left for it.
 */
import { StyleSheet, View } from 'react-native';

import { MediumText, XLargeText } from '../text/texts';
import { Icon } from '../icons/Icon';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';

/** In place of a screen, page or tab that the app does not have yet. */
export function NotAvailableYet({ title }: { title?: string }) {
  return (
    <View style={styles.page}>
      <Icon name="compass-outline" type="material-community" size={64} color={Palette.BLACK_22} />
      {!!title && <XLargeText text={title} style={styles.text} />}
      <MediumText text="This page is not available yet." style={styles.text} />
    </View>
  );
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.m,
    padding: spacing.xl,
    backgroundColor: Palette.WHITE,
  },
  text: { textAlign: 'center' },
});
