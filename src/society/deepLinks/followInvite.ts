/*
 * Takes an invite from its encoded token to the right place for the person. `readInvite` decodes
 * it, and `accept` shows the event, has the server check the token, and then either prepares the
 * installation for the member who is signed in or opens a sign-in step. The order matters, since
 * signing out wipes the invited person from the state. Errors on the way end in `ErrorService`,
 * whereas an unreadable invite is dropped silently.
 */
import { IS_SINGLE_EVENT } from '../../app/build/properties';
import { ErrorService } from '../../app/ErrorService';
import { NavigationService } from '../../app/NavigationService';
import { unescaped } from '../../app/requests/linkAddress';
import { isEventInstalled } from '../../app/selectors';
import type { AppStore } from '../../app/store';
import { getUserFullNameWithTitle } from '../../app/texts/texts';
import { translate } from '../../app/texts/TranslationService';
import { openAuthStep } from '../../links/openAuthStep';
import { authApi } from '../../auth/authApi';
import {
  getCurrentUser,
  getIsAuthenticated,
  setInvitedUser,
  type InvitedUser,
} from '../../auth/authState';
import { AUTH_CONTEXT } from '../../app/authSteps';
import { setEventInstallContext } from '../../auth/gateActions';
import { logoutUser } from '../../auth/sessionActions';
import { showAlert } from '../../platform/dialogs/dialog';
import { fromBase64Latin1 } from '../../platform/storage/encoding';
import { findEvent, levelOf, showLinkedEvent } from './linkedEvent';

type Invite = InvitedUser & { token: string };

const FIELDS = ['token', 'email', 'firstName', 'lastName', 'eventId'] as const;

/** Anybody can write such a link: whatever is no text counts as missing. */
export function readInvite(linkToken: string): Invite | undefined {
  // Covers more than bad encoding: the JSON text `null` parses well, but reading a field of it
  // throws.
  try {
    const given = JSON.parse(fromBase64Latin1(linkToken)) as Record<string, unknown>;
    const texts = FIELDS.map((name) => [name, typeof given[name] === 'string' ? given[name] : '']);
    const invite = Object.fromEntries(texts) as Invite;
    // The link is read byte by byte: other letters than English ones come escaped.
    const names = {
      firstName: unescaped(invite.firstName),
      lastName: unescaped(invite.lastName),
    };
    // The names may be empty; without a token, an address or an event there is nothing to accept.
    return invite.token && invite.email && invite.eventId ? { ...invite, ...names } : undefined;
  } catch {
    return undefined;
  }
}

/**
 * Settles only through one of the two buttons. Were the dialog cancelable, dismissing it could
 * leave `accept` waiting for ever.
 */
const askToSignOut = () =>
  new Promise<boolean>((answer) => {
    const text = (part: string) => translate(`easyLoginLoggedInWithDifferentAddressAlert${part}`);
    showAlert(
      text('Title'),
      text('Description'),
      [
        { text: text('Cancel'), style: 'cancel', onPress: () => answer(false) },
        { text: text('Logout'), onPress: () => answer(true) },
      ],
      { cancelable: false },
    );
  });

async function accept({ dispatch, getState }: AppStore, invite: Invite): Promise<void> {
  // The token is split off so that `person`, which goes into the state, does not carry it.
  const { token, ...person } = invite;
  const { email, eventId } = person;
  const event = findEvent(getState(), eventId);
  if (!event) throw new Error('The invite is for an event that the society does not have.');
  if (!IS_SINGLE_EVENT) {
    await showLinkedEvent(event, levelOf(getState(), eventId));
    // An event that is already installed needs no invite, so the token is not even checked.
    if (isEventInstalled(getState(), eventId)) return;
  }
  dispatch(setInvitedUser(person));
  const { tokenIsValid } = await authApi.validateEasyLoginToken({ data: { token, eventId } });
  // Anything but a literal `true` ends it here, a missing answer included.
  if (tokenIsValid !== true) return;

  if (getIsAuthenticated(getState())) {
    if (getCurrentUser(getState()).email === email) {
      // The app's start lets its members in.
      if (IS_SINGLE_EVENT) return;
      // While `CommonModal` is open the event is not shown again, but its installation is still
      // requested.
      if (NavigationService.getCurrentRouteName() !== 'CommonModal')
        await showLinkedEvent(event, levelOf(getState(), eventId));
      await dispatch(setEventInstallContext({ id: eventId, installImmediately: true }));
      return;
    }
    if (!(await askToSignOut())) return;
    // Has to finish before the person is set again; a refusal or a failed sign-out ends the
    // invite.
    if (!(await dispatch(logoutUser()))) return;
    // It has forgotten the person, too.
    dispatch(setInvitedUser(person));
  }
  // Reached only when nobody is signed in any more. Somebody with an account gets the
  // confirmation, anybody else sets a password first.
  const { registered } = await authApi.getAccountWithEmail({
    data: { email, restrictedTo: eventId },
  });
  const { INVITE_CONFIRMATION_SCREEN, INVITE_SET_PASSWORD } = AUTH_CONTEXT;
  openAuthStep(registered ? INVITE_CONFIRMATION_SCREEN : INVITE_SET_PASSWORD, {
    ...person,
    fullName: getUserFullNameWithTitle(person),
    isPublic: !event.attendingOnly && !event.pravikOnly,
    event,
    token,
  });
}

/** Leads an invited person to the event, signed in with the address that was invited. */
export async function followInvite(store: AppStore, linkToken: string): Promise<void> {
  const invite = readInvite(linkToken);
  if (!invite) return;
  await accept(store, invite).catch((error: unknown) =>
    ErrorService.handleApiError({ error, context: 'Easy login' }),
  );
}
