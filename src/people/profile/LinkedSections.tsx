import { StyleSheet, View } from 'react-native';

import { OBJECT_KIND } from '../../app/constants';
import { GeneralList } from '../../components/lists/GeneralList';
import { SectionHeader } from '../../components/lists/SectionHeader';
import { ListItem } from '../../components/rows/ListItem';
import { spacing } from '../../components/theme/layout';
import type { ItemSection } from '../../content/queries/detailSections';

const PROGRAMME: string[] = [OBJECT_KIND.TIMESLOT, OBJECT_KIND.PROGRAM_ELEMENT];

type SectionProps = {
  section: ItemSection;
  /** Sessions leave out their date. */
  dailyProgram: boolean;
};

function Items({ section: { type, items }, dailyProgram }: SectionProps) {
  if (PROGRAMME.includes(type))
    return <GeneralList simpleList items={items} listItemProps={{ dailyProgram }} />;
  return (
    <View style={type === OBJECT_KIND.CLASSIFIER && styles.chips}>
      {items.map((item) => (
        <ListItem key={item.id} withChips item={item} dailyProgram={dailyProgram} />
      ))}
    </View>
  );
}

type LinkedSectionsProps = Omit<SectionProps, 'section'> & { sections: readonly ItemSection[] };

/** What the event's programme says about the member: talks, roles, topics. */
export const LinkedSections = ({ sections, dailyProgram }: LinkedSectionsProps) =>
  sections
    .filter(({ items }) => items.length > 0)
    .map((section, index) => (
      <View key={index} style={styles.section}>
        {!!section.title && <SectionHeader title={section.title.toUpperCase()} />}
        <Items section={section} dailyProgram={dailyProgram} />
      </View>
    ));

const styles = StyleSheet.create({
  // Rows have the page's edges themselves.
  section: { marginHorizontal: -spacing.l },
  chips: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.s, paddingHorizontal: spacing.l },
});
