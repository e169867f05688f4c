import { useState } from 'react';
import { StyleSheet, View, type ViewStyle } from 'react-native';
import { Image, type Size } from '../images/Image';
import { useImageUrlFromId } from '../images/imageHooks';
import { useMissingPicture } from '../images/useMissingPicture';
import { scaledSize } from '../images/scaledSize';
import { SmallText } from '../text/texts';
import { radii } from '../theme/layout';
import { Palette } from '../theme/palette';
import { useHtmlSettings, type ElementProps } from './htmlSettings';
import { declarationsOf, LONGEST } from './inlineStyle';

const LOCAL = 'image://id/';

/** The id of a picture of the event's own content. */
export const getLocalImageIdFromString = (src: string): string | false =>
  src.startsWith(LOCAL) && src.slice(LOCAL.length);

type Wanted = { width?: string | number; height?: string | number };

/** The size that the author wrote, as attributes or as a style; a style wins. */
function wantedSize(attribs: Record<string, string>): Wanted {
  const style = new Map(declarationsOf(attribs.style ?? ''));
  const side = (name: string) => {
    const value = style.get(name) ?? attribs[name] ?? '';
    const size = parseInt(value, 10);
    if (!(size > 0 && size <= LONGEST)) return undefined;
    return value.includes('%') ? value : size;
  };
  return { width: side('width'), height: side('height') };
}

/** Most photos; the page moves little when another one arrives. */
const ASSUMED: Size = { width: 4000, height: 2500 };

function fittingSize(wanted: Wanted, natural: Size, widest: number) {
  const page = { width: widest + 32, height: widest };
  const size = scaledSize(wanted, natural, page);
  // The page around the text may be narrower than the widest picture: the height follows.
  return { width: Math.min(size.width, widest), aspectRatio: size.width / size.height };
}

const sideOf = (style = ''): ViewStyle['alignSelf'] => {
  const side = /float:\s*(left|right)/.exec(style)?.[1];
  if (!side) return undefined;
  return side === 'left' ? 'flex-start' : 'flex-end';
};

/** A picture at the author's size, never wider than the page; its place is kept while it loads. */
export function HandleImage({ node }: ElementProps) {
  const { imagesMaxWidth } = useHtmlSettings();
  const { src = '', alt, style } = node.attribs;
  const id = getLocalImageIdFromString(src);
  const uri = useImageUrlFromId(id ? { image: id } : { imageUrl: src });
  const [natural, setNatural] = useState<Size>();
  const { isMissing, onError } = useMissingPicture(uri);
  if (isMissing || !src) return alt ? <SmallText text={alt} withOpacity /> : null;
  const size = fittingSize(wantedSize(node.attribs), natural ?? ASSUMED, imagesMaxWidth);
  return (
    <View style={[styles.place, size, !natural && styles.waiting, { alignSelf: sideOf(style) }]}>
      {!!uri && (
        <Image
          source={{ uri }}
          resizeMode="contain"
          alt={alt ?? ''}
          style={styles.picture}
          onLoad={({ nativeEvent }) => setNatural(nativeEvent)}
          onError={onError}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  place: { maxWidth: '100%', marginVertical: 4 },
  picture: { width: '100%', height: '100%' },
  waiting: { backgroundColor: Palette.LIGHTGRAY1, borderRadius: radii.s },
});
