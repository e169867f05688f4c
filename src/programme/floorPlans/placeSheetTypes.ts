import type { ReactNode } from 'react';

export type PlaceSheetProps = {
  title: string;
  /** The heights at which it rests. */
  low: number;
  high: number;
  onClose: () => void;
  children: ReactNode;
};
