import {
  createAction,
  createReducer,
  type ActionReducerMapBuilder,
  type PayloadAction,
} from '@reduxjs/toolkit';
import { createRequestActions, type RequestActions } from '../app/requests/requestActions';
import {
  INSTALL_EVENT,
  UNINSTALL_EVENT,
  updateChatAccount,
  updateFinished,
} from '../content/eventConfigurationState';
import type { WithSociety } from '../society/societyState';
import {
  EMPTY_USER,
  INITIAL_AUTH_STATE,
  type AuthSettings,
  type AuthState,
  type EventInstallContext,
  type InvitedUser,
  type LoginResponse,
  type ProfileSettings,
  type Terms,
  type TrackedRequest,
  type UserData,
} from './authInitialState';

export type * from './authInitialState';

/** Why an event installation waits for the user. */
export const RESTRICTIONS = {
  SIGN_IN: 'SIGN_IN',
  ATTENDEE: 'ATTENDEE',
  EVENT_INSTALLATION_CONTEXT: 'EVENT_INSTALLATION_CONTEXT',
} as const;

export type WithAuth = { auth: AuthState };

type Builder = ActionReducerMapBuilder<AuthState>;
type Data<T> = { data: T };
type Accepted = { version: number };
type Visibility = { eventId: string; visibility: boolean };

export const CHECK_IF_EMAIL_EXISTS = createRequestActions('CHECK_IF_EMAIL_EXISTS');
export const PRAVIK_LOGIN = createRequestActions<Data<LoginResponse>>('PRAVIK_LOGIN');
export const CREATE_ACCOUNT = createRequestActions<Data<Partial<UserData>>>('CREATE_ACCOUNT');
export const GET_LATEST_POLICY = createRequestActions<Data<Partial<Terms>>>('GET_LATEST_POLICY');
export const UPDATE_POLICY = createRequestActions<Accepted>('UPDATE_POLICY');
export const UPDATE_INVITE_POLICY = createRequestActions<Accepted>('UPDATE_INVITE_POLICY');
export const RESEND_CONFIRMATION_EMAIL = createRequestActions<unknown>('RESEND_CONFIRMATION_EMAIL');
export const CHECK_IF_USER_ACCOUNT_IS_VALIDATED = createRequestActions<
  Data<{ validated: boolean }>
>('CHECK_IF_USER_ACCOUNT_IS_VALIDATED');
export const CHECK_IF_USER_IS_ATTENDEE = createRequestActions<Data<boolean>>(
  'CHECK_IF_USER_IS_ATTENDEE',
);
export const FORGOT_PASSWORD = createRequestActions('FORGOT_PASSWORD');
export const RESET_PASSWORD = createRequestActions('RESET_PASSWORD');
export const CONFIRM_ACCOUNT = createRequestActions('CONFIRM_ACCOUNT');
export const GET_AUTH_SETTINGS = createRequestActions<Data<AuthSettings>>('GET_AUTH_SETTINGS');
export const SET_PASSWORD_FOR_INVITE =
  createRequestActions<Data<Partial<UserData>>>('SET_PASSWORD_FOR_INVITE');
export const SIGN_IN_ACTIVATED_INVITE = createRequestActions('SIGN_IN_ACTIVATED_INVITE');
export const GRANT_TYPE_PASSWORD_LOGIN = createRequestActions('GRANT_TYPE_PASSWORD_LOGIN');
export const GET_PROFILE_SETTINGS = createRequestActions<
  Data<Omit<ProfileSettings, 'request'>>,
  { eventId: string }
>('GET_PROFILE_SETTINGS');

