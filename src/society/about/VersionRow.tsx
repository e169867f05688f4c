/*
 * Draws one version with a button beside it that doubles as its status. `canUpdate` alone decides
 * the button's title, its colour and whether it can be pressed, so the three cannot disagree.
 */
import { StyleSheet, View } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { MediumText, SmallText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';

type VersionRowProps = {
  /** The key of a text. */
  label: string;
  /**
   * May be missing, which shows an empty text; the label and the button stay.
   */
  version?: string | number;
  canUpdate: boolean;
  onUpdate: () => void;
};

/**
 * While there is nothing to update, the button stays as a disabled "up to date" label, and
 * `onUpdate` waits unused.
 */
export function VersionRow({ label, version, canUpdate, onUpdate }: VersionRowProps) {
  const { multiAppBar } = useTheme().colors;
  return (
    <View style={styles.row}>
      <View style={styles.texts}>
        <SmallText text={translate(label)} withOpacity />
        <MediumText text={String(version ?? '')} />
      </View>
      <DefaultButton
        filled
        noBorder
        tintColor={multiAppBar}
        disabled={!canUpdate}
        titleStyle={!canUpdate && styles.current}
        title={translate(canUpdate ? 'updateAvailableButtonTitle' : 'uptodateLabel')}
        onPress={onUpdate}
      />
    </View>
  );
}

/**
 * `flex: 1` gives the texts all the width that the button leaves, which pushes it to the far edge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.m },
  texts: { flex: 1 },
  current: { color: Palette.BLACK_54 },
});
