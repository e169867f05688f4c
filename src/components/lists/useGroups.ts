import { useMemo, useState } from 'react';
import { useSelector } from 'react-redux';
import { LIST_LAYOUT } from '../../app/constants';
import { getDateTimeSettingsSelector } from '../../app/selectors';
import { sortBy } from '../../content/ordering';
import type { Classifier, EventDatabase } from '../../content/schemas';
import { useContent } from '../rows/useContent';
import type { GeneralListProps } from './GeneralList';
import { groupItems, type Group, type Grouping } from './groupItems';
import { rowsOf, type ListEntry } from './listEntries';

const findClassifiers = (database: EventDatabase, type: string) =>
  sortBy(database.objects('Classifier', { type }), 'orderingName', 'name');

const NONE: Classifier[] = [];

/** A group that has changed its size counts as another one, which is closed. */
const keyOf = ({ title, items }: Group) => `group ${title} ${items.length}`;

/** The entries of a grouped list. Those of classifiers are always open, the others when pressed. */
export function useGroups(props: GeneralListProps & { groupBy: Grouping }) {
  const { items, groupBy, groupListByClassifierTypeId: typeId, layout } = props;
  const isGrid = layout === LIST_LAYOUT.GRID;
  const isByClassifier = groupBy === 'classifier';
  const { dayMonthDateFormat: dateFormat = 'D MMM' } = useSelector(getDateTimeSettingsSelector);
  const classifiers = useContent(findClassifiers, isByClassifier ? typeId : null, NONE);
  const [open, setOpen] = useState<readonly string[]>([]);

  const groups = useMemo(
    () => groupItems(items ?? [], groupBy, { dateFormat, classifiers }),
    [items, groupBy, dateFormat, classifiers],
  );
  const entries = useMemo(
    () =>
      groups.flatMap((group): ListEntry[] => {
        const { title } = group;
        const key = keyOf(group);
        const isOpen = isByClassifier || open.includes(key);
        const heading: ListEntry = isByClassifier
          ? { type: 'heading', key, title }
          : { type: 'group', key, title, isOpen };
        return [heading, ...(isOpen ? rowsOf(group.items, isGrid, `${title} `) : [])];
      }),
    [groups, open, isByClassifier, isGrid],
  );
  const toggle = (key: string) =>
    setOpen(open.includes(key) ? open.filter((other) => other !== key) : [...open, key]);
  return { entries, toggle };
}
