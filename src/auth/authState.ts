import {
  createAction,
  createReducer,
  type ActionReducerMapBuilder,
  type PayloadAction,
} from '@reduxjs/toolkit';
import { RESTRICTIONS } from '../app/constants';
import { createRequestTypes } from '../app/requestTypes';
import {
  INSTALL_EVENT,
  UNINSTALL_EVENT,
  UPDATE_FINISHED,
  UPDATE_USER_DATA,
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

export type WithAuth = { auth: AuthState };

export const actionTypes = {
  CHECK_IF_EMAIL_EXISTS: createRequestTypes('CHECK_IF_EMAIL_EXISTS'),
  PRAVIK_LOGIN: createRequestTypes('PRAVIK_LOGIN'),
  CREATE_ACCOUNT: createRequestTypes('CREATE_ACCOUNT'),
  GET_LATEST_POLICY: createRequestTypes('GET_LATEST_POLICY'),
  UPDATE_POLICY: createRequestTypes('UPDATE_POLICY'),
  UPDATE_INVITE_POLICY: createRequestTypes('UPDATE_INVITE_POLICY'),
  RESEND_CONFIRMATION_EMAIL: createRequestTypes('RESEND_CONFIRMATION_EMAIL'),
  CHECK_IF_USER_ACCOUNT_IS_VALIDATED: createRequestTypes('CHECK_IF_USER_ACCOUNT_IS_VALIDATED'),
  CHECK_IF_USER_IS_ATTENDEE: createRequestTypes('CHECK_IF_USER_IS_ATTENDEE'),
  FORGOT_PASSWORD: createRequestTypes('FORGOT_PASSWORD'),
  RESET_PASSWORD: createRequestTypes('RESET_PASSWORD'),
  CONFIRM_ACCOUNT: createRequestTypes('CONFIRM_ACCOUNT'),
  GET_AUTH_SETTINGS: createRequestTypes('GET_AUTH_SETTINGS'),
  SET_PASSWORD_FOR_INVITE: createRequestTypes('SET_PASSWORD_FOR_INVITE'),
  SIGN_IN_ACTIVATED_INVITE: createRequestTypes('SIGN_IN_ACTIVATED_INVITE'),
  GRANT_TYPE_PASSWORD_LOGIN: createRequestTypes('GRANT_TYPE_PASSWORD_LOGIN'),
  GET_PROFILE_SETTINGS: createRequestTypes('GET_PROFILE_SETTINGS'),
  SET_SIGN_IN_COMPLETE_VISIBILITY: 'SET_SIGN_IN_COMPLETE_VISIBILITY',
  SET_ON_BOARDING_VISIBILITY: 'SET_ON_BOARDING_VISIBILITY',
  SET_INVITED_USER: 'SET_INVITED_USER',
  LOGOUT: 'LOGOUT',
  SET_USER_DATA: 'SET_USER_DATA',
  SET_EVENT_INSTALL_CONTEXT: 'SET_EVENT_INSTALL_CONTEXT',
  RESET_RESTRICTIONS: 'RESET_RESTRICTIONS',
  SET_LOGIN_TYPE: 'SET_LOGIN_TYPE',
  UPDATE_TERMS: 'UPDATE_TERMS',
  SET_INSTALL_EVENT_WITHOUT_SIGNIN: 'SET_INSTALL_EVENT_WITHOUT_SIGNIN',
} as const;

type Builder = ActionReducerMapBuilder<AuthState>;
type Data<T> = { data: T };
type Failure = { error: string };
type Accepted = { version: number };
type Visibility = { eventId: string; visibility: boolean };

const STATUS_OF: [string, TrackedRequest][] = [
  ['CHECK_IF_EMAIL_EXISTS', 'checkEmail'],
  ['PRAVIK_LOGIN', 'pravikLogin'],
  ['GRANT_TYPE_PASSWORD_LOGIN', 'pravikLogin'],
  ['CREATE_ACCOUNT', 'createAccount'],
  ['CONFIRM_ACCOUNT', 'accountConfirmation'],
  ['CHECK_IF_USER_ACCOUNT_IS_VALIDATED', 'accountValidation'],
  ['RESEND_CONFIRMATION_EMAIL', 'confirmationEmail'],
  ['FORGOT_PASSWORD', 'forgotPassword'],
  ['RESET_PASSWORD', 'resetPassword'],
  ['SIGN_IN_ACTIVATED_INVITE', 'inviteSignInActivated'],
  ['SET_PASSWORD_FOR_INVITE', 'inviteSetPassword'],
];

const userFrom = (answer: Partial<UserData>): UserData => ({ ...EMPTY_USER, ...answer });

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
  const { GET_AUTH_SETTINGS, GET_PROFILE_SETTINGS, CHECK_IF_USER_IS_ATTENDEE } = actionTypes;
  const { GET_LATEST_POLICY, UPDATE_POLICY, UPDATE_INVITE_POLICY } = actionTypes;
  const tracked = (types: { REQUEST: string; FAILURE: string }, of: (state: AuthState) => object) =>
    builder
      .addCase(types.REQUEST, (state) => {
        Object.assign(of(state), { error: '', loading: true });
      })
      .addCase(createAction<Failure>(types.FAILURE), (state, { payload }) => {
        Object.assign(of(state), { error: payload.error, loading: false });
      });

  STATUS_OF.forEach(([name, field]) => tracked(createRequestTypes(name), (state) => state[field]));
  [GET_LATEST_POLICY, UPDATE_POLICY, UPDATE_INVITE_POLICY].forEach((types) =>
    tracked(types, (state) => state.terms),
  );
  tracked(CHECK_IF_USER_IS_ATTENDEE, (state) => state.attendee);
  tracked(GET_AUTH_SETTINGS, (state) => (state.settings.request ??= { error: '', loading: false }));
  tracked(
    GET_PROFILE_SETTINGS,
    (state) => (state.profileSettings.request ??= { error: '', loading: false }),
  );
}

