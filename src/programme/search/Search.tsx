/*
 * Keeps two things apart: the text in the field, which changes with each key, and the search,
 * which starts only when the text is submitted. What stands below the bar follows from the search
 * alone: a notice before any search, a spinner, an error, the results, or a notice that nothing
 * was found.
 */
import { memo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { ImageAssets } from '../../components/images/ImageAssets';
import { SearchBar } from '../../components/inputs/SearchBar';
import { Container } from '../../components/screen/Container';
import { EmptyView } from '../../components/screen/EmptyView';
import { Error } from '../../components/screen/Error';
import { readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import type { Page } from '../../content/schemas';
import { SearchResults } from './SearchResults';
import { useSearch } from './useSearch';

/**
 * Has to be a constant: `useSearch` has the sections among the dependencies of its effect, so a
 * new array at each render would cancel a waiting search and begin it again.
 */
const NO_SECTIONS: readonly never[] = [];

/** Finds the event's sessions, people and whatever else its page names. */
export const Search = memo(function Search({ data }: { data: Page }) {
  const { sections = NO_SECTIONS, introText } = data.params ?? {};
  const [text, setText] = useState('');
  const { search, submit, reset } = useSearch(sections);
  // Emptying the field ends the search too and brings back the first notice. Any other edit leaves
  // the last results in place until the next submit.
  const type = (next: string) => {
    setText(next);
    if (!next) reset();
  };
  // A submitted query of mere blanks counts as an emptied field. `hasResults` is compared with
  // false because it is undefined while there is no answer, and that must not read as nothing
  // found.
  return (
    <Container backgroundColor={Palette.WHITE}>
      <View style={styles.top}>
        <SearchBar
          useValue
          value={text}
          placeholder={translate('searchPagePlaceholder')}
          onChangeText={type}
          onSubmitSearch={(query) => (query.trim() ? submit(query) : type(''))}
        />
      </View>
      {!search && <Nothing imageSource={ImageAssets.searchNoKeyword} subtitle={introText ?? ''} />}
      {search?.hasFailed && <Error />}
      {search && !search.hasFailed && !search.answer && <ActivityIndicator />}
      {search?.answer?.hasResults && <SearchResults results={search.answer.searchResults} />}
      {search?.answer?.hasResults === false && (
        <Nothing
          imageSource={ImageAssets.searchNoResults}
          subtitle={translate('searchNoResults')}
        />
      )}
    </Container>
  );
});

type NothingProps = { imageSource: number; subtitle: string };

const Nothing = (props: NothingProps) => (
  <EmptyView {...props} showTapToRefresh={false} style={styles.nothing} />
);

const styles = StyleSheet.create({
  top: { ...readableColumn, padding: spacing.l },
  nothing: { paddingHorizontal: 50, paddingTop: 40 },
});
