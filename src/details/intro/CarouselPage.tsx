/*
 * Draws one slide: its picture, centred in the space that is left, and below it a save button if
 * the slide's related object is found. It is memoised, so a slideshow that renders again for a new
 * index can skip slides whose props are unchanged.
 */
import { memo } from 'react';
import { StyleSheet, View, type DimensionValue } from 'react-native';

import { SaveItemButton } from '../../components/buttons/SaveItemButton';
import { ImageWithId } from '../../components/images/ImageWithId';
import { useContent } from '../../components/rows/useContent';
import { spacing } from '../../components/theme/layout';
import { useTheme } from '../../components/theme/ThemeProvider';
import { findById } from '../../content/queries/queries';
import type { PageItem } from '../../content/schemas';

/** How a slide's picture fits. */
export type SlideFit = 'contain' | 'cover' | 'stretch' | 'center';

type CarouselPageProps = {
  pageInfo: PageItem;
  imageWidth?: DimensionValue;
  imageHeight?: DimensionValue;
  resizeMode?: SlideFit;
};

/** One slide, as wide as the window. */
export const CarouselPage = memo(function CarouselPage(props: CarouselPageProps) {
  const { pageInfo, imageWidth = '100%', imageHeight = '100%', resizeMode = 'contain' } = props;
  // Must be the same width that CarouselSlideshow gives to usePager, which finds a page by
  // dividing the scroll offset by it: at 400 wide, offset 800 is page 2.
  const { width } = useTheme().dimensions;
  const related = useContent(findById, pageInfo.relatedObjectId, null);
  // The background image wins; a missing or empty one falls back to imageId. With neither, the
  // picture area stays blank but keeps its space.
  const image = pageInfo.backgroundImageId || pageInfo.imageId;
  return (
    <View style={[styles.page, { width }]}>
      <View style={styles.picture}>
        {!!image && (
          <ImageWithId
            id={image}
            resizeMode={resizeMode}
            style={{ width: imageWidth, height: imageHeight }}
          />
        )}
      </View>
      {!!related && <SaveItemButton item={related} containerStyle={styles.button} />}
    </View>
  );
});

const styles = StyleSheet.create({
  page: { height: '100%' },
  picture: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  // Below the picture: organisers write on every part of it.
  button: { alignSelf: 'center', marginVertical: spacing.l },
});
