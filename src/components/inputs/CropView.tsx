/*
 * Shows a picture to drag and zoom below a fixed frame, and cuts out the framed part when the
 * parent calls `save` through the ref. The natural size is looked up first; until that and the
 * measured width are known, a spinner fills the stage. The transform itself lives in `CropZoom`.
 * Finger gestures change it directly and are copied into `scale` when they end, while the slider
 * writes to both.
 */
import {
  forwardRef,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useRef,
  useState,
} from 'react';
import { StyleSheet, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { CropZoom, type CropZoomRefType } from 'react-native-zoom-toolkit';
import { cropImage, type CroppedImage } from '../../platform/media/imageCrop';
import { getImageSize } from '../../platform/media/imageSize';
import { ActivityIndicator } from '../icons/ActivityIndicator';
import { Image, type Size } from '../images/Image';
import { Palette } from '../theme/palette';
import { cropFrame } from './cropFrame';
import { Slider } from './Slider';

export type CropViewProps = {
  imageUri: string;
  keepAspectRatio: boolean;
  aspectRatio: Size;
  sliderLabel: string;
  color?: string;
  onError: (error: unknown) => void;
};

export type CropViewRef = { save: (quality: number) => Promise<CroppedImage | undefined> };

const HEIGHT = 230;
/**
 * The slider's 0 to 1 is spread over the scales from 1 to this one: its middle gives 1 + 0.5 * 3 =
 * 2.5.
 */
const MAX_SCALE = 4;

function useNaturalSize(uri: string, onError: (error: unknown) => void) {
  const [size, setSize] = useState<Size>();
  // Lets the effect call the newest `onError` without looking the size up again whenever the
  // parent passes a new function.
  const fail = useEffectEvent(onError);
  useEffect(() => {
    // An answer that comes after unmounting or for a former `uri` is dropped, whether it is a size
    // or an error.
    let shown = true;
    getImageSize(uri).then(
      (found) => shown && setSize(found),
      (error: unknown) => shown && fail(error),
    );
    return () => {
      shown = false;
    };
  }, [uri]);
  return size;
}

/** A picture to drag and zoom below a frame. */
const CropView = forwardRef<CropViewRef, CropViewProps>(function CropView(props, ref) {
  const { imageUri, keepAspectRatio, aspectRatio } = props;
  const natural = useNaturalSize(imageUri, props.onError);
  const [width, setWidth] = useState(0);
  const [scale, setScale] = useState(1);
  const zoom = useRef<CropZoomRefType>(null);
  useImperativeHandle(ref, () => ({
    save: async (quality) => {
      // Until `CropZoom` is mounted the ref is empty, and `save` answers undefined instead of
      // failing.
      const area = zoom.current?.crop().crop;
      return area && cropImage(imageUri, area, quality);
    },
  }));
  const changeScale = (next: number) => {
    const state = zoom.current?.getState();
    if (!state) return;
    setScale(next);
    // The middle of the frame keeps showing the same place.
    const growth = next / state.scale;
    // The shifts must grow along with the scale: 30 at scale 1 becomes 60 at scale 2. Left as they
    // were, another part of the picture would move into the middle.
    const { translateX, translateY } = state;
    zoom.current?.setTransformState(
      { ...state, scale: next, translateX: translateX * growth, translateY: translateY * growth },
      false,
    );
  };
  const box = { width, height: HEIGHT };
  // Without a fixed ratio the frame takes the picture's own proportions.
  const frame = natural && cropFrame(box, keepAspectRatio ? aspectRatio : natural);
  return (
    <GestureHandlerRootView style={styles.root}>
      <View style={styles.stage} onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}>
        {natural && frame && width > 0 ? (
          <CropZoom
            ref={zoom}
            cropSize={frame}
            resolution={natural}
            maxScale={MAX_SCALE}
            panMode="clamp"
            scaleMode="clamp"
            onGestureEnd={() => setScale(zoom.current?.getState().scale ?? 1)}
            OverlayComponent={() => <Frame frame={frame} />}
          >
            <Image source={{ uri: imageUri }} style={styles.picture} />
          </CropZoom>
        ) : (
          <ActivityIndicator />
        )}
      </View>
      <Slider
        label={props.sliderLabel}
        color={props.color}
        value={(scale - 1) / (MAX_SCALE - 1)}
        onChange={(value) => changeScale(1 + value * (MAX_SCALE - 1))}
      />
    </GestureHandlerRootView>
  );
});

export default CropView;

/** Dims what will be cut off. */
function Frame({ frame }: { frame: Size }) {
  return <View style={[styles.frame, frame]} />;
}

/**
 * The dimming is the frame's shadow, spread far outwards; the hidden overflow of `stage` cuts it
 * off at the edges.
 */
const styles = StyleSheet.create({
  // The gesture view fills its parent by itself.
  root: { flexGrow: 0, flexShrink: 0, flexBasis: 'auto' },
  stage: { height: HEIGHT, overflow: 'hidden', backgroundColor: Palette.BLACK2 },
  picture: { width: '100%', height: '100%' },
  frame: {
    borderWidth: 2,
    borderColor: Palette.WHITE,
    boxShadow: '0 0 0 2000px rgba(0, 0, 0, 0.55)',
  },
});
