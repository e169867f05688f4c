/*
 * Draws one line of text and a thin bar from an installation record, both switching together
 * between progress and error. It returns a fragment, so the bar's track lies along the bottom edge
 * of whatever view the caller puts it in.
 */
import { StyleSheet, View, type StyleProp, type TextStyle } from 'react-native';

import { translate } from '../../../app/texts/TranslationService';
import { SmallText } from '../../../components/text/texts';
import { getVisibleColor } from '../../../components/theme/colors';
import { Palette } from '../../../components/theme/palette';
import { useTheme } from '../../../components/theme/ThemeProvider';
import type { Installation } from '../../../content/installing/installationsState';
import { stepTitle } from '../../../installing/stepTitle';

/**
 * An error replaces the percentage; without one, progress 40 gives '40% · ' and the step's title.
 */
const textOf = (installation: Installation) =>
  installation.error
    ? translate(installation.error)
    : `${installation.progress}% · ${stepTitle(installation)}`;

type InstallationStatusProps = { installation: Installation; style?: StyleProp<TextStyle> };

/** How far an event's installation or update is, in the place of its subtitle. */
export function InstallationStatus({ installation, style }: InstallationStatusProps) {
  const { error, progress } = installation;
  const { mutiActionBarBtn } = useTheme().colors;
  // With an error the bar fills the whole track in red, wherever progress stood; otherwise 40
  // gives a width of '40%'.
  const bar = error
    ? ({ width: '100%', backgroundColor: Palette.RED } as const)
    : ({ width: `${progress}%`, backgroundColor: getVisibleColor(mutiActionBarBtn) } as const);
  return (
    <>
      <SmallText text={textOf(installation)} numberOfLines={1} style={style} />
      <View style={styles.track}>
        <View style={[styles.bar, bar]} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  track: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    height: 4,
    backgroundColor: Palette.GRAY0_0_1,
  },
  bar: { height: 4 },
});
