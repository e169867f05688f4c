import { useEffect, useRef, type RefObject } from 'react';

import { regainFocus } from '../platform/screen/regainFocus';

/**
 * Keyboards and screen readers go on at the title of a screen that opens, and in one that comes back
 * where they had left it.
 */
export function useSceneFocus(
  scene: RefObject<HTMLElement | null>,
  isTop: boolean,
  moves: boolean,
) {
  const left = useRef<HTMLElement>(null);
  const hasCome = useRef(false);
  useEffect(() => {
    const focused = document.activeElement as HTMLElement | null;
    if (!isTop) {
      hasCome.current = false;
      if (scene.current?.contains(focused)) left.current = focused;
    } else if (moves) {
      hasCome.current = true;
    } else if (hasCome.current) {
      hasCome.current = false;
      regainFocus(scene.current, left.current);
    }
  }, [scene, isTop, moves]);
}
