import type { ReactNode, Ref } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, StyleProp, ViewStyle } from 'react-native';

export type ScrollHandler = (event: NativeSyntheticEvent<NativeScrollEvent>) => void;

export type GridScrollerHandle = { getLeft(): number; scrollToLeft(left: number): void };

export type AtLeftEdgeProps = {
  /** Its place in the grid. */
  left?: number;
  /** How far it can move there. */
  room: number;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
};

export type GridScrollerProps = {
  ref?: Ref<GridScrollerHandle>;
  /** Of the content. */
  width: number;
  /** Stays at the top. */
  header: ReactNode;
  children: ReactNode;
  onScroll: ScrollHandler;
};
