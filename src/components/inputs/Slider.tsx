/*
 * Draws a horizontal slider for a value that the caller keeps. Touches, arrow keys and screen
 * reader actions are each turned into a new value between 0 and 1 and passed to onChange; the
 * thumb moves when the caller hands that value back.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { TOUCH_TARGET } from '../theme/layout';
import { Palette } from '../theme/palette';

type SliderProps = {
  /** From 0 to 1. */
  value: number;
  onChange: (value: number) => void;
  label: string;
  color?: string;
};

const STEP = 0.1;
const THUMB = 24;
const KEYS: Record<string, number> = {
  ArrowRight: STEP,
  ArrowUp: STEP,
  ArrowLeft: -STEP,
  ArrowDown: -STEP,
};

/**
 * Holds steps and slides to the ends of the range: 0.95 plus a step of 0.1 gives 1.
 */
const within = (value: number) => Math.min(1, Math.max(0, value));

export function Slider({ value, onChange, label, color = Palette.BLACK1 }: SliderProps) {
  const [width, setWidth] = useState(0);
  // The slider's left edge on the page, noted when a touch begins.
  const left = useRef(0);
  const slideTo = (place: number) => {
    // The middle of the thumb follows the finger, so the usable way is the width less one thumb.
    // At width 224, place 112 gives (112 - 12) / 200 = 0.5. Before the first layout the width is
    // 0, and the check prevents a division by zero or a negative length.
    if (width > THUMB) onChange(within((place - THUMB / 2) / (width - THUMB)));
  };
  const step = (by: number) => onChange(within(value + by));
  const keyboard = {
    onKeyDown(event: { nativeEvent: { key: string }; preventDefault: () => void }) {
      const by = KEYS[event.nativeEvent.key];
      // Other keys, such as Tab, keep their usual effect.
      if (!by) return;
      // The page would scroll, too.
      event.preventDefault();
      step(by);
    },
  };
  return (
    <View
      role="slider"
      tabIndex={0}
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={100}
      aria-valuenow={Math.round(value * 100)}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) =>
        step(nativeEvent.actionName === 'increment' ? STEP : -STEP)
      }
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={styles.area}
      {...keyboard}
      onStartShouldSetResponder={() => true}
      onResponderTerminationRequest={() => false}
      onResponderGrant={({ nativeEvent: { pageX, locationX } }) => {
        // Moves are measured from this edge in page coordinates. A touch at pageX 150 and
        // locationX 30 gives 120, so a move to pageX 170 means place 50.
        left.current = pageX - locationX;
        slideTo(locationX);
      }}
      onResponderMove={({ nativeEvent }) => slideTo(nativeEvent.pageX - left.current)}
    >
      <View style={styles.track} />
      <View
        style={[styles.thumb, { backgroundColor: color, left: value * Math.max(0, width - THUMB) }]}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  area: { height: TOUCH_TARGET, justifyContent: 'center', cursor: 'pointer' },
  track: { height: 4, borderRadius: 2, backgroundColor: Palette.LIGHTGRAY7, pointerEvents: 'none' },
  thumb: {
    position: 'absolute',
    width: THUMB,
    height: THUMB,
    borderRadius: THUMB / 2,
    pointerEvents: 'none',
  },
});
