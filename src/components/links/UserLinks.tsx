/*
 * Shows a person's links and opens the one that is pressed. The `type` of an entry selects its
 * look and how `addressOfUserLink` builds the address. A press first goes through
 * `promptAboutSensibleContext`, and only its consent leads to `navigateToUrl`.
 */
import { StyleSheet, View } from 'react-native';
import { featureCalls } from '../../app/featureCalls';
import { useNavigationInSensibleContexts } from '../../app/hooks/useNavigationInSensibleContexts';
import { ownMember } from '../../app/ownMember';
import { parseCommonUrl } from '../../app/requests/linkAddress';
import { translate } from '../../app/texts/TranslationService';
import { LabelWithIcon } from '../text/LabelWithIcon';
import { spacing } from '../theme/layout';
import { Palette } from '../theme/palette';

/** `url` is an address, or for "twitter" a handle. */
export type UserLink = { id?: string | number; type: string; url?: string | null };

/**
 * `label` is the key of a text and is translated when the links render.
 */
type LinkLook = { label: string; icon: string; color?: string };

const LOOKS: Record<string, LinkLook> = {
  facebook: { label: 'messageFacebook', icon: 'facebook', color: Palette.FACEBOOK },
  linkedin: { label: 'messageLinkedin', icon: 'linkedin', color: Palette.LINKEDIN },
  twitter: { label: 'messageTwitter', icon: 'twitter' },
};
const WEBSITE: LinkLook = { label: 'messageWebsite', icon: 'earth' };

const HANDLE_HOST = 'https://x.com/';

/** Where one of a person's links leads. */
export const addressOfUserLink = (type: string, url: string) =>
  type === 'twitter'
    ? HANDLE_HOST + encodeURIComponent(url.trim().replace(/^@/, ''))
    : parseCommonUrl(url);

/** A person's pages on the web, as a list or as a row of bare icons. */
export function UserLinks({ data, inLine = false }: { data?: UserLink[]; inLine?: boolean }) {
  const { promptAboutSensibleContext } = useNavigationInSensibleContexts();
  const open = (address: string) =>
    promptAboutSensibleContext((goesOn) => goesOn && void featureCalls.navigateToUrl(address));
  // Entries with a null or empty `url` go first, which is what makes `url!` below hold.
  const links = (data ?? []).filter(({ url }) => url);
  if (!links.length) return null;
  return (
    <View style={inLine && styles.row}>
      {links.map(({ id, type, url }) => {
        // The type comes from data: a plain `LOOKS[type]` would also find inherited names such as
        // `constructor`. An unknown type looks like a website.
        const { label, icon, color } = ownMember(LOOKS, type) ?? WEBSITE;
        // A bare icon has no visible text, so the accessibility label is what names it to a screen
        // reader.
        return (
          <LabelWithIcon
            key={id ?? type}
            icon={icon}
            iconColor={color}
            iconSize={inLine && 32}
            text={inLine ? '' : translate(label)}
            accessibilityLabel={translate(label)}
            disabled={false}
            onPress={() => open(addressOfUserLink(type, url!))}
          />
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', gap: spacing.l } });
