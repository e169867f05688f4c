/*
 * Draws a controlled checkbox with a line of text beside it that opens a web page. The two are
 * separate press targets, so reading the terms never ticks the box. The checked state belongs to
 * the parent: a press reports the wanted value, and the box changes once the parent passes it
 * back.
 */
import { StyleSheet, View } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { MediumText } from '../../components/text/texts';
import { getReadableColor } from '../../components/theme/colors';
import { spacing, TOUCH_TARGET } from '../../components/theme/layout';
import { useTheme } from '../../components/theme/ThemeProvider';
import { openLinkInNativeBrowser } from '../../links/openLinkInNativeBrowser';

type PrivacyPolicyCheckBoxProps = {
  isChecked: boolean;
  /**
   * Receives the wanted value, not the present one: with isChecked false a press passes true, so a
   * state setter fits here directly.
   */
  onToggleCheckbox: (isChecked: boolean) => void;
  /**
   * While this is empty the text cannot be pressed, though the box still can.
   */
  termsUrl: string;
};

/** The box agrees; the text beside it opens what is agreed to. */
export function PrivacyPolicyCheckBox(props: PrivacyPolicyCheckBoxProps) {
  const { isChecked, onToggleCheckbox, termsUrl } = props;
  const color = getReadableColor(useTheme().colors.primary ?? '');
  // Serves twice, as the visible link and as the spoken label of the box, which shows nothing but
  // an icon.
  const text = translate('termsAgreementMessage');
  return (
    <View style={styles.row}>
      <Touchable
        role="checkbox"
        aria-label={text}
        aria-checked={isChecked}
        onPress={() => onToggleCheckbox(!isChecked)}
        style={styles.box}
      >
        <Icon
          type="material-community"
          name={isChecked ? 'checkbox-marked' : 'checkbox-blank-outline'}
          color={color}
        />
      </Touchable>
      <Touchable
        role="link"
        disabled={!termsUrl}
        onPress={() => void openLinkInNativeBrowser({ url: termsUrl })}
        style={styles.text}
      >
        <MediumText text={text} style={{ color }} />
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center' },
  box: {
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    alignItems: 'center',
    justifyContent: 'center',
  },
  text: { flex: 1, paddingVertical: spacing.s },
});
