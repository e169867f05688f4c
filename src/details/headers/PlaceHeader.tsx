/*
 * Shows the name of a place as the heading and, when its floor plan can be found, a row that bears
 * the name of the floor.
 */
import { StyleSheet, View } from 'react-native';

import { PlaceListItem } from '../../components/rows/PlaceListItem';
import { XLargeText } from '../../components/text/texts';
import { readableColumn, spacing } from '../../components/theme/layout';
import { DatabaseManager } from '../../content/DatabaseManager';
import type { DetailItem } from '../../content/queries/detailItem';
import type { Place } from '../../content/schemas';

/** A room or a stand, and the floor on whose plan it is. */
export function PlaceHeader({ place }: { place: DetailItem & Partial<Place> }) {
  const { floorplan } = place;
  // Stays falsy when the place has no floorplan or no database is open, and then the row is left
  // out. The row below combines two objects: it takes its id from the place but its name from the
  // floor, so it reads as the floor while still standing for this place.
  const floor = floorplan && DatabaseManager.getOpenInstance()?.object('Floorplan', floorplan);
  return (
    <View style={styles.column}>
      <XLargeText role="heading" aria-level={2} text={place.name} />
      {!!floor && (
        <PlaceListItem item={{ room: { id: place.id, name: floor.name } }} alignSelf="flex-start" />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: { ...readableColumn, gap: spacing.s, padding: spacing.l },
});
