import {
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
  type RefObject,
} from 'react';
import { View } from 'react-native';
import { useIsIdle } from '../../app/hooks/useIsIdle';
import { scrollToChild, snapping, useChildInView } from '../tabs/snappingPages';
import type { CarouselProps } from './carouselTypes';

/** Milliseconds without a movement after which a picture has come to rest: not every browser tells. */
const REST = 100;

/** Calls back whenever a child of the box has come to rest in its middle. */
function useRest(box: RefObject<HTMLElement | null>, onRest: (place: number) => void) {
  const tell = useEffectEvent(() => {
    const { scrollLeft, clientWidth } = box.current!;
    const place = Math.abs(scrollLeft) / clientWidth;
    // A finger may hold it on its way.
    if (Math.abs(place - Math.round(place)) < 0.01) onRest(Math.round(place));
  });
  useEffect(() => {
    const element = box.current!;
    let timer: ReturnType<typeof setTimeout>;
    const wait = () => {
      clearTimeout(timer);
      timer = setTimeout(() => tell(), REST);
    };
    element.addEventListener('scroll', wait, { passive: true });
    return () => {
      clearTimeout(timer);
      element.removeEventListener('scroll', wait);
    };
  }, [box]);
}

/** The keyboard goes along to the picture that it has brought to the front: the next key moves on. */
function useFocusInFront(box: RefObject<HTMLElement | null>, front: number) {
  useLayoutEffect(() => {
    const { activeElement } = document;
    const inFront = box.current!.children[front];
    if (!box.current!.contains(activeElement) || inFront?.contains(activeElement)) return;
    inFront?.querySelector<HTMLElement>('[tabindex="0"]')?.focus({ preventScroll: true });
  }, [box, front]);
}

/** Pictures side by side that the browser moves by itself, one at a time. */
export function Carousel(props: CarouselProps) {
  const { ref, data, renderItem, defaultIndex, interval, onSnapToItem } = props;
  const wraps = props.loop && data.length > 1;
  const indices = [...data.keys()];
  // Whoever leaves at one end comes in at the other: there stands the same picture once more.
  const places = wraps ? [data.length - 1, ...indices, 0] : indices;
  const placeOf = (index: number) => (wraps ? index + 1 : index);
  const [chosen, setFront] = useState(placeOf(defaultIndex));
  const front = Math.min(chosen, places.length - 1);
  const [isHeld, setIsHeld] = useState(false);
  const box = useChildInView(front);
  useFocusInFront(box, front);
  const snapped = useRef(defaultIndex);
  // One picture is enough while the screen comes up.
  const isIdle = useIsIdle();

  const goTo = (place: number) => {
    if (place < 0 || place >= places.length) return;
    scrollToChild(box.current!, place, 'smooth');
    setFront(place);
  };
  useImperativeHandle(ref, () => ({
    prev: () => goTo(front - 1),
    next: () => goTo(front + 1),
    scrollTo: (index) => goTo(placeOf(index)),
  }));
  useRest(box, (place) => {
    const index = places[place]!;
    if (place !== placeOf(index)) scrollToChild(box.current!, placeOf(index), 'instant');
    setFront(placeOf(index));
    if (index !== snapped.current) onSnapToItem(index);
    snapped.current = index;
  });
  const advance = useEffectEvent(() => goTo(front + 1));
  useEffect(() => {
    if (!interval || isHeld) return undefined;
    const timer = setTimeout(() => advance(), interval);
    return () => clearTimeout(timer);
  }, [front, interval, isHeld]);

  const hold = () => setIsHeld(true);
  const letGo = () => setIsHeld(false);
  return (
    <View
      ref={box as RefObject<never>}
      onTouchStart={hold}
      onTouchEnd={letGo}
      onTouchCancel={letGo}
      style={snapping.box}
    >
      {places.map((index, place) => {
        const isBeside = place !== front;
        // Neither the keyboard nor a screen reader gets to the pictures beside.
        const beside = { inert: isBeside, 'aria-hidden': isBeside };
        return (
          <View key={place} {...beside} style={snapping.page}>
            {(isIdle || !isBeside) && renderItem(data[index]!)}
          </View>
        );
      })}
    </View>
  );
}
