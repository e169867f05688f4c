import type { Day } from '../../app/dates/eventClock';
import { GeneralList } from '../../components/lists/GeneralList';
import type { ContentItem } from '../../components/rows/contentItem';
import { useTheme } from '../../components/theme/ThemeProvider';
import type { ScrollHandler } from '../grid/gridScrollerTypes';
import { useInitialIndex } from './useInitialIndex';

type SessionListProps = {
  items: readonly ContentItem[];
  /** Today opens at the sessions that are on. */
  day: Day;
  locationVisible?: boolean;
  onScroll?: ScrollHandler;
};

/** Rows that fill the room between the bars; few are lower. */
const BARS = 220;
const ROW = 90;

/** Sessions below each other, in the order of their starts. */
export function SessionList({ items, day, locationVisible, onScroll }: SessionListProps) {
  const initialIndex = useInitialIndex(items, day);
  const { height } = useTheme().dimensions;
  const locationVisibility = { calculatedOnce: true, visible: !!locationVisible };
  return (
    <GeneralList
      items={items}
      listItemProps={{ day, locationVisibility }}
      initialIndex={initialIndex}
      keepsStart
      initialNumToRender={Math.max(1, Math.ceil((height - BARS) / ROW))}
      onScroll={onScroll}
    />
  );
}
