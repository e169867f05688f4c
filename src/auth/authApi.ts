import { callApi } from '../app/requests/callApi';
import { MAKER } from '../app/build/properties';
import type { LoginResponse, ProfileSettings, Terms, UserData } from './authState';

export type AccountLookup = {
  registered?: boolean;
  /** The account attends the event that was asked about. */
  isAttending?: boolean;
  userGroups?: { id: number | string }[];
};

export type OAuthState = { organization: string; [field: string]: unknown };

type Body = Record<string, unknown>;
type WithData = { data: Body };

const get = <T>(url: string) => ({ apiConfig: { url }, answers: {} as T });

const send = <T>(method: string, url: string, data: Body) => ({
  apiConfig: { method, url, data },
  answers: {} as T,
});

/** `answers` only names the type of the answer. */
type Request<T> = { apiConfig: Parameters<typeof callApi>[0]['apiConfig']; answers: T };

const call = <T>({ apiConfig }: Request<T>) => callApi<T>({ apiConfig });

/** Fails with the HTTP error itself, whose status and body the sign-in steps read. */
const callForStatus = <T>({ apiConfig }: Request<T>) =>
  callApi<T>({ apiConfig, customErrorHandler: true });

/** Works for an account whose e-mail address is not confirmed yet, too. */
const callWithToken = <T>({ apiConfig }: Request<T>) =>
  callApi<T>({ apiConfig, restrictions: { needsTempToken: true } });

async function getLatestPolicy(): Promise<Partial<Terms>> {
  const policy = await callApi<Partial<Terms>>({
    apiConfig: { url: '/api/entities/privacyPolicies/latest' },
    hideAlert: true,
  });
  return policy?.version ? policy : { url: MAKER.policyPage, version: 1 };
}

export const authApi = {
  loginWithEmailAndPassword: ({ data }: WithData) =>
    callForStatus(send<LoginResponse>('POST', '/auth/local/login', data)),
  getAccountWithEmail: ({ data }: WithData) =>
    call(send<AccountLookup>('POST', '/auth/local/getAccountWithEmail', data)),
  checkIfUserAccountIsValidated: () =>
    callWithToken(get<{ validated: boolean }>('/auth/local/isValidated')),
  createAccount: ({ data }: WithData) =>
    call(send<Partial<UserData> & { token: string }>('POST', '/auth/local/register', data)),
  confirmAccount: ({ token }: { token: string }) =>
    callForStatus(get<unknown>(`/auth/local/confirm/${encodeURIComponent(token)}?device=mobile`)),
  resendConfirmationEmail: ({ userId }: { userId: number }) =>
    call(get<unknown>(`/auth/local/resendConfirmation/${userId}`)),
  getLatestPolicy,
  updateUserPolicy: ({ data }: WithData) =>
    callWithToken(send<unknown>('PUT', '/api/entities/users/policy', data)),
  forgotPassword: ({ data }: WithData) =>
    callForStatus(send<unknown>('POST', '/auth/local/forgot', data)),
  resetPassword: ({ data }: WithData) => call(send<unknown>('POST', '/auth/local/reset', data)),
  validateEasyLoginToken: ({ data }: WithData) =>
    call(send<{ tokenIsValid?: boolean }>('POST', '/auth/local/validateEasyLoginToken', data)),
  signInActivatedInvite: (data: Body) =>
    callForStatus(send<LoginResponse>('POST', '/auth/local/login', data)),
  activateInviteAccount: (data: Body) =>
    callForStatus(
      send<Partial<UserData> & { token: string }>('POST', '/auth/local/easyLoginRegister', data),
    ),
  grantTypePasswordLogin: (login: {
    loginBody: Body;
    encodedState: string;
    decodedState: OAuthState;
  }) => {
    const organization = encodeURIComponent(login.decodedState.organization);
    const url = `/auth/oauth/${organization}/authenticate?state=${login.encodedState}`;
    return callForStatus(send<LoginResponse>('POST', url, login.loginBody));
  },
  generatePKCEChallenge: () =>
    callApi<{ uid: string; challenge: string }>({
      apiConfig: { url: '/auth/oauth/generatePKCEChallenge' },
      hideAlert: true,
    }),
  getProfileSettings: (eventId: string) =>
    callApi<Omit<ProfileSettings, 'request'>>({
      apiConfig: { url: `/api/entities/users/mySettings/${eventId || 'society'}` },
      restrictions: { needsAuthenticatedUser: true },
      hideAlert: true,
    }),
};
