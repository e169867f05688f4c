/*
 * Shows the installed events from the store as large cards, with a menu to sort them. The choice
 * is local state: it starts with the date, reorders the cards before they go to the list and is
 * lost when the component unmounts.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { installedEvents } from '../societySelectors';
import { TILE_SIZE } from '../../app/tiles';
import { translate } from '../../app/texts/TranslationService';
import { MenuButton } from '../../components/buttons/MenuButton';
import { ImageAssets } from '../../components/images/ImageAssets';
import { isDark } from '../../components/theme/colorMath';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { EventsList } from './EventsList';
import { sortEvents, type SortChoice } from './sortEvents';
import { GAP } from './tiles/tileLayout';

/**
 * A function and not a constant, so the texts are looked up at each render and not once at import.
 */
const labels = () => [
  translate('sortEventsByDateOption'),
  translate('sortEventsByNameOption'),
  translate('sortEventsByInstallDateOption'),
];
/**
 * Runs parallel to the menu's options, where the dismiss entry comes first: index 2 is the label
 * for names and gives 'name'. Index 0 gives undefined, which leaves the choice as it was. A new
 * option needs the same place in both lists.
 */
const CHOICES: (SortChoice | undefined)[] = [undefined, 'date', 'name', 'installDate'];

/** The events on this device. */
export function InstalledEvents(props: { disableAllTiles?: (isBusy: boolean) => void }) {
  const events = useSelector(installedEvents);
  const { multiBackground } = useTheme().colors;
  const [choice, setChoice] = useState<SortChoice>('date');
  // Each event is copied to set its size, so the store's objects stay untouched.
  const cards = useMemo(
    () => sortEvents(events, choice).map((event) => ({ ...event, size: TILE_SIZE.LARGE })),
    [events, choice],
  );
  const sortMenu = (
    <View style={styles.header}>
      <MenuButton
        buttonIcon="filter-list"
        color={isDark(multiBackground) ? Palette.WHITE : Palette.BLACK}
        title={translate('sortEventsBy')}
        options={[translate('sortEventsByDismissMenuOption'), ...labels()]}
        destructiveButtonIndex={-1}
        handleOptionPress={(index) => setChoice((current) => CHOICES[index] ?? current)}
      />
    </View>
  );
  return (
    <EventsList
      {...props}
      data={cards}
      ListHeaderComponent={sortMenu}
      noResultsProps={{
        subtitle: translate('societyNoEventsInstalledSubtitle'),
        imageSource: ImageAssets.noEventsInstalled,
        imagePosition: 'top',
      }}
    />
  );
}

const styles = StyleSheet.create({
  header: { alignItems: 'flex-end', paddingHorizontal: GAP, paddingBottom: GAP },
});
