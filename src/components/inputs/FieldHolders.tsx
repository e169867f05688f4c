import { useEffect, useState, type ReactNode } from 'react';
import { Animated, Platform, StyleSheet } from 'react-native';
import { motion } from '../../platform/screen/reducedMotion';
import { getTextScale } from '../../platform/screen/textSize';

const DURATION = 230;

/** Large letters need more than the usual room. */
const largerBy = () => Math.max(0, getTextScale() - 1);

/** With room for a text below its label. */
export const fieldHeight = () => 56 + 33 * largerBy();

/** Moves between 0 and 1; it stands at its first place without moving there. */
function useSwitch(on: boolean) {
  const [progress] = useState(() => new Animated.Value(on ? 1 : 0));
  useEffect(() => {
    const toValue = on ? 1 : 0;
    const useNativeDriver = Platform.OS !== 'web';
    Animated.timing(progress, { toValue, duration: motion(DURATION), useNativeDriver }).start();
  }, [on, progress]);
  return progress;
}

/** The label that fades in above an entered text. */
export function FloatingLabel({
  visible = false,
  children,
}: {
  visible?: boolean;
  children?: ReactNode;
}) {
  const progress = useSwitch(visible);
  const translateY = progress.interpolate({ inputRange: [0, 1], outputRange: [10, 0] });
  return (
    // The field has the same name.
    <Animated.View
      aria-hidden
      importantForAccessibility="no-hide-descendants"
      style={[styles.label, { opacity: progress, transform: [{ translateY }] }]}
    >
      {children}
    </Animated.View>
  );
}

/** Slides an entered text down, below its label. */
export function TextFieldHolder({
  withValue = false,
  children,
}: {
  withValue?: boolean;
  children?: ReactNode;
}) {
  const progress = useSwitch(withValue);
  const translateY = progress.interpolate({
    inputRange: [0, 1],
    outputRange: [0, 10 + 10 * largerBy()],
  });
  return <Animated.View style={{ transform: [{ translateY }] }}>{children}</Animated.View>;
}

const styles = StyleSheet.create({
  label: { position: 'absolute', top: 7, left: 0, right: 0, pointerEvents: 'none' },
});
