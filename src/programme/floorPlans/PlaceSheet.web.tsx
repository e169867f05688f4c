import { useEffect, useRef, useState, type RefObject } from 'react';
import { ScrollView, StyleSheet, View, type ViewStyle } from 'react-native';
import { CONTENT_WIDTH, elevation, radii } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import type { PlaceSheetProps } from './placeSheetTypes';
import { Grip, SheetHeader } from './SheetHeader';

const SLOP = 6;

/** Lets a finger or mouse pull the sheet; `settle` hears how far it went, downwards. */
function useDrag(settle: (distance: number) => void) {
  const sheet = useRef<HTMLElement>(null);
  const latest = useRef(settle);
  useEffect(() => {
    latest.current = settle;
  });
  useEffect(() => {
    const ending = new AbortController();
    const on = (name: string, handler: (event: PointerEvent) => void, capture = false) =>
      sheet.current!.addEventListener(name, handler as EventListener, {
        signal: ending.signal,
        capture,
      });
    let from: number | undefined;
    let distance = 0;
    on('pointerdown', ({ clientY, target, button }) => {
      distance = 0;
      // What is open to its full height scrolls its text.
      const scrolls = (target as Element).closest('[data-scrolls=true]');
      from = scrolls || button > 0 ? undefined : clientY;
    });
    on('pointermove', ({ clientY, pointerId }) => {
      if (from === undefined || (!distance && Math.abs(clientY - from) < SLOP)) return;
      distance = clientY - from;
      sheet.current!.setPointerCapture(pointerId);
      sheet.current!.style.translate = `0 ${distance}px`;
      sheet.current!.style.transition = 'none';
    });
    const release = () => {
      from = undefined;
      sheet.current!.style.translate = '';
      sheet.current!.style.transition = '';
      if (distance) latest.current(distance);
    };
    on('pointerup', release);
    on('pointercancel', release);
    on('click', (event) => distance && event.detail && event.stopPropagation(), true);
    return () => ending.abort();
  }, []);
  return sheet;
}

/** Lies over the lower edge of the map and can be pulled over all of it. */
export function PlaceSheet({ title, low, high, onClose, children }: PlaceSheetProps) {
  const [isHigh, setIsHigh] = useState(false);
  const sheet = useDrag((distance) => setIsHigh(distance < 0));
  const place = css({ height: high, transform: `translateY(${isHigh ? 0 : high - low}px)` });
  return (
    <View style={styles.place} pointerEvents="box-none">
      <View ref={sheet as RefObject<never>} style={[styles.sheet, place]}>
        <Grip />
        <SheetHeader title={title} onClose={onClose} />
        <ScrollView
          scrollEnabled={isHigh}
          {...{ dataSet: { scrolls: isHigh } }}
          style={{ flexGrow: 0, maxHeight: isHigh ? undefined : low }}
        >
          {children}
        </ScrollView>
      </View>
    </View>
  );
}

const css = (style: object) => style as ViewStyle;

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
