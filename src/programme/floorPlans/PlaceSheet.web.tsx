/*
 * Moves a sheet of fixed height with CSS: a transform holds the place of rest, and the separate
 * translate property adds the drag on top. Pointer events write that translate straight to the
 * element, without a render. Only the release hands the distance to React state, which chooses
 * between the low and the high rest. The user can scroll the text only at the high rest, while
 * rows can set where it begins through the context.
 */
import { useCallback, useEffect, useEffectEvent, useRef, useState, type RefObject } from 'react';
import { ScrollView, StyleSheet, View, type ViewStyle } from 'react-native';
import { CONTENT_WIDTH, elevation, radii } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import type { PlaceSheetProps } from './placeSheetTypes';
import { Grip, SheetHeader } from './SheetHeader';
import { SheetScroll } from './sheetScroll';

/**
 * Pixels a press may wander and still be a click: 5 leave the sheet where it is, 6 begin a drag.
 */
const SLOP = 6;

/** Lets a finger or mouse pull the sheet; `settle` hears how far it went, downwards. */
function useDrag(settle: (distance: number) => void) {
  const sheet = useRef<HTMLElement>(null);
  // The listeners are attached once, yet this calls the `settle` of the latest render.
  const end = useEffectEvent(settle);
  useEffect(() => {
    // One signal takes all the listeners off again, those on the window too.
    const ending = new AbortController();
    const on = (
      place: EventTarget,
      name: string,
      handler: (event: PointerEvent) => void,
      capture = false,
    ) => place.addEventListener(name, handler as EventListener, { signal: ending.signal, capture });
    // `from` is set only while a drag may go on. `distance` outlives the release, so that the
    // click after it can be told from a plain press.
    let from: number | undefined;
    let distance = 0;
    on(sheet.current!, 'pointerdown', ({ clientY, target, button }) => {
      distance = 0;
      // What is open to its full height scrolls its text.
      const scrolls = (target as Element).closest('[data-scrolls=true]');
      from = scrolls || button > 0 ? undefined : clientY;
    });
    // A quick mouse has left the sheet before it moved at all.
    on(window, 'pointermove', ({ clientY }) => {
      // The slop counts only until the sheet moves. Pressed at 300, a move to 304 is ignored, 310
      // gives 10, and going back to 303 gives 3.
      if (from === undefined || (!distance && Math.abs(clientY - from) < SLOP)) return;
      distance = clientY - from;
      sheet.current!.style.translate = `0 ${distance}px`;
      // With the transition on, the sheet would lag behind the pointer.
      sheet.current!.style.transition = 'none';
    });
    const release = () => {
      if (from === undefined) return;
      from = undefined;
      sheet.current!.style.translate = '';
      sheet.current!.style.transition = '';
      if (distance) end(distance);
    };
    on(window, 'pointerup', release);
    on(window, 'pointercancel', release);
    // The click comes after the release. Stopped in the capture phase, it does not reach the row
    // or close icon on which a drag ended.
    const ignore = (event: Event) => distance && event.stopPropagation();
    on(sheet.current!, 'click', ignore, true);
    return () => ending.abort();
  }, []);
  return sheet;
}

/** Lies over the lower edge of the map and can be pulled over all of it. */
export function PlaceSheet({ title, low, high, onClose, children }: PlaceSheetProps) {
  const [isHigh, setIsHigh] = useState(false);
  const scroller = useRef<React.ComponentRef<typeof ScrollView>>(null);
  // The last offset asked for, to which the text returns when the sheet is pulled down.
  const start = useRef(0);
  const scrollTo = useCallback((top: number) => {
    start.current = top;
    scroller.current?.scrollTo({ y: top, animated: false });
  }, []);
  // Another title drops the offset of the place before.
  useEffect(() => scrollTo(0), [title, scrollTo]);
  const sheet = useDrag((distance) => {
    setIsHigh(distance < 0);
    if (distance > 0) scrollTo(start.current);
  });
  // With high 800 and low 168 the sheet is shifted down by 632, which leaves 168 in sight.
  const place = css({ height: high, transform: `translateY(${isHigh ? 0 : high - low}px)` });
  return (
    <View style={styles.place} pointerEvents="box-none">
      <View ref={sheet as RefObject<never>} style={[styles.sheet, place]}>
        <Grip />
        <SheetHeader title={title} onClose={onClose} />
        <ScrollView
          ref={scroller}
          scrollEnabled={isHigh}
          {...{ dataSet: { scrolls: isHigh } }}
          style={{ flexGrow: 0, maxHeight: isHigh ? undefined : low }}
        >
          <SheetScroll value={scrollTo}>{children}</SheetScroll>
        </ScrollView>
      </View>
    </View>
  );
}

/**
 * Lets properties that only browsers know pass the type check; the object stays the same.
 */
const css = (style: object) => style as ViewStyle;

/**
 * `place` cuts off the part of the sheet that hangs below the map at the low rest. The keyframes
 * bring a new sheet in from its own height further down.
 */
const styles = StyleSheet.create({
  place: { ...StyleSheet.absoluteFill, overflow: 'hidden' },
  sheet: {
    width: '100%',
    maxWidth: CONTENT_WIDTH,
    marginHorizontal: 'auto',
    borderTopLeftRadius: radii.l,
    borderTopRightRadius: radii.l,
    backgroundColor: Palette.WHITE,
    ...elevation.floating,
    ...css({
      touchAction: 'none',
      transitionProperty: 'transform, translate',
      transitionDuration: '200ms',
      animationDuration: '200ms',
      animationKeyframes: { from: { translate: '0 100%' } },
    }),
  },
});
