/*
 * Tells the user how the last step ended and offers the way on. The route's type picks the card,
 * and a type without a case of its own goes to Refusal, which draws nothing unless its table knows
 * it. The cards take their data from the store and hand AuthLayer the texts and buttons. Those
 * buttons open another step, close the screen or dispatch a thunk. A refusal has an order to keep:
 * the sign-out must have succeeded before the account is changed or the card closed.
 */
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useBusy } from '../../app/hooks/useBusy';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { NavigationService } from '../../app/NavigationService';
import { getSocietySettings } from '../../app/selectors';
import type { AppThunk } from '../../app/store';
import { getUserFullNameWithTitle } from '../../app/texts/texts';
import { translate } from '../../app/texts/TranslationService';
import { ImageAssets } from '../../components/images/ImageAssets';
import { Image } from '../../components/images/Image';
import { AvatarPravik } from '../../components/people/AvatarPravik';
import { openMailbox } from '../../platform/pages/openMailbox';
import { navigateToStoredRedirect } from '../../links/storedTargets';
import { openAuthStep, openProfileStep } from '../../links/openAuthStep';
import { AUTH_CONFIRMATION_CONTEXT, AUTH_CONTEXT } from '../../app/authSteps';
import {
  getAuth,
  getAuthSettings,
  getCurrentUser,
  getEventInstallContextId,
  getIsAuthenticated,
  resetRestrictions,
  RESTRICTIONS,
  type UserData,
} from '../authState';
import { goToAttendeeOrChatPermissions } from '../../profile/goToAttendeeOrChatPermissions';
import { logoutUser } from '../sessionActions';
import { checkIfUserAccountIsValidated, resendConfirmationEmail } from '../signIn/accountActions';
import { AuthLayer } from './AuthLayer';

/**
 * Takes away the screen on top without asking which one it is, so a handler that may run late
 * checks first that its own screen still has the focus.
 */
const close = () => NavigationService.pop();
const openSignIn = () => openAuthStep(AUTH_CONTEXT.ENTER_EMAIL);

/** Answers false when the member would rather stay. */
const signOut = (): AppThunk<Promise<boolean>> => async (dispatch, getState) => {
  // With nobody signed in there is nothing to leave, and true lets the caller go on at once.
  if (!getIsAuthenticated(getState())) return true;
  // The context tells the sign-out that an event is waiting to be installed; without one it is
  // undefined. changeAccount asks for the same event id after the sign-out.
  const isWaiting = !!getEventInstallContextId(getState());
  const context = isWaiting ? RESTRICTIONS.EVENT_INSTALLATION_CONTEXT : undefined;
  return dispatch(logoutUser({ context }));
};

/** An event that waits goes on with the other account. */
const changeAccount = (): AppThunk => (dispatch, getState) => {
  // Runs after the sign-out. Restrictions are reset only for external sign-in with no event
  // waiting; in the other cases they are left as they are. External sign-in starts again from
  // onboarding, the app's own from the e-mail address.
  const { isExternal } = getAuthSettings(getState());
  if (isExternal && !getEventInstallContextId(getState())) dispatch(resetRestrictions());
  openAuthStep(isExternal ? AUTH_CONTEXT.ONBOARDING : AUTH_CONTEXT.ENTER_EMAIL);
};

/**
 * Translates the key itself, so a label that is already text, like the one for resending the mail,
 * has to be put into an object by hand.
 */
const button = (key: string, onPress: () => void, isLoading?: boolean) => ({
  label: translate(key),
  onPress,
  isLoading,
});

