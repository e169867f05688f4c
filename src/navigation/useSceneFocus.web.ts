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
    const { current } = scene;
    // What opened another screen may have been disabled, and lost it, before that came.
    const remember = ({ target }: FocusEvent) => {
      const isField = (target as HTMLElement).matches('input, textarea, [contenteditable=true]');
      // A phone's keyboard would come up with it.
      left.current = isField ? null : (target as HTMLElement);
    };
    current?.addEventListener('focusin', remember);
    return () => current?.removeEventListener('focusin', remember);
  }, [scene]);
  useEffect(() => {
    if (!isTop) {
      hasCome.current = false;
    } else if (moves) {
      hasCome.current = true;
    } else if (hasCome.current) {
      hasCome.current = false;
      regainFocus(scene.current, left.current);
    }
  }, [scene, isTop, moves]);
}
