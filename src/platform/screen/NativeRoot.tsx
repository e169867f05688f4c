/*
 * Wraps the app in the gesture root and, within it, the keyboard provider, so that everything in
 * `children` can use both.
 */
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { KeyboardProvider } from 'react-native-keyboard-controller';

/** What gestures and the keyboard need above every screen. */
export function NativeRoot({ children }: { children: ReactNode }) {
  return (
    <GestureHandlerRootView style={styles.fill}>
      <KeyboardProvider>{children}</KeyboardProvider>
    </GestureHandlerRootView>
  );
}

/**
 * The root view takes all the room its parent gives.
 */
const styles = StyleSheet.create({ fill: { flex: 1 } });
