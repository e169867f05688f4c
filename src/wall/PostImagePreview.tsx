/*
 * Draws a post's picture at a width derived from the window. With `onRemove` it carries a delete
 * button in its corner; otherwise a tap opens it in a full screen viewer.
 */
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

import { translate } from '../app/texts/TranslationService';
import { Touchable } from '../components/buttons/Touchable';
import { Icon } from '../components/icons/Icon';
import { ImageScaled, PHOTO } from '../components/images/ImageScaled';
import { ImageViewer } from '../components/images/ImageViewer';
import { CONTENT_WIDTH, isWide, spacing } from '../components/theme/layout';
import { Palette } from '../components/theme/palette';

type PostImagePreviewProps = {
  source?: string | null;
  /** In a card, which has edges of its own. */
  preview?: boolean;
  /** Shows a button for it, in place of the full screen. */
  onRemove?: () => void;
};

/** A post's picture. */
export function PostImagePreview({ source, preview, onRemove }: PostImagePreviewProps) {
  const [isOpen, setIsOpen] = useState(false);
  const window = useWindowDimensions();
  // Has to stay below the hooks, whose order must be the same whether or not there is a picture.
  if (!source) return null;
  // Phones show it from edge to edge.
  const hasEdges = preview || isWide(window.width);
  // With edges, the margin comes off both sides and the content width is the upper limit. If
  // `spacing.l` were 16 and `CONTENT_WIDTH` 600, a window of 390 would give 358 and one of 1000
  // would give 600.
  const width = hasEdges ? Math.min(window.width - 2 * spacing.l, CONTENT_WIDTH) : window.width;
  const picture = (
    <ImageScaled uri={source} width={width} assumedSize={PHOTO} resizeMode="contain" />
  );
  if (onRemove)
    return (
      <View style={{ width }}>
        {picture}
        <Touchable
          onPress={onRemove}
          aria-label={translate('socialWallDeletePost')}
          style={styles.remove}
        >
          <Icon name="delete-outline" color={Palette.WHITE} />
        </Touchable>
      </View>
    );
  return (
    <>
      <Touchable
        onPress={() => setIsOpen(true)}
        aria-label="Picture"
        style={[styles.picture, { width }]}
      >
        {picture}
      </Touchable>
      <ImageViewer visible={isOpen} images={[{ url: source }]} onClose={() => setIsOpen(false)} />
    </>
  );
}

/**
 * `remove` is positioned against the view around the picture, which has the picture's width, so it
 * stays in that corner. A radius of 18 is half of 36 and makes it a circle.
 */
const styles = StyleSheet.create({
  picture: { alignSelf: 'center' },
  remove: {
    position: 'absolute',
    top: spacing.s,
    right: spacing.s,
    width: 36,
    height: 36,
    borderRadius: 18,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Palette.RED_1,
  },
});
