import { memo, useEffect } from 'react';
import {
  StyleSheet,
  useWindowDimensions,
  type DimensionValue,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { YOUTUBE } from '../../app/constants';
import { BUNDLE_ID, MAKER } from '../../app/build/properties';
import { device, lockPortrait, unlockOrientation } from '../../platform/device/device';
import { WebPage } from '../../platform/pages/WebPage';
import { Palette } from '../theme/palette';
import { useSilenceBelow } from './useSilenceBelow';

export type VideoPlayerProps = {
  /** An id of the video site, or the address of a page with the video. */
  src: string;
  type: string;
  /** Square corners. */
  fullScreen?: boolean;
  width?: DimensionValue | '';
  height?: DimensionValue | '';
  containerStyle?: StyleProp<ViewStyle>;
  /** Leaves the screen's orientation alone and allows no full-screen video. */
  doNotHandleOrientation?: boolean;
};

const EMBED_ADDRESS = 'https://www.youtube.com/embed/';

function addressOf({ src, type }: VideoPlayerProps) {
  const source = src.includes('youtube') ? src.split('&')[0]! : src;
  const address = type === YOUTUBE ? EMBED_ADDRESS + source : source;
  if (!address.startsWith(EMBED_ADDRESS)) return address;
  // Without this its player doesn't hear that it should pause.
  return `${address}${address.includes('?') ? '&' : '?'}enablejsapi=1`;
}

/** The screen turns freely while a video is shown; phones stand upright again after it. */
function useFreeOrientation(active: boolean) {
  useEffect(() => {
    if (!active) return;
    void unlockOrientation();
    return () => {
      if (!device.isTablet) void lockPortrait();
    };
  }, [active]);
}

function heightOf({ height, src }: VideoPlayerProps, windowHeight: number): DimensionValue {
  const whole = height || (device.isTablet ? windowHeight / 3 : 220);
  // Pages of this host leave a third of the height empty.
  const narrow = !!MAKER.videoHost && src.includes(MAKER.videoHost);
  if (!narrow) return whole;
  const points = typeof whole === 'string' ? parseFloat(whole) : Number(whole);
  const part = (points * 2) / 3;
  return typeof whole === 'string' && whole.endsWith('%') ? `${part}%` : part;
}

export const VideoPlayer = memo(function VideoPlayer(props: VideoPlayerProps) {
  const { doNotHandleOrientation = false, fullScreen, width, containerStyle } = props;
  const window = useWindowDimensions();
  const page = useSilenceBelow();
  useFreeOrientation(!doNotHandleOrientation);
  return (
    <WebPage
      ref={page}
      uri={addressOf(props)}
      referrer={`https://${BUNDLE_ID}`}
      title="Video"
      allowsFullScreen={!doNotHandleOrientation}
      style={[
        styles.player,
        fullScreen && styles.square,
        { height: heightOf(props, window.height), width: width || '100%' },
        containerStyle,
      ]}
    />
  );
});

const styles = StyleSheet.create({
  player: {
    alignSelf: 'stretch',
    maxWidth: '100%',
    borderTopLeftRadius: 4,
    borderTopRightRadius: 4,
    overflow: 'hidden',
    backgroundColor: Palette.BLACK,
    // Android crashes when a web view without this is clipped or animated.
    opacity: 0.99,
  },
  square: { borderTopLeftRadius: 0, borderTopRightRadius: 0 },
});
