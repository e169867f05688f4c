import { Image, StyleSheet, View } from 'react-native';

import { IconAssets } from '../../components/icons/IconAssets';
import { MediumText } from '../../components/text/texts';
import { Palette } from '../../components/theme/palette';

/** A place in the ranking; the first wears a crown. */
export function Rank({ rank, size = 40 }: { rank: number; size?: number }) {
  return (
    <View>
      {rank === 1 && <Image source={IconAssets.crown} style={styles.crown} />}
      <View style={[styles.circle, { minWidth: size, height: size, borderRadius: size / 2 }]}>
        <MediumText text={rank} allowFontScaling={false} style={styles.number} />
      </View>
    </View>
  );
}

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
