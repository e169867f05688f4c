/*
 * Draws a row of round icon buttons for the contact fields an object has filled in. CONTACT_FIELDS
 * gives the order, WAYS supplies the icon, label and action for a field, and a press hands the
 * stored value to that action. Phone and mail have actions of their own, while the social networks
 * share openPage.
 */
import { StyleSheet, View } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { Icon, type IconProps } from '../../components/icons/Icon';
import { getReadableColor } from '../../components/theme/colors';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { useTheme } from '../../components/theme/ThemeProvider';
import { callNumber, writeMail } from '../../components/people/profile/contactWays';
import type { Params } from '../../content/schemas';
import { navigateToUrl } from '../../links/navigateToUrl';
import { CONTACT_FIELDS } from './itemTabs';

type Way = {
  icon: IconProps;
  /**
   * A function, so that translate runs when the button is drawn and not when the module loads.
   */
  label: () => string;
  open: (contact: string) => void;
};

const openPage = (address: string) => void navigateToUrl(address);

/**
 * ContactLinks looks a field up here without a fallback, so whatever is in CONTACT_FIELDS needs an
 * entry. The order of the entries has no effect on the screen.
 */
const WAYS: Record<(typeof CONTACT_FIELDS)[number], Way> = {
  contactPhoneNumber: {
    icon: { name: 'call' },
    label: () => 'Call',
    open: callNumber,
  },
  contactEmail: {
    icon: { name: 'mail' },
    label: () => 'Write to',
    open: writeMail,
  },
  contactFacebookUrl: {
    icon: { name: 'logo-facebook', type: 'ionicons' },
    label: () => translate('messageFacebook'),
    open: openPage,
  },
  contactTwitterUrl: {
    icon: { name: 'twitter-x', customIcon: true },
    label: () => translate('messageTwitter'),
    open: openPage,
  },
  contactLinkedinUrl: {
    icon: { name: 'logo-linkedin', type: 'ionicons' },
    label: () => translate('messageLinkedin'),
    open: openPage,
  },
};

/** How to reach an object: a round button for each way. */
export function ContactLinks({ params }: { params?: Partial<Params> | null }) {
  const { contrast } = useTheme().colors;
  // Computed against GRAY0 because that is the button's background in the styles below; change the
  // two together, or the icon may become hard to see.
  const color = getReadableColor(contrast, Palette.GRAY0);
  return (
    <View style={styles.row}>
      {CONTACT_FIELDS.map((field) => {
        const contact = params?.[field];
        const { icon, label, open } = WAYS[field];
        // Skips missing, null and empty values alike. Without params no button is drawn, but the
        // empty row still is.
        if (!contact) return null;
        return (
          <Icon
            key={field}
            {...icon}
            size={22}
            color={color}
            accessibilityLabel={`${label()} ${contact}`}
            onPress={() => open(contact)}
            style={styles.button}
          />
        );
      })}
    </View>
  );
}

/**
 * The radius is half of the 40 by 40 size, which makes the button a circle.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.m },
  button: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: Palette.GRAY0,
  },
});