function signIn(builder: Builder) {
  const loaded = (name: string, field: TrackedRequest) =>
    builder.addCase(createRequestTypes(name).SUCCESS, (state) => {
      state[field].loading = false;
    });
  loaded('CHECK_IF_EMAIL_EXISTS', 'checkEmail');
  loaded('GRANT_TYPE_PASSWORD_LOGIN', 'pravikLogin');
  loaded('RESEND_CONFIRMATION_EMAIL', 'confirmationEmail');
  loaded('FORGOT_PASSWORD', 'forgotPassword');
  loaded('RESET_PASSWORD', 'resetPassword');

  builder
    .addCase(
      createAction<Data<LoginResponse>>(actionTypes.PRAVIK_LOGIN.SUCCESS),
      (state, { payload }) => {
        const confirmed = payload.data.noValidated !== true;
        state[confirmed ? 'userData' : 'tempUserData'] = userFrom(withPlainTokens(payload.data));
        state.isAuthenticated = confirmed;
        state.pravikLogin.loading = false;
      },
    )
    .addCase(actionTypes.SIGN_IN_ACTIVATED_INVITE.SUCCESS, (state) => {
      state.inviteSignInActivated = { error: '', loading: false };
      state.isAuthenticated = true;
    });
}

function newAccounts(builder: Builder) {
  builder
    .addCase(
      createAction<Data<Partial<UserData>>>(actionTypes.CREATE_ACCOUNT.SUCCESS),
      (state, { payload }) => {
        state.createAccount = { error: '', loading: false };
        state.tempUserData = userFrom(payload.data);
      },
    )
    .addCase(
      createAction<Data<Partial<UserData>>>(actionTypes.SET_PASSWORD_FOR_INVITE.SUCCESS),
      (state, { payload }) => {
        state.inviteSetPassword = { error: '', loading: false };
        state.isAuthenticated = true;
        state.tempUserData = userFrom(payload.data);
      },
    )
    .addCase(actionTypes.CONFIRM_ACCOUNT.SUCCESS, (state) => {
      if (state.tempUserData.id) confirmTemporaryUser(state);
      state.isAuthenticated = true;
      state.accountConfirmation.loading = false;
    })
    .addCase(
      createAction<Data<{ validated: boolean }>>(
        actionTypes.CHECK_IF_USER_ACCOUNT_IS_VALIDATED.SUCCESS,
      ),
      (state, { payload }) => {
        if (payload.data.validated) confirmTemporaryUser(state);
        state.isAuthenticated = payload.data.validated;
        state.accountValidation.loading = false;
      },
    );
}

function confirmTemporaryUser(state: AuthState) {
  state.userData = state.tempUserData;
  state.tempUserData = EMPTY_USER;
}

function policy(builder: Builder) {
  const accepted = (state: AuthState, { payload }: PayloadAction<Accepted>) => {
    const account = state.userData.email ? state.userData : state.tempUserData;
    state.userData = { ...account, acceptedPolicyVersion: payload.version };
    Object.assign(state.terms, { loading: false, newVersionModalVisible: false, context: '' });
  };
  builder
    .addCase(createAction<Data<Partial<Terms>>>(actionTypes.UPDATE_TERMS), (state, { payload }) => {
      Object.assign(state.terms, payload.data);
    })
    .addCase(
      createAction<Data<Partial<Terms>>>(actionTypes.GET_LATEST_POLICY.SUCCESS),
      (state, { payload }) => {
        Object.assign(state.terms, payload.data, { loading: false });
      },
    )
    .addCase(createAction<Accepted>(actionTypes.UPDATE_POLICY.SUCCESS), accepted)
    .addCase(createAction<Accepted>(actionTypes.UPDATE_INVITE_POLICY.SUCCESS), accepted);
}

