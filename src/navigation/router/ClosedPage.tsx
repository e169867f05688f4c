import { StyleSheet, View } from 'react-native';

import { translate } from '../../app/texts/TranslationService';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { Icon } from '../../components/icons/Icon';
import { MediumText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';

/** In place of a page that the user may not see, or that `askAgain` opens with its password. */
export function ClosedPage({ askAgain }: { askAgain?: () => void }) {
  return (
    <View style={styles.page}>
      <Icon name="lock-outline" size={48} color={Palette.BLACK_22} />
      {askAgain ? (
        <>
          <MediumText text={translate('pagePasswordRequiredAlertTitle')} />
          <DefaultButton rounded title={translate('eventButtonOpenTitle')} onPress={askAgain} />
        </>
      ) : (
        <MediumText text={translate('pageAccessRestrictionAlertTitle')} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.m,
    padding: spacing.xl,
    backgroundColor: Palette.WHITE,
  },
});
