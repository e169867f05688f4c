/*
 * Draws a centred row of round icon buttons, each of which opens one of the maker's pages. The
 * buttons come from the `PAGES` table, which is built once when the module loads, so a further
 * network needs only another entry there.
 */
import { StyleSheet, View } from 'react-native';

import { MAKER } from '../../app/build/properties';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { radii, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { navigateToUrl } from '../../links/navigateToUrl';

const { facebook, twitter, linkedIn, youTube } = MAKER.social;

/**
 * Widens the 40 by 40 button to a touch area of 44 by 44: 2 + 40 + 2 each way.
 */
const SLOP = { top: 2, bottom: 2, left: 2, right: 2 };

const logo = (name: string) => ({ name, type: 'font-awesome', size: 20 });

/**
 * `label` is both the React key and the name that screen readers speak, so it has to be unique and
 * readable. X brings its own custom icon and does not go through `logo`.
 */
const PAGES = [
  { label: 'Facebook', url: facebook, icon: logo('facebook') },
  { label: 'X', url: twitter, icon: { name: 'twitter-x', customIcon: true, size: 16 } },
  { label: 'LinkedIn', url: linkedIn, icon: logo('linkedin') },
  { label: 'YouTube', url: youTube, icon: logo('youtube-play') },
];

/** The maker's pages on other networks. */
export function SocialButtons() {
  return (
    <View style={styles.row}>
      {PAGES.map(({ label, url, icon }) => (
        <Touchable
          key={label}
          role="link"
          aria-label={label}
          hitSlop={SLOP}
          style={styles.button}
          onPress={() => void navigateToUrl(url)}
        >
          <Icon {...icon} color={Palette.GRAY2} />
        </Touchable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', justifyContent: 'center', gap: spacing.l },
  button: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radii.pill,
    backgroundColor: Palette.GRAY0_0_1,
  },
});
