import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { translate } from '../../app/texts/TranslationService';
import { getIsAuthenticated } from '../../auth/authState';
import { DefaultButton } from '../../components/buttons/DefaultButton';
import { Icon } from '../../components/icons/Icon';
import { MediumText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';

type ClosedPageProps = {
  /** "asking": its password has not been given. "closed": the user is none of those it is for. */
  access: 'asking' | 'closed';
  askAgain: () => void;
};

/** In place of a page that the user may not see, with the way in if there is one. */
export function ClosedPage({ access, askAgain }: ClosedPageProps) {
  const isAuthenticated = useSelector(getIsAuthenticated);
  const [title, wayIn] =
    access === 'asking'
      ? ['pagePasswordRequiredAlertTitle', 'eventButtonOpenTitle']
      : ['pageAccessRestrictionAlertTitle', isAuthenticated ? undefined : 'sideMenuSignIn'];
  return (
    <View style={styles.page}>
      <Icon name="lock-outline" size={48} color={Palette.BLACK_22} />
      <MediumText text={translate(title)} />
      {wayIn && (
        <DefaultButton
          rounded
          title={translate(wayIn)}
          onPress={askAgain}
          containerStyle={styles.button}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  button: { alignSelf: 'center' },
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.m,
    padding: spacing.xl,
    backgroundColor: Palette.WHITE,
  },
});
