import { memo } from 'react';
import { View, type ViewProps } from 'react-native';
import { Image, type ImageProps } from './Image';
import { useImageUrlFromId } from './imageHooks';
import { ImageScaled } from './ImageScaled';

export type ImageWithIdProps = Omit<ImageProps, 'source'> & {
  /** Id of an `Image` record of the open event's database. */
  id: string;
  scaled?: boolean;
};

function FoundImage({ id, scaled = false, ...rest }: ImageWithIdProps) {
  const uri = useImageUrlFromId({ image: id });
  if (!uri) return <View style={rest.style as ViewProps['style']} testID={rest.testID} />;
  return scaled ? <ImageScaled uri={uri} {...rest} /> : <Image source={{ uri }} {...rest} />;
}

/** A picture of the event's content. Its box stands before the picture is found. */
export const ImageWithId = memo(function ImageWithId(props: ImageWithIdProps) {
  return <FoundImage key={props.id} {...props} />;
});
