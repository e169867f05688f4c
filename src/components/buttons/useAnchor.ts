import { useRef, useState, type ComponentRef } from 'react';
import type { View } from 'react-native';

export type Anchor = { x: number; y: number; width: number; height: number };

/** Where a view stands in the window, for things drawn beside it in a layer of their own. */
export function useAnchor() {
  const ref = useRef<ComponentRef<typeof View>>(null);
  const [anchor, setAnchor] = useState<Anchor>();
  const measure = () =>
    ref.current?.measureInWindow((x, y, width, height) => setAnchor({ x, y, width, height }));
  return { ref, anchor, measure };
}
