import { useImperativeHandle, useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { ErrorBoundary } from '../screen/ErrorBoundary';
import { readableColumn } from '../theme/layout';
import { FAR_AWAY, LoadingOlder, NewestButton } from './newestListParts';
import type { NewestListProps } from './newestListTypes';
import { useDrawnRows } from './useDrawnRows';

/**
 * Virtualised list for chats. The browser counts the place in this list from its lower end. So it
 * opens at the newest entry without measuring anything, and older ones that come above move
 * nothing.
 */
export function NewestList<Entry>(props: NewestListProps<Entry>) {
  const { ref, entries, keyOf, renderEntry, isLoadingOlder, onNearOldest } = props;
  const keys = useMemo(() => entries.map(keyOf), [entries, keyOf]);
  const list = useDrawnRows(keys, {
    isFromBelow: true,
    onEndReached: onNearOldest,
    onEndReachedThreshold: 1,
  });
  const { first, last, toStart } = list;
  const [isAway, setIsAway] = useState(false);
  useImperativeHandle(ref, () => ({ toNewest: toStart }));

  const drawn = entries.slice(first, last).map((entry, row) => {
    const index = first + row;
    return (
      <View key={keys[index]}>
        <ErrorBoundary instead={null}>
          {renderEntry(entry, entries[index + 1], entries[index - 1])}
        </ErrorBoundary>
      </View>
    );
  });
  return (
    <View style={styles.box}>
      <ScrollView
        ref={list.scroller}
        onScroll={({ nativeEvent }) => setIsAway(-nativeEvent.contentOffset.y > FAR_AWAY)}
        scrollEventThrottle={16}
        style={styles.fromBelow}
        contentContainerStyle={styles.column}
      >
        {isLoadingOlder && <LoadingOlder />}
        <View ref={list.rows} role="log">
          <View style={{ height: list.after }} />
          {drawn.reverse()}
          <View style={{ height: list.before }} />
        </View>
      </ScrollView>
      {isAway && <NewestButton onPress={toStart} />}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { flex: 1 },
  fromBelow: {
    flexDirection: 'column-reverse',
    // The browser would also hold back who goes on with the newest ones.
    ...({ overflowAnchor: 'none' } as object),
  },
  column: { ...readableColumn, flexShrink: 0 },
});
