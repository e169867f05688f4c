import { useIsFocused } from '@react-navigation/native';
import { useEffect, useState, useSyncExternalStore } from 'react';
import type { LayoutChangeEvent } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useIsChosenTab } from '../tabs/tabPages';

type Bar = { height: number };

const bars = new Set<Bar>();
const listeners = new Set<() => void>();
const tell = () => listeners.forEach((listener) => listener());

/**
 * For what stands at the lower edge of a screen and must stay in reach, as tabs and a message's field
 * do. Answers its `onLayout`.
 */
export function useLowerBar() {
  const isFocused = useIsFocused();
  const isInFront = useIsChosenTab() && isFocused;
  const [height, setHeight] = useState(0);
  useEffect(() => {
    if (!isInFront) return;
    const bar = { height };
    bars.add(bar);
    tell();
    return () => {
      bars.delete(bar);
      tell();
    };
  }, [isInFront, height]);
  return ({ nativeEvent }: LayoutChangeEvent) => setHeight(nativeEvent.layout.height);
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

const heightOfBars = () => [...bars].reduce((sum, { height }) => sum + height, 0);

/** How far these bars reach up. What comes over the screens for a moment stands above them. */
export const useLowerEdge = (): number =>
  useSafeAreaInsets().bottom + useSyncExternalStore(subscribe, heightOfBars);
