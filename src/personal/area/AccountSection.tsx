/*
 * Picks one of three displays from the account in the auth state: a profile row for a signed-in
 * user with an e-mail address, two rows for an account still to be confirmed, or a row that opens
 * the sign-in. The signed-in case is checked first, so it wins over unconfirmed data that is still
 * stored. The data comes through selectors, so a finished sign-in, sign-out or validation changes
 * the rows without any prop or local state. The two cases with an account share one larger row
 * with the avatar; the others use the common row of the personal area.
 */
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { NavigationService } from '../../app/NavigationService';
import { openSignIn } from '../../app/openSignIn';
import { screenInFront } from '../../app/screenInFront';
import { getUserFullNameWithTitle } from '../../app/texts/texts';
import { translate } from '../../app/texts/TranslationService';
import { getCurrentUser, getIsAuthenticated, type WithAuth } from '../../auth/authState';
import { AUTH_CONTEXT } from '../../app/authSteps';
import { logoutUser } from '../../auth/sessionActions';
import { checkIfUserAccountIsValidatedFromSideMenu } from '../../auth/signIn/accountActions';
import { Touchable } from '../../components/buttons/Touchable';
import { Icon } from '../../components/icons/Icon';
import { ActivityIndicator } from '../../components/icons/ActivityIndicator';
import { ImageAssets } from '../../components/images/ImageAssets';
import { AvatarPersonal } from '../../components/people/AvatarPersonal';
import { MediumText, XLargeText } from '../../components/text/texts';
import { spacing } from '../../components/theme/layout';
import { Palette } from '../../components/theme/palette';
import { LabelComponent } from './LabelComponent';

const getUnconfirmedUser = ({ auth }: WithAuth) => auth.tempUserData;
const getIsChecking = ({ auth }: WithAuth) => auth.accountValidation.loading;

/** Who uses the app: the way to the own profile, or to an account. */
export function AccountSection() {
  const user = useSelector(getCurrentUser);
  const isAuthenticated = useSelector(getIsAuthenticated);
  const unconfirmed = useSelector(getUnconfirmedUser);
  // Both conditions count: an authenticated user whose e-mail is empty falls through to the checks
  // below, and gets the sign-in row if there is no unconfirmed address either.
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
      imageSource={ImageAssets.accountDefault}
      title={translate('sideMenuSignIn')}
      description={translate('sideMenuMessage')}
      onPress={() => openSignIn()}
    />
  );
}

/** The account waits for its e-mail address to be confirmed. */
function Unconfirmed() {
  const isChecking = useSelector(getIsChecking);
  const dispatch = useAppDispatch();
  const change = async () => {
    // Taken before the sign-out is awaited, so that the check afterwards is about the screen the
    // user pressed the row on.
    const screen = screenInFront();
    const hasLeft = await dispatch(logoutUser());
    // The sign-in opens only if the sign-out reported success and that screen is still in front.
    // Without the second check, a slow sign-out could put the sign-in over something the user has
    // opened in the meantime.
    if (hasLeft && screen.isInFront())
      openSignIn({ params: { context: AUTH_CONTEXT.ENTER_EMAIL } });
  };
  return (
    <>
      <LoggedInLabel
        title={translate('createAccountCompleteValidationTitle')}
        description={translate('createAccountCompleteValidationSubtitle')}
        isBusy={isChecking}
        onPress={() => void dispatch(checkIfUserAccountIsValidatedFromSideMenu())}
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
  /**
   * Disables the row and shows a spinner in it, so that a second press can't start another check
   * while one is loading.
   */
  isBusy?: boolean;
  onPress: () => void;
};

function LoggedInLabel(props: LoggedInLabelProps) {
  const { title, description, rightIcon, isBusy, onPress } = props;
  return (
    <Touchable onPress={onPress} disabled={isBusy} style={styles.user}>
      <AvatarPersonal disabled size={64} initialsFontSize={36} />
      <View style={styles.texts}>
        <XLargeText text={title} style={styles.name} />
        <MediumText text={description} style={styles.description} />
      </View>
      {!!rightIcon && <Icon type="material-community" name={rightIcon} />}
      {isBusy && <ActivityIndicator style={styles.busy} />}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  user: { flexDirection: 'row', alignItems: 'center', gap: spacing.l, padding: spacing.l },
  texts: { flex: 1 },
  busy: { flex: 0 },
  name: { fontSize: 20 },
  description: { color: Palette.BLACK_54 },
});
