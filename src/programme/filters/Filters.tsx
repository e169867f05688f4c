/*
 * Shows the filter screen and keeps a draft of the choices until the user asks for the results.
 * The draft lives in useFilterChoices; each control reads its value from there and writes back
 * through setOptions, for how the programme is shown, or setFilter, for what is shown. The results
 * button and the search's submit both end in showResults, which passes the draft to onFiltersSave
 * without its empty filters and then leaves the screen. Reset sits in the header and only puts the
 * defaults into the draft, so the user stays on the screen.
 */
import { useNavigation, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { useEffect, useRef, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { ButtonGroup } from '../../components/buttons/ButtonGroup';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import type { HeaderParams } from '../../components/header/headerOptions';
import { SearchBar } from '../../components/inputs/SearchBar';
import { SectionHeader } from '../../components/lists/SectionHeader';
import { DismissKeyboard } from '../../components/screen/DismissKeyboard';
import { radii, readableColumn, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import type { Classifier } from '../../content/schemas';
import type { ProgrammeFilterState } from '../programmeFilters';
import { ClassifierChoice } from './ClassifierChoice';
import { TimezoneChoice } from './TimezoneChoice';
import { useFilterChoices, withoutEmpty, type FilterChoicesProps } from './useFilterChoices';

type FiltersProps = FilterChoicesProps & {
  /** What a reset leads back to. */
  defaultFilters: ProgrammeFilterState;
};

/**
 * Hands the reset button to the header by way of the route's params, since the header is not drawn
 * by this component.
 */
function useResetButton(reset: () => void) {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { contrast } = useTheme().colors;
  // Params are navigation state, which must not change during a render, hence the effect. It runs
  // again when the contrast colour changes, as the button has its colour baked in.
  useEffect(() => {
    const headerRightCustom = (
      <DefaultButton
        title={translate('messageReset')}
        tintColor={contrast}
        borderColor={Palette.WHITE}
        containerStyle={styles.reset}
        onPress={reset}
      />
    );
    // New params are merged with those the route has, so the others stay.
    navigation.setParams({ headerRightCustom } satisfies HeaderParams);
    // eslint-disable-next-line react-hooks/exhaustive-deps -- a reset needs nothing of a later render
  }, [navigation, contrast]);
}

/** How the programme is shown, and what of it. */
export function Filters({ defaultFilters, ...props }: FiltersProps) {
  const navigation = useNavigation();
  const { contrast } = useTheme().colors;
  // The draft is seeded from the props that remain once the defaults for the reset are taken out.
  const { state, setState, sections, setFilter, setOptions } = useFilterChoices(props);
  const { options, filters } = state;
  useResetButton(() => setState(defaultFilters));
  // A ref rather than state, because it has to count at once: two quick presses can both arrive
  // before another render.
  const isDone = useRef(false);
  // Runs once in the life of the screen. A second run, say from the keyboard's submit followed by
  // the button, would save again and could go back one screen too far.
  const showResults = () => {
    if (isDone.current) return;
    isDone.current = true;
    // Saving comes before leaving, so the receiver has the new filters when the screen below comes
    // back. The callback is optional; without it the screen just closes.
    props.onFiltersSave?.({ options, filters: withoutEmpty(filters) });
    navigation.goBack();
  };
  // In both button groups the index of a button is itself the stored value: pressing the second
  // one stores 1. Their order must therefore match the constants for the view type and the
  // programme items. Classifiers are stored under the title of their section, not its type id, and
  // a title with no entry yet counts as nothing chosen.
  return (
    <>
      <DismissKeyboard customExtraHeight={60} contentContainerStyle={styles.content}>
        <Section title={translate('programmeFiltersSectionViewType')}>
          <ButtonGroup
            buttons={[
              {
                iconName: 'format-list-bulleted',
                title: translate('dailyProgramFilterViewTypeList'),
              },
              { iconName: 'grid', title: translate('dailyProgramFilterViewTypeTable') },
            ]}
            selectedIndex={options.viewType}
            onSelect={(viewType) => setOptions({ viewType })}
          />
        </Section>
        <Section title={translate('programmeFiltersSectionProgrammeItems')}>
          <ButtonGroup
            buttons={[
              { iconName: 'calendar-outline', title: translate('dailyProgramFilterAllItems') },
              { iconName: 'bookmark-check', title: translate('dailyProgramFilterSavedItems') },
            ]}
            selectedIndex={filters.programmeItems}
            onSelect={(index) => setFilter('programmeItems', index)}
          />
        </Section>
        <Section title={translate('programmeFiltersSectionTimezone')}>
          <TimezoneChoice
            useLocalTimezone={options.useLocalTimezone}
            onChange={(useLocalTimezone) => setOptions({ useLocalTimezone })}
          />
        </Section>
        <Section title={translate('programmeFiltersSectionSearch')}>
          <SearchBar
            useValue
            value={filters.searchQuery}
            placeholder={translate('programmeFiltersSearchPlaceholder')}
            onChangeText={(text) => setFilter('searchQuery', text)}
            onSubmitSearch={showResults}
          />
        </Section>
        {sections.map((section) => (
          <ClassifierChoice
            key={section.typeId}
            section={section}
            chosen={(filters[section.title] ?? []) as readonly Classifier[]}
            onChange={(chosen) => setFilter(section.title, chosen)}
          />
        ))}
      </DismissKeyboard>
      <View style={styles.bottom}>
        <DefaultButton
          filled
          tintColor={contrast}
          title={translate('programmeFiltersSubmitTitle')}
          onPress={showResults}
          disableContainerDefaultStyle
          buttonStyle={styles.submit}
        />
      </View>
    </>
  );
}

/**
 * A heading with one control below it. The classifier sections do without it, as they bring their
 * own heading and padding.
 */
const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <>
    <SectionHeader title={title} />
    <View style={styles.control}>{children}</View>
  </>
);

/**
 * The content and the bottom bar share the same column, so the results button lines up with the
 * controls on wide screens.
 */
const styles = StyleSheet.create({
  /** Its text ends where the page's content does: the border does not show. */
  reset: { marginRight: -spacing.l - 1 },
  content: { ...readableColumn, paddingBottom: spacing.xl },
  control: { paddingHorizontal: spacing.l, paddingBottom: spacing.s },
  bottom: { ...readableColumn, padding: spacing.l },
  submit: { minHeight: 48, borderRadius: radii.m },
});
