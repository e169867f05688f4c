/*
 * Shows an institution as a row with picture, name and chevron, and opens it on tap.
 */
import { StyleSheet } from 'react-native';

import { featureCalls } from '../../../app/featureCalls';
import { Touchable } from '../../buttons/Touchable';
import { Icon } from '../../icons/Icon';
import { ImageWithId } from '../../images/ImageWithId';
import { LargeText } from '../../text/texts';
import { radii, spacing } from '../../theme/layout';
import { Palette } from '../../theme/palette';

/**
 * `image` holds the id of a picture, not an address, which is why `ImageWithId` draws it.
 */
type Institution = { id?: string | null; name?: string | null; image?: string | null };

/** The way to an institution that a person speaks for. */
export function RepresentedInstitutionRow({ institution }: { institution: Institution }) {
  const { name, image } = institution;
  // The whole institution object is handed to the navigation, not just its id. The accessible name
  // sits on the row itself, so a screen reader announces the institution for the entire touch
  // area; a missing name becomes ''.
  return (
    <Touchable
      onPress={() => void featureCalls.navigateToObject(institution)}
      aria-label={name ?? ''}
      style={styles.row}
    >
      <ImageWithId id={image ?? ''} resizeMode="contain" style={styles.picture} />
      <LargeText text={name} style={styles.name} />
      <Icon name="chevron-right" color={Palette.BLACK_54} />
    </Touchable>
  );
}

/**
 * The name takes the width that is left, which pushes the chevron to the far edge. The picture's
 * box is fixed at 56 by 56, so names line up from row to row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.m, paddingVertical: spacing.s },
  picture: { width: 56, height: 56, borderRadius: radii.s },
  name: { flex: 1, minWidth: 0 },
});
