import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import { createContext } from 'react';

/**
 * Where a stack draws its headers itself, a screen hands its own over here: through the navigator it
 * would draw the whole stack a second time before anybody has seen the first.
 */
export const HeaderSlot = createContext<{
  /** Screens further in may belong to another navigator. */
  routeKey: string;
  fill: (header: NativeStackNavigationOptions) => void;
} | null>(null);
