/*
 * Draws sponsors as rows of a picture and a name, in the order given and without scrolling of its
 * own.
 */
import { StyleSheet, View } from 'react-native';
import { Image } from '../images/Image';
import type { PictureSource } from '../images/imageSource';
import { LargeText } from '../text/texts';
import { radii, spacing } from '../theme/layout';
import { Palette } from '../theme/palette';

type Sponsor = { img?: PictureSource; name: string };

export function Sponsors({ items }: { items: readonly Sponsor[] }) {
  // Sponsors carry no id, so the position is the key and two equal names do not clash. Where the
  // image is missing, an empty box of the same size keeps the names aligned.
  return (
    <View style={styles.list}>
      {items.map(({ img, name }, index) => (
        <View key={index} style={styles.row}>
          {img ? (
            <Image source={img} resizeMode="contain" style={styles.picture} />
          ) : (
            <View style={styles.picture} />
          )}
          <LargeText text={name} style={styles.name} />
        </View>
      ))}
    </View>
  );
}

/**
 * `minWidth: 0` lets a long name shrink to the room beside the picture.
 */
const styles = StyleSheet.create({
  list: { gap: spacing.l, paddingHorizontal: spacing.l },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  picture: { width: 40, height: 40, borderRadius: radii.s, backgroundColor: Palette.LIGHTGRAY },
  name: { flex: 1, minWidth: 0 },
});
