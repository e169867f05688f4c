/*
 * Switches between two tabs and the search results, and lays a busy overlay over them. The header
 * hook gets the setter of the search text, which decides what is shown; a tile press sets the busy
 * flag through disableAllTiles. The tabs unmount while results are shown, so they are mounted anew
 * afterwards.
 */
import { memo, useState } from 'react';
import { StyleSheet } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { later } from '../../components/later';
import { Container } from '../../components/screen/Container';
import { TabPage, TabView } from '../../components/tabs/TabView';
import { getBlackOrWhiteCalculated } from '../../components/theme/colors';
import { useTheme } from '../../components/theme/ThemeProvider';
import { BusyOverlay } from '../../components/screen/BusyOverlay';
import { Society } from './tiles/Society';
import { useIsAtRest } from './useIsAtRest';
import { useBarColor, useSearchEndAfterEvent, useSocietyHeader } from './useSocietyHeader';

const InstalledEvents = later(async () => (await import('./InstalledEvents')).InstalledEvents);
const SearchResults = later(async () => (await import('./SearchResults')).SearchResults);

type SocietyScreenProps = { isLoading: boolean; isRefreshing: boolean; onRefresh: () => void };

/** The first screen of a society's app: all tiles, the installed events and a search for events. */
export function SocietyScreen(props: SocietyScreenProps) {
  const { multiBackground } = useTheme().colors;
  const barColor = useBarColor();
  // Null and the empty text both mean no search and show the tabs.
  const [searchText, setSearchText] = useState<string | null>(null);
  // The setter is passed down as it is: React keeps it the same function between renders, which
  // the memo of HomeTabs depends on. A wrapper made here would render the tabs again whenever the
  // overlay comes or goes.
  const [isBusy, setIsBusy] = useState(false);
  useSocietyHeader(setSearchText);
  useSearchEndAfterEvent(!!searchText, () => setSearchText(null));
  return (
    <Container backgroundColor={multiBackground} navBarColor={barColor}>
      {searchText ? (
        <SearchResults text={searchText} />
      ) : (
        <HomeTabs {...props} disableAllTiles={setIsBusy} />
      )}
      {isBusy && <BusyOverlay />}
    </Container>
  );
}

type HomeTabsProps = SocietyScreenProps & { disableAllTiles: (isBusy: boolean) => void };

/** Stays as it is while the busy overlay comes and goes: nothing may delay what a tap opens. */
const HomeTabs = memo(function HomeTabs(props: HomeTabsProps) {
  const { multiBackground } = useTheme().colors;
  const barColor = useBarColor();
  // What a next tap needs is made ready once the tiles stand.
  const isAtRest = useIsAtRest();
  // Until the screen is at rest no neighbouring tab is prepared. After that the distance of 1 lets
  // the installed events be mounted before their tab is opened.
  return (
    <TabView
      contentWidth="grid"
      backgroundColor={barColor}
      selectedColor={getBlackOrWhiteCalculated(barColor)}
      lazyPreloadDistance={isAtRest ? 1 : 0}
      style={[styles.tabs, { backgroundColor: multiBackground }]}
    >
      <Society tabLabel={translate('tabAllTitle')} {...props} />
      <TabPage tabLabel={translate('tabInstalledTitle')}>
        <InstalledEvents disableAllTiles={props.disableAllTiles} />
      </TabPage>
    </TabView>
  );
});

const styles = StyleSheet.create({ tabs: { flex: 1 } });
