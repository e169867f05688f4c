/*
 * Draws a logo beside one sentence, the whole of which is a single link. The locale from the
 * settings picks the two halves of the sentence, and the address is set between them. The shown
 * address and the opened page are separate constants of MAKER, so a change to one does not reach
 * the other.
 */
import { StyleSheet, Text } from 'react-native';
import { useSelector } from 'react-redux';

import { MAKER } from '../../app/build/properties';
import { getDateTimeSettingsSelector } from '../../app/selectors';
import { tryToOpenUrl } from '../../platform/pages/tryToOpenUrl';
import { Touchable } from '../buttons/Touchable';
import { Icon } from '../icons/Icon';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';
import { FONT_FAMILY_CABIN } from '../theme/textStyles';
import { getAboutThisAppFooterTextByLocale } from './footerText';

/** Names the platform behind the app, and leads to it. */
export function PlatformFooter({ isCentred = false }: { isCentred?: boolean }) {
  // The default stands in for undefined only; 'en-GB' has no entry of its own and so gets the
  // general English text.
  const { locale = 'en-GB' } = useSelector(getDateTimeSettingsSelector);
  const { start, end } = getAboutThisAppFooterTextByLocale(locale);
  return (
    <Touchable
      role="link"
      style={[styles.footer, isCentred && styles.centred]}
      onPress={() => tryToOpenUrl(MAKER.productPage)}
    >
      <Icon name="zuvo" customIcon size={24} />
      <Text style={[styles.text, isCentred && styles.centredText]}>
        {start} <Text style={styles.address}>{MAKER.productDomain}</Text> {end}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  footer: { flexDirection: 'row', alignItems: 'center', gap: spacing.l },
  centred: { flexDirection: 'column' },
  text: {
    flexShrink: 1,
    fontFamily: FONT_FAMILY_CABIN,
    fontSize: 13,
    lineHeight: 18,
    color: Palette.BLACK_60,
  },
  centredText: { textAlign: 'center' },
  address: { textDecorationLine: 'underline' },
});
