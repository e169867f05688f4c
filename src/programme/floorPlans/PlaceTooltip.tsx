/*
 * Draws a dot where a place lies on the plan and, while the place is chosen, its framed name
 * joined to the dot by a stem. Positions are fractions of the plan: the dot passes them on as they
 * are, and the label multiplies them by the plan's size to see how near the edges it is. From that
 * it picks its side of the dot and how far the name must move inwards.
 */
import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import type { Size } from '../../components/images/Image';
import { MediumText } from '../../components/text/texts';
import { getReadableColor } from '../../components/theme/colors';
import { HIT_SLOP, elevation, radii, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { UnzoomedView } from '../../components/zoom/UnzoomedView';
import type { FloorPlanPlace } from '../../content/queries/places';

const DOT = 10;
/**
 * Width of the label's box and the most its name may take, so half of it is the room needed on
 * either side.
 */
const LABEL = 180;
const STEM = 25;
/** Pins this near to the plan's upper edge have their label below. */
const TOP = 80;

type PlaceTooltipProps = {
  place: FloorPlanPlace;
  isSelected?: boolean;
  /**
   * Must stay the same function between renders, and `planSize` the same object, or `memo` cannot
   * spare the pins that did not change.
   */
  onPress: (place: FloorPlanPlace) => void;
  /** At zoom 1. */
  planSize: Size;
};

/** The pin of a place, with its name once it is chosen. */
export const PlaceTooltip = memo(function PlaceTooltip(props: PlaceTooltipProps) {
  const { place, isSelected = false, onPress } = props;
  const { contrast } = useTheme().colors;
  // A missing coordinate counts as 0, the left or upper edge.
  const point = { x: place.positionX ?? 0, y: place.positionY ?? 0, size: DOT };
  return (
    <UnzoomedView place={point} style={isSelected && styles.inFront}>
      <Touchable
        onPress={() => onPress(place)}
        hitSlop={HIT_SLOP}
        aria-label={place.name ?? ''}
        aria-pressed={isSelected}
        style={[styles.dot, { backgroundColor: contrast }]}
      />
      {isSelected && <Label {...props} />}
    </UnzoomedView>
  );
});

function Label({ place, planSize }: PlaceTooltipProps) {
  const color = getReadableColor(useTheme().colors.contrast);
  // On a plan 400 high, a place at 0.1 lies 40 from the top, so its label goes below.
  const isBelow = planSize.height * (place.positionY ?? 0) < TOP;
  const x = planSize.width * (place.positionX ?? 0);
  // On a plan 600 wide, a place at x 30 has its name centred at 90, so it moves 60 to the right;
  // at x 300 it moves by 0. On a plan narrower than the label the outer `max` wins, and the name
  // starts at the left edge.
  const half = LABEL / 2;
  // Near the edges the name moves towards the middle, and its stem stays.
  const aside = Math.max(half, Math.min(x, planSize.width - half)) - x;
  return (
    <View pointerEvents="none" style={[styles.label, isBelow ? styles.below : styles.above]}>
      <View style={[styles.name, { borderColor: color, transform: [{ translateX: aside }] }]}>
        <Icon type="material-community" name="map-marker-outline" size={20} color={color} />
        <MediumText text={place.name} numberOfLines={2} style={[styles.text, { color }]} />
      </View>
      <View style={[styles.stem, { backgroundColor: color }]} />
    </View>
  );
}

/**
 * The label starts at (10 - 180) / 2 = -85, which puts its centre at 5, the middle of the dot.
 * Below the dot the reversed column puts the stem first, so that it still touches the dot.
 */
const styles = StyleSheet.create({
  inFront: { zIndex: 1 },
  dot: { width: DOT, height: DOT, borderRadius: DOT / 2, ...elevation.raised },
  label: { position: 'absolute', left: (DOT - LABEL) / 2, width: LABEL, alignItems: 'center' },
  above: { bottom: DOT },
  below: { top: DOT, flexDirection: 'column-reverse' },
  name: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    maxWidth: LABEL,
    paddingVertical: spacing.xs,
    paddingHorizontal: spacing.s,
    borderWidth: 1,
    borderRadius: radii.s,
    backgroundColor: Palette.WHITE,
  },
  text: { flexShrink: 1 },
  stem: { width: 2, height: STEM },
});
