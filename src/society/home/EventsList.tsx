/*
 * Lays out tiles as a grid of large cards whose columns and sizes follow the window, or shows an
 * empty view in their place. A press on a tile reports busy through disableAllTiles and the end of
 * navigation takes that back, so the caller can block touches in between. Installed events and
 * search results both come through here, each with its own texts for the empty case.
 */
import type { ReactElement } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { ImageAssets } from '../../components/images/ImageAssets';
import { EmptyView, type EmptyViewProps } from '../../components/screen/EmptyView';
import { isDark } from '../../components/theme/colorMath';
import { radii, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { scrollingClosesKeyboard } from '../../platform/screen/keyboard';
import type { SocietyGridEntry } from '../societyState';
import { raised } from './tiles/raised';
import { Tile } from './tiles/Tile';
import { cardLayout, GAP } from './tiles/tileLayout';
import { useTileWindow } from './tiles/useTileWindow';

type EventsListProps = {
  data?: SocietyGridEntry[];
  noResultsProps?: EmptyViewProps;
  ListHeaderComponent?: ReactElement;
  disableAllTiles?: (isBusy: boolean) => void;
};

/** Events as large cards. */
export function EventsList(props: EventsListProps) {
  const { data = [], noResultsProps, ListHeaderComponent, disableAllTiles } = props;
  const card = cardLayout(useTileWindow());
  // Returns before the header is used, so a sort menu passed as ListHeaderComponent is shown only
  // together with cards.
  if (!data.length) return <NoEvents {...noResultsProps} />;
  // FlatList cannot change numColumns while mounted, so the key builds a new list when the count
  // changes. Each card has a gap on its left, and the width adds one more for the right edge: 2
  // cards of 300 with a gap of 10 take 2 * 310 + 10 = 630.
  return (
    <FlatList
      key={card.columns}
      data={data}
      numColumns={card.columns}
      keyExtractor={({ id }, index) => id ?? String(index)}
      keyboardShouldPersistTaps="handled"
      {...scrollingClosesKeyboard}
      ListHeaderComponent={ListHeaderComponent}
      // The cards stand in the middle of a very wide window.
      contentContainerStyle={[styles.cards, { width: card.columns * (card.width + GAP) + GAP }]}
      renderItem={({ item }) => (
        <View style={[raised, styles.card, { width: card.width, height: card.height }]}>
          <Tile
            data={item}
            infoHeight={card.stripHeight}
            onPress={() => disableAllTiles?.(true)}
            onOptionPress={() => disableAllTiles?.(true)}
            onNavigationEnd={() => disableAllTiles?.(false)}
          />
        </View>
      )}
    />
  );
}

function NoEvents(props: EmptyViewProps) {
  const { multiBackground } = useTheme().colors;
  // The caller's props are spread last and replace these defaults whole: a style from outside
  // drops the top margin of 100 and does not add to it.
  return (
    <EmptyView
      subtitle={translate('multihomeNoEventsInstalledSubtitle')}
      imagePosition="bottom"
      imageSource={ImageAssets.searchNoResults}
      showTapToRefresh={false}
      contentStyle={isDark(multiBackground) && styles.panel}
      style={styles.empty}
      {...props}
    />
  );
}

const styles = StyleSheet.create({
  cards: { alignSelf: 'center', paddingTop: GAP },
  card: { marginLeft: GAP, marginBottom: GAP },
  empty: { marginTop: 100 },
  // The kit's texts are dark.
  panel: { padding: spacing.l, borderRadius: radii.m, backgroundColor: Palette.WHITE },
});
