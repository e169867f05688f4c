import { useMemo, useState } from 'react';
import { rowsOf, type ListEntry } from '../../components/lists/listEntries';
import { LongList } from '../../components/lists/LongList';
import { SectionHeader } from '../../components/lists/SectionHeader';
import { ListItem } from '../../components/rows/ListItem';
import { getInitialSessionIndex } from '../sections';
import type { ProgramListProps } from './ProgramList';

type Entry = Extract<ListEntry, { type: 'heading' | 'row' }>;

const keyOf = ({ key }: Entry) => key;
const typeOf = ({ type }: Entry) => type;

/** One list with a heading for each part of the day. */
export function SectionedList(props: ProgramListProps) {
  const { dailyProgramData, isToday, locationVisible, onScroll } = props;
  const entries = useMemo(
    () =>
      dailyProgramData
        .filter(({ data }) => data.length)
        .flatMap(({ id, name, data }): Entry[] => [
          { type: 'heading', key: `heading ${id}`, title: name ?? '' },
          ...(rowsOf(data, 0, `${id} `) as Entry[]),
        ]),
    [dailyProgramData],
  );
  const [initialIndex] = useState(() =>
    isToday
      ? getInitialSessionIndex(entries.map((entry) => (entry.type === 'row' ? entry.item : {})))
      : 0,
  );
  return (
    <LongList
      entries={entries}
      keyOf={keyOf}
      typeOf={typeOf}
      initialIndex={initialIndex}
      onScroll={onScroll}
      renderEntry={(entry) =>
        entry.type === 'heading' ? (
          <SectionHeader title={entry.title} />
        ) : (
          <ListItem
            item={entry.item}
            dailyProgram
            hideStart={entry.hideStart}
            locationVisible={locationVisible}
          />
        )
      }
    />
  );
}
