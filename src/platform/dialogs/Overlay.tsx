import { useEffect, useRef, useState, type ReactNode } from 'react';
import { Animated, Platform, StyleSheet, View } from 'react-native';
import { KeyboardAvoider } from '../screen/keyboard';
import { OverlayWindow } from './OverlayWindow';
import { motion } from '../screen/reducedMotion';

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
  children: ReactNode;
};

/** Dims the screen and shows `children` above it, animated in and out. */
export function Overlay(props: OverlayProps) {
  const { visible, placement = 'center', onRequestClose } = props;
  const { shown, progress } = useTransition(visible, props.onHidden);
  if (!shown) return null;

  const start = placement === 'bottom' ? 320 : 16;
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [start, 0] });
  return (
    <OverlayWindow label={props.label} onRequestClose={() => onRequestClose?.()}>
      <Animated.View style={[StyleSheet.absoluteFill, styles.dim, { opacity: progress }]}>
        <View
          style={StyleSheet.absoluteFill}
          onStartShouldSetResponder={() => true}
          onResponderRelease={props.keepsOutsideTaps ? undefined : onRequestClose}
        />
      </Animated.View>
      <KeyboardAvoider style={styles.place}>
        <View style={[styles.place, placement === 'bottom' ? styles.bottom : styles.center]}>
          <Animated.View
            style={[
              styles.content,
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

function useTransition(visible: boolean, onHidden?: () => void) {
  const [shown, setShown] = useState(visible);
  const [progress] = useState(() => new Animated.Value(0));
  const hidden = useRef(onHidden);
  useEffect(() => {
    hidden.current = onHidden;
  });

  if (visible && !shown) setShown(true);
  useEffect(() => {
    const animation = Animated.timing(progress, {
      toValue: visible ? 1 : 0,
      duration: motion(visible ? 200 : 140),
      useNativeDriver: Platform.OS !== 'web',
    });
    animation.start(({ finished }) => {
      if (finished && !visible) setShown(false);
    });
    return () => animation.stop();
  }, [visible, progress]);

  const wasShown = useRef(false);
  useEffect(() => {
    if (wasShown.current && !shown) hidden.current?.();
    wasShown.current = shown;
  }, [shown]);
  return { shown, progress };
}

const styles = StyleSheet.create({
  dim: { backgroundColor: 'rgba(0, 0, 0, 0.5)' },
  place: { flex: 1, pointerEvents: 'box-none' },
  center: { justifyContent: 'center', alignItems: 'center', padding: 24 },
  bottom: { justifyContent: 'flex-end', alignItems: 'center' },
  content: { width: '100%', maxWidth: 480, maxHeight: '100%', pointerEvents: 'box-none' },
});
