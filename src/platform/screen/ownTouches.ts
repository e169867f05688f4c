import { useRef, type ComponentRef, type RefObject } from 'react';
import type { View } from 'react-native';

/** For a view that follows fingers by itself: keeps the browser's scrolling out of it. */
export const useOwnTouches = (): RefObject<ComponentRef<typeof View> | null> =>
  useRef<ComponentRef<typeof View>>(null);
