import { useEffect, useMemo, useState } from 'react';

import { LIST_LAYOUT } from '../../app/constants';
import { useTimeout } from '../../app/hooks/useTimeout';
import { useDebouncedText } from '../../components/inputs/useDebouncedText';
import type { EventObject } from '../../content/queries/detailSections';
import { textSearch } from '../../content/queries/textSearch';
import type { PageParams } from '../../content/schemas';
import { getListDataWithFilters, type ListData } from './listData';

const PAGE_SIZE = 15;
const PAGING_SPINNER = 3000;

/** Large cards take several places of the grid: they come first, so that they leave no gaps. */
function placeLargeCards(items: EventObject[]): EventObject[] {
  const isLarge = ({ params }: EventObject) => !!params?.isLargeCard;
  const large = items.filter(isLarge);
  return large.length ? [...large, ...items.filter((item) => !isLarge(item))] : items;
}

const NOTHING: ListData[] = [];
const FIRST_VIEW = { searchText: '', pages: 1, isPaging: false };

/** What a list page shows of its objects. */
export function useListPage(params: Partial<PageParams>) {
  const { filter, layout } = params;
  const [lists, setLists] = useState<ListData[]>();
  const [view, setView] = useState(FIRST_VIEW);
  const { searchText, pages, isPaging } = view;
  // Lists report their end late: a search may have begun since then.
  const change = (changes: Partial<typeof view>) => setView((now) => ({ ...now, ...changes }));
  useTimeout(() => change({ isPaging: false }), isPaging ? PAGING_SPINNER : null);
  // Another search starts again at the first page.
  const typing = useDebouncedText((text) => setView({ ...FIRST_VIEW, searchText: text }));

  useEffect(() => {
    getListDataWithFilters(filter).then(setLists, () => setLists(NOTHING));
    // eslint-disable-next-line react-hooks/exhaustive-deps -- a page is read once in its life
  }, []);

  const all = useMemo(() => {
    const search = searchText ? textSearch(searchText) : undefined;
    const items = (lists ?? NOTHING).flatMap(
      ({ realmData }) => search?.findIn(realmData) ?? realmData,
    );
    return layout === LIST_LAYOUT.GRID ? placeLargeCards(items) : items;
  }, [lists, searchText, layout]);

  const isGrouped = !!(filter?.groupBy || filter?.groupListByClassifierTypeId);
  const shown = isGrouped ? all.length : pages * PAGE_SIZE;
  const items = useMemo(() => all.slice(0, shown), [all, shown]);
  const showMore = () => {
    if (shown < all.length) change({ pages: pages + 1, isPaging: true });
  };
  return { items, isLoaded: !!lists, isPaging, showMore, searchText, ...typing };
}
