import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { Image } from '../../components/images/Image';
import { ImageWithId } from '../../components/images/ImageWithId';
import { isWide } from '../../components/theme/layout';

/** A picture of the app, or the id of one of the event's. */
export type CoverSource = number | string;

/** In wide windows a square would leave no room for the news. */
const WIDE_COVER_HEIGHT = 200;

/** The picture behind the beginning of the news. */
export function CoverComponent({ source }: { source: CoverSource }) {
  const { width } = useWindowDimensions();
  const picture = isWide(width)
    ? ({ resizeMode: 'cover', style: { width, height: WIDE_COVER_HEIGHT } } as const)
    : ({ resizeMode: 'contain', style: { width, height: width } } as const);
  return (
    <View style={styles.cover}>
      {typeof source === 'number' ? (
        <Image source={source} {...picture} />
      ) : (
        <ImageWithId id={source} {...picture} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ cover: { position: 'absolute', top: 0, left: 0 } });
