/*
 * Draws a picture with a `uri` as a plain `img` in a box, and leaves other sources to React
 * Native's `Image`. The box takes the styles, and the `img` fills it.
 */
import { Image, StyleSheet, View, type ImageProps } from 'react-native';

const FIT = { contain: 'contain', cover: 'cover', stretch: 'fill', center: 'none' } as const;

/** The element itself: the web library's picture costs a first screen of tiles a third of its time. */
export function PlatformImage(props: ImageProps) {
  const { source, style, accessibilityLabel, onLoad, onError } = props;
  // `resizeMode` is read from the style, not from the props, and becomes the `objectFit` of the
  // element.
  const { resizeMode = 'cover', ...box } = StyleSheet.flatten(style) ?? {};
  if (typeof source !== 'object' || !('uri' in source)) return <Image {...props} />;
  return (
    <View style={[styles.box, box]}>
      <img
        src={source.uri}
        alt={accessibilityLabel ?? ''}
        decoding="async"
        draggable={false}
        onLoad={() => onLoad?.({} as never)}
        onError={() => onError?.({ nativeEvent: { error: 'not loaded' } } as never)}
        style={{ ...FILL, objectFit: FIT[resizeMode as keyof typeof FIT] }}
      />
    </View>
  );
}

/**
 * Out of the flow, so the picture's natural size can't stretch the box.
 */
const FILL = { position: 'absolute', width: '100%', height: '100%' } as const;

const styles = StyleSheet.create({ box: { overflow: 'hidden' } });
