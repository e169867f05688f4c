/*
 * Offers countries in a bottom sheet and reports which one was tapped. It keeps no state:
 * visibility and choice come in as props, and the sheet stays open until the caller answers
 * onChoose or onClose by changing isVisible. The close icon and the overlay's own close request
 * both end in onClose, which leaves the choice as it was.
 */
import { StyleSheet, View } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { Icon } from '../../components/icons/Icon';
import { Countries, type Country } from '../../components/lists/Countries';
import { LargeText } from '../../components/text/texts';
import { radii, spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { textStyles } from '../../components/theme/textStyles';
import { useTheme } from '../../components/theme/ThemeProvider';
import { Overlay } from '../../platform/dialogs/Overlay';

type CountryChooserProps = {
  isVisible: boolean;
  countries: readonly Country[];
  /**
   * Compared by id: with country 5 chosen, a tap on 5 reports undefined and a tap on 7 reports
   * country 7.
   */
  chosen?: Country;
  /** The chosen one once more: none. */
  onChoose: (country: Country | undefined) => void;
  onClose: () => void;
};

/** A sheet with the countries that the attendees come from. */
export function CountryChooser(props: CountryChooserProps) {
  const { isVisible, countries, chosen, onChoose, onClose } = props;
  // The sheet takes 85 % of this height, so 800 gives 680.
  const { height } = useTheme().dimensions;
  const title = translate('profileCountry');
  return (
    <Overlay visible={isVisible} placement="bottom" label={title} onRequestClose={onClose}>
      <View style={[styles.sheet, { height: height * 0.85 }]}>
        <View style={styles.header}>
          <LargeText role="heading" aria-level={2} text={title} style={styles.title} />
          <Icon name="close" onPress={onClose} accessibilityLabel={translate('messageCancel')} />
        </View>
        <Countries
          items={countries}
          active={chosen?.id}
          onItemPress={(country) => onChoose(country.id === chosen?.id ? undefined : country)}
        />
      </View>
    </Overlay>
  );
}

/**
 * The hidden overflow clips the rows to the sheet's rounded top corners.
 */
const styles = StyleSheet.create({
  sheet: {
    overflow: 'hidden',
    borderTopLeftRadius: radii.l,
    borderTopRightRadius: radii.l,
    backgroundColor: Palette.WHITE,
  },
  header: { flexDirection: 'row', alignItems: 'center', padding: spacing.l },
  title: { ...textStyles.largeTextBold, flex: 1, minWidth: 0 },
});
