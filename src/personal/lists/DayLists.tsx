/*
 * Shows the entries of one day under a row of date tabs. The day shown is the one the member
 * chose, as long as it is still in the list, and otherwise the opening day from getInitialDay.
 * Whether rows show a place is decided once for all days and handed to each row through the list.
 */
import { useMemo, useState } from 'react';
import { useSelector } from 'react-redux';

import type { Day } from '../../app/dates/eventClock';
import { useEventClock } from '../../app/dates/getEventClock';
import { useEachMinute } from '../../app/hooks/useMinute';
import { getDateTimeSettingsSelector } from '../../app/selectors';
import { GeneralList } from '../../components/lists/GeneralList';
import type { ContentItem } from '../../components/rows/contentItem';
import { useContent } from '../../components/rows/useContent';
import { DateTabView } from '../../components/tabs/DateTabView';
import { getInitialDay } from '../../components/tabs/initialDay';
import { showsPlace } from '../../content/queries/places';
import type { DayGroup } from '../dayGroups';
import { NothingHere } from './NothingHere';

type DayListsProps = { days: DayGroup<ContentItem>[]; list: 'programme' | 'checkins' };

/** Decided by the first session with a place: a day may begin with a meeting or a talk. */
function useRowProps(days: DayListsProps['days']) {
  // Without any entry that has a place this is undefined, and useContent is still called, as hooks
  // must run at every render.
  const first = days.flatMap(({ data }) => data).find(({ place }) => place);
  const visible = useContent(showsPlace, first, false, 'Type');
  // Keeps the same object until visible changes.
  return useMemo(() => ({ locationVisibility: { visible, calculatedOnce: true } }), [visible]);
}

/** What a member has planned or seen, one day at a time; it opens on today. */
export function DayLists({ days, list }: DayListsProps) {
  const clock = useEventClock();
  const [chosen, setChosen] = useState<Day>();
  const rowProps = useRowProps(days);
  const { shortDateFormat, dateNumberFormat } = useSelector(getDateTimeSettingsSelector);
  const dates = days.map(({ day }) => day);
  const opening = useEachMinute(() => getInitialDay(dates, clock));
  // Stands below the hooks, since returning before one of them would change their number between
  // renders.
  if (!days.length) return <NothingHere list={list} />;
  // Its last entry may have gone.
  const shown = chosen && dates.includes(chosen) ? chosen : opening;
  const items = days.find(({ day }) => day === shown)?.data;
  // The day is the key of the list, so another day mounts a new list instead of carrying over the
  // state of the last one.
  return (
    <>
      <DateTabView
        dates={dates}
        selectedDate={shown}
        dateFormat={shortDateFormat}
        dateNumberFormat={dateNumberFormat}
        onDateSelected={setChosen}
      />
      <GeneralList
        key={shown}
        keepsStart
        items={items}
        listItemProps={{ ...rowProps, day: shown }}
      />
    </>
  );
}
