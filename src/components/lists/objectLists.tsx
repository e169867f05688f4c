/*
 * Ready-made lists of content items, each of which hands its data to `LongList` with a row
 * component of its own. They share the functions for keys and types and hold no state: searching,
 * loading more and pressing are passed on to the caller through callbacks.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { ActivityIndicator } from '../icons/ActivityIndicator';
import { SearchBar } from '../inputs/SearchBar';
import type { ContentItem } from '../rows/contentItem';
import { InstitutionListItem } from '../rows/InstitutionListItem';
import { ListItem } from '../rows/ListItem';
import { PersonListItem } from '../rows/PersonListItem';
import { radii, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { LongList } from './LongList';

/**
 * `LongList` needs unique keys, so items without an id must differ in name. Only null and
 * undefined fall through; an empty id is used as it is.
 */
const idOf = ({ id, name }: ContentItem) => id ?? name ?? '';
/**
 * Items without a kind share the type ''.
 */
const kindOf = ({ kind }: ContentItem) => kind ?? '';

export const PresentationList = ({ data }: { data: readonly ContentItem[] }) => (
  <LongList
    entries={data}
    keyOf={idOf}
    typeOf={kindOf}
    renderEntry={(item) => <ListItem item={item} />}
  />
);

type IndustryProps = { items: readonly ContentItem[]; hidePlaceholders?: boolean };

/**
 * The empty footer leaves 50 points of room below the last row.
 */
export const Industry = ({ items, hidePlaceholders }: IndustryProps) => (
  <LongList
    entries={items}
    keyOf={idOf}
    typeOf={kindOf}
    renderEntry={(item) => <InstitutionListItem item={item} hidePlaceholders={hidePlaceholders} />}
    footer={<View style={styles.end} />}
  />
);

type UserDefaultProps = {
  items: readonly ContentItem[];
  hasSearch?: boolean;
  searchPlaceholder?: string;
  onChangeSearch?: (text: string) => void;
  /**
   * Shows an indicator in the footer, whose height is fixed at 50, so the end of the list doesn't
   * jump when loading starts or stops.
   */
  loadingMore?: boolean;
  onEndReached?: () => void;
  onEndReachedThreshold?: number;
  initialNumToRender?: number;
  /** Gets the person's id, and replaces what the rows open. */
  onItemPress?: (id: string) => void;
};

/** Persons, with a search field above them when asked. */
export function UserDefault(props: UserDefaultProps): ReactNode {
  // The translated hint is looked up only when no placeholder is given; an empty string counts as
  // given.
  const { hasSearch, searchPlaceholder = translate('usersSearchHint'), onChangeSearch } = props;
  // The search field gets no value from here and the items are drawn as they come, so the caller
  // has to answer `onChangeSearch` with other items for a search to show any effect.
  return (
    <LongList
      entries={props.items}
      keyOf={idOf}
      typeOf={kindOf}
      renderEntry={(item) => <PersonListItem item={item} onPress={props.onItemPress} />}
      initialNumToRender={props.initialNumToRender}
      onEndReached={props.onEndReached}
      onEndReachedThreshold={props.onEndReachedThreshold}
      header={
        hasSearch && (
          <SearchBar
            placeholder={searchPlaceholder}
            onChangeText={onChangeSearch}
            containerStyle={styles.search}
          />
        )
      }
      footer={<View style={styles.end}>{props.loadingMore && <ActivityIndicator />}</View>}
    />
  );
}

const styles = StyleSheet.create({
  end: { height: 50 },
  search: {
    margin: spacing.l,
    paddingHorizontal: spacing.m,
    borderRadius: radii.m,
    backgroundColor: Palette.LIGHTGRAY1,
    borderWidth: 1,
    borderColor: Palette.GRAY1,
  },
});
