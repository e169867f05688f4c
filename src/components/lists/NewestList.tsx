/*
 * Turns entries that arrive newest first into a FlashList that runs from oldest to newest and
 * starts at its bottom. Nearing the top asks for older entries through onNearOldest. Scrolling far
 * from the bottom brings up a button that leads back to the newest entry, and a parent can do the
 * same through the ref. Every entry is drawn with its older and its newer neighbour, undefined at
 * the ends.
 */
import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { useImperativeHandle, useMemo, useRef, useState } from 'react';
import { StyleSheet, View, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';

import { ErrorBoundary } from '../screen/ErrorBoundary';
import { readableColumn } from '../theme/layout';
import { FAR_AWAY, LoadingOlder, NewestButton } from './newestListParts';
import type { NewestListProps } from './newestListTypes';

/**
 * Virtualised list for chats: it opens at the newest entry, and stays where the user reads while
 * others come.
 */
export function NewestList<Entry>(props: NewestListProps<Entry>) {
  const { ref, entries, keyOf, typeOf, renderEntry, isLoadingOlder, onNearOldest } = props;
  const list = useRef<FlashListRef<Entry>>(null);
  const [isAway, setIsAway] = useState(false);
  // reverse works in place, so a copy is turned round and the array of the caller stays as it is:
  // [c, b, a] becomes [a, b, c].
  const oldestFirst = useMemo(() => [...entries].reverse(), [entries]);
  // The newest entry is the last one here, so the end of the list is the target.
  const toNewest = () => void list.current?.scrollToEnd({ animated: true });
  useImperativeHandle(ref, () => ({ toNewest }));

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    // This is the distance still hidden below: content of 2000 in a window of 600, scrolled to
    // 1000, leaves 400. Content shorter than the window gives a negative number and no button.
    // React skips the render while the answer stays the same.
    setIsAway(contentSize.height - layoutMeasurement.height - contentOffset.y > FAR_AWAY);
  };
  return (
    <View style={styles.box}>
      <FlashList
        ref={list}
        data={oldestFirst}
        keyExtractor={keyOf}
        getItemType={typeOf}
        renderItem={({ item, index }) => (
          <ErrorBoundary instead={null}>
            {renderEntry(item, oldestFirst[index - 1], oldestFirst[index + 1])}
          </ErrorBoundary>
        )}
        maintainVisibleContentPosition={{
          startRenderingFromBottom: true,
          autoscrollToBottomThreshold: 0.2,
        }}
        onStartReached={onNearOldest}
        onStartReachedThreshold={0.8}
        onScroll={onScroll}
        scrollEventThrottle={64}
        ListHeaderComponent={isLoadingOlder ? LoadingOlder : null}
        contentContainerStyle={readableColumn}
        keyboardShouldPersistTaps="handled"
        keyboardDismissMode="interactive"
      />
      {isAway && <NewestButton onPress={toNewest} />}
    </View>
  );
}

const styles = StyleSheet.create({ box: { flex: 1 } });