/** What the last step has come to, and where to go from there. */
export function Confirmation() {
  const { type } = useRouteParams<'AuthMainScreen'>();
  switch (type) {
    case AUTH_CONFIRMATION_CONTEXT.REGISTER:
      return <Registered />;
    case AUTH_CONFIRMATION_CONTEXT.EMAIL_SIGNIN:
      return <SignedIn />;
    case AUTH_CONFIRMATION_CONTEXT.ACCOUNT_CONFIRMED:
      return <AccountConfirmed />;
    case AUTH_CONFIRMATION_CONTEXT.ALL_SET:
      return <AllSet />;
    case AUTH_CONFIRMATION_CONTEXT.FORGOT_PASSWORD:
    case AUTH_CONFIRMATION_CONTEXT.RESET_PASSWORD:
      return <PasswordOutcome isNew={type === AUTH_CONFIRMATION_CONTEXT.RESET_PASSWORD} />;
    default:
      return <Refusal type={type} />;
  }
}

const Picture = ({ name }: { name: 'authSignedIn' | 'authYouHaveGotMail' }) => (
  <View style={styles.middle}>
    <Image source={ImageAssets[name]} resizeMode="contain" style={styles.picture} />
  </View>
);

function Registered() {
  const { tempUserData, accountValidation, confirmationEmail } = useSelector(getAuth);
  const dispatch = useAppDispatch();
  // A confirmed account moves on before the card has closed.
  const [{ id, email }] = useState(tempUserData);
  // The replacement is a function so that the address goes in literally. Given as a string, a "$&"
  // within it would be read as a pattern and put the marker back.
  const subtitle = translate('createAccountSuccessSubtitle').replace('__email__', () => email);
  const resend = `${translate('createAccountSuccessResendEmailCallToAction')} ${translate('createAccountSuccessResendEmailButton')}.`;
  // Either request sets the button to loading, and AuthLayer then disables the links as well, so
  // checking the account and resending the mail do not overlap. The mailbox link is there only
  // where the platform provides openMailbox.
  return (
    <AuthLayer
      title={translate('createAccountSuccessMessage')}
      subtitle={subtitle}
      submit={button(
        'createAccountSuccessMainButton',
        () => void dispatch(checkIfUserAccountIsValidated()),
        accountValidation.loading || confirmationEmail.loading,
      )}
      links={[
        ...(openMailbox ? [button('createAccountSuccessOpenMailbox', openMailbox)] : []),
        { label: resend, onPress: () => void dispatch(resendConfirmationEmail(id!, email)) },
      ]}
    >
      <Picture name="authYouHaveGotMail" />
    </AuthLayer>
  );
}

const jobOf = ({ jobTitle, companyName }: UserData) =>
  jobTitle && companyName ? `${jobTitle} @${companyName}` : jobTitle;

function SignedIn() {
  const user = useSelector(getCurrentUser);
  const name = getUserFullNameWithTitle(user);
  // Without an image address `above` is false, and AuthLayer leaves out the frame along with the
  // picture.
  return (
    <AuthLayer
      above={!!user.imageUrl && <AvatarPravik userData={user} size={94} />}
      title={translate('signInWelcomeMessage').replace('__fullName__', () => name)}
      subtitle={jobOf(user)}
      subtitle2={translate('signInSuccessSubtitle')}
      submit={button('signInSuccessMainButton', openProfileStep)}
      links={[button('signInSuccessSkip', goToAttendeeOrChatPermissions)]}
    />
  );
}

const AccountConfirmed = () => (
  <AuthLayer
    title={translate('emailVerifiedMessage')}
    subtitle={translate('emailVerifiedSubtitle')}
    submit={button('emailVerifiedSuccessMainButton', () =>
      openAuthStep(AUTH_CONTEXT.ADD_PROFILE_IMAGE),
    )}
  >
    <Picture name="authSignedIn" />
  </AuthLayer>
);

function AllSet() {
  const navigation = useNavigation();
  const goOn = () => {
    // A second tap must not close what lies below.
    if (!navigation.isFocused()) return;
    // Closing forgets it.
    void navigateToStoredRedirect();
    // Comes right after the redirect has been started and does not wait for its promise to settle.
    close();
  };
  return (
    <AuthLayer
      title={translate('signInAllSetMessage')}
      subtitle={translate('signInAllSetSubtitle')}
      submit={button('signInAllSetMainButton', goOn)}
    >
      <Picture name="authSignedIn" />
    </AuthLayer>
  );
}

