import { useState } from 'react';
import { GeneralList } from '../../components/lists/GeneralList';
import type { ContentItem } from '../../components/rows/contentItem';
import { useTheme } from '../../components/theme/ThemeProvider';
import type { ScrollHandler } from '../grid/gridScrollerTypes';
import { getInitialSessionIndex } from '../sections';

type SessionListProps = {
  items: readonly ContentItem[];
  /** Opens at the sessions that are on. */
  isToday?: boolean;
  locationVisible?: boolean;
  onScroll?: ScrollHandler;
};

/** Rows that fill the room between the bars; few are lower. */
const BARS = 220;
const ROW = 90;

/** Sessions below each other, in the order of their starts. */
export function SessionList({ items, isToday, locationVisible, onScroll }: SessionListProps) {
  const [initialIndex] = useState(() => (isToday ? getInitialSessionIndex(items) : 0));
  const { height } = useTheme().dimensions;
  const locationVisibility = { calculatedOnce: true, visible: !!locationVisible };
  return (
    <GeneralList
      items={items}
      listItemProps={{ dailyProgram: true, locationVisibility }}
      initialIndex={initialIndex}
      initialNumToRender={Math.max(1, Math.ceil((height - BARS) / ROW))}
      onScroll={onScroll}
    />
  );
}
