import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { NavigationService } from '../../app/NavigationService';
import { getUserFullNameWithTitle } from '../../app/texts/texts';
import { translate } from '../../app/texts/TranslationService';
import { getCurrentUser, getIsAuthenticated, type WithAuth } from '../../auth/authState';
import { logoutUser } from '../../auth/sessionActions';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { ImageAssets } from '../../components/images/ImageAssets';
import { AvatarPersonal } from '../../components/people/AvatarPersonal';
import { MediumText, XLargeText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { LabelComponent } from './LabelComponent';

const openSignIn = () =>
  NavigationService.navigate({ stackName: 'AuthMainScreenStack', screenName: 'AuthMainScreen' });

const getUnconfirmedUser = ({ auth }: WithAuth) => auth.tempUserData;

/** Who uses the app: the way to the own profile, or to an account. */
export function AccountSection() {
  const user = useSelector(getCurrentUser);
  const isAuthenticated = useSelector(getIsAuthenticated);
  const unconfirmed = useSelector(getUnconfirmedUser);
  if (isAuthenticated && user.email) {
    return (
      <LoggedInLabel
        title={getUserFullNameWithTitle(user)}
        description={translate('profileEditSubtitle')}
        rightIcon="chevron-right"
        onPress={() => NavigationService.navigate({ screenName: 'Profile' })}
      />
    );
  }
  if (unconfirmed.email) return <Unconfirmed />;
  return (
    <LabelComponent
      picture={ImageAssets.accountDefault}
      title={translate('sideMenuSignIn')}
      description={translate('sideMenuMessage')}
      onPress={openSignIn}
    />
  );
}

/** The account waits for its e-mail address to be confirmed. */
function Unconfirmed() {
  const dispatch = useAppDispatch();
  const change = async () => {
    await dispatch(logoutUser());
    openSignIn();
  };
  return (
    <>
      <LoggedInLabel
        title={translate('createAccountCompleteValidationTitle')}
        description={translate('createAccountCompleteValidationSubtitle')}
        onPress={openSignIn}
      />
      <LabelComponent
        icon="logout"
        title={translate('sideMenuSignInWithDifferentAccount')}
        onPress={() => void change()}
      />
    </>
  );
}

type LoggedInLabelProps = {
  title: string;
  description: string;
  rightIcon?: string;
  onPress: () => void;
};

function LoggedInLabel({ title, description, rightIcon, onPress }: LoggedInLabelProps) {
  return (
    <Touchable onPress={onPress} style={styles.user}>
      <AvatarPersonal disabled size={64} initialsFontSize={36} />
      <View style={styles.texts}>
        <XLargeText text={title} style={styles.name} />
        <MediumText text={description} style={styles.description} />
      </View>
      {!!rightIcon && <Icon type="material-community" name={rightIcon} />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  user: { flexDirection: 'row', alignItems: 'center', gap: spacing.l, padding: spacing.l },
  texts: { flex: 1 },
  name: { fontSize: 20 },
  description: { color: Palette.BLACK_54 },
});
