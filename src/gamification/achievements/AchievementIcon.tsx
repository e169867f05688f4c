/*
 * Draws an achievement's icon on a round disc, with a smaller badge over its lower right edge that
 * holds either the points or another icon. Each measure is derived from one scaled size, so disc,
 * badge and contents grow together.
 */
import { StyleSheet, View } from 'react-native';

import { Icon } from '../../components/icons/Icon';
import { discScale, NumberInDisc, SLIGHTLY } from '../../components/text/NumberInDisc';
import { getBlackOrWhiteCalculated } from '../../components/theme/colors';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';

type AchievementIconProps = {
  icon: string;
  points: number;
  /** In place of the points. */
  customInnerIcon?: string;
  /**
   * Before scaling; 56 if left out.
   */
  size?: number;
};

/**
 * Half the side as radius makes a circle of any square.
 */
const round = (size: number) => ({ width: size, height: size, borderRadius: size / 2 });

/** An achievement's icon, with its points on the lower edge. */
export function AchievementIcon(props: AchievementIconProps) {
  const { icon, points, customInnerIcon } = props;
  const scale = discScale(SLIGHTLY);
  // With a scale of 1 the default gives a disc of 56, a white badge of 32 and a coloured circle of
  // 28 in it, which leaves a white ring 2 wide.
  const size = (props.size ?? 56) * scale;
  const { contrast = Palette.BLACK1 } = useTheme().colors;
  // An inner icon gets the same grey as the disc; only points stand on the contrast colour, from
  // which their text colour is worked out.
  const fill = customInnerIcon ? Palette.LIGHTGRAY7 : contrast;
  return (
    <View style={[styles.centered, round(size), styles.disc]}>
      <Icon name={icon} size={size / 2} color={Palette.WHITE} />
      <View style={[styles.centered, styles.badge, round(size / 1.75)]}>
        <View style={[styles.centered, round(size / 2), { backgroundColor: fill }]}>
          {customInnerIcon ? (
            <Icon name={customInnerIcon} size={size / 2.07} color={Palette.WHITE} />
          ) : (
            <NumberInDisc
              value={points}
              fontSize={12}
              scale={scale}
              style={{ fontWeight: '700', color: getBlackOrWhiteCalculated(contrast) }}
            />
          )}
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  centered: { alignItems: 'center', justifyContent: 'center' },
  disc: { backgroundColor: Palette.LIGHTGRAY7 },
  badge: { position: 'absolute', right: -8, bottom: -8, backgroundColor: Palette.WHITE },
});
