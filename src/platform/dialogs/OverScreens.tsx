import type { ReactNode } from 'react';

/** For what the root of the tree draws over every screen. */
export const OverScreens = ({ children }: { children: ReactNode }) => children;
