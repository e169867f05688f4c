import { useMemo, useState } from 'react';
import { useSelector } from 'react-redux';

import { getCurrentEvent } from '../../app/selectors';
import { GeneralList } from '../../components/lists/GeneralList';
import type { ContentItem } from '../../components/rows/contentItem';
import { useContent } from '../../components/rows/useContent';
import { DateTabView } from '../../components/tabs/DateTabView';
import { showsPlace } from '../../content/queries/places';
import type { EventDatabase, Timeslot } from '../../content/schemas';
import {
  getInitialSelectedDate,
  getInitialSelectedDateStudio,
} from '../../components/tabs/initialDay';
import type { DayGroup } from '../dayGroups';
import { NothingHere } from './NothingHere';

type DayListsProps = { days: DayGroup<ContentItem>[]; emptyText?: string };

const findVisibility = (database: EventDatabase, item: ContentItem) =>
  showsPlace(database, item as Timeslot);

/** Decided by the first session with a place: a day may begin with a meeting or a talk. */
function useRowProps(days: DayListsProps['days']) {
  const first = days.flatMap(({ data }) => data).find(({ place }) => place);
  const visible = useContent(findVisibility, first, false);
  return useMemo(
    () => ({ dailyProgram: true, locationVisibility: { visible, calculatedOnce: true } }),
    [visible],
  );
}

/** What a member has planned or seen, one day at a time; it opens on today. */
export function DayLists({ days, emptyText }: DayListsProps) {
  const { hasStudioReleases } = useSelector(getCurrentEvent);
  const [chosen, setChosen] = useState<string>();
  const rowProps = useRowProps(days);
  if (!days.length) return <NothingHere text={emptyText} />;
  const dates = days.map(({ day }) => day);
  const first = hasStudioReleases
    ? getInitialSelectedDateStudio(dates)
    : getInitialSelectedDate(dates.map((start) => ({ start })));
  // Its last entry may have gone.
  const shown = days.find(({ day }) => day === chosen) ?? days.find(({ day }) => day === first);
  return (
    <>
      <DateTabView dates={dates} selectedDate={shown?.day} onDateSelected={setChosen} />
      <GeneralList key={shown?.day} items={shown?.data ?? []} listItemProps={rowProps} />
    </>
  );
}
