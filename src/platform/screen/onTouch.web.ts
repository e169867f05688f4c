/*
 * Hears presses in the capture phase, before elements' own handlers can stop them.
 */
import type { onTouch as Phone } from './onTouch';

export const onTouch: typeof Phone = (listener) => {
  window.addEventListener('pointerdown', listener, true);
  return () => {
    window.removeEventListener('pointerdown', listener, true);
  };
};