function settings(builder: Builder) {
  const request = { error: '', loading: false };
  builder
    .addCase(
      createAction<Data<AuthSettings>>(actionTypes.GET_AUTH_SETTINGS.SUCCESS),
      (state, { payload }) => {
        state.settings = { ...payload.data, isExternal: payload.data.type !== 'email', request };
      },
    )
    .addCase(
      createAction<Data<ProfileSettings>>(actionTypes.GET_PROFILE_SETTINGS.SUCCESS),
      (state, { payload }) => {
        state.profileSettings = { ...payload.data, request };
      },
    )
    .addCase(
      createAction<{ externalLogin: boolean }>(actionTypes.SET_LOGIN_TYPE),
      (state, { payload }) => {
        state.externalLoggedIn = payload.externalLogin;
      },
    )
    .addCase(
      createAction<Visibility>(actionTypes.SET_SIGN_IN_COMPLETE_VISIBILITY),
      (state, { payload }) => {
        state.signInCompleteVisibility[payload.eventId] = payload.visibility;
      },
    )
    .addCase(
      createAction<Visibility>(actionTypes.SET_ON_BOARDING_VISIBILITY),
      (state, { payload }) => {
        state.onBoardingVisibility[payload.eventId] = payload.visibility;
      },
    );
}

function forgetRestrictions(state: AuthState) {
  state.attendee = INITIAL_AUTH_STATE.attendee;
  state.eventInstallContext = INITIAL_AUTH_STATE.eventInstallContext;
}

function gates(builder: Builder) {
  const installed = (state: AuthState) => {
    forgetRestrictions(state);
    state.invited = INITIAL_AUTH_STATE.invited;
  };
  builder
    .addCase(
      createAction<Data<boolean>>(actionTypes.CHECK_IF_USER_IS_ATTENDEE.SUCCESS),
      (state, { payload }) => {
        Object.assign(state.attendee, { isAttendee: payload.data, loading: false });
      },
    )
    .addCase(
      createAction<Data<Partial<EventInstallContext>>>(actionTypes.SET_EVENT_INSTALL_CONTEXT),
      (state, { payload }) => {
        Object.assign(state.eventInstallContext, payload.data);
      },
    )
    .addCase(
      createAction<Data<InvitedUser>>(actionTypes.SET_INVITED_USER),
      (state, { payload }) => {
        state.invited = payload.data;
      },
    )
    .addCase(actionTypes.RESET_RESTRICTIONS, forgetRestrictions)
    .addCase(actionTypes.SET_INSTALL_EVENT_WITHOUT_SIGNIN, (state) => {
      state.installEventWithoutSigning = true;
    })
    .addCase(INSTALL_EVENT.SUCCESS, installed)
    .addCase(UPDATE_FINISHED, installed)
    .addCase(createAction<{ eventId: string }>(UNINSTALL_EVENT.SUCCESS), (state, { payload }) => {
      delete state.signInCompleteVisibility[payload.eventId];
      delete state.onBoardingVisibility[payload.eventId];
    });
}

function account(builder: Builder) {
  builder
    .addCase(createAction<Partial<UserData>>(actionTypes.SET_USER_DATA), (state, { payload }) => {
      Object.assign(state.userData, payload);
    })
    .addCase(createAction<UserData['chat']>(UPDATE_USER_DATA), (state, { payload }) => {
      state.userData.chat = { ...state.userData.chat, ...payload };
    })
    .addCase(
      createAction<{ context?: string } | undefined>(actionTypes.LOGOUT),
      (state, { payload }) => {
        const keepsEvent = payload?.context === RESTRICTIONS.EVENT_INSTALLATION_CONTEXT;
        const { eventInstallContext, settings: loginSettings } = state;
        return {
          ...INITIAL_AUTH_STATE,
          settings: loginSettings,
          ...(keepsEvent && { eventInstallContext }),
        };
      },
    );
}

export const authReducer = createReducer(INITIAL_AUTH_STATE, (builder) =>
  [trackRequests, signIn, newAccounts, policy, settings, gates, account].forEach((add) =>
    add(builder),
  ),
);

type WithOpenEvent = { eventConfiguration: { currentEvent?: { id: string } } };

const isSetForOpenEvent = (map: Record<string, boolean> | undefined, state: WithOpenEvent) =>
  map?.[state.eventConfiguration.currentEvent?.id ?? ''] === true;

export const getCurrentUser = (state: WithAuth) => state.auth.userData;
export const getIsAuthenticated = (state: WithAuth) => state.auth.isAuthenticated ?? false;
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
