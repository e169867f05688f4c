/*
 * Describes the backend calls for signing in, registering, confirming an address, accepting a
 * policy and loading profile settings. `get` and `send` build a plain request object, and
 * `forStatus` and `withToken` return a copy of it with one more flag, so they can wrap each other.
 * The finished object goes to `callForAnswer` where a typed answer is expected, else to `callApi`.
 * Nothing is stored here.
 */
import { callApi, callForAnswer, type ApiCall } from '../app/requests/callApi';
import { MAKER } from '../app/build/properties';
import type { LoginResponse, ProfileSettings, Terms, UserData } from './authState';

export type AccountLookup = {
  registered?: boolean;
  /** The account attends the event that was asked about. */
  isAttending?: boolean;
  /**
   * An id may come as a number or a text, so compare with `isSameId`. A missing list counts as no
   * membership.
   */
  userGroups?: { id: number | string }[];
};

/**
 * Only `organization` is read here; the other fields pass as unknown.
 */
export type OAuthState = { organization: string; [field: string]: unknown };

type NewAccount = Partial<UserData> & { token: string };

type Body = Record<string, unknown>;
type WithData = { data: Body };

const get = (url: string): ApiCall => ({ apiConfig: { url } });

const send = (method: string, url: string, data: Body): ApiCall => ({
  apiConfig: { method, url, data },
});

/** Fails with the HTTP error itself, whose status and body the sign-in steps read. */
const forStatus = (call: ApiCall): ApiCall => ({ ...call, customErrorHandler: true });

/** Works for an account whose e-mail address is not confirmed yet, too. */
const withToken = (call: ApiCall): ApiCall => ({ ...call, restrictions: { needsTempToken: true } });

async function getLatestPolicy(): Promise<Partial<Terms>> {
  const policy = await callForAnswer<Partial<Terms>>({
    apiConfig: { url: '/api/entities/privacyPolicies/latest' },
    hideAlert: true,
  });
  return policy?.version ? policy : { url: MAKER.policyPage, version: 1 };
}

export const authApi = {
  loginWithEmailAndPassword: ({ data }: WithData) =>
    callForAnswer<LoginResponse>(forStatus(send('POST', '/auth/local/login', data))),
  getAccountWithEmail: ({ data }: WithData) =>
    callForAnswer<AccountLookup>(send('POST', '/auth/local/getAccountWithEmail', data)),
  checkIfUserAccountIsValidated: () =>
    callForAnswer<{ validated: boolean }>(withToken(get('/auth/local/isValidated'))),
  createAccount: ({ data }: WithData) =>
    callForAnswer<NewAccount>(send('POST', '/auth/local/register', data)),
  // The token is one part of the path: encoding turns a "/" in it into "%2F", which would
  // otherwise split the path.
  confirmAccount: ({ token }: { token: string }) =>
    callApi(forStatus(get(`/auth/local/confirm/${encodeURIComponent(token)}?device=mobile`))),
  resendConfirmationEmail: ({ userId }: { userId: number }) =>
    callApi(get(`/auth/local/resendConfirmation/${userId}`)),
  getLatestPolicy,
  updateUserPolicy: ({ data }: WithData) =>
    callApi(withToken(send('PUT', '/api/entities/users/policy', data))),
  forgotPassword: ({ data }: WithData) =>
    callApi(forStatus(send('POST', '/auth/local/forgot', data))),
  resetPassword: ({ data }: WithData) => callApi(send('POST', '/auth/local/reset', data)),
  validateEasyLoginToken: ({ data }: WithData) =>
    callForAnswer<{ tokenIsValid?: boolean }>(
      send('POST', '/auth/local/validateEasyLoginToken', data),
    ),
  // Takes the body bare, while `loginWithEmailAndPassword` posts to the same address but wants it
  // under `data`.
  signInActivatedInvite: (data: Body) =>
    callForAnswer<LoginResponse>(forStatus(send('POST', '/auth/local/login', data))),
  activateInviteAccount: (data: Body) =>
    callForAnswer<NewAccount>(forStatus(send('POST', '/auth/local/easyLoginRegister', data))),
  grantTypePasswordLogin: (login: {
    loginBody: Body;
    encodedState: string;
    decodedState: OAuthState;
  }) => {
    const organization = encodeURIComponent(login.decodedState.organization);
    // `encodedState` goes in as it stands. Encoding it again would turn "%3D" into "%253D".
    const url = `/auth/oauth/${organization}/authenticate?state=${login.encodedState}`;
    return callForAnswer<LoginResponse>(forStatus(send('POST', url, login.loginBody)));
  },
  generatePKCEChallenge: () =>
    callForAnswer<{ uid: string; challenge: string }>({
      apiConfig: { url: '/auth/oauth/generatePKCEChallenge' },
      hideAlert: true,
    }),
  // An empty `eventId` asks for the society's settings. The reducer drops an answer whose
  // `eventId` differs from that of the newest request.
  getProfileSettings: (eventId: string) =>
    callForAnswer<Omit<ProfileSettings, 'request'>>({
      apiConfig: { url: `/api/entities/users/mySettings/${eventId || 'society'}` },
      restrictions: { needsAuthenticatedUser: true },
      hideAlert: true,
    }),
};
