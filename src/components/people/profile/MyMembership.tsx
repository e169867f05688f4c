/*
 * Shows the state of a membership as a heading, up to two texts and a button to a web page. The
 * texts and the choice between renewal and ordinary page are both derived from the membership
 * data, while the two addresses come from the society's settings. If either address is missing,
 * the whole block stays away.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { translate } from '../../../app/texts/TranslationService';
import { tryToOpenUrl } from '../../../platform/pages/tryToOpenUrl';
import { getSocietySettings } from '../../../app/selectors';
import { ButtonWithLeftIcon } from '../../buttons/ButtonWithLeftIcon';
import { LargeText, MediumText } from '../../text/texts';
import { getBlackOrWhiteCalculated } from '../../theme/colors';
import { spacing } from '../../theme/layout';
import { Palette } from '../../theme/palette';
import { textStyles } from '../../theme/textStyles';
import { useTheme } from '../../theme/ThemeProvider';
import { getTextsAndStatusByMembership, type Membership } from './membershipTexts';

/** How the signed-in user's membership stands, with the way to the society's page about it. */
export function MyMembership({ userData }: { userData: Membership }) {
  const { membershipUrl, membershipRenewalUrl } = useSelector(getSocietySettings);
  const { primary } = useTheme().colors;
  // Both addresses are required, although a single press uses just one of them. The hooks stand
  // above this return because they must run in the same order on each render.
  if (!membershipUrl || !membershipRenewalUrl) return null;
  const texts = getTextsAndStatusByMembership(userData);
  const { description, subDescription, buttonText, showRenewalButton } = texts;
  // The same flag comes with the button's text, so label and target are decided together:
  // `showRenewalButton` true opens `membershipRenewalUrl`, otherwise `membershipUrl`.
  const address = showRenewalButton ? membershipRenewalUrl : membershipUrl;
  // Each text is drawn only when it is not empty, and without `buttonText` there is no button. The
  // heading falls back to English words if the translation comes back empty.
  return (
    <View style={styles.block}>
      <LargeText
        role="heading"
        aria-level={2}
        text={translate('membershipTitle') || 'My Membership'}
        style={styles.title}
      />
      {!!description && <MediumText text={description} />}
      {!!subDescription && <MediumText text={subDescription} style={styles.more} />}
      {!!buttonText && (
        <ButtonWithLeftIcon
          title={buttonText}
          bgColor={primary}
          iconName="badge"
          iconType="material"
          iconColor={getBlackOrWhiteCalculated(primary)}
          iconContainerSameBackgroundColor
          onPress={() => tryToOpenUrl(address)}
          containerStyle={styles.button}
        />
      )}
    </View>
  );
}

/**
 * `stretch` gives the block the full width even in a parent that centres its children, as the
 * profile page does.
 */
const styles = StyleSheet.create({
  block: { alignSelf: 'stretch', gap: spacing.xs },
  title: textStyles.largeTextBold,
  more: { color: Palette.BLACK_60 },
  button: { marginTop: spacing.s },
});
