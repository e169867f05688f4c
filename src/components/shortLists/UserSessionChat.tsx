/*
 * Draws the messages of a session one below the other, each with a grey disc, a name, a date and
 * the text. It returns a bare array of rows, so the parent has to lay them out and scroll them.
 */
import { StyleSheet, View } from 'react-native';
import { LargeText, SmallText } from '../text/texts';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';

/**
 * The date is shown as it comes, so the caller has to format it.
 */
type SessionMessage = { name: string; date: string; message: string };

/** What was written in a session. */
export function UserSessionChat({ items }: { items: readonly SessionMessage[] }) {
  // Messages carry no id, so the position is the key: one added at the end leaves the other keys
  // alone, one put in front shifts them all.
  return items.map(({ name, date, message }, index) => (
    <View key={index} style={styles.row}>
      <View style={styles.picture} />
      <View style={styles.texts}>
        <View style={styles.line}>
          <LargeText text={name} numberOfLines={1} style={styles.name} />
          <SmallText text={date} style={styles.date} />
        </View>
        <SmallText text={message} />
      </View>
    </View>
  ));
}

/**
 * A long name is the part that shrinks, so the date beside it keeps its width.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: spacing.m,
    paddingHorizontal: spacing.l,
    paddingVertical: spacing.s,
  },
  picture: { width: 40, height: 40, borderRadius: 20, backgroundColor: Palette.LIGHTGRAY3 },
  texts: { flex: 1, minWidth: 0 },
  line: { flexDirection: 'row', alignItems: 'baseline', gap: spacing.s },
  name: { flexShrink: 1 },
  date: { color: Palette.GRAY },
});
