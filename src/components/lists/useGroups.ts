/*
 * Turns the items of a list into one flat array of entries, each heading followed by its rows
 * while the group is open, and returns it with the function that opens and closes groups. Items
 * pass through groupItems into groups and from there into entries, both memoised, so a press
 * rebuilds the entries without grouping again. The keys of pressed groups are the only state set
 * here; a caller passes the key of an entry back to toggle.
 */
import { useMemo, useState } from 'react';
import { useSelector } from 'react-redux';
import { useEventClock } from '../../app/dates/getEventClock';
import { getDateTimeSettingsSelector } from '../../app/selectors';
import { sortBy } from '../../platform/objectDatabase/sortBy';
import type { Classifier, EventDatabase } from '../../content/schemas';
import { useContent } from '../rows/useContent';
import type { GeneralListProps } from './GeneralList';
import { groupItems, type Group, type Grouping } from './groupItems';
import { rowsOf, type ListEntry } from './listEntries';
import { useColumns } from './useColumns';

const findClassifiers = (database: EventDatabase, type: string) =>
  sortBy(database.objects('Classifier', { type }), 'orderingName', 'name');

const NONE: Classifier[] = [];

/** A group that has changed its size counts as another one, which nobody has pressed. */
const keyOf = ({ title, items }: Group, opensGroups: boolean) =>
  `${opensGroups ? 'open ' : ''}group ${title} ${items.length}`;

/** The entries of a grouped list. A press opens or closes a group; those of classifiers stay open. */
export function useGroups(props: GeneralListProps & { groupBy: Grouping }) {
  const { items, groupBy, groupListByClassifierTypeId: typeId, layout } = props;
  const { opensGroups = false } = props;
  const columns = useColumns(layout);
  const clock = useEventClock();
  const isByClassifier = groupBy === 'classifier';
  const { dayMonthDateFormat: dateFormat = 'D MMM' } = useSelector(getDateTimeSettingsSelector);
  // For other groupings the id is null; the hook itself still runs, as hooks must on every render.
  const classifiers = useContent(
    findClassifiers,
    isByClassifier ? typeId : null,
    NONE,
    'Classifier',
  );
  // Holds departures from the initial state, not open groups: with opensGroups a key in here means
  // closed.
  const [pressed, setPressed] = useState<readonly string[]>([]);

  const groups = useMemo(
    () => groupItems(items ?? [], groupBy, { clock, dateFormat, classifiers }),
    [items, groupBy, clock, dateFormat, classifiers],
  );
  const entries = useMemo(
    () =>
      groups.flatMap((group): ListEntry[] => {
        const { title } = group;
        const key = keyOf(group, opensGroups);
        // Without opensGroups a pressed key gives true !== false, open; with it an unpressed key
        // gives false !== true, also open, and a pressed one closes.
        const isOpen = isByClassifier || pressed.includes(key) !== opensGroups;
        const heading: ListEntry = isByClassifier
          ? { type: 'heading', key, title }
          : { type: 'group', key, title, isOpen };
        return [
          heading,
          ...(isOpen ? rowsOf(group.items, clock, { columns, place: `${title} ` }) : []),
        ];
      }),
    [groups, pressed, opensGroups, isByClassifier, clock, columns],
  );
  const toggle = (key: string) =>
    setPressed(
      pressed.includes(key) ? pressed.filter((other) => other !== key) : [...pressed, key],
    );
  return { entries, toggle };
}
