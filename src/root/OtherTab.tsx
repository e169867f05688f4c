/*
 * Fills the window with a coloured bar, an explanation and one button. Pressing the button asks
 * `dataOwner` for the data and does nothing further here: `OneTab` listens to the same owner and
 * puts the app in this page's place once the data are here.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { APP_NAME } from '../app/build/properties';
import { translate } from '../app/texts/TranslationService';
import { DefaultButton } from '../components/buttons/DefaultButton';
import { Icon } from '../components/icons/Icon';
import { MediumText } from '../components/text/texts';
import { getBlackOrWhiteCalculated, getColors } from '../components/theme/colors';
import { spacing } from '../components/theme/layout';
import { Palette } from '../components/theme/palette';
import { textStyles } from '../components/theme/textStyles';
import { SystemBar } from '../platform/screen/SystemBar';
import { dataOwner } from '../platform/storage/dataOwner';

/** Stands for the app while another tab has its data, and can bring them here. */
export function OtherTab() {
  // Nothing here sets this back, so the button stays disabled from the first press until the page
  // is unmounted, and one showing asks for the data once.
  const [isComing, setIsComing] = useState(false);
  const { primary = Palette.WHITE, multiBackground } = getColors.getColors();
  // The title's colour decides the system bar's too: a white title means a dark bar and light
  // system content, any other title means dark content. Without a primary colour the bar is white,
  // and the title is calculated for white.
  const titleColor = getBlackOrWhiteCalculated(primary);
  const takeOver = () => {
    setIsComing(true);
    void dataOwner.takeOver();
  };
  return (
    <View style={[styles.page, { backgroundColor: multiBackground }]}>
      <SystemBar color={primary} hasDarkContent={titleColor !== Palette.WHITE} />
      <View style={[styles.bar, { backgroundColor: primary }]}>
        <Text style={[styles.name, { color: titleColor }]}>{APP_NAME}</Text>
      </View>
      <View role="main" style={styles.content}>
        <Icon type="material-community" name="tab" size={72} color={Palette.BLACK_22} />
        <Text role="heading" style={[textStyles.extraLargeText, styles.text]}>
          {translate('otherTabTitle')}
        </Text>
        <MediumText text={translate('otherTabMessage')} style={styles.text} />
        <DefaultButton
          filled
          title={translate('otherTabButton')}
          disabled={isComing}
          onPress={takeOver}
          containerStyle={styles.button}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  bar: { height: 64, justifyContent: 'center', paddingHorizontal: spacing.l },
  name: { ...textStyles.extraLargeText },
  content: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.l,
    padding: spacing.xl,
  },
  text: { textAlign: 'center', maxWidth: 400 },
  button: { alignSelf: 'center', marginTop: spacing.s },
});
