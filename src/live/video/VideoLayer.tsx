import { Platform, StyleSheet, View, type ViewProps } from 'react-native';

import { Palette } from '../../components/theme/palette';

type VideoLayerProps = ViewProps & {
  visible?: boolean;
  /** A mere picture stays drawn behind a video on Android, too. */
  isPicture?: boolean;
};

/** The layers of a room's video area lie over each other; the visible one is in front. */
export function VideoLayer({ visible = true, isPicture, children, ...props }: VideoLayerProps) {
  // On Android a video shows through whatever lies over it.
  const isDrawn = visible || isPicture || Platform.OS !== 'android';
  return (
    <View
      {...props}
      // The keyboard does not get there either.
      {...(Platform.OS === 'web' && { inert: !visible })}
      aria-hidden={!visible}
      importantForAccessibility={visible ? 'auto' : 'no-hide-descendants'}
      style={[styles.layer, props.style, { zIndex: visible ? 1 : 0 }]}
    >
      {isDrawn && children}
    </View>
  );
}

const styles = StyleSheet.create({
  // The layer behind must not shine through.
  layer: { ...StyleSheet.absoluteFill, backgroundColor: Palette.BLACK2 },
});
