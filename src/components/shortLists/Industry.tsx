/*
 * Lists institutions in a `LongList`, with keys and row types from the shared content helpers and
 * an empty footer that keeps 50 points free below the last row.
 */
import { StyleSheet, View } from 'react-native';
import { LongList } from '../lists/LongList';
import type { ContentItem } from '../rows/contentItem';
import { InstitutionListItem } from '../rows/InstitutionListItem';
import { keyOfContent, typeOfContent } from './contentKeys';

/**
 * `hidePlaceholders` is handed unchanged to each row and counts as false when left out.
 */
type IndustryProps = { items: readonly ContentItem[]; hidePlaceholders?: boolean };

/** Companies and other institutions. */
export function Industry({ items, hidePlaceholders = false }: IndustryProps) {
  return (
    <LongList
      entries={items}
      keyOf={keyOfContent}
      typeOf={typeOfContent}
      renderEntry={(item) => (
        <InstitutionListItem item={item} hidePlaceholders={hidePlaceholders} />
      )}
      footer={<View style={styles.end} />}
    />
  );
}

const styles = StyleSheet.create({ end: { height: 50 } });
