/*
 * Lists tracks in a `LongList`, each row a thin coloured bar with the name beside it.
 */
import { StyleSheet, View } from 'react-native';
import { LongList } from '../lists/LongList';
import { LargeText } from '../text/texts';
import { spacing, TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';

/**
 * A null, missing or empty colour gives a grey bar.
 */
type Track = { id: number | string; name: string; color?: string | null };

/**
 * Numbers become strings here, so the ids 7 and '7' would give the same key.
 */
const keyOf = ({ id }: Track) => String(id);
/**
 * The rows share one layout, so one type serves the whole list.
 */
const typeOf = () => 'track';

/** The tracks of a programme, each beside its colour. */
export function Tracks({ items }: { items: readonly Track[] }) {
  return (
    <LongList
      entries={items}
      keyOf={keyOf}
      typeOf={typeOf}
      renderEntry={({ name, color }) => (
        <View style={styles.row}>
          <View style={[styles.bar, { backgroundColor: color || Palette.GRAY1 }]} />
          <LargeText text={name} style={styles.name} />
        </View>
      )}
    />
  );
}

/**
 * The bar has no height of its own: the row stretches it to its full height, while the name
 * centres itself.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    gap: spacing.l,
    minHeight: TOUCH_TARGET,
    marginBottom: spacing.xs,
    paddingHorizontal: spacing.l,
  },
  bar: { width: 4 },
  name: { flex: 1, minWidth: 0, alignSelf: 'center' },
});
