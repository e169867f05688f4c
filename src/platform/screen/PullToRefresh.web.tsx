/*
 * Gives a browser's list pull-to-refresh. `usePull` listens to touches on the box around the list
 * and turns them into a distance, which `WebControl` draws as a disc coming down. Letting go far
 * enough down calls `onRefresh`; from then on the caller's `refreshing` decides whether the disc
 * stays.
 */
import { useEffect, useEffectEvent, useRef, useState, type ComponentRef } from 'react';
import { ActivityIndicator, StyleSheet, View, type RefreshControlProps } from 'react-native';

import type { PullToRefresh as NativeControl } from './PullToRefresh';

/** How far the disc comes down, and from where on letting go refreshes. */
const FURTHEST = 88;
const ENOUGH = 56;

/**
 * Kept outside React's state, so the listeners, attached once, read the current values; `from` is
 * null while no pull is followed.
 */
type Pull = { from: { x: number; y: number } | null; distance: number };

/** Follows a finger that pulls down a list whose beginning is in view. */
function usePull(onRefresh?: () => void) {
  const box = useRef<ComponentRef<typeof View>>(null);
  const [distance, setDistance] = useState(0);
  // Calls the `onRefresh` of the latest render, though the listeners date from the first.
  const release = useEffectEvent((pulled: number) => {
    setDistance(0);
    if (pulled >= ENOUGH) onRefresh?.();
  });

  useEffect(() => {
    const element = box.current as unknown as HTMLElement;
    // The scrolling list must be the first child and be there on mounting, as this effect runs
    // only once.
    const list = element.firstElementChild as HTMLElement;
    const pull: Pull = { from: null, distance: 0 };
    // Else the browser answers the same gesture by loading the whole page again.
    list.style.overscrollBehaviorY = 'contain';
    const start = ({ touches: [{ clientX: x, clientY: y }] }: TouchEvent) => {
      // A touch that begins further down the list is left to ordinary scrolling.
      pull.from = list.scrollTop <= 0 ? { x, y } : null;
    };
    const move = ({ touches: [{ clientX, clientY }] }: TouchEvent) => {
      if (!pull.from) return;
      const down = clientY - pull.from.y;
      const isSideways = Math.abs(clientX - pull.from.x) > Math.abs(down);
      // Until the disc has moved, a sideways or upward move gives up the pull for the rest of the
      // touch. After that the disc follows at half the finger's way: 112 px down gives 56, just
      // enough, and from 176 px on it stays at 88.
      if (!pull.distance && (isSideways || down < 0)) pull.from = null;
      else setDistance((pull.distance = Math.max(0, Math.min(FURTHEST, down / 2))));
    };
    const end = () => {
      if (pull.distance) release(pull.distance);
      Object.assign(pull, { from: null, distance: 0 });
    };
    // These two never cancel the event, so the browser need not wait for them before it scrolls.
    const passive = { passive: true };
    element.addEventListener('touchstart', start, passive);
    element.addEventListener('touchmove', move, passive);
    element.addEventListener('touchend', end);
    element.addEventListener('touchcancel', end);
    return () => {
      element.removeEventListener('touchstart', start);
      element.removeEventListener('touchmove', move);
      element.removeEventListener('touchend', end);
      element.removeEventListener('touchcancel', end);
    };
  }, []);
  return { box, distance };
}

/** Browsers know no such control: a disc comes down over the list, which stays where it is. */
function WebControl(props: RefreshControlProps) {
  const { refreshing, onRefresh, style, children } = props;
  const { box, distance } = usePull(onRefresh);
  // While refreshing, the disc rests at 56 whatever the finger does.
  const shown = refreshing ? ENOUGH : distance;
  return (
    <View ref={box} style={[styles.box, style]}>
      {children}
      {shown > 0 && (
        <View style={[styles.disc, { transform: [{ translateY: shown }] }]} pointerEvents="none">
          <View style={{ transform: [{ rotate: `${distance * 4}deg` }] }}>
            <ActivityIndicator
              animating={refreshing}
              hidesWhenStopped={false}
              accessibilityLabel="Loading"
            />
          </View>
        </View>
      )}
    </View>
  );
}

/**
 * Borrows the native control's type, so callers see the same one on either platform.
 */
export const PullToRefresh = WebControl as unknown as typeof NativeControl;

/**
 * The disc waits its own height above the box, cut off by `overflow`. Moved down by 56, it has its
 * top edge at 16 and its lower edge at 56.
 */
const SIZE = 40;

const styles = StyleSheet.create({
  box: { flex: 1, overflow: 'hidden' },
  disc: {
    position: 'absolute',
    top: -SIZE,
    alignSelf: 'center',
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#ffffff',
    boxShadow: '0 2px 8px rgba(0, 0, 0, .24)',
  },
});
