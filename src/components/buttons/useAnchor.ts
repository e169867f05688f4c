import { useRef, useState, type ComponentRef } from 'react';
import type { View } from 'react-native';

export type Anchor = { x: number; y: number; width: number; height: number };

const STILL = 100;

/** Where a view stands in the window, for things drawn beside it in a layer of their own. */
export function useAnchor() {
  const ref = useRef<ComponentRef<typeof View>>(null);
  const [anchor, setAnchor] = useState<Anchor>();
  const measure = () =>
    ref.current?.measureInWindow((x, y, width, height) => setAnchor({ x, y, width, height }));
  /** For what shows by itself: screens still slide in then, and the first place is not the last. */
  const measureOnceStill = (lastX?: number, lastY?: number) =>
    ref.current?.measureInWindow((x, y, width, height) => {
      if (x === lastX && y === lastY) setAnchor({ x, y, width, height });
      else setTimeout(() => measureOnceStill(x, y), STILL);
    });
  return { ref, anchor, measure, measureOnceStill };
}
