import { useState } from 'react';
import { StyleSheet, useWindowDimensions, type ImageStyle, type StyleProp } from 'react-native';
import { Image, type ImageProps, type Size } from './Image';
import { Palette } from '../theme/palette';
import { scaledSize, type WantedSize } from './scaledSize';

/** The shape of most photos. */
export const PHOTO: Size = { width: 16, height: 10 };

type Props = Omit<ImageProps, 'source' | 'style'> & {
  uri: string;
  source?: ImageProps['source'];
  /** Gives the wanted size only. */
  style?: StyleProp<ImageStyle>;
  width?: number;
  height?: number;
  /** Keeps a place of this shape until the picture is there: what stands below moves little. */
  assumedSize?: Size;
};

function wantedSize({ style, width = 0, height = 0 }: Props): WantedSize {
  const first = (Array.isArray(style) ? style[0] : style) as ImageStyle | undefined;
  const wanted = {
    width: (first?.maxWidth ?? first?.width) as WantedSize['width'],
    height: (first?.maxHeight ?? first?.height) as WantedSize['height'],
  };
  return wanted.width || wanted.height ? wanted : { width, height };
}

/** Android loads nothing into a box without a size, and tells the true one if it need not fit. */
const UNMEASURED = { minHeight: 1 };

/** Cache: sizes of pictures that were shown before, which then have their place at once. */
const knownSizes = new Map<string, Size>();

/** A picture as large as an author asked for, and never wider than the page by itself. */
export function ImageScaled(props: Props) {
  const { uri, style, width, height, assumedSize, onLoad, onError, ...rest } = props;
  const window = useWindowDimensions();
  const [natural, setNatural] = useState<Size & { uri: string }>();
  const [missing, setMissing] = useState<string>();
  const known = knownSizes.get(uri) ?? natural;
  const place = known ?? (missing === uri ? undefined : assumedSize);
  const size = place?.width && place.height && scaledSize(wantedSize(props), place, window);
  return (
    <Image
      source={{ uri }}
      {...rest}
      resizeMode={known && size ? rest.resizeMode : 'center'}
      style={size ? [size, !known && styles.waiting] : UNMEASURED}
      onError={(event) => {
        onError?.(event);
        setMissing(uri);
      }}
      onLoad={(event) => {
        onLoad?.(event);
        // In the box of its size Android loads it anew, and then tells the size of the box.
        if (natural?.uri === uri) return;
        const { width, height } = knownSizes.get(uri) ?? event.nativeEvent;
        knownSizes.set(uri, { width, height });
        setNatural({ width, height, uri });
      }}
    />
  );
}

const styles = StyleSheet.create({ waiting: { backgroundColor: Palette.LIGHTGRAY1 } });
