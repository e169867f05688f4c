/*
 * Draws a searchable list of checkable entries with a confirm button, and keeps the chosen ids in
 * state until the user confirms. Pressing a row adds or removes its id, and typing only changes
 * which lines are drawn, so hidden entries stay chosen. A reset button reaches the header through
 * the params of the route. Confirming turns the ids back into entries, reports them and leaves the
 * screen; leaving in another way reports nothing.
 */
import { useNavigation, type NavigationProp, type ParamListBase } from '@react-navigation/native';
import { memo, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { holdsTyped } from '../../app/texts/texts';
import { translate } from '../../app/texts/TranslationService';
import { KeyboardAvoider } from '../../platform/screen/keyboard';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { SearchBar } from '../inputs/SearchBar';
import { LargeText } from '../text/texts';
import { getBlackOrWhiteCalculated, getReadableColor } from '../theme/colors';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';
import { LongList } from './LongList';
import { SectionHeader } from './SectionHeader';

type Entry = { id: string; name: string };
/**
 * The presence of `heading` tells the two kinds apart, here and in the key and type functions.
 */
type Line = Entry | { heading: string };

type SelectionListProps = {
  data?: readonly Entry[];
  initialSelectedItemIds?: readonly string[];
  /** Gets the chosen entries in the order in which they were chosen. */
  onItemsSelected?: (entries: Entry[]) => void;
};

/**
 * One shared array, so that an omitted `data` is the same object at each render, and a reset of an
 * already empty choice changes no state.
 */
const NOTHING: readonly never[] = [];

/** Several out of many: what a modal screen shows whose opener waits for the choice. */
export const SelectionList = memo(function SelectionList(props: SelectionListProps) {
  const { data = NOTHING, initialSelectedItemIds = NOTHING, onItemsSelected } = props;
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  // Null and the empty string both mean that there is no search.
  const [query, setQuery] = useState<string | null>(null);
  // The prop is read at the first render only; later changes to it leave the choice alone.
  const [chosen, setChosen] = useState(initialSelectedItemIds);
  // Empties the choice, initial ids included, instead of going back to them.
  useHeader(() => setChosen(NOTHING));

  // Keeps the order of choosing: an id that is removed and chosen again moves to the end. With
  // ['a', 'b'], pressing a gives ['b'], and pressing it once more gives ['b', 'a'].
  const toggle = (id: string) =>
    setChosen(chosen.includes(id) ? chosen.filter((other) => other !== id) : [...chosen, id]);
  const confirm = () => {
    // Walks the ids and not the data, which gives the order of choosing. An id without an entry in
    // `data` yields an empty array, which flatMap drops. With nothing chosen the callback gets an
    // empty array.
    onItemsSelected?.(chosen.flatMap((id) => data.find((entry) => entry.id === id) ?? []));
    navigation.goBack();
  };
  return (
    <KeyboardAvoider style={styles.screen}>
      <LongList
        entries={linesFor(data, query)}
        keyOf={keyOf}
        typeOf={typeOf}
        header={<Search query={query} onChange={setQuery} />}
        renderEntry={(line) =>
          'heading' in line ? (
            <SectionHeader title={line.heading} />
          ) : (
            <Row entry={line} isChosen={chosen.includes(line.id)} onPress={() => toggle(line.id)} />
          )
        }
      />
      <ConfirmButton onPress={confirm} />
    </KeyboardAvoider>
  );
});

/**
 * A list has at most one heading, so a fixed key will do as long as no entry has the id 'heading'.
 */
const keyOf = (line: Line) => ('heading' in line ? 'heading' : line.id);
const typeOf = (line: Line) => ('heading' in line ? 'heading' : 'entry');

/**
 * Without a query the data itself is returned, not a copy. With one, the heading comes first even
 * if nothing matches, and the matches keep the order of the data: 'CA' over Cardiology, Africa and
 * Boats gives the heading, Cardiology and Africa.
 */
function linesFor(data: readonly Entry[], query: string | null): readonly Line[] {
  if (!query) return data;
  return [
    { heading: translate('dailyProgramFiltersClassifiersSearchResults') },
    ...data.filter(({ name }) => holdsTyped(name, query)),
  ];
}

/** The header belongs to the modal screen that draws the list. */
function useHeader(reset: () => void) {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { contrast } = useTheme().colors;
  // Runs after the first render and again when the contrast colour changes, since the button in
  // the params has its colour baked in.
  useEffect(() => {
    const headerRightCustom = (
      <Touchable onPress={reset} hitSlop={HIT_SLOP}>
        <LargeText
          text={translate('dailyProgramFiltersClassifiersReset')}
          style={{ color: getReadableColor(contrast) }}
        />
      </Touchable>
    );
    navigation.setParams({ inModalStack: true, headerRightCustom });
    // The reset has no need of a later render.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [navigation, contrast]);
}

type SearchProps = { query: string | null; onChange: (query: string | null) => void };

function Search({ query, onChange }: SearchProps) {
  return (
    <View style={styles.search}>
      <SearchBar value={query} onChangeText={onChange} onCancelPress={() => onChange(null)} />
    </View>
  );
}

type RowProps = { entry: Entry; isChosen: boolean; onPress: () => void };

function Row({ entry, isChosen, onPress }: RowProps) {
  // An unchosen row keeps its check mark, but transparent, so that the name doesn't shift when the
  // row is pressed.
  const color = isChosen ? Palette.GRAY2_1 : Palette.TRANSPARENT;
  return (
    <Touchable role="checkbox" aria-checked={isChosen} onPress={onPress} style={styles.row}>
      <Icon name="check" size={21} color={color} />
      <LargeText text={entry.name} style={styles.name} />
    </Touchable>
  );
}

function ConfirmButton({ onPress }: { onPress: () => void }) {
  const { contrast } = useTheme().colors;
  return (
    <Touchable onPress={onPress} style={[styles.confirm, { backgroundColor: contrast }]}>
      <LargeText
        text={translate('dailyProgramFiltersClassifiersConfirmSelection')}
        style={{ color: getBlackOrWhiteCalculated(contrast) }}
      />
    </Touchable>
  );
}

/**
 * Widens the area that reacts to a press by 12 points on each side of the small header text.
 */
const HIT_SLOP = { top: 12, bottom: 12, left: 12, right: 12 };

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: Palette.WHITE },
  search: { padding: spacing.l, backgroundColor: Palette.WHITE },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    minHeight: 48,
    paddingVertical: spacing.s,
    paddingHorizontal: spacing.l,
    backgroundColor: Palette.WHITE,
  },
  name: { flex: 1, minWidth: 0 },
  confirm: { alignItems: 'center', justifyContent: 'center', minHeight: 52, padding: spacing.m },
});
