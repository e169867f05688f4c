import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { translate } from '../../app/texts/TranslationService';
import { VIEW_TYPE } from '../../app/uiState';
import { ImageAssets } from '../../components/images/ImageAssets';
import { GeneralList } from '../../components/lists/GeneralList';
import { useOpenDatabase } from '../../components/rows/useOpenDatabase';
import { sortBy } from '../../platform/objectDatabase/sortBy';
import { DayTable, NoSessions, type ProgrammeDayViewProps } from '../ProgrammeDayView';
import { PROGRAMME_ITEM, type ProgrammeFilters } from '../programmeFilters';
import { filterDay } from './filterDay';

type FilteredDayProps = ProgrammeDayViewProps & { filters: ProgrammeFilters };

/**
 * Another number whenever the user comes back, who may have saved other sessions meanwhile. What is
 * unsaved in the list stays in sight until then: it may have been a slip.
 */
function useVisit(): number {
  const [visit, setVisit] = useState(0);
  const hasLeft = useRef(false);
  useFocusEffect(
    useCallback(() => {
      if (hasLeft.current) setVisit((count) => count + 1);
      return () => {
        hasLeft.current = true;
      };
    }, []),
  );
  return visit;
}

/** What the filters leave of a day: a list by type, or the grid. */
export function FilteredDay({ day, params, viewType, filters, top }: FilteredDayProps) {
  const { date, sections, locationVisible } = day;
  const { showTop } = top;
  useEffect(showTop, [showTop, date, viewType, filters]);
  const visit = useVisit();
  const savedOn = filters.programmeItems === PROGRAMME_ITEM.SAVED && visit;
  // Sessions are also found by the people and talks in them: the day itself came without these.
  const database = useOpenDatabase(true);
  const results = useMemo(
    () => (database ? filterDay(database, sections, filters) : {}),
    // eslint-disable-next-line react-hooks/exhaustive-deps -- other sessions may be saved by then
    [database, sections, filters, savedOn],
  );
  const sessions = useMemo(
    () => sortBy(Object.values(results).flat(), 'start', 'orderingName', 'name'),
    [results],
  );
  if (!database) return null;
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
      keepsStart
      listItemProps={{ day: date, locationVisibility }}
      onScroll={top.onScroll}
    />
  );
}
