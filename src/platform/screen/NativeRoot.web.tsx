import type { ReactNode } from 'react';

/** A browser brings gestures and keyboard with it, so their libraries can load later. */
export function NativeRoot({ children }: { children: ReactNode }) {
  return children;
}
