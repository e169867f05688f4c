/*
 * Draws one slide of a carousel: a picture, and a title and subtitle below it where the item has
 * them. An item with an `_id` gets its picture by that id, otherwise its own source is used. The
 * caller fixes the size of the picture but can't know that of the texts, so their height is told
 * back once they are laid out. The whole slide is a button if it has something to open, else a
 * plain view.
 */
import { StyleSheet, View, type ImageStyle, type StyleProp } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { LargeText, XLargeText } from '../text/texts';
import { spacing } from '../theme/layout';
import type { CarouselItem } from './carouselItem';
import { Image } from './Image';
import { ImageWithId } from './ImageWithId';
import { useTargetName } from './useTargetName';

type SlideProps = {
  item: CarouselItem;
  width: number;
  height: number;
  imageStyle?: StyleProp<ImageStyle>;
  /**
   * Called at each layout of the texts, and not at all for an item without any.
   */
  onTextHeight: (height: number) => void;
  onPress?: () => void;
  /** The keyboard gets from it to the pictures beside, also where it opens nothing. */
  isStop: boolean;
};

export function CarouselSlide(props: SlideProps) {
  const { item, width, height, onPress } = props;
  // Empty strings count as no text. It must be a boolean, because `hasText && ...` would otherwise
  // put a bare string into the tree outside a text element.
  const hasText = !!item.title || !!item.subtitle;
  // What stands below the picture names it as well.
  const target = useTargetName(item);
  const label = hasText ? undefined : target;
  const picture = {
    resizeMode: 'contain',
    style: [{ width, height }, styles.picture, props.imageStyle],
  } as const;
  const content = (
    <>
      {item._id ? (
        <ImageWithId id={item._id} {...picture} />
      ) : (
        <Image source={item.imgSource} {...picture} />
      )}
      {hasText && (
        <View
          style={[styles.texts, { width }]}
          onLayout={({ nativeEvent }) => props.onTextHeight(nativeEvent.layout.height)}
        >
          {!!item.title && <XLargeText text={item.title} style={styles.text} />}
          {!!item.subtitle && <LargeText text={item.subtitle} style={styles.text} />}
        </View>
      )}
    </>
  );
  if (!onPress)
    return (
      <View tabIndex={props.isStop ? 0 : undefined} style={styles.slide}>
        {content}
      </View>
    );
  // A slide with texts gets no label of its own, as they already name it. Without them the name of
  // the target serves, and "Picture" if there is none.
  return (
    <Touchable
      onPress={onPress}
      aria-label={hasText ? undefined : (label ?? 'Picture')}
      style={styles.slide}
    >
      {content}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  slide: { alignItems: 'center' },
  picture: { borderRadius: 8 },
  texts: { paddingTop: spacing.s, gap: spacing.xs },
  text: { textAlign: 'center' },
});
