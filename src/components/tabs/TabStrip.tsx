/*
 * Draws the tabs of a page in a browser, with an underline inside the chosen one. A press only
 * reports its index through `onChoose`; the strip changes when the new `index` comes in. The hook
 * then measures the old tab and the new line and lets the line glide from one to the other. Tabs
 * and pages are tied together by ids built from `id` and the position, so the pages must be named
 * in the same way.
 */
import { useLayoutEffect, useRef, type RefObject } from 'react';
import { StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { motion } from '../../platform/screen/reducedMotion';
import { Touchable } from '../buttons/Touchable';
import { COLUMN_WIDTH, GRID_WIDTH, spacing, TOUCH_TARGET } from '../theme/layout';
import { useTabBarLook, type Tab, type TabViewProps } from './tabPages';
import { tabList, tabOf } from './tabRoles';

type TabStripProps = {
  tabs: Tab[];
  index: number;
  /** Begins the names of the tabs and their pages in the document. */
  id: string;
  /**
   * Receives the bar's element. The tabs must stay its direct children and in order, because the
   * glide finds the last tab by its index.
   */
  box: RefObject<HTMLElement | null>;
  onChoose: (index: number) => void;
  options: TabViewProps;
};

/** The line stands in the chosen tab itself; it glides there from the last one. */
function useGlidingLine(index: number, box: RefObject<HTMLElement | null>) {
  // Only the chosen tab renders a line, so after a change this already points to the line in the
  // new tab.
  const line = useRef<HTMLElement>(null);
  const last = useRef(index);
  // Runs once the new line is in the document but before the browser paints, so the line is not
  // seen at its goal before it sets off.
  useLayoutEffect(() => {
    // On the first run both are equal, so nothing glides when the strip appears.
    if (last.current === index) return;
    const from = box.current?.children[last.current]?.getBoundingClientRect();
    const to = line.current?.getBoundingClientRect();
    // Noted before the early return below, so that the next glide starts from the right tab even
    // if this one is skipped.
    last.current = index;
    // A line without width, as in a strip that is not displayed, would make the scale divide by
    // zero.
    if (!from || !to?.width) return;
    // From a tab at 0 with a width of 80 to a line at 120 with a width of 100, this gives
    // `translateX(-120px) scaleX(0.8)`: the new line first covers the old tab exactly.
    const start = `translateX(${from.left - to.left}px) scaleX(${from.width / to.width})`;
    line.current?.animate([{ transform: start }, { transform: 'none' }], {
      duration: motion(200),
      easing: 'ease-out',
    });
  }, [index, box]);
  return line;
}

/** The tabs of a `TabView` in a browser. */
export function TabStrip({ tabs, index, id, box, onChoose, options }: TabStripProps) {
  const look = useTabBarLook(options, tabs.length);
  const line = useGlidingLine(index, box);
  return (
    <View
      ref={box as RefObject<never>}
      {...tabList}
      style={[
        styles.bar,
        options.contentWidth === 'grid' && styles.aboveGrid,
        { backgroundColor: look.backgroundColor },
        options.customTabsStyle,
      ]}
    >
      {tabs.map(({ key, title }, i) => (
        <Touchable
          key={key}
          id={`${id}tab${i}`}
          {...tabOf(i === index)}
          aria-controls={`${id}page${i}`}
          onPress={() => onChoose(i)}
          // The strip would cut off a focus ring around the tab.
          style={[
            styles.tab,
            { outlineOffset: -2, outlineColor: look.active },
            look.sharesWidth ? styles.share : styles.own,
            options.customTabStyle,
          ]}
        >
          <Text
            numberOfLines={2}
            style={[styles.label, look.label, { color: i === index ? look.active : look.inactive }]}
          >
            {title}
          </Text>
          {i === index && (
            <View
              ref={line as RefObject<never>}
              style={[
                styles.line,
                { backgroundColor: look.underline },
                options.customTabBarUnderlineStyle,
              ]}
            />
          )}
        </Touchable>
      ))}
    </View>
  );
}

/** In wide windows the tabs stand above their pages' column. */
const aboveColumn = (width: number) =>
  ({ paddingInline: `max(0px, (100% - ${width}px) / 2)` }) as object as ViewStyle;
/**
 * This is CSS for browsers that the style types of React Native do not know, hence the casts where
 * it is spread in. The strip scrolls sideways without showing a scrollbar.
 */
const SCROLLS = { overflowX: 'auto', overflowY: 'hidden', scrollbarWidth: 'none' };
/** Large words need more than their share: the strip scrolls then. */
const WORD = { minWidth: 'min-content' };

/**
 * With a column of 600 px in 1000 px of room, `aboveColumn` leaves 200 px on each side; in less
 * room than the column, `max` keeps the padding at 0. `aboveGrid` sets the same property as `bar`
 * and has to follow it in the style list to win. The line's `transformOrigin` belongs to the
 * glide, whose shift is reckoned from the left edges.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    flexShrink: 0,
    minHeight: TOUCH_TARGET,
    ...(SCROLLS as object as ViewStyle),
    ...aboveColumn(COLUMN_WIDTH),
  },
  aboveGrid: aboveColumn(GRID_WIDTH),
  tab: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: TOUCH_TARGET,
    paddingVertical: 6,
  },
  share: { flex: 1, paddingHorizontal: 10, ...(WORD as object as ViewStyle) },
  own: { flexShrink: 0, paddingHorizontal: spacing.l },
  label: { fontWeight: '600', textAlign: 'center' },
  line: { position: 'absolute', bottom: 0, start: 0, end: 0, height: 2, transformOrigin: 'left' },
});
