/*
 * Shows tags as small upper-case labels on a strip that scrolls sideways.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { SmallText } from '../text/texts';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';

/**
 * The ids serve as keys, so they must differ within one strip.
 */
type TagsProps = { items: readonly { id: number | string; name: string }[] };

/** On one line, however many. */
export function Tags({ items }: TagsProps) {
  // The upper case comes from `toUpperCase`, which knows no locale: a Turkish `i` becomes `I`
  // without its dot. It also needs a real string, as a null name would throw.
  return (
    <ScrollView
      horizontal
      // So that the arrow keys scroll it.
      tabIndex={0}
      showsHorizontalScrollIndicator={false}
      contentContainerStyle={styles.line}
    >
      {items.map(({ id, name }) => (
        <View key={id} style={styles.tag}>
          <SmallText text={name.toUpperCase()} style={styles.text} />
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  line: { gap: spacing.s },
  tag: {
    paddingHorizontal: spacing.s,
    paddingVertical: 2,
    borderRadius: 2,
    backgroundColor: Palette.GRAY3,
  },
  text: { fontWeight: '600', color: Palette.WHITE },
});
