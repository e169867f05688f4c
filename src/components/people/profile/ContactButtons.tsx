/*
 * Offers round icon buttons for a person's web pages and, separately, for e-mail and phone. Both
 * groups end in the same private button, which asks about the sensible context before it runs the
 * action it was given. A group with nothing to show renders nothing, so it leaves no empty row.
 */
import { StyleSheet, View } from 'react-native';

import { featureCalls } from '../../../app/featureCalls';
import { useNavigationInSensibleContexts } from '../../../app/hooks/useNavigationInSensibleContexts';
import { translate } from '../../../app/texts/TranslationService';
import { Icon, type IconProps } from '../../icons/Icon';
import { addressOfUserLink } from '../../links/UserLinks';
import { getReadableColor } from '../../theme/colors';
import { spacing, TOUCH_TARGET } from '../../theme/layout';
import { Palette } from '../../theme/palette';
import { useTheme } from '../../theme/ThemeProvider';
import { callNumber, phoneText, writeMail, type ContactRecord } from './contactWays';

type Link = { type: string; url?: string | null };

const COMMUNITY = 'material-community';
/**
 * The order here is the order on screen, whatever order a person's links come in; kinds not listed
 * get no button. `label` is a translation key and doubles as the React key, so it has to differ
 * between entries.
 */
const LINKS: { type: string; icon: IconProps; label: string }[] = [
  { type: 'facebook', icon: { name: 'facebook', type: COMMUNITY }, label: 'messageFacebook' },
  { type: 'linkedin', icon: { name: 'linkedin', type: COMMUNITY }, label: 'messageLinkedin' },
  { type: 'twitter', icon: { name: 'twitter-x', customIcon: true }, label: 'messageTwitter' },
  { type: 'website', icon: { name: 'earth', type: COMMUNITY }, label: 'messageWebsite' },
];

/** Round buttons for a person's pages on the web, one of each kind. */
export function InfoLinks({ links }: { links: readonly Link[] }) {
  // `flatMap` filters and maps in one go: an empty array drops a kind, an array of one keeps it.
  // With a website and a facebook link given, in that order, the result is facebook first, then
  // website.
  const found = LINKS.flatMap(({ type, ...look }) => {
    // The first link of a kind stands for it. If that one's url is empty, the kind is left out,
    // and later links of the same kind are not looked at.
    const url = links.find((link) => link.type === type)?.url;
    return url ? [{ ...look, address: addressOfUserLink(type, url) }] : [];
  });
  if (!found.length) return null;
  return (
    <View style={styles.row}>
      {found.map(({ icon, label, address }) => (
        <RoundButton
          key={label}
          icon={icon}
          label={translate(label)}
          onPress={() => void featureCalls.navigateToUrl(address)}
        />
      ))}
    </View>
  );
}

type InfoContactProps = {
  contact: ContactRecord;
  /**
   * Shown unless set to `false`, which hides both buttons together.
   */
  showPhoneAndEmail?: boolean;
  /**
   * Off by default: the buttons then appear in grey and do nothing when pressed.
   */
  iconPressEnabled?: boolean;
};

/** Round buttons for a person's e-mail address and phone number. */
export function InfoContact(props: InfoContactProps) {
  const { contact, showPhoneAndEmail = true, iconPressEnabled = false } = props;
  const { email } = contact;
  const phone = phoneText(contact);
  // One of the two is enough for the row; each button below checks its own value again.
  if (!showPhoneAndEmail || !(email || phone)) return null;
  return (
    <View style={styles.row}>
      {!!email && (
        <RoundButton
          icon={{ name: 'email', type: COMMUNITY }}
          label={`Write to ${email}`}
          onPress={() => writeMail(email)}
          disabled={!iconPressEnabled}
        />
      )}
      {!!phone && (
        <RoundButton
          icon={{ name: 'phone', type: COMMUNITY }}
          label={`Call ${phone}`}
          onPress={() => callNumber(phone)}
          disabled={!iconPressEnabled}
        />
      )}
    </View>
  );
}

type RoundButtonProps = {
  icon: IconProps;
  label: string;
  disabled?: boolean;
  onPress: () => void;
};

/**
 * Draws the icon in a circle as large as the touch target. The colour is derived from the theme's
 * primary with the circle's grey as background, or is a plain dark grey when disabled.
 */
function RoundButton({ icon, label, disabled, onPress }: RoundButtonProps) {
  const { primary } = useTheme().colors;
  const { promptAboutSensibleContext } = useNavigationInSensibleContexts();
  // `onPress` runs inside the prompt's callback, so a refusal leaves the press without effect.
  const press = () => promptAboutSensibleContext((goesOn) => goesOn && onPress());
  // When disabled, the icon receives `false` instead of a handler, so no prompt opens either.
  return (
    <Icon
      {...icon}
      size={22}
      color={disabled ? Palette.BLACK_54 : getReadableColor(primary, Palette.GRAY0)}
      accessibilityLabel={label}
      onPress={!disabled && press}
      style={styles.button}
    />
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.m },
  button: {
    width: TOUCH_TARGET,
    height: TOUCH_TARGET,
    borderRadius: TOUCH_TARGET / 2,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Palette.GRAY0,
  },
});
