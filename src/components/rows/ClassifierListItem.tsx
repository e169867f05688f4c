/*
 * Draws a classifier as a full-width row or as a chip, both in the colour that `colorOf` finds for
 * the item. The row and its chip form open the item's detail screen. The chip can also be used by
 * itself, where its caller decides what a press or a close does.
 */
import { StyleSheet, View } from 'react-native';
import { NavigationService } from '../../app/NavigationService';
import { Touchable } from '../buttons/Touchable';
import { Chip } from '../cards/Chip';
import { LargeText } from '../text/texts';
import { getBlackOrWhiteCalculated, getVisibleColor } from '../theme/colors';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { colorOf, iconOf } from './classifierIcons';
import type { ContentItem } from './contentItem';

type ClassifierListItemProps = { item: ContentItem; displayAsList?: boolean };

/** A topic, track or other tag: a row with a coloured bar, or a chip. */
export function ClassifierListItem({ item, displayAsList }: ClassifierListItemProps) {
  const color = colorOf(item);
  const open = () => NavigationService.navigate({ screenName: 'detail', params: { item } });
  // The chip is the default: a caller must ask for the row.
  if (!displayAsList) return <ClassifierChip item={item} onPress={open} />;
  return (
    <Touchable onPress={open} unstable_pressDelay={50} style={styles.row}>
      {!!color && <View style={[styles.bar, { backgroundColor: color }]} />}
      <LargeText text={item.name} style={styles.name} />
    </Touchable>
  );
}

/**
 * Passing `onClose` is what makes the chip closable; without `onPress` the chip gets no press
 * handler.
 */
type ClassifierChipProps = { item: ContentItem; onPress?: () => void; onClose?: () => void };

/** In the classifier's colour, with its icon. */
export function ClassifierChip({ item, onPress, onClose }: ClassifierChipProps) {
  // Without a colour the chip falls back to white with a grey border and dark text. With one,
  // border and text are derived from it.
  const color = colorOf(item);
  const icon = iconOf(item);
  // `materialName` may be one name or a list. Flattening makes a list of either, and the first
  // name that is not empty counts: `['', 'school']` gives `school`, no icon gives undefined.
  const name = [icon?.materialName].flat().find(Boolean);
  return (
    <Chip
      isSelected
      closable={!!onClose}
      onClose={onClose}
      title={item.name ?? ''}
      onPress={onPress}
      selectedColor={color || Palette.WHITE}
      borderColor={color ? getVisibleColor(color) : Palette.GRAY0_1}
      textColor={color ? getBlackOrWhiteCalculated(color) : Palette.BLACK_60}
      leftImage={icon?.imageId}
      leftIcon={name}
      iconType="material"
    />
  );
}

/**
 * The bar sets no height: the row stretches it to its own, at least 44, while the name centres
 * itself. `minWidth: 0` lets a long name shrink instead of widening the row.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.l, paddingHorizontal: spacing.l, minHeight: 44 },
  bar: { width: 4 },
  name: { flex: 1, minWidth: 0, alignSelf: 'center', paddingVertical: spacing.s },
});
