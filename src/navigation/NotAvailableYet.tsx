import { StyleSheet, View } from 'react-native';

import { MediumText, XLargeText } from '../components/text/texts';
import { Icon } from '../components/icons/Icon';
import { useNavigationScreenOptions } from '../components/header/useNavigationScreenOptions';
import { spacing } from '../components/theme/layout';
import { Palette } from '../components/theme/palette';

/** In place of a screen or page that the app does not have yet. */
export function NotAvailableYet({ title }: { title?: string }) {
  return (
    <View style={styles.page}>
      <Icon name="compass-outline" type="material-community" size={64} color={Palette.BLACK_22} />
      {!!title && <XLargeText text={title} style={styles.text} />}
      <MediumText text="This page is not available yet." style={styles.text} />
    </View>
  );
}

/** Stands for every route whose screen is not there. */
export function NotAvailableYetScreen() {
  useNavigationScreenOptions({ title: '', useDefaultHeaderLeft: true });
  return <NotAvailableYet />;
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
