/*
 * Centres a message, the general one unless text is given, and marks it as an alert for screen
 * readers. Importing it by this name hides the built-in Error in that module.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { LargeText } from '../text/texts';
import { spacing } from '../theme/layout';

/** Says in the middle of its space that something failed. */
export function Error({ text, style }: { text?: string; style?: ViewStyle }) {
  return (
    <View style={[styles.fill, style]} role="alert">
      <LargeText text={text ?? translate('errorMessage')} style={styles.text} />
    </View>
  );
}

/**
 * The text is centred only in the space that the parent leaves to flex.
 */
const styles = StyleSheet.create({
  fill: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: spacing.xl },
  text: { textAlign: 'center' },
});
