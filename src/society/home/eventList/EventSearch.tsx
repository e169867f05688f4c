/*
 * Shows the search field above the list, a filter icon and a chip for each chosen tag. It keeps no
 * state: text and tags come from the screen, and edits go back through callbacks.
 */
import { StyleSheet, View } from 'react-native';

import { Chip } from '../../../components/cards/Chip';
import { Icon } from '../../../components/icons/Icon';
import { SearchBar } from '../../../components/inputs/SearchBar';
import { spacing, TOUCH_TARGET } from '../../../components/theme/layout';
import { Palette } from '../../../components/theme/palette';

type EventSearchProps = {
  text: string;
  onChangeText: (text: string) => void;
  /**
   * A tag may occur once, since it is also the key of its chip.
   */
  chosenTags: string[];
  onRemoveTag: (tag: string) => void;
  /** Missing while there are no tags to choose from. */
  onOpenFilter?: () => void;
};

export function EventSearch(props: EventSearchProps) {
  const { text, onChangeText, chosenTags, onRemoveTag, onOpenFilter } = props;
  // The chip row is left out when nothing is chosen, as an empty one would still add the gap
  // between rows.
  return (
    <View style={styles.search}>
      <View style={styles.row}>
        <SearchBar
          value={text}
          useValue
          onChangeText={onChangeText}
          containerStyle={styles.field}
        />
        {onOpenFilter && (
          <Icon
            name="tune"
            color={Palette.BLACK_89}
            onPress={onOpenFilter}
            accessibilityLabel="Filter by tag"
            style={styles.filter}
          />
        )}
      </View>
      {chosenTags.length > 0 && (
        <View style={styles.tags}>
          {chosenTags.map((tag) => (
            <Chip key={tag} title={tag} onClose={() => onRemoveTag(tag)} />
          ))}
        </View>
      )}
    </View>
  );
}

/**
 * The filter's negative margin lets its touch target reach into the side padding, so the icon
 * itself sits nearer the edge.
 */
const styles = StyleSheet.create({
  search: { gap: spacing.m, paddingHorizontal: spacing.l, paddingVertical: spacing.m },
  row: { flexDirection: 'row', alignItems: 'center' },
  field: { flex: 1 },
  filter: {
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    alignItems: 'center',
    justifyContent: 'center',
    marginRight: -spacing.s,
    marginLeft: spacing.xs,
  },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s },
});
