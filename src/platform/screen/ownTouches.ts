import { useRef, type RefObject } from 'react';
import type { View } from 'react-native';

/** For a view that follows fingers by itself: keeps the browser's scrolling out of it. */
export const useOwnTouches = (): RefObject<View | null> => useRef<View>(null);
