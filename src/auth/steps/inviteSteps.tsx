/*
 * Lets an invited person in, either by confirming an existing account with its password or by
 * setting a password for a new one. Both screens read the invitation from the route params, build
 * their greeting from it, and send the password with the email, token and event id to a thunk.
 * Both also offer a way out that depends on the event: a public one opens to a guest, another
 * leads to a warning that can end in a logout.
 */
import { useState } from 'react';
import { useSelector } from 'react-redux';

import { useAppDispatch } from '../../app/hooks/useAppDispatch';
import { useRouteParams } from '../../app/hooks/useRouteParams';
import { screenInFront } from '../../app/screenInFront';
import type { AppThunk } from '../../app/store';
import { translate } from '../../app/texts/TranslationService';
import { PasswordModal } from '../../components/prompts/PasswordModal';
import { useTheme } from '../../components/theme/ThemeProvider';
import { showAlert } from '../../platform/dialogs/dialog';
import { getAuth } from '../authState';
import { goOnToEvent } from '../gateActions';
import { logoutUser } from '../sessionActions';
import { setPasswordForInvite, signInActivatedInvite } from '../signIn/inviteActions';
import { NEW_PASSWORD } from './authFields';
import { AuthLayer } from './AuthLayer';
import { passwordProblem } from './emailSteps';
import { PrivacyPolicyCheckBox } from './PrivacyPolicyCheckBox';

/**
 * Fills each gap in the params, so the screens work with plain strings and a boolean. An
 * invitation that does not mention isPublic counts as protected, and an event without an id gives
 * an empty eventId.
 */
function useInvite() {
  const params = useRouteParams<'AuthMainScreen'>();
  const { event = {}, email = '', token = '', firstName = '', lastName = '' } = params;
  const { fullName = '', isPublic = false } = params;
  return { event, eventId: event.id ?? '', email, token, firstName, lastName, fullName, isPublic };
}

type Invite = ReturnType<typeof useInvite>;

/**
 * The step is the prefix of the text keys: inviteSetPassword leads to inviteSetPasswordTitle,
 * inviteSetPasswordSubtitle1 and inviteSetPasswordSubtitle2. Names are inserted through functions
 * so that a $ in them stays literal.
 */
const greeting = (step: string, { fullName, event }: Invite) => ({
  title: translate(`${step}Title`).replace('__userFullName__', () => fullName),
  subtitle: translate(`${step}Subtitle1`).replace('__eventName__', () => event.name ?? ''),
  subtitle2: translate(`${step}Subtitle2`),
});

/**
 * Dispatching this just shows the warning; the logout starts with the press on the destructive
 * button.
 */
const cancelInstallation = (): AppThunk => (dispatch) => {
  const text = (part: string) => translate(`inviteCancelInstallWarning${part}`);
  const leave = async () => {
    // Taken before the wait, because another screen may be in front when the logout ends, and
    // close would then hit that one.
    const signIn = screenInFront();
    // The screen stays open if the logout gives a falsy result.
    if (await dispatch(logoutUser())) signIn.close();
  };
  showAlert(text('Title'), text('Message'), [
    { text: text('DoNotCancel'), style: 'cancel' },
    { text: text('CancelButton'), style: 'destructive', onPress: () => void leave() },
  ]);
};

/** Only a public event opens to guests. */
function useWayOut(step: string, { isPublic, eventId }: Invite) {
  const dispatch = useAppDispatch();
  // Gives, for example, inviteSetPasswordSkipPublicEventButton or
  // inviteSetPasswordSkipProtectedEventButton, so each step needs both texts.
  const label = translate(`${step}Skip${isPublic ? 'Public' : 'Protected'}EventButton`);
  const onPress = () => {
    // The screen in front is looked up at the press, not during rendering, when a different one
    // may be showing.
    dispatch(isPublic ? goOnToEvent(screenInFront(), eventId) : cancelInstallation());
  };
  return [{ label, onPress }];
}

/** For an invited person who has an account. */
export function InviteConfirmationScreen() {
  const invite = useInvite();
  const { email, token, eventId } = invite;
  const isLoading = useSelector(getAuth).inviteSignInActivated.loading;
  const { mutiActionBarBtn } = useTheme().colors;
  const dispatch = useAppDispatch();
  const [isAsking, setIsAsking] = useState(false);
  const links = useWayOut('inviteConfirmation', invite);
  const text = (part: string) => translate(`inviteConfirmationEnterPassword${part}`);
  const signIn = async (password: string) => {
    // Nothing is dispatched for an empty password or while an earlier sign-in is still running, so
    // a double press sends one request.
    if (isLoading || !password) return undefined;
    return dispatch(signInActivatedInvite({ email, password, token, eventId }));
  };
  return (
    <AuthLayer
      {...greeting('inviteConfirmation', invite)}
      submit={{
        label: translate('inviteConfirmationSubmitButton'),
        isLoading,
        // This button sends nothing itself; it brings up the modal, which collects the password
        // and passes it to signIn. Cancelling sets the flag back, a submit does not.
        onPress: () => setIsAsking(true),
      }}
      links={links}
    >
      <PasswordModal
        isVisible={isAsking}
        title={text('AlertTitle').replace('__email__', () => email)}
        subtitle={text('AlertSubtitle')}
        confirmButtonLabel={text('ConfirmButton')}
        cancelButtonLabel={text('CancelButton')}
        tintColor={mutiActionBarBtn}
        onSubmitPress={signIn}
        onCancelPress={() => setIsAsking(false)}
      />
    </AuthLayer>
  );
}

/** For an invited person who gets an account now. */
export function InviteSetPassword() {
  const invite = useInvite();
  const { email, token, eventId, firstName, lastName } = invite;
  const { inviteSetPassword, terms } = useSelector(getAuth);
  const dispatch = useAppDispatch();
  const [password, setPassword] = useState('');
  const [error, setError] = useState('');
  // Starts unticked on each mount, and the submit button is disabled until it is true.
  const [isChecked, setIsChecked] = useState(false);
  const links = useWayOut('inviteSetPassword', invite);
  const submit = () => {
    const problem = passwordProblem(password);
    // Set even when there is no problem, which clears the message of an earlier try. With abc the
    // message appears and nothing is sent; with abcd it goes away and the account is dispatched.
    setError(problem);
    const account = { firstName, lastName, email, password, eventId, token };
    if (!problem) void dispatch(setPasswordForInvite(account));
  };
  return (
    <AuthLayer
      {...greeting('inviteSetPassword', invite)}
      inputs={[
        {
          ...NEW_PASSWORD,
          label: translate('inviteSetPasswordLabel'),
          labelHint: translate('createAccountPasswordRulesMessage'),
          blurOnSubmit: true,
          value: password,
          error,
          onChangeText: setPassword,
        },
      ]}
      submit={{
        label: translate('inviteSetPasswordSubmitButton'),
        isLoading: inviteSetPassword.loading,
        disabled: !isChecked,
        onPress: submit,
      }}
      links={links}
    >
      <PrivacyPolicyCheckBox
        termsUrl={terms.url}
        isChecked={isChecked}
        onToggleCheckbox={setIsChecked}
      />
    </AuthLayer>
  );
}
