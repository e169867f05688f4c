import { useState } from 'react';
import { useWindowDimensions, type ImageStyle, type StyleProp } from 'react-native';
import { Image, type ImageProps, type Size } from './Image';
import { scaledSize, type WantedSize } from './scaledSize';

type Props = Omit<ImageProps, 'source' | 'style'> & {
  uri: string;
  source?: ImageProps['source'];
  /** Gives the wanted size only. */
  style?: StyleProp<ImageStyle>;
  width?: number;
  height?: number;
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

/** A picture as large as an author asked for, and never wider than the page by itself. */
export function ImageScaled(props: Props) {
  const { uri, style, width, height, onLoad, ...rest } = props;
  const window = useWindowDimensions();
  const [natural, setNatural] = useState<Size & { uri: string }>();
  const size = natural?.width && natural.height && scaledSize(wantedSize(props), natural, window);
  return (
    <Image
      source={{ uri }}
      {...rest}
      resizeMode={size ? rest.resizeMode : 'center'}
      style={size || UNMEASURED}
      onLoad={(event) => {
        onLoad?.(event);
        // In the box of its size Android loads it anew, and then tells the size of the box.
        if (natural?.uri !== uri) setNatural({ ...event.nativeEvent, uri });
      }}
    />
  );
}
