/*
 * Shows the sessions of one day as a list with parts of the day or as a table, or a notice when
 * there are none. The list works on the sections, the table on their sessions in one flat array.
 * Both report their scrolling to the collapsing top, which this view brings back when the date,
 * the view type or the part of the day changes.
 */
import { memo, useEffect, useMemo, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useEventClock } from '../app/dates/getEventClock';
import { translate } from '../app/texts/TranslationService';
import { VIEW_TYPE } from '../app/uiState';
import { ImageAssets } from '../components/images/ImageAssets';
import { EmptyView, type EmptyViewProps } from '../components/screen/EmptyView';
import type { ProgrammeTimeslot } from '../content/queries/programmeQueries';
import type { PageParams } from '../content/schemas';
import type { TopControl } from './CollapsingTop';
import { ProgramTable } from './grid/ProgramTable';
import { ProgramList } from './list/ProgramList';
import { getInitialSelectedTimeframeIndex } from './sections';
import type { ProgrammeDay } from './useProgrammeDay';

export type ProgrammeDayViewProps = {
  day: ProgrammeDay;
  params: PageParams;
  viewType: number;
  top: TopControl;
};

/** The sessions of a day, as the user wants to see them. */
export const ProgrammeDayView = memo(function ProgrammeDayView(props: ProgrammeDayViewProps) {
  const { day, params, viewType, top } = props;
  const { date, sections, locationVisible } = day;
  const clock = useEventClock();
  const { showTop } = top;
  // `showTop` is created once per collapsing top, so this runs on mounting and when the date or
  // the view type changes, not at each render.
  useEffect(showTop, [showTop, date, viewType]);
  // The next day opens at the same part of the day.
  const [timeframe, setTimeframe] = useState(
    () => sections[getInitialSelectedTimeframeIndex(sections, clock)]?.name,
  );
  // Keeps the same array for the table while the sections are the same.
  const sessions = useMemo(() => sections.flatMap(({ data }) => data), [sections]);
  // Has to follow the hooks above, which must run in each render.
  if (!sessions.length) return <NoSessions />;
  if (viewType === VIEW_TYPE.TABLE) return <DayTable {...{ sessions, day, params, top }} />;
  // A new key mounts the list afresh, so that it takes up its initial part again. The part is
  // looked up by name: if the day has none of that name, `findIndex` gives -1 and `Math.max` turns
  // it into 0, the first part.
  return (
    <ProgramList
      // Another clock cuts a day into other parts.
      key={`${date} ${sections.map(({ id }) => id).join()}`}
      day={date}
      dailyProgramData={sections}
      groupedByTimeframe={params.groupedByTimeframe}
      skipTimeframes={params.skipTimeframes}
      initialSelectedTimeframeIndex={Math.max(
        0,
        sections.findIndex(({ name }) => name === timeframe),
      )}
      locationVisible={locationVisible}
      onChangeTimeframe={(index) => {
        setTimeframe(sections[index]?.name);
        showTop();
      }}
      onScroll={top.onScroll}
    />
  );
});

type DayTableProps = Omit<ProgrammeDayViewProps, 'viewType'> & {
  sessions: readonly ProgrammeTimeslot[];
};

/**
 * The sessions come apart from `day`, of which only the date is used, so a caller can show a
 * selection of them.
 */
export const DayTable = ({ sessions, day, params, top }: DayTableProps) => (
  <ProgramTable
    dailyProgramData={sessions}
    date={day.date}
    groupingOption={params.groupingOption}
    groupingValue={params.groupingValue}
    onScroll={top.onScroll}
  />
);

/**
 * `props` may replace the picture and the subtitle; what follows the spread is fixed.
 */
export const NoSessions = (props: Pick<EmptyViewProps, 'imageSource' | 'subtitle'>) => (
  <EmptyView
    imageSource={ImageAssets.happeningNoSessions}
    subtitle={translate('personalNoFavoritesTitle')}
    {...props}
    showTapToRefresh={false}
    style={styles.nothing}
  />
);

const styles = StyleSheet.create({ nothing: { flex: 1, justifyContent: 'center' } });
