import { StyleSheet, View } from 'react-native';
import { FullWindowOverlay } from 'react-native-screens';
import { useCover } from './covers';
import type { OverlayWindowProps } from './OverlayWindow';

// iOS shows one native modal at a time: a second one, or one over a modal screen, never appears.
export function OverlayWindow({ onRequestClose, children }: OverlayWindowProps) {
  useCover();
  return (
    <FullWindowOverlay unstable_accessibilityContainerViewIsModal>
      <View
        style={StyleSheet.absoluteFill}
        accessibilityViewIsModal
        onAccessibilityEscape={onRequestClose}
      >
        {children}
      </View>
    </FullWindowOverlay>
  );
}
