/*
 * Animates a panel between no height and the measured height of its children, and unmounts them
 * once it is shut.
 */
import { useEffect, useState, type ReactNode } from 'react';
import { Animated, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { motion } from '../../platform/screen/reducedMotion';

type CollapsibleProps = {
  collapsed: boolean;
  children: ReactNode;
  style?: StyleProp<ViewStyle>;
};

/** A panel that opens and closes by its height; closed, it holds nothing. */
export function Collapsible({ collapsed, children, style }: CollapsibleProps) {
  const [isDrawn, setIsDrawn] = useState(!collapsed);
  const [contentHeight, setContentHeight] = useState(0);
  // Made once and kept in state, so renders do not restart it.
  const [openness] = useState(() => new Animated.Value(collapsed ? 0 : 1));
  // Set while rendering, so the children are there before the opening starts.
  if (!collapsed && !isDrawn) setIsDrawn(true);

  useEffect(() => {
    const animation = Animated.timing(openness, {
      toValue: collapsed ? 0 : 1,
      duration: motion(200),
      useNativeDriver: false,
    });
    // A stopped animation reports `finished` as false: a panel reopened halfway keeps its
    // children.
    animation.start(({ finished }) => finished && collapsed && setIsDrawn(false));
    return () => animation.stop();
  }, [collapsed, openness]);

  if (!isDrawn) return null;
  // With content 300 high, an openness of 0.5 gives 150. The content is positioned absolutely, so
  // the window's height does not limit what is measured.
  const height = openness.interpolate({ inputRange: [0, 1], outputRange: [0, contentHeight] });
  return (
    <Animated.View style={[styles.window, { height }]}>
      <View
        style={[styles.content, style]}
        onLayout={({ nativeEvent }) => setContentHeight(nativeEvent.layout.height)}
      >
        {children}
      </View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  window: { overflow: 'hidden' },
  content: { position: 'absolute', top: 0, left: 0, right: 0 },
});
