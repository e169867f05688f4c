import { memo, useMemo } from 'react';
import { useSelector } from 'react-redux';
import type { Day } from '../../app/dates/eventClock';
import { getCurrentEvent } from '../../app/selectors';
import type { ContentItem } from '../../components/rows/contentItem';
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
  const { hasStudioReleases } = useSelector(getCurrentEvent);
  const items = useMemo(
    (): readonly ContentItem[] =>
      // A time frame is no session; a timeslot that holds others is one.
      hasStudioReleases ? dailyProgramData.flatMap(({ data }) => data) : dailyProgramData,
    [dailyProgramData, hasStudioReleases],
  );
  return <SessionList {...props} items={items} />;
}
