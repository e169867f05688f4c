import { useEffectEvent, useLayoutEffect, useRef } from 'react';
import type { ViewStyle } from 'react-native';
import { motion } from '../../platform/screen/reducedMotion';

/** Styles of a box whose pages lie side by side, and of each of them. */
export const snapping = {
  box: {
    flexDirection: 'row',
    overflowX: 'auto',
    overflowY: 'hidden',
    overscrollBehaviorX: 'contain',
    scrollbarWidth: 'none',
    scrollSnapType: 'x mandatory',
  } as object as ViewStyle,
  page: {
    width: '100%',
    flexShrink: 0,
    scrollSnapAlign: 'start',
    scrollSnapStop: 'always',
  } as object as ViewStyle,
};

/** Brings a child to the middle; scrolls nothing but the box itself, in either reading direction. */
export function scrollToChild(box: HTMLElement, index: number, behavior: 'smooth' | 'instant') {
  const child = box.children[index] as HTMLElement | undefined;
  if (!child) return;
  const left = child.offsetLeft - (box.clientWidth - child.offsetWidth) / 2;
  box.scrollTo({ left, behavior: motion(1) ? behavior : 'instant' });
}

/** Keeps a child in the middle of a box that gets its first size or another one. */
export function useChildInView(index: number) {
  const box = useRef<HTMLElement>(null);
  const place = useEffectEvent(() => {
    // The first one is there already; scrolling would lay out the new screen once more.
    if (index || box.current!.scrollLeft) scrollToChild(box.current!, index, 'instant');
  });
  useLayoutEffect(() => {
    // Answers before the first frame, when the places are known anyway.
    const sizes = new ResizeObserver(() => place());
    sizes.observe(box.current!);
    return () => sizes.disconnect();
  }, []);
  return box;
}

const USER_EVENTS = ['pointercancel', 'wheel', 'keydown'];

/**
 * Pages side by side that the browser moves by itself: tells which one a swipe brings to the front.
 * `keys` names the pages.
 */
export function useSnappingPages(index: number, keys: string, onSwipe: (index: number) => void) {
  const box = useChildInView(index);
  const movedBy = useRef<'user' | 'tab'>(undefined);

  const notice = useEffectEvent((front: number, isEnd: boolean) => {
    const by = movedBy.current;
    if (isEnd) movedBy.current = undefined;
    if (front === index) return;
    if (by === 'user') onSwipe(front);
    // Whatever scrolls something into view must not turn the page; a tab's page may lie further on.
    else if (isEnd || !by) scrollToChild(box.current!, index, 'instant');
  });

  useLayoutEffect(() => {
    const element = box.current!;
    const pages = [...element.children];
    const sight = new IntersectionObserver(
      (seen) => {
        const front = seen.find(({ isIntersecting }) => isIntersecting);
        if (front) notice(pages.indexOf(front.target), false);
      },
      { root: element, threshold: 0.51 },
    );
    pages.forEach((page) => sight.observe(page));
    const events = new AbortController();
    const listen = (name: string, listener: () => void) =>
      element.addEventListener(name, listener, { passive: true, signal: events.signal });
    // A touch is cancelled when it begins to scroll.
    USER_EVENTS.forEach((name) => listen(name, () => (movedBy.current = 'user')));
    listen('scrollend', () => {
      const { scrollLeft, clientWidth } = element;
      if (clientWidth) notice(Math.round(Math.abs(scrollLeft) / clientWidth), true);
    });
    return () => {
      sight.disconnect();
      events.abort();
    };
  }, [box, keys]);

  const show = (next: number) => {
    movedBy.current = 'tab';
    scrollToChild(box.current!, next, 'smooth');
  };
  return { box, show };
}
