import { useImperativeHandle, useMemo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { readableColumn } from '../theme/layout';
import { LoadingOlder, NewestButton } from './newestListParts';
import type { NewestListProps } from './newestListTypes';
import { useRowsFromNewest } from './useRowsFromNewest';

/**
 * Virtualised list for chats. The browser counts the place in this list from its lower end. So it
 * opens at the newest entry without measuring anything, and older ones that come above move
 * nothing.
 */
export function NewestList<Entry>(props: NewestListProps<Entry>) {
  const { ref, entries, keyOf, renderEntry, isLoadingOlder, onNearOldest } = props;
  const keys = useMemo(() => entries.map(keyOf), [entries, keyOf]);
  const list = useRowsFromNewest(keys, onNearOldest);
  const { first, last, toNewest } = list;
  useImperativeHandle(ref, () => ({ toNewest }));

  const drawn = entries.slice(first, last).map((entry, row) => {
    const index = first + row;
    return (
      <View key={keys[index]}>{renderEntry(entry, entries[index + 1], entries[index - 1])}</View>
    );
  });
  return (
    <View style={styles.box}>
      <ScrollView
        ref={list.scroller}
        onLayout={list.update}
        style={styles.fromBelow}
        contentContainerStyle={styles.column}
      >
        {isLoadingOlder && <LoadingOlder />}
        <View ref={list.rows} role="log">
          <View style={{ height: list.above }} />
          {drawn.reverse()}
          <View style={{ height: list.below }} />
        </View>
      </ScrollView>
      {list.isAway && <NewestButton onPress={toNewest} />}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flex: 1 },
  fromBelow: { flexDirection: 'column-reverse' },
  column: { ...readableColumn, flexShrink: 0 },
});
