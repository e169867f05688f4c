/*
 * Runs the account and sign-in thunks against a demo server and checks what the user is told:
 * dialogs, error texts and the auth state. Before a test, a new store is made and the server gets
 * one confirmation letter. Tests set the server's data with `demo.has` and spoil its answers with
 * `demo.misbehave`, then read `dialogQueue` and the store.
 */
import { demo, runDemoServer } from '../../app/testing/demoServer';

import { SIGNIN } from '../../app/constants';
import { store } from '../../app/store';
import { dialogQueue } from '../../platform/dialogs/dialogQueue';
import { connectFeatures } from '../../root/connectFeatures';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { getLoggedUserId, PRAVIK_LOGIN } from '../authState';
import { loadAuthSettings, verifyPolicyVersion } from '../settingsActions';
import { requestError } from '../steps/requestError';
import { confirmAccount, forgotPassword } from './accountActions';
import { signInWithEmailSecondStep } from './signInActions';

runDemoServer();

/** What the next dialog says and offers. */
function readDialog() {
  const dialog = dialogQueue.first();
  if (dialog?.kind !== 'alert') return undefined;
  // Taken off the queue, so that the next call reads the next dialog and not this one again.
  dialogQueue.remove(dialog.id);
  return [dialog.title, ...dialog.buttons.map(({ text }) => text)];
}

const letter = { to: 'new.member@orvane.example.org', about: 'confirm', token: 'once' };
const follow = () => store.dispatch(confirmAccount(letter.token));

beforeEach(async () => {
  createTestStore();
  connectFeatures();
  await demo.has({ letters: [letter] });
});

// Nobody is signed in here, so the first visit confirms the address and offers a sign-in. The
// second is refused by the server, and with no account on the device to vouch for the address the
// refusal reaches the user.
test('a letter that is read on another device says what its link has done', async () => {
  await follow();
  expect(readDialog()).toEqual(['Your email address has been verified', 'Cancel', 'Sign in']);
  await follow();
  expect(readDialog()).toEqual(['This link no longer works', 'Cancel', 'Sign in']);
});

test('a letter for somebody else confirms their address, and who is signed in stays', async () => {
  await signIn();
  await follow();
  expect(readDialog()).toEqual(['Your email address has been verified', 'OK']);
  const accounts = (await demo.state()).accounts as { email: string; confirmed: boolean }[];
  expect(accounts.find(({ email }) => email === letter.to)).toMatchObject({ confirmed: true });
  expect(getLoggedUserId(store.getState())).toBe(4711);
});

test('a late answer to the start leaves the new policy in sight of who signs in', async () => {
  await demo.has({ policy: { url: '', version: 2 } });
  // The delay holds for one request, that of the start, which therefore ends after the check of
  // the sign-in. It brings no context of its own and must keep the SIGNIN that the other has set.
  await demo.misbehave({ path: '/privacyPolicies/latest', delay: 400, times: 1 });
  const atStart = store.dispatch(verifyPolicyVersion());
  const data = { id: 4711, email: letter.to, acceptedPolicyVersion: 1 };
  store.dispatch(PRAVIK_LOGIN.SUCCESS({ data }));
  await Promise.all([atStart, store.dispatch(verifyPolicyVersion(data, SIGNIN))]);
  expect(store.getState().auth.terms).toMatchObject({
    newVersionModalVisible: true,
    context: SIGNIN,
  });
});

const NOT_FOUND = 'No account found with that e-mail address. Check the address and try again.';
const NOT_SIGNED_IN = /check your email and password/;
const FAILED = 'Something went wrong on our side.';
const PAGE = '<!doctype html><p>Busy';

// The last two columns are the texts after the login and after the second `forgotPassword`. With
// the 500, that one can give FAILED only if its lookup of the address fails too, since the same
// address was unknown a moment before.
test.each([
  ['an empty 500', { status: 500 }, FAILED, FAILED],
  ['a page', { status: 502, body: PAGE }, FAILED, FAILED],
  ['a refusal without a word', { status: 401, body: {} }, NOT_SIGNED_IN, FAILED],
])('only refusals speak of the address and the password: %s', async (_, answer, atLogin, after) => {
  const errors = () => {
    const { pravikLogin, forgotPassword: forgot } = store.getState().auth;
    return { login: requestError(pravikLogin), forgot: requestError(forgot) };
  };
  await store.dispatch(forgotPassword('nobody@example.org'));
  expect(errors().forgot).toBe(NOT_FOUND);
  await demo.misbehave({ path: '/auth/local/', how: 'status', ...answer });
  await store.dispatch(signInWithEmailSecondStep({ email: letter.to, password: 'Tideline27' }));
  expect(errors().login).toMatch(atLogin);
  await store.dispatch(forgotPassword('nobody@example.org'));
  expect(errors().forgot).toBe(after);
});

// No row has `externalLoginOptions`, so `custom` must give way to `email` in the last two, and a
// null record must not throw.
test.each([
  null,
  {},
  { type: 'custom', externalLoginSettings: null },
  { type: 'custom', externalLoginSettings: { signInButtonTitle: 'Members' } },
])('members sign in by e-mail where an outside login is half configured: %j', async (settings) => {
  const body = { loginSettings: settings, termsUrl: '' };
  await demo.misbehave({ path: '/events/societyId', how: 'status', status: 200, body });
  await store.dispatch(loadAuthSettings());
  expect(store.getState().auth.settings).toMatchObject({ type: 'email', isExternal: false });
});