/** Signing out takes more: `logoutUser`. */
export const loggedOut = createAction<{ context?: string } | undefined>('LOGOUT');
/** The backend no longer takes the member's token. All that is theirs stays until they sign out. */
export const signInEnded = createAction('SIGN_IN_ENDED');
export const setUserData = createAction<Partial<UserData>>('SET_USER_DATA');
export const setLoginType = createAction<{ externalLogin: boolean }>('SET_LOGIN_TYPE');
export const updateTerms = createAction<Data<Partial<Terms>>>('UPDATE_TERMS');
export const setInvitedUser = createAction('SET_INVITED_USER', (data: InvitedUser) => ({
  payload: { data },
}));
export const resetRestrictions = createAction('RESET_RESTRICTIONS');
export const setInstallEventWithoutSigning = createAction('SET_INSTALL_EVENT_WITHOUT_SIGNIN');
/** What the event that waits for its user is. `setEventInstallContext` also prepares its sign-in. */
export const storeEventInstallContext = createAction<Data<Partial<EventInstallContext>>>(
  'SET_EVENT_INSTALL_CONTEXT',
);

const forEvent = (eventId: string, visibility: boolean): { payload: Visibility } => ({
  payload: { eventId, visibility },
});
/** Leads a signed-in user to the profile editor when the event opens. */
export const setSignInCompleteStepsVisibility = createAction(
  'SET_SIGN_IN_COMPLETE_VISIBILITY',
  forEvent,
);
export const setOnBoardingVisibility = createAction('SET_ON_BOARDING_VISIBILITY', forEvent);

const STATUS_OF = [
  [CHECK_IF_EMAIL_EXISTS, 'checkEmail'],
  [PRAVIK_LOGIN, 'pravikLogin'],
  [GRANT_TYPE_PASSWORD_LOGIN, 'pravikLogin'],
  [CREATE_ACCOUNT, 'createAccount'],
  [CONFIRM_ACCOUNT, 'accountConfirmation'],
  [CHECK_IF_USER_ACCOUNT_IS_VALIDATED, 'accountValidation'],
  [RESEND_CONFIRMATION_EMAIL, 'confirmationEmail'],
  [FORGOT_PASSWORD, 'forgotPassword'],
  [RESET_PASSWORD, 'resetPassword'],
  [SIGN_IN_ACTIVATED_INVITE, 'inviteSignInActivated'],
  [SET_PASSWORD_FOR_INVITE, 'inviteSetPassword'],
] as const;

const userFrom = (answer: Partial<UserData>): UserData => ({ ...EMPTY_USER, ...answer });

/** A sign-in answers less than the whole profile, which may be open in its editor. */
const renewed = (known: UserData, answer: Partial<UserData>): UserData => ({
  ...known,
  ...answer,
  Contact: { ...known.Contact, ...answer.Contact },
});

/** The device holds one account: another one that was never confirmed makes way. */
function enter(state: AuthState, user: UserData) {
  state.userData = user;
  state.tempUserData = EMPTY_USER;
  state.isAuthenticated = true;
}

function awaitConfirmation(state: AuthState, user: UserData) {
  if (state.userData.id !== user.id) state.userData = EMPTY_USER;
  state.tempUserData = user;
  state.isAuthenticated = false;
}

/** Outside logins answer a record of tokens; the app keeps two texts. */
export function withPlainTokens(answer: LoginResponse): Partial<UserData> {
  const { accessToken, ...rest } = answer;
  if (accessToken === undefined) return rest;
  if (accessToken === null || typeof accessToken === 'string') {
    return { ...rest, accessToken: accessToken ?? '' };
  }
  return accessToken.extraToken
    ? { ...rest, accessToken: accessToken.extraToken, accessTokenOld: accessToken.accessToken }
    : { ...rest, accessToken: accessToken.accessToken ?? '' };
}

function trackRequests(builder: Builder) {
  type Tracked = Pick<RequestActions<unknown>, 'FAILURE'> & { REQUEST: { type: string } };
  const track = ({ REQUEST, FAILURE }: Tracked, of: (state: AuthState) => object) =>
    builder
      .addCase(REQUEST.type, (state) => {
        Object.assign(of(state), { error: '', loading: true });
      })
      .addCase(FAILURE, (state, { payload }) => {
        Object.assign(of(state), { error: payload.error, loading: false });
      });

  STATUS_OF.forEach(([actions, field]) => track(actions, (state) => state[field]));
  [GET_LATEST_POLICY, UPDATE_POLICY, UPDATE_INVITE_POLICY].forEach((actions) =>
    track(actions, (state) => state.terms),
  );
  track(CHECK_IF_USER_IS_ATTENDEE, (state) => state.attendee);
  track(GET_AUTH_SETTINGS, (state) => (state.settings.request ??= { error: '', loading: false }));
}

