/*
 * Gives the sheets of all platforms the same grip and the same row of title and close button. The
 * close button, a touch target high, sets the height of the row as long as the title is no taller.
 * The native sheet counts on that height when it scrolls text to just below the row.
 */
import { StyleSheet, View } from 'react-native';
import { Icon } from '../../components/icons/Icon';
import { LargeText } from '../../components/text/texts';
import { spacing, TOUCH_TARGET } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { textStyles } from '../../components/theme/textStyles';

/**
 * Stands apart from the header because the native sheet takes it as its handle, while the web
 * sheet draws it itself.
 */
export const Grip = () => <View style={styles.grip} />;

export const SheetHeader = ({ title, onClose }: { title: string; onClose: () => void }) => (
  <View style={styles.row}>
    <LargeText text={title} role="heading" aria-level={2} numberOfLines={1} style={styles.title} />
    <Icon name="close" onPress={onClose} accessibilityLabel="Close" style={styles.close} />
  </View>
);

const styles = StyleSheet.create({
  grip: {
    alignSelf: 'center',
    width: 36,
    height: 4,
    marginTop: spacing.s,
    borderRadius: 2,
    backgroundColor: Palette.BLACK_22,
  },
  row: { flexDirection: 'row', alignItems: 'center', paddingLeft: spacing.l },
  title: { ...textStyles.largeTextSemibold, flex: 1 },
  close: {
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
