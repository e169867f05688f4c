/*
 * Chooses what stands at the top of an object's card, in this order: poster, picture, placeholder
 * for the kind, empty box. Whatever is chosen fills the same width and height, so the texts below
 * do not move when a picture fails to load.
 */
import { StyleSheet, View, type ImageStyle } from 'react-native';
import { OBJECT_KIND } from '../../app/constants';
import { Image } from '../images/Image';
import { ImageAssets } from '../images/ImageAssets';
import { useImageUrlFromId } from '../images/imageHooks';
import { useMissingPicture } from '../images/useMissingPicture';
import { Palette } from '../theme/palette';
import { PDFViewer } from '../viewers/PDFViewer';
import type { ContentItem } from '../rows/contentItem';

type CardPictureProps = {
  item: ContentItem;
  posterUrl: string;
  isLarge: boolean;
  style: { width: number; height: number };
};

/** The first page of the object's poster, its own picture, or one for its kind. */
export function CardPicture({ item, posterUrl, isLarge, style }: CardPictureProps) {
  // A large card asks only for its `cardImage` and does not fall back to the item's ordinary
  // picture. Both hooks must stay above the return for the poster, since hooks have to run in the
  // same order on each render.
  const uri = useImageUrlFromId(isLarge ? { image: item.params?.cardImage } : item);
  const { isMissing, onError } = useMissingPicture(uri);
  const box: ImageStyle = { ...style, ...styles.picture };
  if (posterUrl) {
    return (
      <View style={[box, styles.poster]}>
        <PDFViewer url={posterUrl} singlePage />
      </View>
    );
  }
  const source = uri && !isMissing ? { uri } : placeholderFor(item.kind, isLarge);
  // Kinds without a placeholder still take up the space of a picture.
  if (!source) return <View style={box} />;
  return <Image source={source} onError={onError} resizeMode="contain" style={box} />;
}

function placeholderFor(kind: ContentItem['kind'], isLarge: boolean) {
  if (kind === OBJECT_KIND.PERSON) return ImageAssets.placeholderPerson;
  if (kind !== OBJECT_KIND.INSTITUTION) return undefined;
  return isLarge
    ? ImageAssets.placeholderInstitutionLarge
    : ImageAssets.placeholderInstitutionSmall;
}

const styles = StyleSheet.create({
  picture: {
    borderTopLeftRadius: 8,
    borderTopRightRadius: 8,
    backgroundColor: Palette.WHITE,
    overflow: 'hidden',
  },
  // The page takes no touches: the card does.
  poster: { pointerEvents: 'none' },
});
