import { useEffect, useEffectEvent, useRef } from 'react';
import {
  Platform,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollViewInstance,
} from 'react-native';

type ScrollEvent = NativeSyntheticEvent<NativeScrollEvent>;

/** Browsers do not tell when a swipe has come to rest: no movement for this long. */
const REST = 120;

/** Moves a row of pages of the window's width; calls `onRest` with the page that stands in view. */
export function usePager(width: number, index: number, onRest: (index: number) => void) {
  const view = useRef<ScrollViewInstance>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const scrollTo = (page: number) => view.current?.scrollTo({ x: page * width, animated: true });
  const rest = (x: number) => onRest(Math.round(x / width));

  const stay = useEffectEvent(() => scrollTo(index));
  useEffect(() => {
    const rescroll = setTimeout(() => stay(), 1);
    return () => clearTimeout(rescroll);
  }, [width]);
  useEffect(() => () => clearTimeout(timer.current), []);

  const onScroll = ({ nativeEvent }: ScrollEvent) => {
    clearTimeout(timer.current);
    timer.current = setTimeout(rest, REST, nativeEvent.contentOffset.x);
  };
  const handlers =
    Platform.OS === 'web'
      ? { onScroll, scrollEventThrottle: 16 }
      : { onMomentumScrollEnd: (event: ScrollEvent) => rest(event.nativeEvent.contentOffset.x) };
  return { scrollTo, view, handlers };
}