function signIn(builder: Builder) {
  const loaded = ({ SUCCESS }: { SUCCESS: { type: string } }, field: TrackedRequest) =>
    builder.addCase(SUCCESS.type, (state) => {
      state[field].loading = false;
    });
  loaded(CHECK_IF_EMAIL_EXISTS, 'checkEmail');
  loaded(GRANT_TYPE_PASSWORD_LOGIN, 'pravikLogin');
  loaded(RESEND_CONFIRMATION_EMAIL, 'confirmationEmail');
  loaded(FORGOT_PASSWORD, 'forgotPassword');
  loaded(RESET_PASSWORD, 'resetPassword');

  builder
    .addCase(PRAVIK_LOGIN.SUCCESS, (state, { payload }) => {
      const answer = withPlainTokens(payload.data);
      const isBack = state.hasExpired && state.userData.id === answer.id;
      const user = isBack ? renewed(state.userData, answer) : userFrom(answer);
      if (payload.data.noValidated === true) awaitConfirmation(state, user);
      else {
        enter(state, user);
        state.hasExpired = false;
      }
      state.pravikLogin.loading = false;
    })
    .addCase(SIGN_IN_ACTIVATED_INVITE.SUCCESS, (state) => {
      state.inviteSignInActivated = { error: '', loading: false };
      confirmTemporaryUser(state);
      state.isAuthenticated = true;
    });
}

function newAccounts(builder: Builder) {
  builder
    .addCase(CREATE_ACCOUNT.SUCCESS, (state, { payload }) => {
      state.createAccount = { error: '', loading: false };
      awaitConfirmation(state, userFrom(payload.data));
    })
    .addCase(SET_PASSWORD_FOR_INVITE.SUCCESS, (state, { payload }) => {
      state.inviteSetPassword = { error: '', loading: false };
      enter(state, userFrom(payload.data));
    })
    .addCase(CONFIRM_ACCOUNT.SUCCESS, (state) => {
      confirmTemporaryUser(state);
      state.isAuthenticated = true;
      state.accountConfirmation.loading = false;
    })
    .addCase(CHECK_IF_USER_ACCOUNT_IS_VALIDATED.SUCCESS, (state, { payload }) => {
      if (payload.data.validated) confirmTemporaryUser(state);
      state.isAuthenticated = payload.data.validated;
      state.accountValidation.loading = false;
    });
}

/** Does nothing for a second yes: the account has moved with the first. */
function confirmTemporaryUser(state: AuthState) {
  const { userData: known, tempUserData: account } = state;
  if (!account.id) return;
  // What was accepted while registering stands with the known user.
  const accepted = known.id === account.id ? known.acceptedPolicyVersion : 0;
  const acceptedPolicyVersion = Math.max(account.acceptedPolicyVersion, accepted);
  state.userData = { ...account, acceptedPolicyVersion };
  state.tempUserData = EMPTY_USER;
}

function policy(builder: Builder) {
  const accepted = (state: AuthState, { payload }: PayloadAction<Accepted>) => {
    const account = state.userData.email ? state.userData : state.tempUserData;
    state.userData = { ...account, acceptedPolicyVersion: payload.version };
    Object.assign(state.terms, { loading: false, newVersionModalVisible: false, context: '' });
  };
  builder
    .addCase(updateTerms, (state, { payload }) => {
      Object.assign(state.terms, payload.data);
    })
    .addCase(GET_LATEST_POLICY.SUCCESS, (state, { payload }) => {
      Object.assign(state.terms, payload.data, { loading: false });
    })
    .addCase(UPDATE_POLICY.SUCCESS, accepted)
    .addCase(UPDATE_INVITE_POLICY.SUCCESS, accepted);
}

