import { useImperativeHandle, useRef, useState, type ComponentType, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import type {
  CarouselProps as WidgetProps,
  CarouselRef as Widget,
} from 'react-native-reanimated-carousel';
import { useRunAfterInteractions } from '../../app/hooks/useRunAfterInteractions';
import { useTimeout } from '../../app/hooks/useTimeout';
import { later } from '../later';
import type { CarouselItem } from './carouselItem';
import type { CarouselProps } from './carouselTypes';

/** Milliseconds that the widget's first picture takes on slow devices. */
const WIDGET_DRAWN = 1000;

type Settings = WidgetProps<CarouselItem> & { ref?: Ref<Widget> };

const PagedPictures = later<Settings>(
  async () =>
    (await import('react-native-reanimated-carousel')).Carousel as ComponentType<Settings>,
  {
    // One picture is as good while the widget is missing.
    meanwhile: ({ data, defaultIndex = 0, renderItem }) =>
      renderItem({ item: data[defaultIndex] } as Parameters<typeof renderItem>[0]),
    isOptional: true,
  },
);

/** Pictures side by side, one at a time. */
export function Carousel(props: CarouselProps) {
  const { ref, data, renderItem, defaultIndex, loop, interval, width, height } = props;
  const widget = useRef<Widget>(null);
  useImperativeHandle(ref, () => ({
    prev: () => widget.current?.prev(),
    next: () => widget.current?.next(),
    scrollTo: (index) => widget.current?.scrollTo({ index, animated: true }),
  }));
  // One picture is enough while the screen comes up; the widget takes its time.
  const [isSettled, setIsSettled] = useState(false);
  useRunAfterInteractions(() => setIsSettled(true));
  const moves = data.length > 1 && isSettled;
  // It stays below until the widget has drawn its own.
  const [isCovered, setIsCovered] = useState(false);
  useTimeout(() => setIsCovered(true), moves ? WIDGET_DRAWN : null);
  return (
    <>
      {!isCovered && <View style={moves && styles.below}>{renderItem(data[defaultIndex]!)}</View>}
      {moves && (
        <PagedPictures
          // The widget keeps the width with which it started.
          key={width}
          ref={widget}
          data={[...data]}
          renderItem={({ item }) => renderItem(item, !isCovered)}
          defaultIndex={defaultIndex}
          onSnapToItem={props.onSnapToItem}
          loop={loop}
          overscrollEnabled={false}
          autoplay={interval > 0}
          autoplayInterval={interval || undefined}
          // The page below still scrolls when a finger on a picture moves up or down.
          onConfigurePanGesture={(gesture) =>
            gesture.activeOffsetX([-10, 10]).failOffsetY([-10, 10])
          }
          style={{ width, height }}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({ below: { position: 'absolute', left: 0, right: 0 } });
