import { useEffect, useRef, useState, type ComponentRef } from 'react';
import { Platform, type View } from 'react-native';

type ElementEvent = { target: unknown };

/** A browser scrolls to what has the focus, also in a box that only cuts off what is beside it. */
const keepStill = (view: unknown) => {
  (view as HTMLElement | null)?.addEventListener(
    'scroll',
    ({ target }) => void ((target as HTMLElement).scrollLeft = 0),
    true,
  );
};

/**
 * For a box whose content moves by itself: nothing may slip away from the keyboard. Phones have
 * screen readers of their own, which follow what moves.
 */
export function useKeyboardInside() {
  const [isInside, setIsInside] = useState(false);
  if (Platform.OS !== 'web') return { isInside, box: {} };
  const box = {
    ref: keepStill,
    // A finger or the mouse leaves a focus behind, too.
    onFocus: ({ target }: ElementEvent) =>
      setIsInside((target as HTMLElement).matches(':focus-visible')),
    onBlur: () => setIsInside(false),
  };
  return { isInside, box };
}

/**
 * Hides a picture from screen readers while it is not in front. In browsers the widget (5.1) marks its
 * items only once: the one that comes to the front would stay hidden.
 */
export function useHiddenBeside(isBeside: boolean) {
  const picture = useRef<ComponentRef<typeof View>>(null);
  useEffect(() => {
    if (Platform.OS !== 'web') return;
    const element = picture.current as unknown as HTMLElement;
    element.parentElement?.setAttribute('aria-hidden', String(isBeside));
  }, [isBeside]);
  return picture;
}
