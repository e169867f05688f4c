import { memo, useEffect, useState } from 'react';
import { StyleSheet, View, type DimensionValue } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { ImageWithId } from '../../components/images/ImageWithId';
import type { ContentItem } from '../../components/rows/contentItem';
import { useFavoriteUpdater } from '../../components/rows/useFavoriteUpdater';
import { spacing } from '../../components/theme/layout';
import { useTheme } from '../../components/theme/ThemeProvider';
import { getItemByIdWithoutSchema, type FoundById } from '../../content/queries/queries';
import type { PageItem } from '../../content/schemas';
import { toggleFavoriteItem } from '../../personal/favoriteActions';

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
  const { width } = useTheme().dimensions;
  const image = pageInfo.backgroundImageId || pageInfo.imageId;
  return (
    <View style={[styles.page, { width }]}>
      {!!image && (
        <ImageWithId
          id={image}
          resizeMode={resizeMode}
          style={{ width: imageWidth, height: imageHeight }}
        />
      )}
      {!!pageInfo.relatedObjectId && <SaveSlideButton itemId={pageInfo.relatedObjectId} />}
    </View>
  );
});

/** Saves the object that the slide is about, once that is found. */
function SaveSlideButton({ itemId }: { itemId: string }) {
  const [item, setItem] = useState<FoundById | null>(null);
  useEffect(() => {
    getItemByIdWithoutSchema(itemId).then(setItem, () => setItem(null));
  }, [itemId]);
  return item && <SaveButton item={item} />;
}

function SaveButton({ item }: { item: ContentItem }) {
  const dispatch = useAppDispatch();
  useFavoriteUpdater(item);
  const isSaved = !!item.isFavorite;
  return (
    <DefaultButton
      filled={isSaved}
      icon={isSaved ? 'bookmark-check' : 'bookmark-outline'}
      title={translate(isSaved ? 'savedButton' : 'saveButton')}
      onPress={() => void dispatch(toggleFavoriteItem({ item }))}
      containerStyle={styles.button}
    />
  );
}

const styles = StyleSheet.create({
  page: { height: '100%', alignItems: 'center', justifyContent: 'center' },
  button: { position: 'absolute', right: spacing.l, bottom: spacing.xl },
});
