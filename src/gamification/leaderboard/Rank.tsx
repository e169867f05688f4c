/*
 * Draws a rank as a number in a bordered disc whose size follows discScale, with a crown added for
 * rank 1.
 */
import { Image, StyleSheet, View } from 'react-native';

import { IconAssets } from '../../components/icons/IconAssets';
import { discScale, NumberInDisc } from '../../components/text/NumberInDisc';
import { Palette } from '../../components/theme/palette';

/** A place in the ranking; the first wears a crown. */
export function Rank({ rank, size = 40 }: { rank: number; size?: number }) {
  const scale = discScale();
  // Only the width may grow, so a long number stretches the disc into a pill. At size 40 and scale
  // 1.5 the height is 60 and the radius 30, which keeps the ends round.
  const disc = { minWidth: size * scale, height: size * scale, borderRadius: (size * scale) / 2 };
  return (
    <View>
      {rank === 1 && <Image source={IconAssets.crown} style={styles.crown} />}
      <View style={[styles.circle, disc]}>
        <NumberInDisc value={rank} fontSize={15} scale={scale} style={styles.number} />
      </View>
    </View>
  );
}

/**
 * The crown is positioned absolutely and reaches past the disc's corner, so it takes no room in
 * the row.
 */
const styles = StyleSheet.create({
  crown: {
    position: 'absolute',
    left: -3,
    top: -17,
    width: 28,
    height: 28,
    transform: [{ rotate: '-20deg' }],
  },
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 6,
    borderWidth: 1,
    borderColor: '#dadada',
    backgroundColor: Palette.WHITE,
  },
  number: { fontWeight: '500' },
});