function PasswordOutcome({ isNew }: { isNew: boolean }) {
  const isAuthenticated = useSelector(getIsAuthenticated);
  const { appName = '' } = useSelector(getSocietySettings);
  // The text keys are put together from this stem, as in "profileEnterNewPasswordSuccessMessage",
  // so searching the code for a full key does not lead here.
  const texts = isNew ? 'profileEnterNewPasswordSuccess' : 'profileForgotPasswordSuccess';
  // A new password has one subtitle; subtitle2 is then undefined and AuthLayer skips it.
  const [subtitle, subtitle2] = isNew
    ? [translate(`${texts}Subtitle`).replace('__appName__', () => appName)]
    : [translate(`${texts}Subtitle1`), translate(`${texts}Subtitle2`)];
  // Whoever is signed in already gets no button, since this one leads to the e-mail step of
  // signing in.
  return (
    <AuthLayer
      title={translate(`${texts}Message`)}
      subtitle={subtitle}
      subtitle2={subtitle2}
      submit={isAuthenticated ? undefined : button(`${texts}MainButton`, openSignIn)}
    />
  );
}

/**
 * Each row holds the keys of the title, the subtitle and the button, in the order in which Refusal
 * unpacks them. A new refusal needs a row here, or its card stays empty.
 */
const REFUSALS = {
  [AUTH_CONFIRMATION_CONTEXT.EVENT_INSTALLATION_ATTENDEE_RESTRICTION]: [
    'attendeesOnlyInstallEventWarningTitle',
    'attendeesOnlyInstallEventWarningMessage',
    'attendeesOnlyInstallEventWarningConfirmButton',
  ],
  [AUTH_CONFIRMATION_CONTEXT.SIGN_IN_ATTENDEE_RESTRICTION]: [
    'attendeesOnlySigninWarningTitle',
    'attendeesOnlySigninWarningSubtitle',
    'attendeesOnlySigninWarningConfirmButton',
  ],
  [AUTH_CONFIRMATION_CONTEXT.INSTALL_SIGN_IN_ATTENDEE_RESTRICTION]: [
    'attendeesOnlySigninSignoutTitle',
    'attendeesOnlySigninSignoutSubtitle',
    'attendeesOnlySigninSignoutConfirmButton',
  ],
};

/** The event is for others than this account. */
function Refusal({ type }: { type?: string }) {
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  const { isBusy, whileBusy } = useBusy();
  const { INSTALL_SIGN_IN_ATTENDEE_RESTRICTION } = AUTH_CONFIRMATION_CONTEXT;
  // The cast only satisfies the compiler: type may be undefined or a string without a row, and the
  // lookup then finds nothing.
  const texts = REFUSALS[type as keyof typeof REFUSALS];
  // Has to stay below the hooks, which must run in the same order on every render.
  if (!texts) return null;
  const [title, subtitle, label] = texts;
  // This refusal ends with the sign-out: the card closes afterwards, and a cancel link lets the
  // user keep the account. The other two lead on to another account and have no such link.
  const mustLeave = type === INSTALL_SIGN_IN_ATTENDEE_RESTRICTION;
  const goOn = async () => {
    const hasLeft = await dispatch(signOut());
    // Signing out takes time and can be declined. A refusal to leave keeps the card as it is, and
    // a card that has lost the focus meanwhile must not close or open anything over the screen now
    // in front.
    if (!hasLeft || !navigation.isFocused()) return;
    if (mustLeave) close();
    else dispatch(changeAccount());
  };
  // While isBusy is set, the button shows it and AuthLayer blocks the cancel link, so the card is
  // not closed from there during the sign-out.
  return (
    <AuthLayer
      title={translate(title)}
      subtitle={translate(subtitle)}
      submit={button(label, () => void whileBusy(goOn), isBusy)}
      links={mustLeave ? [button('attendeesOnlySigninSignoutCancelButton', close)] : []}
    />
  );
}

const styles = StyleSheet.create({
  middle: { alignItems: 'center' },
  picture: { width: 160, height: 120 },
});
