/*
 * Draws sample persons, institutions, sessions and posters as cards. Most examples pass a list to
 * Cards, which hands every item to ListItem with isCard set; the last one uses ItemCard directly,
 * because it replaces the save button with a component of its own.
 */
import { StyleSheet, View } from 'react-native';
import { DefaultButton } from '../../src/components/buttons/DefaultButton';
import { ItemCard } from '../../src/components/cards/ItemCard';
import { ListItem } from '../../src/components/rows/ListItem';
import type { ContentItem } from '../../src/components/rows/contentItem';
import type { Examples } from '../examples';
import * as items from '../sampleItems';
import { samplePicture } from '../samplePicture';

/**
 * Generated once on import and shared by all persons and institutions.
 */
const photo = samplePicture('#9fc5e8', '#38761d').uri;

/**
 * The id is the key, so items put together from several lists must not share one.
 */
const Cards = ({ of }: { of: ContentItem[] }) => (
  <View style={styles.cards}>
    {of.map((item) => (
      <ListItem key={item.id} item={item} isCard />
    ))}
  </View>
);

/**
 * The large card copies the second institution, index 1, and sets params anew. The copy leaves the
 * sample alone, but any params it had are replaced, not merged.
 */
export const itemCards: Examples = {
  Persons: () => <Cards of={items.persons(photo)} />,
  Institutions: () => <Cards of={items.institutions(photo)} />,
  'Programme items': () => (
    <Cards of={[...items.sessions.slice(0, 3), ...items.posters.slice(0, 1)]} />
  ),
  'A large card': () => (
    <Cards of={[{ ...items.institutions(photo)[1], params: { isLargeCard: true } }]} />
  ),
  'With buttons of its own': () => (
    <View style={styles.cards}>
      <ItemCard
        item={items.persons(photo)[0]}
        hideSaveButton
        BottomComponent={<DefaultButton title="Chat" onPress={() => undefined} />}
      />
    </View>
  ),
};

const styles = StyleSheet.create({
  cards: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -32 },
});
