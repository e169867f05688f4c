import type { ReactNode } from 'react';
import { ScrollView, StyleSheet } from 'react-native';
import { Overlay } from '../../platform/dialogs/Overlay';
import { elevation, radii, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';

type ModalPanelProps = {
  isVisible: boolean;
  label: string;
  /** Escape or the back button. */
  onRequestClose?: () => void;
  /** A tap beside the panel closes it, too: nothing that was typed is lost. */
  closesOutside?: boolean;
  onHidden?: () => void;
  letsBackThrough?: boolean;
  children: ReactNode;
};

/** The white panel of every alert and prompt. */
export function ModalPanel(props: ModalPanelProps) {
  const { isVisible, closesOutside = false, children, ...overlay } = props;
  return (
    <Overlay visible={isVisible} keepsOutsideTaps={!closesOutside} {...overlay}>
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
    alignSelf: 'center',
    width: '100%',
    maxWidth: 400,
    backgroundColor: Palette.WHITE,
    borderRadius: radii.l,
    ...elevation.floating,
  },
  content: { padding: spacing.xl },
});
