import { useEffect, useRef, type ReactNode } from 'react';
import { Animated, Platform, StyleSheet, View } from 'react-native';
import { KeyboardAvoider } from '../screen/keyboard';
import { OverlayWindow } from './OverlayWindow';
import { useTransition } from './useTransition';
import { DOUBLE_TAP } from '../screen/doubleTap';

type OverlayProps = {
  visible: boolean;
  /** In the middle, or rising from the bottom edge. */
  placement?: 'center' | 'bottom';
  label?: string;
  /** A tap beside the content, Escape or the back button; without it these do nothing. */
  onRequestClose?: () => void;
  /** A tap beside the content does nothing. */
  keepsOutsideTaps?: boolean;
  onHidden?: () => void;
  /** In browsers the back button goes on to the screen below. */
  letsBackThrough?: boolean;
  children: ReactNode;
};

/** Dims the screen and shows `children` above it, animated in and out. */
export function Overlay(props: OverlayProps) {
  const { visible, placement = 'center', onRequestClose } = props;
  const { shown, progress, hasArrived } = useTransition(visible, props.onHidden);
  if (!shown) return null;

  const start = placement === 'bottom' ? 320 : 16;
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [start, 0] });
  return (
    <OverlayWindow
      label={props.label}
      letsBackThrough={props.letsBackThrough}
      onRequestClose={() => onRequestClose?.()}
    >
      <Animated.View style={[StyleSheet.absoluteFill, styles.dim, { opacity: progress }]}>
        <Outside onPress={props.keepsOutsideTaps ? undefined : onRequestClose} />
      </Animated.View>
      <KeyboardAvoider style={styles.place}>
        <View style={[styles.place, placement === 'bottom' ? styles.bottom : styles.center]}>
          <Animated.View
            style={[
              styles.content,
              Platform.OS === 'web' && !hasArrived && styles.untouched,
              { opacity: placement === 'bottom' ? 1 : progress, transform: [{ translateY }] },
            ]}
          >
            {props.children}
          </Animated.View>
        </View>
      </KeyboardAvoider>
    </OverlayWindow>
  );
}

/** The second of the two taps that opened the window is not meant to close it. */
function Outside({ onPress }: { onPress?: () => void }) {
  const openedAt = useRef(Infinity);
  useEffect(() => {
    openedAt.current = Date.now();
  }, []);
  return (
    <View
      style={StyleSheet.absoluteFill}
      onStartShouldSetResponder={() => true}
      onResponderRelease={() => Date.now() - openedAt.current > DOUBLE_TAP && onPress?.()}
    />
  );
}

const styles = StyleSheet.create({
  dim: { backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  place: { flex: 1, pointerEvents: 'box-none' },
  center: { justifyContent: 'center', alignItems: 'center', padding: 24 },
  bottom: { justifyContent: 'flex-end', alignItems: 'center' },
  content: { width: '100%', maxWidth: 480, maxHeight: '100%', pointerEvents: 'box-none' },
  /** Browsers press what is under a finger when it leaves: another option, while these move. */
  untouched: { pointerEvents: 'none' },
});
