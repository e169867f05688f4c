import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

/** The box of a web page: as high as its style says, else all of its parent. */
export const pageBox = (style: StyleProp<ViewStyle>) =>
  StyleSheet.flatten(style)?.height === undefined ? styles.filling : styles.fixed;

const styles = StyleSheet.create({
  filling: { flex: 1, overflow: 'hidden' },
  fixed: { overflow: 'hidden' },
});
