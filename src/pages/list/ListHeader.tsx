/*
 * Puts the organiser's info text and the search field above a list, in an order that depends on
 * the layout. A grid has its opening search field first and the info below, other layouts have the
 * info first. Both pass typed and submitted text on unchanged.
 */
import { StyleSheet, View } from 'react-native';

import { LIST_LAYOUT } from '../../app/constants';
import { translate } from '../../app/texts/TranslationService';
import { SearchBar } from '../../components/inputs/SearchBar';
import { InfoForList } from '../../components/lists/InfoForList';
import { spacing } from '../../components/theme/layout';
import type { PageParams } from '../../content/schemas';
import { GridFilters } from './GridFilters';

type ListHeaderProps = {
  params: Partial<PageParams>;
  onType: (text: string) => void;
  onSubmit: (text: string) => void;
};

/** What the organiser says about the list, and its search field. */
export function ListHeader({ params, onType, onSubmit }: ListHeaderProps) {
  const { layout, hasSearch, info } = params;
  // An empty or missing info gives false, which React draws as nothing.
  const infoBox = !!info && <InfoForList text={info} style={styles.info} />;
  if (layout === LIST_LAYOUT.GRID) {
    // GridFilters takes a missing hasSearch as true, so it is turned into a real boolean here:
    // undefined must hide the field.
    return (
      <>
        <GridFilters handleSearch={onType} hasSearch={!!hasSearch} onSubmitSearch={onSubmit} />
        {infoBox}
      </>
    );
  }
  return (
    <View style={styles.header}>
      {infoBox}
      {!!hasSearch && (
        <SearchBar
          placeholder={translate('listSearchCommonPlaceholder')}
          onChangeText={onType}
          onSubmitSearch={onSubmit}
          containerStyle={styles.field}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  header: { paddingTop: spacing.l, paddingBottom: spacing.s, gap: spacing.l },
  info: { marginHorizontal: spacing.l },
  field: { marginHorizontal: spacing.l },
});
