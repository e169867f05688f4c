import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { Icon } from '../../components/icons/Icon';
import { Image } from '../../components/images/Image';
import { useMissingPicture } from '../../components/images/useMissingPicture';
import { Palette } from '../../components/theme/palette';

const RATIO = 2.1;

/** Larger windows than a tablet's would show nothing but the banner. */
const WIDEST = 1024;

/** The event's picture, in a box that has its size before the picture is there. */
export function Banner({ uri }: { uri?: string }) {
  const window = useWindowDimensions();
  const { isMissing, onError } = useMissingPicture(uri);
  const [loaded, setLoaded] = useState<string>();
  const isThere = !!uri && loaded === uri;
  // On a phone on its side, too, the buttons below are in view.
  const height = Math.min(window.width, window.height, WIDEST) / RATIO;
  return (
    <View testID="eventDetails" style={[styles.box, !isThere && styles.empty, { height }]}>
      {!uri || isMissing ? (
        <Icon name="calendar-star" type="material-community" size={64} color={Palette.BLACK_22} />
      ) : (
        <Image
          source={{ uri }}
          resizeMode="contain"
          style={styles.picture}
          onLoad={() => setLoaded(uri)}
          onError={onError}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', justifyContent: 'center' },
  // Beside a picture of another shape it would show as strips.
  empty: { backgroundColor: Palette.LIGHTGRAY1 },
  picture: { width: '100%', height: '100%' },
});
