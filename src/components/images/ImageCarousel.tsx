import { memo, useCallback, useEffect, useRef, useState, type ComponentType } from 'react';
import {
  StyleSheet,
  useWindowDimensions,
  View,
  type ImageStyle,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import type { CarouselProps, CarouselRef } from 'react-native-reanimated-carousel';
import { GENERATING_SCREENSHOTS } from '../../app/constants';
import { useRunAfterInteractions } from '../../app/hooks/useRunAfterInteractions';
import { useTimeout } from '../../app/hooks/useTimeout';
import { later } from '../later';
import { COLUMN_WIDTH, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { hasLink, pressItem, type CarouselItem } from './carouselItem';
import { CarouselArrow, CarouselDots } from './CarouselControls';
import { CarouselSlide } from './CarouselSlide';
import { useKeyboardInside } from './carouselKeyboard';
import { FullScreenPictures } from './FullScreenPictures';

export type { CarouselItem } from './carouselItem';

type WidgetSettings = Omit<CarouselProps<CarouselItem>, 'layout' | 'itemAnimation'>;

export type ImageCarouselProps = {
  items: Iterable<CarouselItem>;
  /** Width over height of each picture. */
  aspectRatio?: number;
  /** Milliseconds; 0: no automatic advance. */
  interval?: number;
  loop?: boolean;
  showControls?: boolean;
  showPagination?: boolean;
  bulletSize?: number;
  bulletColor?: string;
  /** 0: the arrows stand in the middle of the picture. */
  controlMarginTop?: number;
  openFullScreenImageViewerOnTap?: boolean;
  imageStyle?: StyleProp<ImageStyle>;
  style?: StyleProp<ViewStyle>;
  carouselProps?: Partial<WidgetSettings>;
};

const MARGINS = 2 * spacing.l;

/** Milliseconds that the widget's first picture takes on slow devices. */
const WIDGET_DRAWN = 1000;

type WidgetProps = WidgetSettings & { ref?: React.Ref<CarouselRef> };

export const Carousel = later<WidgetProps>(
  async () =>
    (await import('react-native-reanimated-carousel')).Carousel as ComponentType<WidgetProps>,
  {
    // One picture is as good while the widget is missing.
    meanwhile: ({ data, defaultIndex = 0, renderItem }) =>
      renderItem({ item: data[defaultIndex] } as Parameters<typeof renderItem>[0]),
    isOptional: true,
  },
);

/** With arrows shown, the last picture leads back to the first after the usual time. */
function useWayBack(active: boolean, interval: number, goBack: () => void) {
  const latest = useRef(goBack);
  useEffect(() => {
    latest.current = goBack;
  });
  useEffect(() => {
    if (!active) return;
    const timer = setTimeout(() => latest.current(), interval);
    return () => clearTimeout(timer);
  }, [active, interval]);
}

/** The picture in front, and who else wants to hear of it. */
function useFront({ defaultIndex = 0, onSnapToItem }: Partial<WidgetSettings>) {
  const [index, setIndex] = useState(0);
  const [front, setFront] = useState(defaultIndex);
  const settle = useCallback(
    (next: number) => {
      setFront(next);
      (onSnapToItem ?? setIndex)(next);
    },
    [onSnapToItem],
  );
  return { index, front, settle };
}

const NO_SETTINGS: Partial<WidgetSettings> = {};

/** Pictures to swipe through, one at a time. */
export const ImageCarousel = memo(function ImageCarousel(props: ImageCarouselProps) {
  const { aspectRatio = 8 / 3, interval = 0, loop = false, showControls = true } = props;
  const { controlMarginTop = 0, openFullScreenImageViewerOnTap: opensPictures = false } = props;
  const items = [...props.items];
  const several = items.length > 1;
  // Until it is measured: carousels stand in the column of their page.
  const [width, setWidth] = useState(Math.min(useWindowDimensions().width, COLUMN_WIDTH));
  const [textHeight, setTextHeight] = useState(0);
  const { index, front, settle } = useFront(props.carouselProps ?? NO_SETTINGS);
  const [showsPicture, setShowsPicture] = useState(false);
  const keyboard = useKeyboardInside();
  const carousel = useRef<CarouselRef>(null);
  // One picture is enough while the screen comes up; the widget takes its time.
  const [isSettled, setIsSettled] = useState(false);
  useRunAfterInteractions(() => setIsSettled(true));
  const moves = several && isSettled;
  // It stays below until the widget has drawn its own.
  const [isCovered, setIsCovered] = useState(false);
  useTimeout(() => setIsCovered(true), moves ? WIDGET_DRAWN : null);
  const pictureWidth = width - MARGINS;
  const pictureHeight = pictureWidth / aspectRatio;
  const goTo = (target: number) => carousel.current?.scrollTo({ index: target, animated: true });

  const advances = several && interval > 0 && !keyboard.isInside;
  const ownWrap = loop && showControls && advances;
  useWayBack(ownWrap && index === items.length - 1, interval, () => goTo(0));
  if (!items.length) return null;

  const arrowTop = controlMarginTop || pictureHeight / 2 - 20;
  const slide = (item: CarouselItem, isBeside = false, isOver = false) => (
    <CarouselSlide
      item={item}
      isBeside={isBeside}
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
  const first = Math.min(front, items.length - 1);
  return (
    <View
      style={props.style}
      {...keyboard.box}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      {!isCovered && <View style={moves && styles.below}>{slide(items[first]!, moves)}</View>}
      {moves && (
        <Carousel
          // The widget keeps the width with which it started.
          key={width}
          ref={carousel}
          data={items}
          renderItem={({ item, index: place = first }) => slide(item, place !== first, !isCovered)}
          loop={loop && !showControls}
          overscrollEnabled={false}
          autoplay={advances && !GENERATING_SCREENSHOTS}
          autoplayInterval={interval || undefined}
          // The page below still scrolls when a finger on a picture moves up or down.
          onConfigurePanGesture={(gesture) => {
            gesture.activeOffsetX([-10, 10]).failOffsetY([-10, 10]);
            // A browser would leave all touches to the carousel.
            gesture.config.touchAction = 'pan-y';
          }}
          style={{ width, height: pictureHeight + textHeight }}
          {...props.carouselProps}
          defaultIndex={first}
          onSnapToItem={settle}
        />
      )}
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
  below: { position: 'absolute', left: 0, right: 0 },
  over: { backgroundColor: 'transparent', boxShadow: 'none' },
});