function settings(builder: Builder) {
  const request = { error: '', loading: false };
  builder
    .addCase(GET_AUTH_SETTINGS.SUCCESS, (state, { payload }) => {
      state.settings = { ...payload.data, isExternal: payload.data.type !== 'email', request };
    })
    .addCase(GET_PROFILE_SETTINGS.REQUEST, (state, { payload }) => {
      state.profileSettings.request = { ...payload, error: '', loading: true };
    })
    // A late answer for another event leaves what the newest request brings.
    .addCase(GET_PROFILE_SETTINGS.SUCCESS, (state, { payload }) => {
      if (payload.data.eventId !== state.profileSettings.request?.eventId) return;
      state.profileSettings = { ...payload.data, request };
    })
    .addCase(GET_PROFILE_SETTINGS.FAILURE, (state, { payload: { eventId, error } }) => {
      if (eventId !== state.profileSettings.request?.eventId) return;
      state.profileSettings.request = { eventId, error, loading: false };
    })
    .addCase(setLoginType, (state, { payload }) => {
      state.externalLoggedIn = payload.externalLogin;
    })
    .addCase(setSignInCompleteStepsVisibility, (state, { payload }) => {
      state.signInCompleteVisibility[payload.eventId] = payload.visibility;
    })
    .addCase(setOnBoardingVisibility, (state, { payload }) => {
      state.onBoardingVisibility[payload.eventId] = payload.visibility;
    });
}

function forgetRestrictions(state: AuthState) {
  state.attendee = INITIAL_AUTH_STATE.attendee;
  state.eventInstallContext = INITIAL_AUTH_STATE.eventInstallContext;
}

function gates(builder: Builder) {
  const installed = (state: AuthState, { payload }: { payload: { eventId: string } }) => {
    const { id } = state.eventInstallContext;
    // One that ends in the background says nothing about the event that waits for a sign-in.
    if (id && id !== payload.eventId) return;
    forgetRestrictions(state);
    state.invited = INITIAL_AUTH_STATE.invited;
  };
  builder
    .addCase(CHECK_IF_USER_IS_ATTENDEE.SUCCESS, (state, { payload }) => {
      Object.assign(state.attendee, { isAttendee: payload.data, loading: false });
    })
    .addCase(storeEventInstallContext, (state, { payload }) => {
      Object.assign(state.eventInstallContext, payload.data);
    })
    .addCase(setInvitedUser, (state, { payload }) => {
      state.invited = payload.data;
    })
    .addCase(resetRestrictions, forgetRestrictions)
    .addCase(setInstallEventWithoutSigning, (state) => {
      state.installEventWithoutSigning = true;
    })
    .addCase(INSTALL_EVENT.SUCCESS, installed)
    .addCase(updateFinished, installed)
    .addCase(UNINSTALL_EVENT.SUCCESS, (state, { payload }) => {
      delete state.signInCompleteVisibility[payload.eventId];
      delete state.onBoardingVisibility[payload.eventId];
    });
}

function account(builder: Builder) {
  builder
    .addCase(setUserData, (state, { payload }) => {
      Object.assign(state.userData, payload);
    })
    .addCase(updateChatAccount, (state, { payload }) => {
      state.userData.chat = { ...state.userData.chat, ...payload };
    })
    .addCase(signInEnded, (state) => {
      if (!state.isAuthenticated) return;
      Object.assign(state, { isAuthenticated: false, hasExpired: true, tempUserData: EMPTY_USER });
    })
    .addCase(loggedOut, (state, { payload }) => {
      const keepsEvent = payload?.context === RESTRICTIONS.EVENT_INSTALLATION_CONTEXT;
      const { eventInstallContext, settings: loginSettings } = state;
      return {
        ...INITIAL_AUTH_STATE,
        settings: loginSettings,
        ...(keepsEvent && { eventInstallContext }),
      };
    });
}

