/*
 * Lets the user choose classifiers of one type, as chips for up to eight of them and as a separate
 * list for more. Neither form holds the choice: both show what comes in as chosen and hand a
 * complete new array to onChange, which replaces the old one. The list opens in a modal and starts
 * from the ids chosen at the moment of the press.
 */
import { StyleSheet, View } from 'react-native';
import { NavigationService } from '../../app/NavigationService';
import { translate } from '../../app/texts/TranslationService';
import { Touchable } from '../../components/buttons/Touchable';
import { Chip } from '../../components/cards/Chip';
import { SectionHeader } from '../../components/lists/SectionHeader';
import { SelectionList } from '../../components/lists/SelectionList';
import { MediumText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import type { Classifier } from '../../content/schemas';
import type { FilterSection } from './getFilterSections';

/** More than these stand in a list of their own. */
const MOST_CHIPS = 8;

type ClassifierChoiceProps = {
  section: FilterSection;
  chosen: readonly Classifier[];
  onChange: (chosen: Classifier[]) => void;
};

/** The topics, tracks or other tags of one type. */
export const ClassifierChoice = (props: ClassifierChoiceProps) =>
  props.section.data.length > MOST_CHIPS ? <LongChoice {...props} /> : <Chips {...props} />;

function Chips({ section: { title, data }, chosen, onChange }: ClassifierChoiceProps) {
  // Taking the classifier out tells whether it was in: from two chosen, one left means it was on
  // and is now off. If nothing got shorter, it is appended, so the order is that of the presses.
  // Ids are compared, as the same classifier may come as another object.
  const toggle = (classifier: Classifier) => {
    const others = chosen.filter(({ id }) => id !== classifier.id);
    onChange(others.length < chosen.length ? others : [...chosen, classifier]);
  };
  return (
    <>
      <SectionHeader title={title.toUpperCase()} />
      <View style={styles.chips}>
        {data.map((classifier) => (
          <Chip
            key={classifier.id}
            title={classifier.name ?? ''}
            closable={false}
            isSelected={chosen.some(({ id }) => id === classifier.id)}
            onPress={() => toggle(classifier)}
          />
        ))}
      </View>
    </>
  );
}

function LongChoice({ section: { title, data }, chosen, onChange }: ClassifierChoiceProps) {
  const names = chosen.map(({ name }) => name).join(', ');
  // The list deals in plain entries of id and name. On the way back each id is looked up in the
  // data again, so that onChange gets real classifiers, and an id that is not found is left out.
  const open = () =>
    NavigationService.navigate({
      screenName: 'CommonModalInner',
      params: {
        title,
        children: (
          <SelectionList
            data={data.map(({ id, name }) => ({ id, name: name ?? '' }))}
            initialSelectedItemIds={chosen.map(({ id }) => id)}
            onItemsSelected={(entries) =>
              onChange(entries.flatMap((entry) => data.find(({ id }) => id === entry.id) ?? []))
            }
          />
        ),
      },
    });
  // With nothing chosen the names are an empty string, and a prompt with the title takes their
  // place. The title is inserted by a function because a plain replacement string would treat a
  // dollar sign in it as a pattern.
  return (
    <Touchable onPress={open}>
      <SectionHeader title={title.toUpperCase()} showDisclosureIndicator />
      <MediumText
        text={names || translate('select').replace('__classifierName__', () => title)}
        style={styles.names}
      />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  chips: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: spacing.s,
    paddingHorizontal: spacing.l,
    paddingBottom: spacing.s,
  },
  names: { paddingHorizontal: spacing.l, paddingBottom: spacing.m },
});
