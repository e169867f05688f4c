/*
 * The gallery behind the full-screen viewer: pictures to swipe through, to zoom, and to pull down
 * to close. `usePullDown` turns the gestures into a call of `onClose` and shares the distance
 * pulled, by which the black ground fades while the finger moves. Each picture starts at the size
 * of the box and takes its true shape once loaded.
 */
import { useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import Animated, { FadeIn, useAnimatedStyle, useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { fitContainer, Gallery } from 'react-native-zoom-toolkit';
import { useOwnTouches } from '../../platform/screen/ownTouches';
import { Palette } from '../theme/palette';
import { Image, type Size } from './Image';
import type { ImageViewerProps } from './ImageViewer';

/** How far a slow finger pulls a picture down to close it. */
const PULL_TO_CLOSE = 80;

export default function ZoomGallery({ images, onClose, width = 0, height = 0 }: ImageViewerProps) {
  const window = useWindowDimensions();
  // 0 falls back to the window, side by side: a given width can go with the window's height.
  const box = { width: width || window.width, height: height || window.height };
  const touched = useOwnTouches();
  // `pulled` is kept apart because the rest is spread onto the gallery: the names in it must be
  // those of the gallery's props.
  const { pulled, ...pull } = usePullDown(onClose);
  // A pull of 100 leaves an opacity of 0.8; from 300 on it stays at 0.4, so the ground never
  // vanishes altogether.
  const ground = useAnimatedStyle(() => ({
    opacity: 1 - Math.min(0.6, Math.abs(pulled.value) / 500),
  }));
  return (
    <GestureHandlerRootView style={styles.screen}>
      <Animated.View entering={FadeIn.duration(150)} style={styles.screen}>
        <Animated.View style={[StyleSheet.absoluteFill, styles.ground, ground]} />
        <View ref={touched} style={box}>
          <Gallery
            data={images}
            keyExtractor={({ url }, index) => `${index} ${url}`}
            renderItem={({ url }) => <Picture url={url} box={box} />}
            {...pull}
          />
        </View>
      </Animated.View>
    </GestureHandlerRootView>
  );
}

/** The gallery tells of a slow pull, a quick flick and what lies between in three ways. */
function usePullDown(onClose: () => void) {
  const pulled = useSharedValue(0);
  // A ref, as nothing drawn depends on it and `close` needs the value of the moment.
  const isZoomed = useRef(false);
  const close = () => {
    // In a zoomed picture a move downwards looks around in it and must not close.
    if (!isZoomed.current) onClose();
  };
  return {
    pulled,
    onZoomBegin: () => void (isZoomed.current = true),
    onZoomEnd: () => void (isZoomed.current = false),
    onSwipe: (direction: string) => direction === 'down' && close(),
    // The pull must be more down than sideways: 120 down and 50 across closes, 120 down and 150
    // across doesn't, nor does 60 straight down.
    onPanEnd: ({ translationX, translationY }: { translationX: number; translationY: number }) =>
      translationY > Math.max(PULL_TO_CLOSE, Math.abs(translationX)) && close(),
    // Runs on the UI thread, so the ground follows the finger without waiting for React. `close`
    // belongs to the other thread and has to be scheduled there.
    onVerticalPull: ({ released, translateY }: { released: boolean; translateY: number }) => {
      'worklet';
      pulled.value = translateY;
      if (released && translateY > PULL_TO_CLOSE) scheduleOnRN(close);
    },
  };
}

/**
 * In a box of 400 by 800 a picture of 1600 by 1200 becomes 400 by 300. A load that tells a width
 * of 0 is ignored, since no ratio could come of it.
 */
function Picture({ url, box }: { url: string; box: Size }) {
  const [natural, setNatural] = useState(box);
  const size = fitContainer(natural.width / natural.height, box);
  return (
    <Image
      source={{ uri: url }}
      resizeMode="contain"
      onLoad={({ nativeEvent }) => nativeEvent.width && setNatural(nativeEvent)}
      style={size}
    />
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  ground: { backgroundColor: Palette.BLACK },
});
