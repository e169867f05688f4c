/*
 * Shows the pictures of a list in a carousel, with arrows, dots, automatic advance and a
 * full-screen view as the caller wishes. Items without a usable picture are dropped first, and
 * everything after that counts in the filtered list. Sizes flow from the measured width to the
 * picture and, with the tallest text added, to the height of the carousel. Arrows, dots and the
 * timer move it through its ref, and it answers through `settle` when a picture has come to rest.
 */
import { memo, useCallback, useRef, useState } from 'react';
import {
  StyleSheet,
  useWindowDimensions,
  View,
  type ImageStyle,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { GENERATING_SCREENSHOTS } from '../../app/constants';
import { useTimeout } from '../../app/hooks/useTimeout';
import { readImageAddress } from '../../content/queries/images';
import { COLUMN_WIDTH, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { Carousel } from './Carousel';
import { hasLink, pressItem, type CarouselItem } from './carouselItem';
import { CarouselArrow, CarouselDots } from './CarouselControls';
import { CarouselSlide } from './CarouselSlide';
import type { CarouselHandle, CarouselProps } from './carouselTypes';
import { FullScreenPictures } from './FullScreenPictures';
import { useKeyboardInside } from './useKeyboardInside';

export type { CarouselItem } from './carouselItem';

export type ImageCarouselProps = {
  /**
   * Read again on each render, so it must bear being iterated more than once: an array or a Set
   * will do, a generator that is used up will not.
   */
  items: Iterable<CarouselItem>;
  /** Width over height of each picture. */
  aspectRatio?: number;
  /** Milliseconds; 0: no automatic advance. */
  interval?: number;
  /**
   * With the arrows hidden the carousel itself goes round. With them shown a timer leads back to
   * the start, which needs an `interval` above 0.
   */
  loop?: boolean;
  showControls?: boolean;
  showPagination?: boolean;
  bulletSize?: number;
  bulletColor?: string;
  /** 0: the arrows stand in the middle of the picture. */
  controlMarginTop?: number;
  /**
   * Makes items without a link pressable too.
   */
  openFullScreenImageViewerOnTap?: boolean;
  imageStyle?: StyleProp<ImageStyle>;
  style?: StyleProp<ViewStyle>;
  /**
   * Laid over the settings made here, except `defaultIndex` and `onSnapToItem`: these go through
   * `useFront`.
   */
  carouselProps?: Partial<CarouselProps>;
};

const MARGINS = 2 * spacing.l;

/** The picture in front, and who else wants to hear of it. */
function useFront({ defaultIndex = 0, onSnapToItem }: Partial<CarouselProps>) {
  const [index, setIndex] = useState(0);
  // `defaultIndex` counts at the first render only; a later change of it moves nothing.
  const [front, setFront] = useState(defaultIndex);
  const settle = useCallback(
    (next: number) => {
      // Kept whoever else listens, since the carousel gets it back as its default index.
      setFront(next);
      (onSnapToItem ?? setIndex)(next);
    },
    [onSnapToItem],
  );
  return { index, front, settle };
}

/** Organisers delete pictures that carousels still name. */
export const hasPicture = ({ _id, imgSource }: CarouselItem) =>
  _id ? readImageAddress(_id) !== null : !!imgSource;

const NO_SETTINGS: Partial<CarouselProps> = {};

/** Pictures to swipe through, one at a time. */
export const ImageCarousel = memo(function ImageCarousel(props: ImageCarouselProps) {
  const { aspectRatio = 8 / 3, interval = 0, loop = false, showControls = true } = props;
  const { controlMarginTop = 0, openFullScreenImageViewerOnTap: opensPictures = false } = props;
  const items = [...props.items].filter(hasPicture);
  const several = items.length > 1;
  // Until it is measured: carousels stand in the column of their page.
  const [width, setWidth] = useState(Math.min(useWindowDimensions().width, COLUMN_WIDTH));
  // The largest height told so far. It never shrinks, so what stands below the carousel doesn't
  // jump between slides: heights of 20, 44 and 20 leave it at 44.
  const [textHeight, setTextHeight] = useState(0);
  const { index, front, settle } = useFront(props.carouselProps ?? NO_SETTINGS);
  const [showsPicture, setShowsPicture] = useState(false);
  const keyboard = useKeyboardInside();
  const carousel = useRef<CarouselHandle>(null);
  const pictureWidth = width - MARGINS;
  // A picture 320 wide at the usual 8 / 3 is 120 high.
  const pictureHeight = pictureWidth / aspectRatio;
  const goTo = (target: number) => carousel.current?.scrollTo(target);

  // A single picture has nowhere to go, and while the keyboard is inside, the slide in use must
  // not move away.
  const advances = several && interval > 0 && !keyboard.isInside;
  // With arrows shown, the last picture leads back to the first after the usual time.
  const leadsBack = loop && showControls && advances && index === items.length - 1;
  useTimeout(() => goTo(0), leadsBack ? interval : null);
  // Only after the hooks: React needs the same ones in each render, and a list can become empty
  // later.
  if (!items.length) return null;

  // Half of the arrow's height of 40 is taken off to centre it: in a picture 120 high it starts at
  // 40 and ends at 80.
  const arrowTop = controlMarginTop || pictureHeight / 2 - 20;
  // `onPress` stays undefined where there is nothing to open, as its mere presence turns the slide
  // into a button.
  const slide = (item: CarouselItem, isOver = false) => (
    <CarouselSlide
      item={item}
      isStop={several}
      width={pictureWidth}
      height={pictureHeight}
      imageStyle={[props.imageStyle, isOver && styles.over]}
      onTextHeight={(height) => setTextHeight((known) => Math.max(known, height))}
      onPress={
        hasLink(item) || opensPictures
          ? () => pressItem(item, () => setShowsPicture(true))
          : undefined
      }
    />
  );
  // The order of the carousel's props matters: the caller's settings replace those above them, but
  // not the two below. The default index is bounded because the list may have shrunk: with 4 in
  // front and 3 items left, it becomes 2.
  return (
    <View
      style={props.style}
      {...keyboard.box}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      <Carousel
        ref={carousel}
        data={items}
        renderItem={slide}
        loop={loop && !showControls}
        interval={advances && !GENERATING_SCREENSHOTS ? interval : 0}
        width={width}
        height={pictureHeight + textHeight}
        {...props.carouselProps}
        defaultIndex={Math.min(front, items.length - 1)}
        onSnapToItem={settle}
      />
      {several && showControls && (
        <>
          <CarouselArrow side="left" top={arrowTop} onPress={() => carousel.current?.prev()} />
          <CarouselArrow side="right" top={arrowTop} onPress={() => carousel.current?.next()} />
        </>
      )}
      {several && (props.showPagination ?? true) && (
        <CarouselDots
          count={items.length}
          index={index}
          size={props.bulletSize ?? 8}
          color={props.bulletColor ?? Palette.LIGHTGRAY3}
          onPress={goTo}
        />
      )}
      {opensPictures && (
        <FullScreenPictures
          items={items}
          first={index}
          visible={showsPicture}
          onClose={() => setShowsPicture(false)}
        />
      )}
    </View>
  );
});

const styles = StyleSheet.create({
  over: { backgroundColor: 'transparent', boxShadow: 'none' },
});