export const authReducer = createReducer(INITIAL_AUTH_STATE, (builder) =>
  [trackRequests, signIn, newAccounts, policy, settings, gates, account].forEach((add) =>
    add(builder),
  ),
);

type WithOpenEvent = { eventConfiguration: { currentEvent?: { id: string } } };

const isSetForOpenEvent = (map: Record<string, boolean> | undefined, state: WithOpenEvent) =>
  map?.[state.eventConfiguration.currentEvent?.id ?? ''] === true;

export const getAuth = (state: WithAuth) => state.auth;
export const getCurrentUser = (state: WithAuth) => state.auth.userData;
export const getIsAuthenticated = (state: WithAuth) => state.auth.isAuthenticated ?? false;

/**
 * "expired": a member's sign-in has run out. What they made and received stays on the device, and
 * they can go on with it; nothing that needs the backend goes out before they sign in again.
 * "unconfirmed": the account's e-mail address is still to be confirmed.
 */
export type SignIn = 'guest' | 'unconfirmed' | 'expired' | 'member';

export function getSignIn({ auth }: WithAuth): SignIn {
  if (auth.isAuthenticated) return 'member';
  if (auth.hasExpired) return 'expired';
  return auth.tempUserData.id ? 'unconfirmed' : 'guest';
}

/** Whose the notes, messages and settings on this device are; else they go to who signs in first. */
export const getDataOwner = ({ auth }: WithAuth) =>
  auth.isAuthenticated || auth.hasExpired ? auth.userData.id : undefined;

/** True also for one whose e-mail is not confirmed yet. */
export const getUserExists = ({ auth }: WithAuth) =>
  Boolean(auth.userData.id || auth.tempUserData.id);
export const getLoggedUserId = (state: WithAuth) =>
  state.auth.isAuthenticated ? state.auth.userData.id : undefined;
export const getInstallEventWithoutSigning = (state: WithAuth) =>
  state.auth.installEventWithoutSigning ?? false;
export const getAuthSettings = (state: WithAuth) => state.auth.settings;
export const getProfileSettings = (state: WithAuth) => state.auth.profileSettings;
export const getEventInstallContext = (state: WithAuth) => state.auth.eventInstallContext;
export const getEventInstallContextId = (state: WithAuth) => state.auth.eventInstallContext.id;
export const userIsAttendee = (state: WithAuth) => state.auth.attendee.isAttendee;

export const isEventAttendeeRestriction = ({ auth: { eventInstallContext } }: WithAuth) =>
  !!eventInstallContext.id && eventInstallContext.restrictionType === RESTRICTIONS.ATTENDEE;

export const getAuthLogo = ({ auth: { settings: login } }: WithAuth) =>
  login.isExternal
    ? login.externalLoginSettings?.externalLoginOptions?.organizationLogoUrl
    : login.logoUrl;

export const getExternalProfileUrl = ({ auth: { settings: login } }: WithAuth) =>
  login.isExternal ? login.externalLoginSettings?.externalProfileUrl : '';

export const getMembershipUrls = ({ society }: WithSociety) => ({
  membershipRenewalUrl: society.settings.membershipRenewalUrl,
  membershipUrl: society.settings.membershipUrl,
});

export const getSignInCompleteVisibility = (state: WithAuth & WithSociety & WithOpenEvent) =>
  isSetForOpenEvent(state.auth.signInCompleteVisibility, state) &&
  state.auth.isAuthenticated &&
  !!state.society.settings.pravikEnabled;

export function getOnBoardingVisibility(state: WithAuth & WithSociety & WithOpenEvent) {
  const { isAuthenticated, userData, tempUserData, onBoardingVisibility } = state.auth;
  const { onboardingEnabled, pravikEnabled } = state.society.settings;
  const email = (isAuthenticated ? userData : tempUserData).email;
  return (
    !!onboardingEnabled &&
    !!pravikEnabled &&
    !email &&
    isSetForOpenEvent(onBoardingVisibility, state)
  );
}
