/*
 * Draws a scrolling strip of labels with a line under the selected one, while the caller owns the
 * selection. A press marks its label at once through `shown` and reports it; the line and the
 * scrolling wait for the caller's new `selectedIndex`. Each label reports its width on layout, and
 * from these widths `labelPlace` and `scrollOffsetOf` work out where the line stands and how far
 * the strip scrolls.
 */
import { useEffect, useRef, useState } from 'react';
import {
  Animated,
  Platform,
  ScrollView,
  StyleSheet,
  type StyleProp,
  type TextStyle,
  type ViewStyle,
} from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { MediumText } from '../text/texts';
import { getReadableColor } from '../theme/colors';
import { besideColumn, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { FONT_FAMILY_CABIN, textStyles } from '../theme/textStyles';
import { useTheme } from '../theme/ThemeProvider';
import { labelPlace, scrollOffsetOf } from './labelPlace';
import { tabList, tabOf } from './tabRoles';

type TopTabViewProps = {
  labels: string[];
  selectedIndex?: number;
  selectedColor?: string;
  /** Labels may be the same. */
  onLabelSelected?: (label: string, index: number) => void;
  containerStyle?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  scrollIndicatorStyle?: StyleProp<ViewStyle>;
};

/** A line under the selected label that glides to its next place. */
function useIndicator(place: { left: number; width: number }) {
  // Made once and kept for the component's life: a new value on a later render would lose the
  // place from which the line glides.
  const [left] = useState(() => new Animated.Value(place.left));
  const [width] = useState(() => new Animated.Value(place.width));
  const measured = useRef(place.width > 0);
  useEffect(() => {
    // More than two labels have no width before their layout. The first measured place is
    // therefore taken at once, and only later changes glide for 200 ms.
    const duration = measured.current ? 200 : 0;
    // Noted after `duration` is set, so that the step from no width to the first one still counts
    // as unmeasured.
    measured.current = place.width > 0;
    // `left` and `width` are layout properties, which the native driver cannot animate.
    const glide = (value: Animated.Value, toValue: number) =>
      Animated.timing(value, { toValue, duration, useNativeDriver: false });
    Animated.parallel([glide(left, place.left), glide(width, place.width)]).start();
  }, [left, width, place.left, place.width]);
  return { left, width };
}

/** A strip of labels for a pager of the caller's. */
export function TopTabView(props: TopTabViewProps) {
  const { labels, selectedIndex = 0, onLabelSelected } = props;
  const { colors, dimensions } = useTheme();
  // Widths by the label's index, as texts may repeat; one not yet measured counts as 0. With
  // widths of 80, 120 and 90, the line under index 2 starts at 200 and is 90 wide. An unchanged
  // width keeps the same record, so a repeated layout does not render again.
  const [widths, setWidths] = useState<Record<number, number>>({});
  // A tap shows at once; what the caller selects next has the last word.
  const [shown, setShown] = useState({ selectedIndex, index: selectedIndex });
  // Runs while rendering, before anything is drawn with the old index. It stores the new
  // `selectedIndex` too, so the condition is false on the next pass.
  if (shown.selectedIndex !== selectedIndex) setShown({ selectedIndex, index: selectedIndex });
  const strip = useRef<React.ComponentRef<typeof ScrollView>>(null);
  const color = props.selectedColor || colors.contrast;
  const windowWidth = dimensions.width;
  const indicator = useIndicator(labelPlace(selectedIndex, labels.length, widths, windowWidth));
  // Many labels need room to scroll the last ones to the left edge.
  const stripWidth = labels.length > 3 ? (labels.length * windowWidth) / 3.5 : windowWidth;

  useEffect(() => {
    // One or two labels share the window's width, so there is nothing to scroll to.
    if (labels.length <= 2) return;
    // With widths of 80, 120 and 90 in a window of 500, index 1 ends at 200, within the first
    // half, and the strip goes to 0. Index 2 ends at 290, so it scrolls to 200. New widths run
    // this again, since early offsets lack the labels not yet measured.
    const x = scrollOffsetOf(selectedIndex, widths, windowWidth);
    strip.current?.scrollTo({ x, animated: true });
  }, [labels.length, selectedIndex, widths, windowWidth]);

  return (
    <ScrollView
      ref={strip}
      horizontal
      {...tabList}
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={[
        styles.strip,
        // The first of several stands above the page's column.
        labels.length > 2 && { paddingLeft: besideColumn(windowWidth) },
        props.containerStyle,
      ]}
      contentContainerStyle={[styles.labels, { minWidth: stripWidth }]}
    >
      {labels.map((label, index) => (
        <Touchable
          key={`${index} ${label}`}
          {...tabOf(index === shown.index)}
          onPress={() => {
            // Keeps the caller's present `selectedIndex` beside the pressed one; otherwise the
            // comparison during rendering would undo the tap at once.
            setShown({ selectedIndex, index });
            onLabelSelected?.(label, index);
          }}
          onLayout={({ nativeEvent: { layout } }) =>
            setWidths((known) =>
              known[index] === layout.width ? known : { ...known, [index]: layout.width },
            )
          }
          style={[
            styles.tab,
            labels.length <= 2
              ? { width: windowWidth / labels.length }
              : { maxWidth: windowWidth * 0.75 },
          ]}
        >
          <MediumText
            text={label}
            numberOfLines={2}
            style={[
              styles.label,
              props.labelStyle,
              index === shown.index
                ? [textStyles.mediumTextBold, { color: getReadableColor(color, BACKGROUND) }]
                : styles.unselected,
            ]}
          />
        </Touchable>
      ))}
      <Animated.View
        style={[
          props.scrollIndicatorStyle,
          styles.indicator,
          { backgroundColor: color, width: indicator.width, left: indicator.left },
        ]}
      />
    </ScrollView>
  );
}

/**
 * Both the strip's background and the colour against which the selected label is made readable;
 * the two must stay the same.
 */
const BACKGROUND = Palette.LIGHTGRAY1;

const styles = StyleSheet.create({
  strip: {
    flexGrow: 0,
    backgroundColor: BACKGROUND,
    borderTopWidth: 1,
    borderTopColor: Palette.LIGHTGRAY3,
    borderBottomWidth: Platform.OS === 'web' ? 1 : 0.5,
    borderBottomColor: Palette.GRAY1,
  },
  labels: { alignItems: 'center' },
  tab: { paddingVertical: 11, paddingHorizontal: spacing.l, alignItems: 'center' },
  label: { textAlign: 'center' },
  unselected: { fontFamily: FONT_FAMILY_CABIN, color: Palette.BLACK_60 },
  indicator: { position: 'absolute', bottom: 0, height: 2 },
});
