import { memo, type ReactNode } from 'react';
import { View, type ViewProps } from 'react-native';
import { Image, type ImageProps } from './Image';
import { useImageUrlFromId } from './imageHooks';
import { ImageScaled } from './ImageScaled';
import { useMissingPicture } from './useMissingPicture';

export type ImageWithIdProps = Omit<ImageProps, 'source'> & {
  /** Id of an `Image` record of the open event's database. */
  id: string;
  scaled?: boolean;
  /** In place of a picture that can't be had. */
  instead?: ReactNode;
};

function FoundImage({ id, scaled = false, instead, ...rest }: ImageWithIdProps) {
  const uri = useImageUrlFromId({ image: id });
  const { isMissing, onError } = useMissingPicture(instead === undefined ? undefined : uri);
  // Empty until it has been looked up.
  if (isMissing || (uri === null && instead !== undefined)) return instead;
  if (!uri) return <View style={rest.style as ViewProps['style']} testID={rest.testID} />;
  const picture = { onError, ...rest };
  return scaled ? <ImageScaled uri={uri} {...picture} /> : <Image source={{ uri }} {...picture} />;
}

/** A picture of the event's content. Its box stands before the picture is found. */
export const ImageWithId = memo(function ImageWithId(props: ImageWithIdProps) {
  return <FoundImage key={props.id} {...props} />;
});
