import { useEffect, useLayoutEffect, useRef, type ComponentRef } from 'react';
import { ScrollView, StyleSheet, View, type ViewStyle } from 'react-native';

import { Touchable } from '../../components/buttons/Touchable';
import { MediumText } from '../../components/text/texts';
import { Palette } from '../../components/theme/palette';
import { cappedSize } from '../../platform/screen/textSize';

type WheelProps = {
  label: string;
  texts: readonly string[];
  index: number;
  onChange: (index: number) => void;
  style?: ViewStyle;
};

const ROW = 40;
/** Times that the letters grow with the device's text size: larger ones would be cut off. */
const LARGEST = 1.5;
/** Rows above the chosen one, and below it. */
const AROUND = 2;
/** A wheel that has not moved for so long has come to rest. */
const REST = 120;

const KEYS: Record<string, number> = { ArrowUp: -1, ArrowDown: 1, PageUp: -5, PageDown: 5 };

/** Values that turn under a mark in the middle. A tap, a swipe or the arrow keys choose one. */
export function Wheel({ label, texts, index, onChange, style }: WheelProps) {
  const list = useRef<ComponentRef<typeof ScrollView>>(null);
  const rest = useRef<ReturnType<typeof setTimeout>>(undefined);
  // A held key may ask again before the last choice is drawn.
  const chosen = useRef(index);
  const turn = () => list.current?.scrollTo({ y: chosen.current * ROW, animated: false });
  const choose = (next: number) => {
    const within = Math.min(texts.length - 1, Math.max(0, next));
    if (within === chosen.current) return;
    chosen.current = within;
    onChange(within);
  };
  const turned = (y: number) => {
    clearTimeout(rest.current);
    const next = Math.round(y / ROW);
    if (next !== chosen.current) rest.current = setTimeout(() => choose(next), REST);
  };
  // After each choice: its owner may have taken another one.
  useLayoutEffect(() => {
    chosen.current = index;
    clearTimeout(rest.current);
    turn();
  });
  useEffect(() => () => clearTimeout(rest.current), []);
  const keyboard = {
    onKeyDown: (event: { nativeEvent: { key: string }; preventDefault: () => void }) => {
      const by = KEYS[event.nativeEvent.key];
      if (!by) return;
      event.preventDefault();
      choose(chosen.current + by);
    },
  };
  return (
    <View
      role="spinbutton"
      tabIndex={0}
      aria-label={label}
      aria-valuetext={texts[index]}
      aria-valuenow={index}
      aria-valuemin={0}
      aria-valuemax={texts.length - 1}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) =>
        choose(chosen.current + (nativeEvent.actionName === 'increment' ? 1 : -1))
      }
      style={[styles.window, style]}
      {...keyboard}
    >
      <View style={styles.mark} />
      <ScrollView
        ref={list}
        showsVerticalScrollIndicator={false}
        snapToInterval={ROW}
        decelerationRate="fast"
        scrollEventThrottle={32}
        onLayout={turn}
        onScroll={({ nativeEvent }) => turned(nativeEvent.contentOffset.y)}
        style={styles.snapping}
        contentContainerStyle={styles.content}
      >
        {texts.map((text, row) => (
          <Touchable
            key={row}
            tabIndex={-1}
            onPress={() => choose(row)}
            style={[styles.row, styles.stop]}
          >
            <MediumText
              text={text}
              numberOfLines={1}
              maxFontSizeMultiplier={LARGEST}
              style={[styles.text, row !== index && styles.other]}
            />
          </Touchable>
        ))}
      </ScrollView>
    </View>
  );
}

/** Browsers know no `snapToInterval`; phones ignore these. */
const css = (style: object) => style as ViewStyle;

const styles = StyleSheet.create({
  window: { height: ROW * (1 + 2 * AROUND), overflow: 'hidden', outlineOffset: -2 },
  mark: {
    position: 'absolute',
    top: ROW * AROUND,
    left: 0,
    right: 0,
    height: ROW,
    backgroundColor: Palette.LIGHTGRAY4,
  },
  snapping: css({ scrollSnapType: 'y mandatory' }),
  content: { paddingVertical: ROW * AROUND },
  row: { height: ROW, alignItems: 'center', justifyContent: 'center' },
  stop: css({ scrollSnapAlign: 'center' }),
  text: { fontSize: cappedSize(15, LARGEST), lineHeight: cappedSize(24, LARGEST) },
  other: { color: Palette.BLACK_54 },
});
