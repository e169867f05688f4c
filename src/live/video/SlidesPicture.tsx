/*
 * Chooses what fills the place of the slides, in this order: the session's own picture, the
 * default cover, and a line of text if there is no cover either. The picture is fitted in whole,
 * and the ground has no colour of its own, so what lies behind shows around it.
 */
import { StyleSheet, View } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { Image } from '../../components/images/Image';
import { ImageAssets } from '../../components/images/ImageAssets';
import type { PictureSource } from '../../components/images/imageSource';
import { MediumText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';

export type SlidesPictureProps = {
  /** The session's own picture for this place. */
  placeholderUrl?: string | null;
  /**
   * The app's cover steps in only when this is undefined, as with any destructuring default.
   */
  defaultPlaceholderCover?: PictureSource;
};

/** Stands where slides would be seen. */
export function SlidesPicture(props: SlidesPictureProps) {
  const { placeholderUrl, defaultPlaceholderCover = ImageAssets.defaultCover } = props;
  // An empty or null URL counts as none, so the image never gets an empty `uri`.
  const source = placeholderUrl ? { uri: placeholderUrl } : defaultPlaceholderCover;
  return (
    <View style={styles.ground}>
      {source ? (
        <Image source={source} resizeMode="contain" style={styles.picture} />
      ) : (
        <MediumText text={translate('virtualRoomNoSlidesYet')} style={styles.text} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  ground: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
  },
  picture: { width: '100%', height: '100%' },
  text: { color: Palette.WHITE, textAlign: 'center', paddingHorizontal: spacing.xl },
});
