import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { FLOORPLAN_PLACE_TYPE } from '../../app/constants';
import type { FloorPlanData, FloorPlanPlace } from '../../content/queries/places';
import { BoothDetails } from './BoothDetails';
import { FacilityDetails } from './FacilityDetails';
import { FloorPlanView } from './FloorPlanView';
import { PlaceEvents } from './PlaceEvents';
import { PlaceSheet } from './PlaceSheet';

function Details({ data }: { data: FloorPlanPlace }) {
  switch (data.type.params?.placeType) {
    case FLOORPLAN_PLACE_TYPE.INSTITUTION_PROFILE:
      return <BoothDetails data={data} />;
    case FLOORPLAN_PLACE_TYPE.LIST_OF_SESSIONS:
      return <PlaceEvents data={data} displayNoContentImage={false} />;
    case FLOORPLAN_PLACE_TYPE.DESCRIPTION:
      return <FacilityDetails data={data} />;
    default:
      return null;
  }
}

type MapWithDetailsProps = {
  data: FloorPlanData;
  selectedPlace?: FloorPlanPlace;
  onSelectLocation: (place?: FloorPlanPlace) => void;
  pinsVisible?: boolean;
  /** Another number shows the whole floor again. */
  resets?: number;
};

/** High enough for the first thing to know. */
const ENOUGH = 168;

/** Low enough to leave the map in view. */
const sheetHeight = (height: number) => Math.min(Math.max(height * 0.2, ENOUGH), height / 2);

/** One floor, and what is to be known about the place that is chosen on it. */
export function MapWithDetails(props: MapWithDetailsProps) {
  const { data, selectedPlace, onSelectLocation, pinsVisible = false, resets } = props;
  const [space, setSpace] = useState({ width: 0, height: 0 });
  const low = sheetHeight(space.height);
  // On a phone on its side the plan would be a stamp: there the sheet lies over its lower half.
  const free = space.height - (low < ENOUGH ? 0 : low);
  return (
    <View
      style={styles.floor}
      onLayout={({ nativeEvent: { layout } }) =>
        setSpace({ width: layout.width, height: layout.height })
      }
    >
      {space.height > 0 && (
        <FloorPlanView
          data={data}
          space={{ width: space.width, height: free }}
          covered={low}
          selectedPlace={selectedPlace}
          onSelectPlace={onSelectLocation}
          pinsVisible={pinsVisible}
          resets={resets}
        />
      )}
      {selectedPlace && (
        <PlaceSheet
          title={selectedPlace.name ?? ''}
          low={low}
          high={space.height}
          onClose={() => onSelectLocation()}
        >
          <Details data={selectedPlace} />
        </PlaceSheet>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ floor: { flex: 1 } });
