import { Image as CachedImage, type ImageProps as CachedImageProps } from 'expo-image';
import { memo, useState } from 'react';
import {
  StyleSheet,
  type DimensionValue,
  type ImageProps as PlatformImageProps,
  type ImageStyle,
  type StyleProp,
} from 'react-native';
import { Palette } from '../theme/palette';
import { drawableSource, type PictureSource } from './imageSource';
import { PlatformImage } from './PlatformImage';

export type Size = { width: number; height: number };
export type ImageLoad = { nativeEvent: Size };

const FIT = { contain: 'contain', cover: 'cover', stretch: 'fill', center: 'none' } as const;

export type ImageProps = Omit<
  CachedImageProps,
  'source' | 'style' | 'resizeMode' | 'onLoad' | 'contentFit'
> & {
  source: PictureSource;
  style?: StyleProp<ImageStyle>;
  /** Laid over everything else. */
  customStyle?: StyleProp<ImageStyle>;
  resizeMode?: keyof typeof FIT;
  /** Once loaded, the side that the style leaves open follows the picture. */
  maintainAspectRatio?: boolean;
  forceUseRNImage?: boolean;
  onLoad?: (event: ImageLoad) => void;
};

function priorityOf(source: PictureSource) {
  const wish = source && typeof source === 'object' && 'priority' in source && source.priority;
  return wish === 'low' || wish === 'high' ? wish : undefined;
}

function sideFromRatio(style: StyleProp<ImageStyle>, natural: Size | undefined) {
  if (!natural?.width || !natural.height || Array.isArray(style)) return undefined;
  const { width, height } = StyleSheet.flatten(style) ?? {};
  const ratio = natural.width / natural.height;
  if (typeof width === 'number') return { width, height: width / ratio };
  if (typeof height === 'number') return { width: height * ratio, height };
  return undefined;
}

/** Any picture of the app: remote ones come through the cache and keep their box while loading. */
export const Image = memo(function Image(props: ImageProps) {
  const { source, style, customStyle, resizeMode = 'cover', maintainAspectRatio, ...rest } = props;
  const { forceUseRNImage, onLoad, alt, accessibilityLabel, ...others } = rest;
  const [natural, setNatural] = useState<Size>();
  const drawn = drawableSource(source);
  // Without a name the picture is decoration: screen readers pass over it.
  const label = accessibilityLabel ?? alt ?? '';
  const viewProps = { ...others, accessibilityLabel: label, accessible: !!label };
  const box = [styles.image, style, maintainAspectRatio && sideFromRatio(style, natural)];

  if (forceUseRNImage) {
    return (
      <PlatformImage
        {...(viewProps as Omit<PlatformImageProps, 'source'>)}
        onLoad={onLoad as PlatformImageProps['onLoad']}
        source={drawn as PlatformImageProps['source']}
        style={[box, { resizeMode }, customStyle]}
      />
    );
  }
  return (
    <CachedImage
      {...viewProps}
      source={drawn as CachedImageProps['source']}
      priority={priorityOf(source)}
      contentFit={FIT[resizeMode]}
      // A recycled row must not show the picture of the row before.
      recyclingKey={drawn && typeof drawn === 'object' && 'uri' in drawn ? drawn.uri : undefined}
      transition={viewProps.transition ?? 150}
      onLoad={({ source: { width, height } }) => {
        onLoad?.({ nativeEvent: { width, height } });
        setNatural({ width, height });
      }}
      style={[box, resizeMode === 'cover' && !natural && styles.waiting, customStyle]}
    />
  );
});

const styles = StyleSheet.create({
  image: { width: '100%', height: 'auto' as DimensionValue },
  waiting: { backgroundColor: Palette.LIGHTGRAY2 },
});
