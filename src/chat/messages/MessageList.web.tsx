/*
 * Draws a range of the messages and fills the room of the others with two spacers.
 * `useRowsFromNewest` supplies the range, the spacer heights and the scrolling, and hears of
 * layout changes through `update`; the component itself only cuts and places the rows.
 */
import { useImperativeHandle, useMemo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { readableColumn } from '../../components/theme/layout';
import { LoadingOlder, NewestButton } from './listParts';
import type { MessageListProps } from './messageListTypes';
import { keyOf } from './shownMessage';
import { useRowsFromNewest } from './useRowsFromNewest';

/**
 * The browser counts the place in this list from its lower end. So it opens at the newest message
 * without measuring anything, and older ones that come above move nothing.
 */
export function MessageList(props: MessageListProps) {
  const { ref, messages, renderMessage, isLoadingOlder, onNearOldest } = props;
  const keys = useMemo(() => messages.map(keyOf), [messages]);
  const list = useRowsFromNewest(keys, onNearOldest);
  const { first, last, toNewest } = list;
  useImperativeHandle(ref, () => ({ toNewest }));

  // Indexes count from the newest: with `first` at 20, row 3 is message 23, its older neighbour is
  // 24 and its newer one 22. Both are looked up in the whole list, so they are right at the edges
  // of the range too. `drawn` is a new array, so reversing it in place below leaves `messages`
  // untouched.
  const drawn = messages.slice(first, last).map((message, row) => {
    const index = first + row;
    return (
      <View key={keys[index]}>
        {renderMessage(message, messages[index + 1], messages[index - 1])}
      </View>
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

/**
 * `column-reverse` is what anchors the scrolling at the lower end. The rows inside still run
 * downwards, which is why they are reversed to put the oldest on top.
 */
const styles = StyleSheet.create({
  box: { flex: 1 },
  fromBelow: { flexDirection: 'column-reverse' },
  column: { ...readableColumn, flexShrink: 0 },
});
