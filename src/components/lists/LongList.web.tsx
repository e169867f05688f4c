import { useEffectEvent, useLayoutEffect, useMemo, useRef } from 'react';
import { ScrollView, View, type ScrollViewProps } from 'react-native';
import { ErrorBoundary } from '../screen/ErrorBoundary';
import { gridColumn, readableColumn } from '../theme/layout';
import { WithFrontLabel, type FrontLabelHandle } from './FrontLabel';
import type { LongListProps } from './longListTypes';
import { useDrawnRows } from './useDrawnRows';

/**
 * Virtualised list: it holds only the rows near the screen. They stand in the flow of the page,
 * between two empty boxes as high as the others: the browser lays them out, and nothing waits for
 * their heights.
 */
export function LongList<Entry>(props: LongListProps<Entry>) {
  const { entries, keyOf, renderEntry, header, footer, frontLabel } = props;
  const keys = useMemo(() => entries.map(keyOf), [entries, keyOf]);
  const { scroller, rows, first, last, before, after, entryInFront } = useDrawnRows(keys, props);
  const label = useRef<FrontLabelHandle>(null);
  const onScroll: ScrollViewProps['onScroll'] = (event) => {
    label.current?.update(entryInFront());
    props.onScroll?.(event);
  };
  const updateLabel = useEffectEvent(() => label.current?.update(entryInFront()));
  useLayoutEffect(() => updateLabel(), [entries]);
  return (
    <WithFrontLabel ref={label} entries={entries} label={frontLabel}>
      <ScrollView
        ref={scroller}
        onScroll={onScroll}
        scrollEventThrottle={16}
        contentContainerStyle={props.isGrid ? gridColumn : readableColumn}
      >
        {header}
        <View ref={rows}>
          <View style={{ height: before }} />
          {entries.slice(first, last).map((entry, index) => (
            <View key={keys[first + index]}>
              <ErrorBoundary instead={null}>{renderEntry(entry)}</ErrorBoundary>
            </View>
          ))}
          <View style={{ height: after }} />
        </View>
        {footer}
      </ScrollView>
    </WithFrontLabel>
  );
}
