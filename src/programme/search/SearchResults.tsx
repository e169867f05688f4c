/*
 * Draws one section for each title in the map, in the map's order, and cuts it to its first items.
 * Where there are more, a button opens the `objectslist` screen. The finds travel there in the
 * route's params, so the search is not run a second time.
 */
import { StyleSheet } from 'react-native';
import { OBJECT_KIND } from '../../app/constants';
import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { SectionHeader } from '../../components/lists/SectionHeader';
import { ListItem } from '../../components/rows/ListItem';
import { readableColumn, spacing } from '../../components/theme/layout';
import { useTheme } from '../../components/theme/ThemeProvider';
import type { EventObject } from '../../content/queries/detailSections';
import { KeyboardScrollView } from '../../platform/screen/keyboard';
import type { SearchData } from './searchData';

/**
 * Items per section. With exactly 2 finds there is no button, from 3 on there is one.
 */
const SHOWN = 2;

/**
 * Raises the first letter and leaves the others as they are, so the text has to be in lower case
 * before. An empty text stays empty.
 */
const capital = (text: string) => text.slice(0, 1).toUpperCase() + text.slice(1);

/** The first of each kind, and a way to all others. */
export const SearchResults = ({ results }: { results: SearchData['searchResults'] }) => (
  <KeyboardScrollView
    keyboardShouldPersistTaps="handled"
    keyboardDismissMode="on-drag"
    contentContainerStyle={styles.list}
  >
    {[...results].map(([title, items]) => (
      <Section
        key={title}
        title={items[0].kind === OBJECT_KIND.WEBPAGE ? translate('informationPagesLabel') : title}
        items={items}
      />
    ))}
  </KeyboardScrollView>
);

/**
 * The list above looks at the kind of the first item to choose the title, so `items` must not be
 * empty; `searchData` enters a title only with at least one find.
 */
function Section({ title, items }: { title: string; items: EventObject[] }) {
  return (
    <>
      <SectionHeader title={title.toUpperCase()} />
      {items.slice(0, SHOWN).map((item) => (
        <ListItem key={item.id} item={item} />
      ))}
      {items.length > SHOWN && <AllButton title={title} items={items} />}
    </>
  );
}

function AllButton({ title, items }: { title: string; items: EventObject[] }) {
  const { contrast } = useTheme().colors;
  // Lower case suits the middle of the button's sentence: 5 finds under 'People' end it with '5
  // people', while the title of the opened list ends with 'People' again.
  const name = title.toLowerCase();
  const prefix = translate('searchPageResultsFoundInPrefix');
  // Passes all finds, those already shown here included.
  const openAll = () =>
    NavigationService.navigate({
      screenName: 'objectslist',
      params: { title: `${prefix} ${capital(name)}`, data: items },
    });
  return (
    <DefaultButton
      rounded
      filled
      tintColor={contrast}
      title={`${translate('searchPageSeeAllResultsPrefix')} ${items.length} ${name}`}
      onPress={openAll}
      containerStyle={styles.all}
    />
  );
}

const styles = StyleSheet.create({
  list: { ...readableColumn, paddingBottom: spacing.xl },
  all: { margin: spacing.l },
});
