/*
 * Shows persons in a `LongList`, with an optional search bar above and a loading sign in the
 * footer. It neither filters nor loads anything itself: the typed text and the reached end go to
 * the caller, who answers with new `items` and `loadingMore`.
 */
import { StyleSheet, View } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { ActivityIndicator } from '../icons/ActivityIndicator';
import { SearchBar } from '../inputs/SearchBar';
import { LongList } from '../lists/LongList';
import type { ContentItem } from '../rows/contentItem';
import { PersonListItem } from '../rows/PersonListItem';
import { spacing } from '../theme/layout';
import { keyOfContent, typeOfContent } from './contentKeys';

type UserDefaultProps = {
  items: readonly ContentItem[];
  /**
   * Without this there is no search bar, and the placeholder and `onChangeSearch` have no effect.
   */
  hasSearch?: boolean;
  /**
   * Only a missing placeholder is replaced by the translated hint; an empty one stays empty.
   */
  searchPlaceholder?: string;
  onChangeSearch?: (text: string) => void;
  /**
   * Only shows the indicator. The footer is 50 points high either way, so the length of the list
   * stays the same when loading starts or ends.
   */
  loadingMore?: boolean;
  onEndReached?: () => void;
  onEndReachedThreshold?: number;
  initialNumToRender?: number;
  /** Replaces what the rows open. */
  onItemPress?: (person: ContentItem) => void;
};

/** Persons of the event, with a search that the caller does. */
export function UserDefault(props: UserDefaultProps) {
  const { items, hasSearch, onChangeSearch, onItemPress, loadingMore } = props;
  // Without `onItemPress` the rows get undefined and not an empty function, which leaves the press
  // to the row itself.
  return (
    <View style={styles.page}>
      {hasSearch && (
        <SearchBar
          placeholder={props.searchPlaceholder ?? translate('usersSearchHint')}
          onChangeText={onChangeSearch}
          containerStyle={styles.search}
        />
      )}
      <LongList
        entries={items}
        keyOf={keyOfContent}
        typeOf={typeOfContent}
        renderEntry={(item) => (
          <PersonListItem item={item} onPress={onItemPress && (() => onItemPress(item))} />
        )}
        initialNumToRender={props.initialNumToRender}
        footer={<View style={styles.end}>{loadingMore && <ActivityIndicator />}</View>}
        onEndReached={props.onEndReached}
        onEndReachedThreshold={props.onEndReachedThreshold ?? 0.7}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  search: { margin: spacing.l },
  end: { height: 50 },
});
