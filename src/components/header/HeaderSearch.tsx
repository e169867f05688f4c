/*
 * Draws the field in which a header is searched, along with one way out of it: a text button
 * behind the field on iOS, an arrow in front of it elsewhere. It keeps no state; the text and the
 * cancelling go up to the header that shows it, which takes it away again.
 */
import { Platform, StyleSheet, Text, View } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { SearchBar } from '../inputs/SearchBar';
import { HIT_SLOP } from '../theme/layout';
import { useTheme } from '../theme/ThemeProvider';
import type { HeaderIcon } from './headerOptions';

type HeaderSearchProps = {
  tint: string;
  entry?: HeaderIcon;
  onChange: (text: string) => void;
  onCancel: () => void;
};

/** The search field that takes the place of a header's title. */
export function HeaderSearch({ tint, entry, onChange, onCancel }: HeaderSearchProps) {
  // Sets the row's width outside the browser, so that the field's `flex: 1` has something to fill:
  // a window of 390 gives 390 - 32 = 358.
  const { width } = useTheme().dimensions;
  return (
    <View style={[styles.row, Platform.OS !== 'web' && { width: width - 32 }]}>
      {Platform.OS !== 'ios' && (
        <Icon
          name="arrow-back"
          color={tint}
          onPress={onCancel}
          hitSlopDefault
          accessibilityLabel={entry?.searchCancelText || 'Back'}
        />
      )}
      <SearchBar
        autoFocus
        placeholder={entry?.placeholder}
        onChangeText={onChange}
        containerStyle={styles.field}
      />
      {Platform.OS === 'ios' && (
        <Touchable onPress={onCancel} hitSlop={HIT_SLOP}>
          <Text style={[styles.cancel, { color: tint }]}>{entry?.searchCancelText}</Text>
        </Touchable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    // Begins where the left icons would.
    marginLeft: Platform.OS === 'web' ? 0 : -12,
  },
  field: { flex: 1 },
  cancel: { fontSize: 14 },
});
