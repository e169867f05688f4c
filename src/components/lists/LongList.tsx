import { FlashList } from '@shopify/flash-list';
import { View } from 'react-native';
import { gridColumn, readableColumn } from '../theme/layout';
import type { LongListProps } from './longListTypes';

/** Virtualised list: it draws only what is near the screen. */
export function LongList<Entry>(props: LongListProps<Entry>) {
  const { entries, keyOf, typeOf, renderEntry, header, footer } = props;
  return (
    <FlashList
      data={entries}
      keyExtractor={keyOf}
      getItemType={typeOf}
      renderItem={({ item }) => renderEntry(item)}
      initialScrollIndex={props.initialIndex || undefined}
      ListHeaderComponent={<View>{header}</View>}
      ListFooterComponent={<View>{footer}</View>}
      onScroll={props.onScroll}
      scrollEventThrottle={16}
      onEndReached={props.onEndReached}
      onEndReachedThreshold={props.onEndReachedThreshold}
      contentContainerStyle={props.isGrid ? gridColumn : readableColumn}
      keyboardShouldPersistTaps="handled"
      // The last rows lie behind the keyboard.
      keyboardDismissMode="on-drag"
    />
  );
}
