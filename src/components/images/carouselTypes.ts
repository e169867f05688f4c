import type { ReactElement, Ref } from 'react';
import type { CarouselItem } from './carouselItem';

export type CarouselHandle = { prev(): void; next(): void; scrollTo(index: number): void };

export type CarouselProps = {
  ref?: Ref<CarouselHandle>;
  data: readonly CarouselItem[];
  /** `isOver`: the same picture still stands below. */
  renderItem: (item: CarouselItem, isOver?: boolean) => ReactElement;
  defaultIndex: number;
  /** Called when another picture has come to rest. */
  onSnapToItem: (index: number) => void;
  /** Without an end, in both directions. */
  loop: boolean;
  /** Milliseconds until the next picture comes by itself; 0: never. */
  interval: number;
  /** Of the whole carousel, and its height with all texts that are known. */
  width: number;
  height: number;
};
