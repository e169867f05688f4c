/*
 * Draws one floor: its picture, fitted into the given space, inside a zoomable area with the pins
 * laid over it. The proportions become known when the picture has loaded; from them come the size
 * of the plan and, through it, the positions of the pins. Presses on pins and on the picture go to
 * the caller, who owns the selection and passes it back as selectedPlace.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { Image, type Size } from '../../components/images/Image';
import { useMissingPicture } from '../../components/images/useMissingPicture';
import { EmptyPage } from '../../components/screen/EmptyPage';
import { NotLoaded } from '../../components/screen/NotLoaded';
import { Palette } from '../../components/theme/palette';
import { ZoomableView } from '../../components/zoom/ZoomableView';
import type { ZoomableViewRef } from '../../components/zoom/zoomableViewTypes';
import { sortBy } from '../../platform/objectDatabase/sortBy';
import type { FloorPlanData, FloorPlanPlace } from '../../content/queries/places';
import { PlaceTooltip } from './PlaceTooltip';

type FloorPlanViewProps = {
  data: FloorPlanData;
  /** What the whole floor fits into at zoom 1. */
  space: Size;
  /** Points below that space. */
  covered: number;
  selectedPlace?: FloorPlanPlace;
  /**
   * Called without a place when the picture itself is pressed.
   */
  onSelectPlace: (place?: FloorPlanPlace) => void;
  maxZoom?: number;
  pinsVisible?: boolean;
  /**
   * A counter whose change, not its value, brings the area back to its start.
   */
  resets?: number;
};

/**
 * Remembers the last counter in a ref. The first run finds the same number and leaves the area
 * alone; going from 0 to 1 resets it once.
 */
function useReset(resets = 0) {
  const area = useRef<ZoomableViewRef>(null);
  const known = useRef(resets);
  useEffect(() => {
    if (known.current !== resets) area.current?.reset();
    known.current = resets;
  }, [resets]);
  return area;
}

/** The picture of a floor with its pins, to be moved and enlarged. */
export function FloorPlanView(props: FloorPlanViewProps) {
  const { data, space, selectedPlace, onSelectPlace, maxZoom = 16, pinsVisible = false } = props;
  const area = useReset(props.resets);
  const { isMissing, onError, tryAgain } = useMissingPicture(data.imageUrl);
  // Height divided by width; pins wait for it, or they would jump.
  const [ratio, setRatio] = useState(data.imageUrl ? undefined : 1);
  // The tighter side decides. In a space of 390 by 600, a ratio of 0.5 gives min(390, 1200) = 390
  // wide and 195 high; a ratio of 2 gives min(390, 300) = 300 wide and 600 high.
  const width = Math.min(space.width, space.height / (ratio ?? 1));
  const height = width * (ratio ?? 1);
  // The same object stays as long as both numbers do, so a redraw alone gives the pins no new
  // planSize.
  const size = useMemo(() => ({ width, height }), [width, height]);
  // The chosen place passes even if pins are hidden or it is not searchable, so that a selection
  // can be seen. Comparing with null keeps a position of 0, which is the edge of the plan.
  const places = data.places.filter(
    ({ id, searchable, positionX, positionY }) =>
      // Nobody has said yet where some places are.
      positionX !== null &&
      positionY !== null &&
      ((pinsVisible && searchable) || id === selectedPlace?.id),
  );
  const pins =
    ratio !== undefined &&
    // Those further down lie over those above them.
    sortBy(places, 'positionY').map((place) => (
      <PlaceTooltip
        key={place.id}
        place={place}
        isSelected={place.id === selectedPlace?.id}
        onPress={onSelectPlace}
        planSize={size}
      />
    ));
  // Pins alone tell nobody the way.
  if (isMissing) return <NotLoaded onRefresh={tryAgain} style={[styles.missing, space]} />;
  // This looks at the filtered places: a floor without a picture counts as empty while its pins
  // are hidden and none is chosen. With pins it is drawn as a square, as its ratio starts at 1.
  if (!data.imageUrl && !places.length) return <EmptyPage style={[styles.missing, space]} />;
  // If the loaded picture reports 0 by 0, the division gives NaN and the ratio falls back to 1, so
  // the pins still appear.
  return (
    <ZoomableView ref={area} marks={pins} maxZoom={maxZoom} covered={props.covered}>
      <View style={size}>
        <Pressable onPress={() => onSelectPlace()} tabIndex={-1} style={StyleSheet.absoluteFill}>
          <Image
            source={{ uri: data.imageUrl }}
            resizeMode="contain"
            alt={data.name ?? ''}
            onLoad={({ nativeEvent: natural }) => setRatio(natural.height / natural.width || 1)}
            onError={onError}
            style={styles.picture}
          />
        </Pressable>
      </View>
    </ZoomableView>
  );
}

const styles = StyleSheet.create({
  missing: { justifyContent: 'center' },
  picture: { width: '100%', height: '100%', backgroundColor: Palette.WHITE },
});
