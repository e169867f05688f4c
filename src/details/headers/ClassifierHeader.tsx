/*
 * Draws the header of a classifier as a row: a coloured bar, the name with an optional icon, and
 * the save button. useHeaderInfo supplies the texts and colours, while the width of the screen,
 * through useIsTight, decides where the button goes. Bar and icon are left out when the classifier
 * has none.
 */
import { StyleSheet, View } from 'react-native';

import { SaveItemButton } from '../../components/buttons/SaveItemButton';
import { TagIcon } from '../../components/images/TagIcon';
import { XLargeText } from '../../components/text/texts';
import { readableColumn, spacing } from '../../components/theme/layout';
import { useIsTight } from '../../components/theme/useIsTight';
import type { DetailItem } from '../../content/queries/detailItem';
import { useHeaderInfo } from './useHeaderInfo';

/** A topic, track or format: its colour, name and icon. */
export function ClassifierHeader({ classifier }: { classifier: DetailItem }) {
  const { name, color, studioIcon } = useHeaderInfo(classifier);
  const isTight = useIsTight();
  // Built once and placed in one of two spots: under the name on a tight screen, at the end of the
  // row otherwise. The extra style applies only below the name, where the button needs a distance
  // and must not stretch.
  const save = <SaveItemButton item={classifier} containerStyle={isTight && styles.below} />;
  return (
    <View style={styles.row}>
      {!!color && <View style={[styles.bar, { backgroundColor: color }]} />}
      <View style={styles.column}>
        <XLargeText role="heading" aria-level={2} text={name} />
        {!!studioIcon?.type && (
          <View style={styles.icon}>
            <TagIcon icon={studioIcon} size={40} />
          </View>
        )}
        {isTight && save}
      </View>
      {!isTight && save}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { ...readableColumn, flexDirection: 'row', alignItems: 'center', padding: spacing.l },
  bar: { width: 4, alignSelf: 'stretch', marginRight: spacing.l },
  column: { flex: 1, marginRight: spacing.l },
  below: { alignSelf: 'flex-start', marginTop: spacing.s },
  // The icon brings its own distance to the left.
  icon: {
    height: 40,
    alignItems: 'flex-start',
    marginLeft: -spacing.s,
    marginTop: spacing.s,
    marginBottom: spacing.xs,
  },
});
