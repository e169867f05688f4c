/*
 * Shows the days of an event as a strip of tabs and reports the one pressed. The choice belongs to
 * the caller: the strip changes only when a new `selectedDate` comes in. Each tab reports its
 * layout to `useChosenInView`, which remembers where the days are and scrolls the chosen one to
 * the middle, gliding after a new choice and jumping when the layout itself arrives or changes.
 */
import { memo, useEffect, useRef, type ComponentRef } from 'react';
import { ScrollView, StyleSheet, type LayoutChangeEvent } from 'react-native';
import { dayText, type Day } from '../../app/dates/eventClock';
import { Badge } from '../buttons/Badge';
import { Touchable } from '../buttons/Touchable';
import { MediumText } from '../text/texts';
import { getBlackOrWhiteCalculated, getReadableColor } from '../theme/colors';
import { besideColumn } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useTheme } from '../theme/ThemeProvider';
import { tabList, tabOf } from './tabRoles';

type DateTabViewProps = {
  /**
   * Each day is both a React key and the key of its measured place, so no day may occur twice.
   */
  dates?: Day[];
  selectedDate?: Day;
  onDateSelected?: (date: Day) => void;
  /** Formats of the day's name and number. */
  dateFormat?: string;
  dateNumberFormat?: string;
  height?: number;
};

/** Brings the chosen day to the middle of a strip that is wider than the screen. */
function useChosenInView(chosen: string) {
  const strip = useRef<ComponentRef<typeof ScrollView>>(null);
  // Holds the middle of each day, measured within the strip's content. It is a ref, so storing a
  // place causes no render.
  const middles = useRef(new Map<string, number>());
  const { width } = useTheme().dimensions;
  const show = (date: string, animated: boolean) => {
    const middle = middles.current.get(date);
    // A tab from 400 to 460 has its middle at 430; on a screen 360 wide the strip scrolls to 250.
    // A day that has not been laid out yet is skipped here, and `place` makes up for it.
    if (middle !== undefined) strip.current?.scrollTo({ x: middle - width / 2, animated });
  };
  useEffect(() => {
    show(chosen, true);
    // eslint-disable-next-line react-hooks/exhaustive-deps -- a turned device lays the days out anew
  }, [chosen]);
  const place = (date: string, { nativeEvent: { layout } }: LayoutChangeEvent) => {
    middles.current.set(date, layout.x + layout.width / 2);
    // Only the chosen day's own layout moves the strip. On the first render this does the
    // scrolling if the effect ran before the places were known.
    if (date === chosen) show(date, false);
  };
  return { strip, place };
}

/** The days of an event, to choose one. */
export const DateTabView = memo(function DateTabView(props: DateTabViewProps) {
  const { dates = [], selectedDate = '', dateFormat = 'ddd', dateNumberFormat = 'DD' } = props;
  const { strip, place } = useChosenInView(selectedDate);
  const beside = besideColumn(useTheme().dimensions.width);
  return (
    <ScrollView
      ref={strip}
      horizontal
      {...tabList}
      showsHorizontalScrollIndicator={false}
      style={[styles.strip, { minHeight: props.height ?? 54 }]}
      contentContainerStyle={[styles.days, { paddingHorizontal: beside + 34 }]}
    >
      {dates.map((date) => (
        <DayTab
          key={date}
          name={dayText(date, dateFormat)}
          number={dayText(date, dateNumberFormat)}
          selected={date === selectedDate}
          onPress={() => props.onDateSelected?.(date)}
          onLayout={(event) => place(date, event)}
        />
      ))}
    </ScrollView>
  );
});

type DayTabProps = {
  name: string;
  number: string | number;
  selected: boolean;
  onPress: () => void;
  onLayout: (event: LayoutChangeEvent) => void;
};

/**
 * `events` puts `onLayout` on the tab itself. Its `x` has to count from the start of the strip's
 * content, so another view around the tab would upset the centring.
 */
function DayTab({ name, number, selected, ...events }: DayTabProps) {
  const { contrast = Palette.BLACK1 } = useTheme().colors;
  // The name stands on the strip and the number on the badge, which is filled with the contrast
  // colour, so each needs a colour of its own to stay readable.
  const nameColor = selected ? getReadableColor(contrast, BACKGROUND) : Palette.GRAY3;
  const numberColor = selected ? getBlackOrWhiteCalculated(contrast) : Palette.GRAY3;
  return (
    <Touchable {...tabOf(selected)} hitSlop={REACH} {...events} style={styles.day}>
      <MediumText text={name} style={[styles.name, { color: nameColor }]} />
      <Badge
        value={number}
        fontSize={12}
        style={{ backgroundColor: selected ? contrast : Palette.TRANSPARENT }}
        textStyle={[styles.number, { color: numberColor }]}
      />
    </Touchable>
  );
}

/**
 * The strip is painted in this colour and the chosen name is made readable against it, so both
 * uses must stay the same.
 */
const BACKGROUND = Palette.LIGHTGRAY1;
/**
 * Widens the touch area without changing the layout: a tab 40 wide can be hit over 50.
 */
const REACH = { top: 5, bottom: 5, left: 5, right: 5 };

/**
 * `flexGrow: 0` keeps the strip from taking spare height in a column. The content does grow, so
 * that a few days spread over the whole width; many days outgrow it and scroll.
 */
const styles = StyleSheet.create({
  strip: {
    flexGrow: 0,
    backgroundColor: BACKGROUND,
    borderTopWidth: 1,
    borderTopColor: Palette.LIGHTGRAY3,
  },
  days: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'space-evenly',
  },
  day: { alignItems: 'center', gap: 3, minWidth: 40, paddingHorizontal: 8, paddingVertical: 3 },
  number: { fontWeight: '500' },
  name: {
    fontSize: 12,
    lineHeight: 16,
    fontWeight: '500',
    letterSpacing: 0.3,
    textTransform: 'uppercase',
  },
});
