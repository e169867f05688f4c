import { useEffect, useEffectEvent, type ReactNode } from 'react';
import { Modal } from 'react-native';
import { onBackKeyOver } from '../screen/backKey';
import { useCover } from './covers';

export type OverlayWindowProps = {
  /** Read out when the window opens. */
  label?: string;
  /** Escape, or the back button. */
  onRequestClose: () => void;
  letsBackThrough?: boolean;
  children: ReactNode;
};

/**
 * Focus trap: a see-through window above everything, that keeps focus and screen readers inside.
 */
export function OverlayWindow(props: OverlayWindowProps) {
  const { label, onRequestClose, letsBackThrough = false, children } = props;
  const close = useEffectEvent(onRequestClose);
  useEffect(() => (letsBackThrough ? undefined : onBackKeyOver(() => close())), [letsBackThrough]);
  useCover();
  return (
    <Modal
      transparent
      visible
      animationType="none"
      statusBarTranslucent
      navigationBarTranslucent
      supportedOrientations={['portrait', 'landscape']}
      onRequestClose={onRequestClose}
      aria-label={label}
    >
      {children}
    </Modal>
  );
}
