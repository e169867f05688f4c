import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { Overlay } from '../../platform/dialogs/Overlay';
import { elevation, radii, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';

type ModalPanelProps = {
  isVisible: boolean;
  label: string;
  /** Escape or the back button; a tap beside the panel never closes it. */
  onRequestClose?: () => void;
  onHidden?: () => void;
  children: ReactNode;
};

/** The white panel of every prompt. */
export function ModalPanel({ isVisible, children, ...overlay }: ModalPanelProps) {
  return (
    <Overlay visible={isVisible} keepsOutsideTaps {...overlay}>
      <ScrollView
        style={styles.panel}
        contentContainerStyle={styles.content}
        keyboardShouldPersistTaps="handled"
      >
        {children}
      </ScrollView>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  panel: {
    flexGrow: 0,
    backgroundColor: Palette.WHITE,
    borderRadius: radii.l,
    ...elevation.floating,
  },
  content: { padding: spacing.l },
});
