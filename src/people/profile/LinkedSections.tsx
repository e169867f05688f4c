/*
 * Renders sections of linked programme items below a profile, leaving out those without items.
 * Each section gets an upper-case header if it has a title, and its type then decides the layout
 * of the items: a list, a wrapping row of chips or plain rows.
 */
import { StyleSheet, View } from 'react-native';

import { OBJECT_KIND } from '../../app/constants';
import { GeneralList } from '../../components/lists/GeneralList';
import { SectionHeader } from '../../components/lists/SectionHeader';
import { ListItem } from '../../components/rows/ListItem';
import { spacing } from '../../components/theme/layout';
import type { ItemSection } from '../../content/queries/detailSections';

const PROGRAMME: string[] = [OBJECT_KIND.TIMESLOT, OBJECT_KIND.PROGRAM_ELEMENT];

function Items({ section: { type, items } }: { section: ItemSection }) {
  // Programme items go to the list as a whole; for the other kinds each item gets its own row, and
  // only classifiers wrap like chips.
  if (PROGRAMME.includes(type)) return <GeneralList simpleList items={items} />;
  return (
    <View style={type === OBJECT_KIND.CLASSIFIER && styles.chips}>
      {items.map((item) => (
        <ListItem key={item.id} withChips item={item} />
      ))}
    </View>
  );
}

/** What the event's programme says about the member: talks, roles, topics. */
export const LinkedSections = ({ sections }: { sections: readonly ItemSection[] }) =>
  sections
    .filter(({ items }) => items.length > 0)
    .map((section, index) => (
      <View key={index} style={styles.section}>
        {!!section.title && <SectionHeader title={section.title.toUpperCase()} />}
        <Items section={section} />
      </View>
    ));

/**
 * The negative margin cancels the page's inset of `spacing.l`. Chips have no edges of their own,
 * so their container adds the same amount back.
 */
const styles = StyleSheet.create({
  // Rows have the page's edges themselves.
  section: { marginHorizontal: -spacing.l },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s, paddingHorizontal: spacing.l },
});
