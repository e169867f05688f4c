/*
 * Wraps FlashList, gives each row its own error boundary and can keep a label at the upper edge.
 * On scroll and after new entries, the position of the first visible row is measured and passed to
 * the label through its ref. Without a frontLabel the scroll handler of the caller is attached
 * directly.
 */
import { FlashList, type FlashListRef } from '@shopify/flash-list';
import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import { View, type ScrollViewProps } from 'react-native';
import { ErrorBoundary } from '../screen/ErrorBoundary';
import { gridColumn, readableColumn } from '../theme/layout';
import { WithFrontLabel, type EntryInFront, type FrontLabelHandle } from './FrontLabel';
import type { LongListProps } from './longListTypes';

function entryInFront<Entry>(list: FlashListRef<Entry>): EntryInFront | undefined {
  // It has no places before its first layout, and throws.
  if (!list.getLayout(0)) return undefined;
  const index = list.getFirstVisibleIndex();
  const row = list.getLayout(index);
  if (!row) return undefined;
  // Row places do not include what lies above the first row, hence the added offset. A row at 300
  // with an offset of 50, scrolled by 370, has top -20: its first 20 are hidden. With a height of
  // 60 the next row begins at 40.
  const top = row.y + list.getFirstItemOffset() - list.getAbsoluteLastScrollOffset();
  return { index, top, nextTop: top + row.height };
}

/** Virtualised list: it draws only what is near the screen. */
export function LongList<Entry>(props: LongListProps<Entry>) {
  const { entries, keyOf, typeOf, renderEntry, header, footer, frontLabel } = props;
  const flashList = useRef<FlashListRef<Entry>>(null);
  const label = useRef<FrontLabelHandle>(null);
  const updateLabel = () => {
    // Without a label its ref is null, and the optional call then skips the measuring too.
    if (flashList.current) label.current?.update(entryInFront(flashList.current));
  };
  const onScroll: ScrollViewProps['onScroll'] = (event) => {
    updateLabel();
    props.onScroll?.(event);
  };
  // Lets the effect use the values of the latest render without naming them as dependencies.
  const followEntries = useEffectEvent(updateLabel);
  // The label hides itself when entries change, until it is updated for the new ones. A layout
  // effect does that before the screen is painted, and after the label has renewed its handle.
  useLayoutEffect(() => followEntries(), [entries]);
  return (
    <WithFrontLabel ref={label} entries={entries} label={frontLabel}>
      <FlashList
        ref={flashList}
        data={entries}
        keyExtractor={keyOf}
        getItemType={typeOf}
        renderItem={({ item }) => <ErrorBoundary instead={null}>{renderEntry(item)}</ErrorBoundary>}
        initialScrollIndex={props.initialIndex || undefined}
        ListHeaderComponent={<View>{header}</View>}
        ListFooterComponent={<View>{footer}</View>}
        onScroll={frontLabel ? onScroll : props.onScroll}
        scrollEventThrottle={16}
        onEndReached={props.onEndReached}
        onEndReachedThreshold={props.onEndReachedThreshold}
        contentContainerStyle={props.isGrid ? gridColumn : readableColumn}
        keyboardShouldPersistTaps="handled"
        // The last rows lie behind the keyboard.
        keyboardDismissMode="on-drag"
      />
    </WithFrontLabel>
  );
}
