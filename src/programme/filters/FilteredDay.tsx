import { useEffect, useMemo } from 'react';
import { translate } from '../../app/texts/TranslationService';
import { VIEW_TYPE } from '../../app/uiState';
import { ImageAssets } from '../../components/images/ImageAssets';
import { GeneralList } from '../../components/lists/GeneralList';
import { DatabaseManager } from '../../content/DatabaseManager';
import { sortBy } from '../../content/queries/ordering';
import { DayTable, NoSessions, type ProgrammeDayViewProps } from '../ProgrammeDayView';
import type { ProgrammeFilters } from '../programmeFilters';
import { filterDay } from './filterDay';

type FilteredDayProps = ProgrammeDayViewProps & { filters: ProgrammeFilters };

/** What the filters leave of a day: a list by type, or the grid. */
export function FilteredDay({ day, params, viewType, filters, top }: FilteredDayProps) {
  const { date, sections, locationVisible } = day;
  const { showTop } = top;
  useEffect(showTop, [showTop, date, viewType, filters]);
  const results = useMemo(() => {
    // Open, since the day was read from it.
    const database = DatabaseManager.getOpenInstance();
    return database ? filterDay(database, sections, filters) : {};
  }, [sections, filters]);
  const sessions = useMemo(
    () => sortBy(Object.values(results).flat(), 'start', 'orderingName', 'name'),
    [results],
  );
  if (!sessions.length) {
    return (
      <NoSessions
        imageSource={ImageAssets.searchNoResults}
        subtitle={translate('dailyProgramNoResultsForFilters')}
      />
    );
  }
  if (viewType === VIEW_TYPE.TABLE) return <DayTable {...{ sessions, day, params, top }} />;
  const locationVisibility = { calculatedOnce: true, visible: locationVisible };
  return (
    <GeneralList
      key={date}
      sections={results}
      listItemProps={{ dailyProgram: true, locationVisibility }}
      onScroll={top.onScroll}
    />
  );
}
