import { memo, useMemo } from 'react';
import type { Day } from '../../app/dates/eventClock';
import type { ScrollHandler } from '../grid/gridScrollerTypes';
import type { ProgrammeSection } from '../sections';
import { SectionedList } from './SectionedList';
import { SessionList } from './SessionList';
import { TimeframeTabs } from './TimeframeTabs';

export type ProgramListProps = {
  dailyProgramData: readonly ProgrammeSection[];
  /** "yes": one list with a heading for each section. */
  groupedByTimeframe?: string | null;
  /** One list without headings; wins over `groupedByTimeframe`. */
  skipTimeframes?: boolean | null;
  initialSelectedTimeframeIndex?: number;
  onChangeTimeframe?: (index: number) => void;
  /** Today's lists open at the sessions that are on. */
  day: Day;
  locationVisible?: boolean;
  onScroll?: ScrollHandler;
};

/** A day as a list: in tabs, unless the page asks for a single one. */
export const ProgramList = memo(function ProgramList(props: ProgramListProps) {
  if (props.skipTimeframes) return <FlatList {...props} />;
  return props.groupedByTimeframe === 'yes' ? (
    <SectionedList {...props} />
  ) : (
    <TimeframeTabs {...props} />
  );
});

function FlatList({ dailyProgramData, ...props }: ProgramListProps) {
  const items = useMemo(() => dailyProgramData.flatMap(({ data }) => data), [dailyProgramData]);
  return <SessionList {...props} items={items} />;
}
