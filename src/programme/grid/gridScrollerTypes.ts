import type { ReactNode, Ref } from 'react';
import type { NativeScrollEvent, NativeSyntheticEvent, StyleProp, ViewStyle } from 'react-native';

export type ScrollHandler = (event: NativeSyntheticEvent<NativeScrollEvent>) => void;

export type GridScrollerHandle = { getLeft(): number; scrollToLeft(left: number): void };

export type AtLeftEdgeProps = {
  /** Where in the grid that which holds it begins. */
  left?: number;
  /** How far from there it stands itself; it keeps this distance to the edge of the screen. */
  indent?: number;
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
