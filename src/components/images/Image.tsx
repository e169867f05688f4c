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
import { useLostPicture } from './useMissingPicture';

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

type LostPictureProps = { uri?: string; onFound: () => void };

/**
 * Draws nothing. Few pictures get lost: the others need not watch the network. It stays when one comes
 * back, and knows then how often that has happened.
 */
function LostPicture({ uri, onFound }: LostPictureProps) {
  useLostPicture(uri, onFound);
  return null;
}

/**
 * Any picture of the app: remote ones come through the cache, keep their box while loading, and are
 * drawn later when they got lost on their way.
 */
export const Image = memo(function Image(props: ImageProps) {
  const { source, style, customStyle, resizeMode = 'cover', maintainAspectRatio, ...rest } = props;
  const { forceUseRNImage, onLoad, onError, alt, accessibilityLabel, ...others } = rest;
  const [natural, setNatural] = useState<Size>();
  const [lost, setLost] = useState<string>();
  const [comebacks, setComebacks] = useState(0);
  const drawn = drawableSource(source);
  const uri = (drawn && typeof drawn === 'object' && 'uri' in drawn && drawn.uri) || undefined;
  const comeBack = () => {
    setLost(undefined);
    setComebacks(comebacks + 1);
  };
  const lose: ImageProps['onError'] = (event) => {
    setLost(uri);
    onError?.(event);
  };
  // Without a name the picture is decoration: screen readers pass over it.
  const label = accessibilityLabel ?? alt ?? '';
  const viewProps = { ...others, accessibilityLabel: label, accessible: !!label };
  const box = [styles.image, style, maintainAspectRatio && sideFromRatio(style, natural)];

  const picture = forceUseRNImage ? (
    <PlatformImage
      key={comebacks}
      {...(viewProps as Omit<PlatformImageProps, 'source'>)}
      onLoad={onLoad as PlatformImageProps['onLoad']}
      onError={lose as unknown as PlatformImageProps['onError']}
      source={drawn as PlatformImageProps['source']}
      style={[box, { resizeMode }, customStyle]}
    />
  ) : (
    <CachedImage
      key={comebacks}
      {...viewProps}
      onError={lose}
      source={drawn as CachedImageProps['source']}
      priority={priorityOf(source)}
      contentFit={FIT[resizeMode]}
      // A recycled row must not show the picture of the row before.
      recyclingKey={uri}
      transition={viewProps.transition ?? 150}
      onLoad={({ source: { width, height } }) => {
        onLoad?.({ nativeEvent: { width, height } });
        setNatural({ width, height });
      }}
      style={[box, resizeMode === 'cover' && !natural && styles.waiting, customStyle]}
    />
  );
  return (
    <>
      {picture}
      {(!!lost || comebacks > 0) && (
        <LostPicture uri={lost === uri ? lost : undefined} onFound={comeBack} />
      )}
    </>
  );
});

const styles = StyleSheet.create({
  image: { width: '100%', height: 'auto' as DimensionValue },
  waiting: { backgroundColor: Palette.LIGHTGRAY2 },
});
