/*
 * Sends requests through `callApi` and `callForAnswer` to a demo server that is told how to
 * misbehave, and checks what the caller gets, what becomes of the sign-in and which alerts appear.
 * Failures are turned into values, so that a test can compare them like answers. Rules for the
 * demo server are set before the call they are meant for, and `times` limits how many requests
 * they apply to.
 */
import { demo, runDemoServer } from '../testing/demoServer';

import * as Network from 'expo-network';
import { getDataOwner, getSignIn, loggedOut } from '../../auth/authState';
import { dialogQueue } from '../../platform/dialogs/dialogQueue';
import { createTestStore } from '../../root/testing/createTestStore';
import { signIn } from '../../root/testing/signIn';
import { callApi, callForAnswer } from './callApi';
import { HttpError, isGone } from './httpClient';

runDemoServer();

let store = createTestStore();
const { setNetworkState } = Network as unknown as { setNetworkState(state: object): void };

/** Reads what is shown, and presses its first button. */
function answerAlerts(): string[] {
  const titles: string[] = [];
  // Asks for the first dialog anew each round, so one that a button opens is read as well.
  for (let alert = dialogQueue.first(); alert; alert = dialogQueue.first()) {
    titles.push(alert.title ?? '');
    dialogQueue.remove(alert.id);
    if (alert.kind === 'alert') alert.buttons[0].onPress?.();
  }
  return titles;
}

/**
 * A call that succeeds gives a text of its own: a test that expects an error cannot pass by
 * accident.
 */
const failureOf = (call: Promise<unknown>) =>
  call.then(
    () => 'no failure',
    (error: unknown) => error,
  );

const load = (customErrorHandler = false) =>
  callApi({ apiConfig: { url: '/api/thing' }, customErrorHandler });

const loadAsUser = () =>
  failureOf(
    callApi({
      apiConfig: { url: 'api/entities/notifications/unread' },
      restrictions: { needsAuthenticatedUser: true },
    }),
  );

beforeEach(() => {
  store = createTestStore();
  // Pressing the button also resets `noNetworkAlertIsVisible`, which outlives a test: while it is
  // set, the network check lets calls through.
  answerAlerts();
});

test('however many requests are refused, a sign-in runs out once, and the member stays known', async () => {
  await signIn();
  await demo.expireTokens();
  // All three were sent as a member, so each fails with this text. The first to reach `expire`
  // ends the sign-in; the others find nobody authenticated there and change nothing.
  expect(await Promise.all([loadAsUser(), loadAsUser(), loadAsUser()])).toEqual(
    Array(3).fill('Token expired'),
  );
  expect(getSignIn(store.getState())).toBe('expired');
  expect(getDataOwner(store.getState())).toBe(4711);
});

test('an answer that comes after the next sign-in does not end it', async () => {
  await signIn();
  const path = 'notifications/unread';
  // The refusal is held back for 300 ms, while the member gets a new token. `expire` then sees
  // that the stored token is not the one sent, and leaves the sign-in alone.
  await demo.misbehave({ path, how: 'status', status: 401, body: '', delay: 300, times: 1 });
  const late = loadAsUser();
  await demo.expireTokens();
  await signIn();
  await late;
  expect(getSignIn(store.getState())).toBe('member');
});

test.each([
  ['an answer', {}],
  ['a refusal', { how: 'status', status: 400 }],
])('%s for a member who has signed out since reaches nobody', async (_, answer) => {
  await signIn();
  await demo.misbehave({ path: 'notifications/unread', delay: 300, times: 1, ...answer });
  const late = loadAsUser();
  // Time for the request to go out with the first member's token, well before its answer at 300
  // ms.
  await new Promise((resolve) => setTimeout(resolve, 100));
  store.dispatch(loggedOut());
  await signIn(4712);
  // The owner is compared in a `finally`, whose throw replaces an answer as well as a refusal.
  expect(await late).toBe('Not authenticated');
});

test.each([
  ['an empty answer', { how: 'status', status: 401, body: '' }, 'expired'],
  ['a plain text', { how: 'status', status: 401, body: 'Unauthorized' }, 'expired'],
  [
    'the page of a network',
    { how: 'status', status: 401, body: '<!doctype html><p>Pay' },
    'member',
  ],
  ['a text of another address', { how: 'textRedirect' }, 'member'],
])('a 401 with %s', async (_, rule, signInAfter) => {
  await signIn();
  await demo.misbehave({ path: 'notifications/unread', times: 1, ...rule });
  expect(await loadAsUser()).not.toBe('no failure');
  // The first two count as the backend's own words. The others come from somebody else on the way,
  // and must not cost the member their sign-in.
  expect(getSignIn(store.getState())).toBe(signInAfter);
});

test('a call for users opens nothing to guests', async () => {
  const restrictions = { needsAuthenticatedUser: true };
  const failure = await failureOf(callApi({ apiConfig: { url: '/api/thing' }, restrictions }));
  expect(failure).toBe('Not authenticated');
  // Refused before anything is sent.
  expect(await demo.requests()).toEqual([]);
});

