/*
 * Draws the small icon of a classifier. The type `material` gives a glyph on a round disc, and any
 * other type, or none, gives the picture with `imageId`. Both keep the same margin at their sides
 * and carry `name` as their label.
 */
import { StyleSheet, View } from 'react-native';
import { Icon } from '../icons/Icon';
import { getBlackOrWhiteCalculated } from '../theme/colors';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { ImageWithId } from './ImageWithId';

/** The icon of a classifier: a glyph on a coloured disc, or a picture of the event. */
export type ClassifierIcon = {
  type?: string;
  imageId?: string;
  materialName?: string | string[];
  color?: string;
  /** What a screen reader says. */
  name?: string;
  orderingName?: string;
};

export function TagIcon({ icon, size = 24 }: { icon: ClassifierIcon; size?: number }) {
  const { type, imageId = '', materialName = '', color, name } = icon;
  const box = { width: size, height: size };
  if (type !== 'material') {
    // `instead` is null on purpose: a picture that can't be had then takes no room, where leaving
    // the prop out would keep an empty box.
    return (
      <ImageWithId
        id={imageId}
        instead={null}
        resizeMode="contain"
        accessibilityLabel={name}
        style={{ ...box, ...styles.image }}
      />
    );
  }
  // On a coloured disc of 24 the glyph is 18, which with the padding of 3 on each side fills it
  // exactly. The glyph turns black or white to stand out from the colour; without one it is larger
  // and has no ground.
  return (
    <View
      style={[
        styles.disc,
        { minWidth: size, minHeight: size, borderRadius: size / 2, backgroundColor: color },
      ]}
    >
      <Icon
        name={materialName}
        accessibilityLabel={name}
        size={color ? size - 6 : size - 2}
        color={color ? getBlackOrWhiteCalculated(color) : Palette.BLACK_60}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  image: { marginHorizontal: spacing.s },
  disc: {
    marginHorizontal: spacing.s,
    padding: 3,
    alignItems: 'center',
    justifyContent: 'center',
  },
});
