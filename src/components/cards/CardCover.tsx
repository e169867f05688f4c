import { useState } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { Touchable } from '../buttons/Touchable';
import { Image, type ImageProps } from '../images/Image';
import { ImageScaled, PHOTO } from '../images/ImageScaled';
import { ImageViewer } from '../images/ImageViewer';
import { radii, spacing } from '../theme/layout';
import { useTheme } from '../theme/ThemeProvider';

export type CardCoverProps = {
  /** Address of the picture. */
  cover: string;
  coverResizeMode?: ImageProps['resizeMode'];
  coverSectionStyle?: StyleProp<ViewStyle>;
  /** At the left of the texts, instead of above them; a picture is as high as they are. */
  isCoverBeside?: boolean;
  fullScreen?: boolean;
  title?: string;
};

/** The picture of a card; a tap shows it on the whole screen. */
export function CardCover(props: CardCoverProps) {
  const { cover, coverResizeMode = 'cover', fullScreen, title, isCoverBeside } = props;
  const windowWidth = useTheme().dimensions.width;
  // In wide windows the card stands in a column.
  const [width, setWidth] = useState(fullScreen ? windowWidth : windowWidth - 2 * spacing.l);
  const [isOpen, setIsOpen] = useState(false);
  return (
    <>
      <Touchable
        onPress={() => setIsOpen(true)}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        aria-label={title ? `Picture: ${title}` : 'Picture'}
        style={[styles.frame, isCoverBeside && styles.beside, props.coverSectionStyle]}
      >
        {isCoverBeside ? (
          <Image source={{ uri: cover }} resizeMode="cover" style={StyleSheet.absoluteFill} />
        ) : (
          <ImageScaled
            uri={cover}
            assumedSize={PHOTO}
            resizeMode={coverResizeMode}
            style={{ width }}
          />
        )}
      </Touchable>
      <ImageViewer images={[{ url: cover }]} visible={isOpen} onClose={() => setIsOpen(false)} />
    </>
  );
}

const styles = StyleSheet.create({
  frame: {
    overflow: 'hidden',
    borderTopLeftRadius: radii.s,
    borderTopRightRadius: radii.s,
  },
  beside: {
    width: 200,
    minHeight: 125,
    borderTopRightRadius: 0,
    borderBottomLeftRadius: radii.s,
  },
});
