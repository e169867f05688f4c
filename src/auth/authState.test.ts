/*
 * Runs `authReducer` over short sequences of actions and checks who is signed in, whose data are
 * kept and what is forgotten. `after` folds its actions from the initial state, so their order is
 * the order of events and tests share no state. No store or backend takes part. `toMatchObject`
 * compares only the fields it names.
 */
import { UNINSTALL_EVENT } from '../content/eventConfigurationState';
import { EMPTY_USER } from './authInitialState';
import {
  RESTRICTIONS,
  PRAVIK_LOGIN,
  UPDATE_POLICY,
  CREATE_ACCOUNT,
  SET_PASSWORD_FOR_INVITE,
  SIGN_IN_ACTIVATED_INVITE,
  CHECK_IF_USER_ACCOUNT_IS_VALIDATED,
  GET_AUTH_SETTINGS,
  setInstallEventWithoutSigning,
  loggedOut,
  storeEventInstallContext,
  setOnBoardingVisibility,
  setUserData,
  signInEnded,
  authReducer,
  getLoggedUserId,
  type AuthSettings,
  type AuthState,
} from './authState';

type Action = { type: string; payload?: unknown };

/**
 * The reducer turns the undefined start into its initial state, so at least one action is needed:
 * without any, the result is undefined.
 */
const after = (...actions: Action[]): AuthState =>
  actions.reduce<AuthState | undefined>(authReducer, undefined)!;

const login = (data: object) => PRAVIK_LOGIN.SUCCESS({ data });
const accepted = UPDATE_POLICY.SUCCESS({ version: 3 });
const validated = CHECK_IF_USER_ACCOUNT_IS_VALIDATED.SUCCESS({ data: { validated: true } });
const ada = { id: 7, email: 'ada@example.org' };

test('an unconfirmed account waits apart until it is validated', () => {
  const waiting = [login({ ...ada, noValidated: true })];
  expect(after(...waiting)).toMatchObject({ isAuthenticated: false, userData: { email: '' } });
  // Accepting a policy copies the waiting account into `userData`, as that has no e-mail yet. An
  // id there is thus no proof of a sign-in, and `getLoggedUserId` has to stay undefined.
  const auth = after(...waiting, accepted);
  expect(auth.userData).toMatchObject({ ...ada, acceptedPolicyVersion: 3 });
  expect(getLoggedUserId({ auth })).toBeUndefined();
  // The waiting account still has version 1 and the known user 3; the higher one must survive the
  // move.
  const signedIn = {
    isAuthenticated: true,
    userData: { ...ada, acceptedPolicyVersion: 3 },
    tempUserData: { email: '' },
  };
  expect(after(...waiting, accepted, validated)).toMatchObject(signedIn);
  // Two presses may bring two answers.
  expect(after(...waiting, accepted, validated, validated)).toMatchObject(signedIn);
});

test.each<[string, Action[]]>([
  ['registers', [CREATE_ACCOUNT.SUCCESS({ data: ada }), accepted]],
  ['is invited', [SET_PASSWORD_FOR_INVITE.SUCCESS({ data: ada }), accepted]],
  ['signs in', [login(ada)]],
  ['signs in, and follows an old letter', [login(ada), validated]],
])('an account that was never confirmed makes way for one that %s', (_, next) => {
  // After `accepted`, account 6 stands in `userData` as well as in `tempUserData`. Each way in for
  // account 7 has to clear both, or the next acceptance or confirmation would bring 6 back.
  const abandoned = CREATE_ACCOUNT.SUCCESS({ data: { id: 6, email: 'slip@example.org' } });
  expect(after(abandoned, accepted, ...next).userData).toMatchObject(ada);
});

test.each([
  ['a', { accessToken: 'a', accessTokenOld: '' }],
  [{ accessToken: 'a' }, { accessToken: 'a', accessTokenOld: '' }],
  [
    { accessToken: 'a', extraToken: 'b' },
    { accessToken: 'b', accessTokenOld: 'a' },
  ],
  [undefined, { accessToken: '', accessTokenOld: '' }],
])('the outside token %j is kept as texts', (accessToken, expected) => {
  // For undefined the key is left out of the answer, so the empty texts of `EMPTY_USER` remain.
  expect(after(login({ ...ada, accessToken })).userData).toMatchObject(expected);
});

test('an invite lets in who has not confirmed the address, with their own account', () => {
  const auth = after(login({ ...ada, noValidated: true }), SIGN_IN_ACTIVATED_INVITE.SUCCESS());
  expect(getLoggedUserId({ auth })).toBe(ada.id);
});

test('an editor of the profile outlives a sign-in that runs out', () => {
  const Contact = { ...EMPTY_USER.Contact, UserId: 7 };
  const expired = [login(ada), setUserData({ headline: 'Tides', Contact }), signInEnded()];
  // The same id 7 after an expiry merges into the known profile: the headline and `UserId` stay,
  // and the city is new.
  const { userData } = after(...expired, login({ ...ada, Contact: { city: 'Brannick' } }));
  expect(userData).toMatchObject({ headline: 'Tides', Contact: { city: 'Brannick', UserId: 7 } });
  // Id 8 is someone else, so the profile starts empty and nothing of user 7 shows through.
  expect(after(...expired, login({ id: 8 })).userData).toMatchObject({ email: '', headline: '' });
});

test('signing out keeps the login settings, and the waiting event only when asked to', () => {
  const before = [
    login(ada),
    setInstallEventWithoutSigning(),
    GET_AUTH_SETTINGS.SUCCESS({ data: { type: 'custom' } as AuthSettings }),
    storeEventInstallContext({ data: { id: '5' } }),
  ];
  const logout = (context?: string) => loggedOut({ context });
  const kept = after(...before, logout(RESTRICTIONS.EVENT_INSTALLATION_CONTEXT));
  expect(kept.eventInstallContext.id).toBe('5');
  const left = after(...before, logout());
  // "custom" is not "email", so `isExternal` became true on loading, and it must outlast the
  // sign-out.
  expect(left).toMatchObject({ isAuthenticated: false, settings: { isExternal: true } });
  expect([left.eventInstallContext.id, left.installEventWithoutSigning]).toEqual(['', undefined]);
});

test('an uninstalled event is asked about again after its next installation', () => {
  const visible = setOnBoardingVisibility('5', true);
  const uninstalled = UNINSTALL_EVENT.SUCCESS({ eventId: '5' });
  expect(after(visible).onBoardingVisibility).toEqual({ 5: true });
  // `toEqual` wants the key gone; an entry set to false would fail here.
  expect(after(visible, uninstalled).onBoardingVisibility).toEqual({});
});
