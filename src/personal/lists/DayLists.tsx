import { useState } from 'react';
import { useSelector } from 'react-redux';

import { getCurrentEvent } from '../../app/selectors';
import { GeneralList } from '../../components/lists/GeneralList';
import type { ContentItem } from '../../components/rows/contentItem';
import { DateTabView } from '../../components/tabs/DateTabView';
import { getInitialSelectedDate, getInitialSelectedDateStudio } from '../../programme/initialDay';
import type { DayGroup } from '../dayGroups';
import { NothingHere } from './NothingHere';

type DayListsProps = { days: DayGroup<ContentItem>[]; emptyText?: string };

/** What a member has planned or seen, one day at a time; it opens on today. */
export function DayLists({ days, emptyText }: DayListsProps) {
  const { hasStudioReleases } = useSelector(getCurrentEvent);
  const [chosen, setChosen] = useState<string>();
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
      <GeneralList key={shown?.day} items={shown?.data ?? []} listItemProps={ROWS} />
    </>
  );
}

const ROWS = { dailyProgram: true };