// Two different paths: the 401 is thrown as it is by `refuse`, the 502 by `failWith`, although no
// `customErrorHandler` asks for it.
test.each([401, 502])('a guest gets the whole error of a %i', async (status) => {
  await demo.misbehave({ path: '/api/thing', how: 'status', status, body: { message: 'No' } });
  const failure = await failureOf(load());
  expect(failure).toBeInstanceOf(HttpError);
  expect(failure).toHaveProperty('response.status', status);
});

test('a refusal fails with its body, or with the whole error when asked', async () => {
  const body = { type: 'password', message: 'Wrong password' };
  await demo.misbehave({ path: '/api/thing', how: 'status', status: 400, body });
  expect(await failureOf(load())).toEqual(body);
  expect(await failureOf(load(true))).toHaveProperty('response.data', body);
});

test("neither the page of a hotel's network nor half a record is an answer", async () => {
  await demo.misbehave({ path: '/api/thing', how: 'htmlRedirect', times: 1 });
  expect(await failureOf(load())).toMatch('web page');
  // 750 characters of comments, so that the tag which gives a page away comes late. The same
  // comments before a plain text must not make it a page.
  const comments = '<!-- Wi-Fi -->\n'.repeat(50);
  const page = '<?xml version="1.0"?>\n<!DOCTYPE html><html>Pay</html>';
  const bodies = [
    page,
    `${comments}<HTML lang="en">`,
    `${comments}Hello`,
    '[{"id": 4711, "na',
    'Thanks <html>!',
  ];
  const answers = [];
  for (const body of bodies) {
    await demo.misbehave({ path: '/api/thing', how: 'status', status: 200, body, times: 1 });
    // Failures are kept as texts beside the answers, in the order of `bodies`.
    answers.push(await load().catch(String));
  }
  expect(answers).toEqual([
    expect.stringMatching('web page'),
    expect.stringMatching('web page'),
    `${comments}Hello`,
    expect.stringMatching('cut off'),
    'Thanks <html>!',
  ]);
  // Whoever takes a 404 for the backend's forgets a meeting that is still there.
  await demo.misbehave({ path: '/api/thing', how: 'status', status: 404, body: page, times: 1 });
  // `callApi` puts a new error in place of a foreign refusal, made of a message and a code, so the
  // status 404 does not reach `isGone`.
  expect(isGone(await failureOf(load(true)))).toBe(false);
});

test('an answer that is read has something in it; who only wants a thing done needs none', async () => {
  await demo.misbehave({ path: '/api/thing', how: 'status', status: 200, body: '' });
  const apiConfig = { url: '/api/thing' };
  expect(await failureOf(callForAnswer({ apiConfig }))).toMatch('empty');
  // An empty body is falsy, so `callApi` hands out the whole answer instead.
  expect(await callApi({ apiConfig })).toMatchObject({ status: 200 });
});

test('a broken connection fails with a text that gives nothing away', async () => {
  await signIn();
  await demo.misbehave({ path: '/api/thing', how: 'cutConnection' });
  const apiConfig = { url: '/api/thing', method: 'POST', data: { password: 'Tideline27' } };
  const failure = await failureOf(callApi({ apiConfig, restrictions: { needsTempToken: true } }));
  // Without a response the caller gets the error as plain text. Its two keys leave no room for the
  // request, which holds a password and a token.
  expect(Object.keys(JSON.parse(failure as string))).toEqual(['message', 'code']);
  expect(await failureOf(load(true))).toBeInstanceOf(HttpError);
});

test('offline, the first call tells the user; while they read, others try', async () => {
  await demo.misbehave({ path: '/api/thing', how: 'status', status: 200, body: { works: true } });
  setNetworkState({ isConnected: false, isInternetReachable: false });
  const title = 'No internet connection found';
  expect(await failureOf(load())).toEqual(new Error(title));
  // Still offline: this call passes because the alert of the first one is open, and the demo
  // server does answer.
  expect(await load()).toEqual({ works: true });
  expect(answerAlerts()).toEqual([title]);
  // The alert has been answered, so the check is strict again and opens a new one.
  expect(await failureOf(load())).toEqual(new Error(title));
  answerAlerts();
  // Being connected is enough when it is unknown whether the internet can be reached.
  setNetworkState({ isConnected: true, isInternetReachable: null });
  expect(await load()).toEqual({ works: true });
});

test('headers: the stored token replaces the caller’s; an empty answer comes whole', async () => {
  await signIn();
  await demo.misbehave({ path: '/api/thing', how: 'status', status: 204 });
  const apiConfig = { url: 'api/thing', headers: { 'x-access-token': 'mine' } };
  const answer = await callApi({ apiConfig, restrictions: { needsTempToken: true } });
  expect(answer).toMatchObject({ status: 204, data: '' });
  await callApi({ apiConfig });
  const [withToken, without] = await demo.requests();
  const [token] = Object.keys((await demo.state()).tokens as object);
  // `fullRequest` writes the stored token after it has spread the caller's headers, so it wins.
  // The second call has no restriction and keeps 'mine'.
  expect(withToken.headers).toMatchObject({ 'x-access-token': token, 'x-api-version': '2' });
  expect(without.headers['x-access-token']).toBe('mine');
});
