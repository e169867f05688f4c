import { Pressable, StyleSheet } from 'react-native';

type ScreenshotButtonProps = { testId: string; onPress: () => void };

/** Lets the automation that makes store pictures move on; nobody sees it. */
export function ScreenshotButton({ testId, onPress }: ScreenshotButtonProps) {
  return <Pressable accessible testID={testId} onPress={onPress} style={styles.corner} />;
}

const styles = StyleSheet.create({
  corner: { position: 'absolute', top: 0, left: 0, width: 20, height: 20, zIndex: 9999 },
});
