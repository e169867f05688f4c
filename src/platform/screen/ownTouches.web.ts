import { useEffect, useRef, type ComponentRef, type RefObject } from 'react';
import type { View } from 'react-native';

/**
 * Chromium takes a quick finger for a push that goes on, even where nothing scrolls
 * (`touch-action: none`), and swallows the next taps to stop it, unless the moves are cancelled.
 */
export function keepTouches(element: HTMLElement, signal?: AbortSignal): void {
  const keep = (event: TouchEvent) => event.cancelable && event.preventDefault();
  element.addEventListener('touchmove', keep, { passive: false, signal });
}

export function useOwnTouches(): RefObject<ComponentRef<typeof View> | null> {
  const view = useRef<ComponentRef<typeof View>>(null);
  useEffect(() => keepTouches(view.current as unknown as HTMLElement), []);
  return view;
}
