/*
 * Shows the sponsor's name with its save button and, below them, its place. The button stands
 * beside the name where there is room and moves under it when useIsTight says so.
 */
import { StyleSheet, View } from 'react-native';

import { SaveItemButton } from '../../components/buttons/SaveItemButton';
import { PlaceListItem } from '../../components/rows/PlaceListItem';
import { XLargeText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { useIsTight } from '../../components/theme/useIsTight';
import type { DetailItem } from '../../content/queries/detailItem';

/** The sponsor's name, where it stands, and the button that saves it. */
export function SponsorHeading({ institution }: { institution: DetailItem }) {
  // Switches two styles together: without the row the children stack, and the button then needs
  // its own margin and left alignment.
  const isTight = useIsTight();
  return (
    <View style={styles.heading}>
      <View style={!isTight && styles.row}>
        <XLargeText role="heading" aria-level={2} text={institution.name} style={styles.name} />
        <SaveItemButton item={institution} containerStyle={isTight && styles.below} />
      </View>
      <PlaceListItem item={institution} alignSelf="flex-start" />
    </View>
  );
}

/**
 * The name takes the free width, and minWidth 0 lets it shrink below its content, so a long one
 * does not push the button out of the row.
 */
const styles = StyleSheet.create({
  heading: { gap: spacing.m },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.l },
  name: { flex: 1, minWidth: 0 },
  below: { alignSelf: 'flex-start', marginTop: spacing.m },
});
