import { useMemo, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { GENERATING_SCREENSHOTS } from '../../../app/constants';
import { EVENT_ID_TO_SCREENSHOT, IS_SINGLE_EVENT } from '../../../app/build/properties';
import { TILE_KIND } from '../../../app/tiles';
import { useTimeout } from '../../../app/hooks/useTimeout';
import { ErrorBoundary } from '../../../components/screen/ErrorBoundary';
import { PullToRefresh } from '../../../platform/screen/PullToRefresh';
import type { SocietyGridEntry } from '../../societyState';
import { useIsAtRest } from '../useIsAtRest';
import { raised } from './raised';
import { Tile } from './Tile';
import { layOutTiles, pictureOf } from './tileLayout';
import { useCodeFirst } from './useCodeFirst';
import { useTileWindow } from './useTileWindow';

export type SocietyContentProps = {
  data?: SocietyGridEntry[];
  isRefreshing?: boolean;
  onRefresh?: () => void;
  /** Covers the home while a tile opens what it stands for. */
  disableAllTiles?: (isBusy: boolean) => void;
};

/** The event that is opened to make the pictures for the app stores. */
function findScreenshotTile(tiles: SocietyGridEntry[]): SocietyGridEntry | undefined {
  if (!GENERATING_SCREENSHOTS || IS_SINGLE_EVENT) return undefined;
  if (EVENT_ID_TO_SCREENSHOT) return tiles.find(({ id }) => id === EVENT_ID_TO_SCREENSHOT);
  const events = tiles.filter(({ kind }) => kind === TILE_KIND.EVENT);
  return events.find(({ isLegacy }) => !isLegacy) ?? events[0];
}

const NOTHING: SocietyGridEntry[] = [];

/** What a tap on a tile needs is mostly still on its way when the pictures in sight have come. */
const PICTURES_DELAY = 1000;

/** Pictures further down leave a slow network to those in sight and to code, until the member scrolls. */
function usePicturesBelow(inSight: number) {
  const [ended, setEnded] = useState(0);
  const [areWaiting, setAreWaiting] = useState(true);
  const show = () => setAreWaiting(false);
  useTimeout(show, areWaiting && ended >= inSight ? PICTURES_DELAY : null);
  const [onPictureEnd] = useState(() => () => setEnded((count) => count + 1));
  return { areWaiting, onPictureEnd, show };
}

/** The society's tiles, each where its configurator put it for a window of this shape. */
export function SocietyContent(props: SocietyContentProps) {
  const { data = NOTHING, isRefreshing = false, onRefresh, disableAllTiles } = props;
  const { width, height, isTablet } = useTileWindow();
  const layout = useMemo(
    () => layOutTiles(data, { width, height, isTablet }),
    [data, width, height, isTablet],
  );
  const busy = useMemo(
    () => ({ start: () => disableAllTiles?.(true), end: () => disableAllTiles?.(false) }),
    [disableAllTiles],
  );
  const screenshotTile = findScreenshotTile(data);
  // Tiles further down can wait until those in the window stand.
  const isAtRest = useIsAtRest();
  const inSight = layout.boxes.filter(({ top }) => top < height);
  const below = usePicturesBelow(inSight.filter(({ tile }) => pictureOf(tile)).length);
  const codeComes = useCodeFirst();
  return (
    <ScrollView
      contentContainerStyle={[styles.content, { width, height: layout.height }]}
      refreshControl={<PullToRefresh refreshing={isRefreshing} onRefresh={onRefresh} />}
      onScroll={below.show}
    >
      {(isAtRest ? layout.boxes : inSight).map(({ tile, ...box }, index) => (
        <View key={tile._id ?? index} style={[styles.box, box]}>
          <ErrorBoundary instead={null}>
            <Tile
              data={tile}
              infoHeight={layout.stripHeight}
              onPress={busy.start}
              onOptionPress={busy.start}
              onNavigationEnd={busy.end}
              screenshotsButtonId={tile === screenshotTile ? 'eventDetails' : undefined}
              isWaiting={codeComes || (below.areWaiting && box.top >= height)}
              onPictureEnd={below.onPictureEnd}
            />
          </ErrorBoundary>
        </View>
      ))}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  content: { alignSelf: 'center' },
  box: { ...raised, position: 'absolute' },
});
