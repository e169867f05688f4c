/*
 * Flattens the sections of a day into one list of headings and session rows, and lets LongList
 * draw it from the entry at which it should open. The entries are built once for each list of
 * sections and clock.
 */
import { useMemo } from 'react';
import { useEventClock } from '../../app/dates/getEventClock';
import { rowsOf, type ListEntry } from '../../components/lists/listEntries';
import { LongList } from '../../components/lists/LongList';
import { SectionHeader } from '../../components/lists/SectionHeader';
import { startInFront } from '../../components/lists/startInFront';
import { ListItem } from '../../components/rows/ListItem';
import type { ProgramListProps } from './ProgramList';
import { useInitialIndex } from './useInitialIndex';

/**
 * The cast of what rowsOf returns is not checked at run time: whatever is not a heading is drawn
 * as a ListItem.
 */
type Entry = Extract<ListEntry, { type: 'heading' | 'row' }>;

const keyOf = ({ key }: Entry) => key;
const typeOf = ({ type }: Entry) => type;

/** One list with a heading for each part of the day. */
export function SectionedList(props: ProgramListProps) {
  const { dailyProgramData, day, locationVisible, onScroll } = props;
  const clock = useEventClock();
  // A section without sessions is dropped, so no heading stands alone.
  const entries = useMemo(
    () =>
      dailyProgramData
        .filter(({ data }) => data.length)
        .flatMap(({ id, name, data }): Entry[] => [
          { type: 'heading', key: `heading ${id}`, title: name ?? '' },
          ...(rowsOf(data, clock, { place: `${id} ` }) as Entry[]),
        ]),
    [dailyProgramData, clock],
  );
  // An empty object takes the place of each heading, so that the index counts entries and not
  // sessions: the second session below the first heading is at 2, not at 1.
  const initialIndex = useInitialIndex(
    entries.map((entry) => (entry.type === 'row' ? entry.item : {})),
    day,
  );
  return (
    <LongList
      entries={entries}
      keyOf={keyOf}
      typeOf={typeOf}
      initialIndex={initialIndex}
      frontLabel={startInFront(day)}
      onScroll={onScroll}
      renderEntry={(entry) =>
        entry.type === 'heading' ? (
          <SectionHeader title={entry.title} />
        ) : (
          <ListItem
            item={entry.item}
            day={day}
            hideStart={entry.hideStart}
            locationVisible={locationVisible}
          />
        )
      }
    />
  );
}
