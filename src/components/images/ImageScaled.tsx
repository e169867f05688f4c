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

/** A picture as large as an author asked for, and never wider than the page by itself. */
export function ImageScaled(props: Props) {
  const { uri, style, width, height, onLoad, ...rest } = props;
  const window = useWindowDimensions();
  const [natural, setNatural] = useState<Size>();
  const size = natural?.width && natural.height && scaledSize(wantedSize(props), natural, window);
  return (
    <Image
      source={{ uri }}
      {...rest}
      style={size || undefined}
      onLoad={(event) => {
        onLoad?.(event);
        setNatural(event.nativeEvent);
      }}
    />
  );
}
