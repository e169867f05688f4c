/*
 * Lists the places of the given floors and narrows them by a typed text and by one kind of place.
 * Both choices live in FindLocation, which passes them with the floors to findLocations at each
 * render, so there is no filtered copy to keep in step. Pressing a row hands the whole place to
 * the caller, who decides what happens next; nothing here closes the screen.
 */
import { useState } from 'react';
import { FlatList, ScrollView, StyleSheet, View } from 'react-native';
import { translate } from '../../app/texts/TranslationService';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { SearchBar } from '../../components/inputs/SearchBar';
import { NoResults } from '../../components/screen/NoResults';
import { LargeText, MediumText } from '../../components/text/texts';
import { getBlackOrWhiteCalculated, getReadableColor } from '../../components/theme/colors';
import { radii, readableColumn, spacing, TOUCH_TARGET } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { textStyles } from '../../components/theme/textStyles';
import { useTheme } from '../../components/theme/ThemeProvider';
import type { FloorPlanData, FloorPlanPlace } from '../../content/queries/places';
import { scrollingClosesKeyboard } from '../../platform/screen/keyboard';
import { findLocations } from './findLocations';

type Section = { title?: string | null; typeId?: string | null };

/**
 * Without sections the row of kinds stays empty, and the text alone narrows the list.
 */
type FindLocationProps = {
  /** The kinds of places to choose from. */
  sections?: readonly Section[];
  data: FloorPlanData[];
  onSelectLocation: (place: FloorPlanPlace) => void;
};

/** Every place of every floor, by name and kind. */
export function FindLocation({ sections, data, onSelectLocation }: FindLocationProps) {
  const [text, setText] = useState('');
  // Undefined means that no kind is chosen. Null is allowed as well because a section's typeId may
  // be null.
  const [typeId, setTypeId] = useState<string | null>();
  // The plain View around the horizontal ScrollView keeps that row as high as its buttons;
  // directly in the column it would grow into the space of the list. Taps count as handled in both
  // scrolling areas, so the first press on a kind or a place works while the keyboard is open,
  // instead of merely closing it. Pressing the chosen kind once more sets it back to undefined.
  return (
    <View style={styles.page}>
      <SearchBar
        placeholder={translate('floorPlanFindLocationSearchPlaceholder')}
        onChangeText={setText}
        containerStyle={styles.search}
      />
      <View>
        <ScrollView
          horizontal
          showsHorizontalScrollIndicator={false}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={styles.types}
        >
          {sections?.map(({ title, typeId: own }, index) => (
            <TypeButton
              key={own ?? index}
              title={title ?? ''}
              isChosen={own === typeId}
              onPress={() => setTypeId(own === typeId ? undefined : own)}
            />
          ))}
        </ScrollView>
      </View>
      <FlatList
        data={findLocations(data, { text, typeId })}
        keyExtractor={({ id }) => id}
        keyboardShouldPersistTaps="handled"
        {...scrollingClosesKeyboard}
        initialNumToRender={15}
        renderItem={({ item }) => (
          <LocationItem name={item.name ?? ''} onPress={() => onSelectLocation(item)} />
        )}
        ListEmptyComponent={
          <NoResults title={translate('floorPlanNoLocations')} style={styles.nothing} />
        }
      />
    </View>
  );
}

type TypeButtonProps = { title: string; isChosen: boolean; onPress: () => void };

function TypeButton({ title, isChosen, onPress }: TypeButtonProps) {
  const { contrast } = useTheme().colors;
  // The chosen button is filled with the theme's contrast colour, which may be dark or light, so
  // its text colour is worked out from it. The others are white and can keep black.
  const color = isChosen ? getBlackOrWhiteCalculated(contrast) : Palette.BLACK;
  return (
    <Touchable
      onPress={onPress}
      aria-pressed={isChosen}
      style={[styles.type, isChosen && { backgroundColor: contrast, borderColor: contrast }]}
    >
      <MediumText text={title} style={[styles.typeTitle, { color }]} />
    </Touchable>
  );
}

/**
 * Without onPress the row shows the name and does nothing when pressed.
 */
export function LocationItem({ name, onPress }: { name: string; onPress?: () => void }) {
  const { contrast } = useTheme().colors;
  return (
    <Touchable onPress={onPress} style={styles.location}>
      <Icon
        type="material-community"
        name="map-marker-outline"
        size={20}
        color={getReadableColor(contrast)}
      />
      <LargeText text={name} style={styles.name} />
    </Touchable>
  );
}

/**
 * Each kind has its border in both states and just changes the colour, so choosing one does not
 * shift its neighbours. In a row, minWidth 0 lets a long name shrink and wrap beside the icon.
 */
const styles = StyleSheet.create({
  page: { ...readableColumn, flex: 1 },
  search: { margin: spacing.l },
  types: { gap: spacing.s, paddingHorizontal: spacing.l, paddingBottom: spacing.s },
  type: {
    minHeight: TOUCH_TARGET,
    justifyContent: 'center',
    paddingHorizontal: spacing.l,
    borderWidth: 1,
    borderRadius: radii.m,
    borderColor: Palette.BLACK,
    backgroundColor: Palette.WHITE,
  },
  typeTitle: { fontSize: 15 },
  location: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.m,
    minHeight: 48,
    paddingVertical: spacing.s,
    paddingHorizontal: spacing.l,
    backgroundColor: Palette.WHITE,
  },
  name: { ...textStyles.largeTextSemibold, flex: 1, minWidth: 0 },
  nothing: { paddingTop: 60 },
});
