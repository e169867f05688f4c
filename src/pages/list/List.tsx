/*
 * Shows a page's content objects in a list with a header above and a footer below. The page's
 * params go to useListPage, which loads, searches and pages the objects, and GeneralList draws
 * what comes back. Text typed in the header returns to that hook, and reaching the end of the list
 * asks it for more. The footer shows either the paging spinner or, once loading is over, a notice
 * that there is nothing.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';

import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { GeneralList } from '../../components/lists/GeneralList';
import { Container } from '../../components/screen/Container';
import { EmptyPage } from '../../components/screen/EmptyPage';
import { NoResults } from '../../components/screen/NoResults';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import type { Page } from '../../content/schemas';
import { ListHeader } from './ListHeader';
import { useListPage } from './useListPage';

/** People and exhibitors can be saved from the list, as sessions can. */
const ROWS = { showSave: true };

/** A page of content objects, as rows or as cards. */
export const List = memo(function List({ data }: { data: Page }) {
  // A page without params gets an empty object, so the hook and the header can read fields from it
  // without checks.
  const params: Partial<NonNullable<Page['params']>> = data.params ?? {};
  const { filter, layout } = params;
  const { items, isLoaded, isPaging, showMore, searchText, type, submit } = useListPage(params);
  // An empty list means two things: with a search text nothing matched, without one the page
  // itself has no objects.
  const Nothing = searchText ? NoResults : EmptyPage;
  return (
    <Container backgroundColor={Palette.WHITE}>
      <GeneralList
        items={items}
        layout={layout}
        groupBy={filter?.groupBy}
        groupListByClassifierTypeId={filter?.groupListByClassifierTypeId}
        // Closed groups would hide what was found.
        opensGroups={!!searchText}
        listItemProps={ROWS}
        initialNumToRender={5}
        onEndReached={showMore}
        onEndReachedThreshold={0.5}
        ListHeaderComponent={<ListHeader params={params} onType={type} onSubmit={submit} />}
        ListFooterComponent={
          <>
            {isPaging && <ActivityIndicator style={styles.more} />}
            {isLoaded && !items.length && <Nothing style={styles.nothing} />}
          </>
        }
      />
    </Container>
  );
});

const styles = StyleSheet.create({
  more: { padding: spacing.l },
  nothing: { paddingHorizontal: 50, paddingTop: 60 },
});
