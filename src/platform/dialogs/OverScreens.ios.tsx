import type { ReactNode } from 'react';
import { FullWindowOverlay } from 'react-native-screens';

// Modal screens of iOS cover the root of the tree with all that it draws.
export const OverScreens = ({ children }: { children: ReactNode }) => (
  <FullWindowOverlay unstable_accessibilityContainerViewIsModal={false}>
    {children}
  </FullWindowOverlay>
);
