/*
 * Lists what the member has saved under one heading for each title, and lets the header share it.
 * The groups are read by usePersonalList, flattened and merged by sectionsOf, while sharing gets
 * them unmerged.
 */
import { useMemo } from 'react';

import { GeneralList } from '../../components/lists/GeneralList';
import { Container } from '../../components/screen/Container';
import { Palette } from '../../components/theme/palette';
import { sortBy } from '../../platform/objectDatabase/sortBy';
import { getMyFavorites, type FavoritesGroup } from '../personalLists';
import { shareMyFavorites } from '../sharing/share';
import { NothingHere } from './NothingHere';
import { useListHeader } from './useListHeader';
import { usePersonalList } from './usePersonalList';

const load = async (show: (groups: FavoritesGroup[]) => void) => show(await getMyFavorites());

/** One section for each name, in the order of the names. */
function sectionsOf(groups: FavoritesGroup[]) {
  // Sorted before the merge, because a Map keeps its keys in the order of their first insertion.
  const all = sortBy(
    groups.flatMap(({ sections }) => sections),
    'title',
  );
  const sections = new Map<string, FavoritesGroup['sections'][number]['data']>();
  // Art with a, Art with b and Boats with c become Art with a and b, and Boats with c.
  for (const { title, data } of all) sections.set(title, [...(sections.get(title) ?? []), ...data]);
  return Object.fromEntries(sections);
}

/**
 * One object for all renders, so the list gets the same props each time.
 */
const ROWS = { showSave: true };

/** The people, exhibitors and topics that the member has saved. */
export function MyFavoritesContainer() {
  const groups = usePersonalList(load);
  const sections = useMemo(() => sectionsOf(groups ?? []), [groups]);
  useListHeader('myFavorites', groups, () => shareMyFavorites(groups ?? []));
  return (
    <Container backgroundColor={Palette.WHITE}>
      {groups?.length === 0 && <NothingHere list="favorites" />}
      {!!groups?.length && <GeneralList sections={sections} listItemProps={ROWS} />}
    </Container>
  );
}
