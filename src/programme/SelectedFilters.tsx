/*
 * Shows the applied filters as chips in a window whose height is animated. The chips are measured
 * at full size, and that height is compared with the height of two lines. If they need more, the
 * window stays at two lines until the user opens it with the button below.
 */
import { useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';
import { Touchable } from '../components/buttons/Touchable';
import { Chip } from '../components/cards/Chip';
import { Icon } from '../components/icons/Icon';
import { ClassifierChip } from '../components/rows/ClassifierListItem';
import { MediumText } from '../components/text/texts';
import { readableColumn, spacing } from '../components/theme/layout';
import { Palette } from '../components/theme/palette';
import { motion } from '../platform/screen/reducedMotion';
import { getFilterChips, type FilterChip } from './filterChips';
import type { ProgrammeFilters } from './programmeFilters';

type SelectedFiltersProps = {
  filters: ProgrammeFilters;
  onRemoveFilter: (chip: FilterChip) => void;
};

const LINES = 2;
/**
 * Used both in the style and in the sum for the closed height; the two must agree or the window
 * cuts through a line.
 */
const GAP = spacing.s;

/** A height that glides to its next value; the first one is there at once. */
function useGlidingHeight(height: number) {
  const [value] = useState(() => new Animated.Value(height));
  // A ref, because a change of it must not cause another render.
  const isMeasured = useRef(false);
  useEffect(() => {
    const duration = isMeasured.current ? motion(200) : 0;
    // Set after the duration is chosen: for heights 0, 80 and 120 the durations are 0, 0 and that
    // of `motion(200)`. After a return to 0, the next height is there at once again.
    isMeasured.current = height > 0;
    const glide = Animated.timing(value, { toValue: height, duration, useNativeDriver: false });
    glide.start();
    // A height that changes midway ends the running glide, and the next one starts from where it
    // stopped.
    return () => glide.stop();
  }, [value, height]);
  return value;
}

/** The filters that apply, each with a way to remove it. Of many, two lines show at first. */
export function SelectedFilters({ filters, onRemoveFilter }: SelectedFiltersProps) {
  const chips = getFilterChips(filters);
  const [isOpen, setIsOpen] = useState(false);
  const [fullHeight, setFullHeight] = useState(0);
  // Measured on the first chip, which stands for each line.
  const [lineHeight, setLineHeight] = useState(0);
  // Two lines with one gap between them: a line of 30 and a gap of 8 give 2 × 38 − 8 = 68. Three
  // such lines take 106 and overflow.
  const closedHeight = LINES * (lineHeight + GAP) - GAP;
  const overflows = fullHeight > closedHeight;
  const height = useGlidingHeight(overflows && !isOpen ? closedHeight : fullHeight);
  // Only after the hooks, whose number must not change when the last filter is removed.
  if (!chips.length) return null;
  return (
    <View style={styles.box}>
      <Animated.View style={[styles.window, { height }]}>
        <View
          style={styles.chips}
          onLayout={({ nativeEvent }) => setFullHeight(nativeEvent.layout.height)}
        >
          {chips.map((chip, index) => (
            <View
              key={`${chip.key} ${nameOf(chip)}`}
              onLayout={
                index ? undefined : ({ nativeEvent }) => setLineHeight(nativeEvent.layout.height)
              }
            >
              <AppliedFilter chip={chip} onRemove={() => onRemoveFilter(chip)} />
            </View>
          ))}
        </View>
      </Animated.View>
      {overflows && (
        <Touchable
          onPress={() => setIsOpen(!isOpen)}
          aria-expanded={isOpen}
          hitSlop={REACH}
          style={styles.more}
        >
          <Icon type="material-community" name={isOpen ? 'chevron-up' : 'chevron-down'} />
          <MediumText text="Show all applied filters" />
        </Touchable>
      )}
    </View>
  );
}

/**
 * Part of the React key beside `chip.key`, so that values sharing a `chip.key` stay apart by name.
 */
const nameOf = ({ value }: FilterChip) => (typeof value === 'string' ? value : (value.name ?? ''));

function AppliedFilter({ chip, onRemove }: { chip: FilterChip; onRemove: () => void }) {
  const { value, isKeyword } = chip;
  // A value that is no string is a classifier and has its own chip. This check also leaves `value`
  // a string for the code below.
  if (typeof value !== 'string') return <ClassifierChip item={value} onClose={onRemove} />;
  const keyword = {
    selectedColor: Palette.WHITE,
    borderColor: Palette.GRAY0_1,
    textColor: Palette.BLACK_60,
  };
  // A string that is no keyword gets the bookmark icon in place of the keyword's colours.
  return (
    <Chip
      isSelected
      title={value}
      onClose={onRemove}
      {...(isKeyword ? keyword : { leftIcon: 'bookmark-check' })}
    />
  );
}

/**
 * Extends the area that reacts to a touch beyond the small button, without changing the layout.
 */
const REACH = { top: 10, bottom: 10, left: 16, right: 16 };

/**
 * The chips lie absolutely in the window, so their layout reports the full height even while the
 * window is shorter. In return they give the window no height of their own, which is why it needs
 * the animated one.
 */
const styles = StyleSheet.create({
  box: { ...readableColumn, padding: spacing.l, paddingTop: spacing.s },
  window: { overflow: 'hidden' },
  chips: {
    position: 'absolute',
    left: 0,
    right: 0,
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: GAP,
  },
  more: { flexDirection: 'row', alignItems: 'center', gap: 4, marginTop: spacing.l },
});
