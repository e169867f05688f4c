/*
 * Follows members through what surrounds an account: signing in, registering, confirming the
 * address, accepting a policy, replacing a password and deleting the account. Each test opens the
 * app and begins with enterEmail. The demo server records requests, holds accounts, tokens and
 * letters, and can be told to fail or delay a path. Letters are read from its state instead of a
 * mailbox, and followLetter opens their links. What must not stay on the device is looked for in
 * the browser's storage.
 */
import { expect, leave, openApp, test, type Demo, type Page } from './app';
import { readStorage } from './readStorage';

/**
 * The id finds this member's token and account in the demo's state.
 */
const MEMBER = { id: 4711, email: 'ines.moreau@orvane.example.org', password: 'Tideline27' };

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const password = (page: Page) => page.getByRole('textbox', { name: /^Password/ });
/** Its name goes on with the member's initials. */
const openProfile = (page: Page) =>
  page
    .getByRole('button', { name: /^Profile/ })
    .first()
    .tap();

async function enterEmail(page: Page, email: string) {
  await openProfile(page);
  await page.getByText('Sign in', { exact: true }).last().tap();
  await button(page, 'Continue with email').tap();
  await page.getByLabel('Email address').fill(email);
  await button(page, 'Continue').tap();
}

async function enterPassword(page: Page, text: string) {
  await password(page).fill(text);
  await button(page, 'Sign in').last().tap();
}

test('a member signs in once, and leaves nothing behind on the way out', async ({ page, demo }) => {
  // Listening starts before the app opens, so that nothing said during the start is missed.
  const said: string[] = [];
  page.on('console', (message) => said.push(message.text()));
  page.on('request', (request) => said.push(request.url()));
  await openApp(page);
  await enterEmail(page, MEMBER.email);
  await enterPassword(page, 'Tideline26');
  await expect(page.getByText('Password is incorrect.')).toBeVisible();

  // The delay keeps the first sign-in unanswered while the second tap of the double click arrives.
  await demo.misbehave({ path: '/auth/local/login', delay: 500 });
  // Asking for the policy must not hold up who is signed in.
  await demo.misbehave({ path: '/privacyPolicies/latest', how: 'status', times: 1 });
  await password(page).fill(MEMBER.password);
  await button(page, 'Sign in').last().dblclick();
  await expect(page.getByText('Welcome, Inés Moreau')).toBeVisible();
  // The second tap answers nothing that nobody has read yet.
  await button(page, 'Not now').dblclick();
  await button(page, 'No, stay private').tap();
  await leave(page, button(page, 'Take me home'));
  const logins = (await demo.requests()).filter(({ path }) => path === '/auth/local/login');
  // One for the wrong password and one for the right: the double click sent no second.
  expect(logins).toHaveLength(2);

  // A reload starts the app anew, so the sign-in must come from what was kept.
  await page.reload();
  await openProfile(page);
  await expect(page.getByText('Inés Moreau')).toBeVisible();
  const { tokens } = await demo.state();
  // The state maps tokens to member ids, so the token is looked up by its value.
  const token = Object.keys(tokens).find((one) => tokens[one] === MEMBER.id)!;
  // The name proves that the storage was read, so the missing token and password mean something.
  const signedIn = await readStorage(page);
  expect(signedIn).toContain('Moreau');
  expect(signedIn).not.toContain(token);
  expect(signedIn).not.toContain(MEMBER.password);
  // Nor does the app tell them to logs, addresses or those who count visits.
  const told = JSON.stringify([said, (await demo.state()).samples]);
  expect(told).not.toContain(token);
  expect(told).not.toContain(MEMBER.password);

  await page.getByText('Sign out').tap();
  await expect(page.getByText('Sign in', { exact: true }).last()).toBeVisible();
  // Storage may be cleared a little after the screen has changed, hence the poll.
  await expect.poll(() => readStorage(page)).not.toMatch(/Moreau|ines\.moreau/i);
});

/** Opens the link of the last letter, as the member does from a mail program. */
async function followLetter(page: Page, demo: Demo, to: string, path: string) {
  // The newest letter to this address counts, since older ones may lie before it.
  const letter = (await demo.state()).letters.findLast((one) => one.to === to)!;
  // A token may hold characters that an address can't: "once more" becomes "once%20more".
  await page.goto(`${process.env.APP_URL}${path}?token=${encodeURIComponent(letter.token)}`);
}

test('who registers is signed in by the link of the letter', async ({ page, demo }) => {
  const email = 'ada.byrne@example.org';
  await openApp(page);
  await enterEmail(page, email);
  await expect(page.getByLabel('First name')).toBeVisible();
  await page.goBack();
  await expect(page.getByLabel('Email address')).toHaveValue(email);
  await button(page, 'Continue').tap();
  await page.getByLabel('First name').fill('Ada');
  await page.getByLabel('Last name').fill('Byrne');
  await password(page).fill('Lighthouse1');
  await page.getByLabel('Job title').fill('Engineer');
  await page.getByLabel('Company').fill('Solmere');
  // The account is there, whether or not the rest succeeds.
  await demo.misbehave({ path: '/users/policy', how: 'status', times: 1 });
  await button(page, 'Create account').tap();
  await expect(page.getByText("You've got mail!")).toBeVisible();

  await followLetter(page, demo, email, '/account-confirmation');
  await button(page, 'Continue').tap();
  await button(page, 'Not now').tap();
  await demo.misbehave({ path: '/chatAvailability/', delay: 600 });
  await button(page, 'Yes, allow new chats and meetings').tap();
  // Whoever has waited for a step may tap at once.
  const home = button(page, 'Take me home');
  // A tap at bare coordinates doesn't wait until the button is ready, as a tap on a locator does.
  // It must count even so.
  const { x, y } = (await home.boundingBox())!;
  await page.touchscreen.tap(x + 20, y + 20);
  await expect(home).toBeHidden();
  await openProfile(page);
  await expect(page.getByText('Ada Byrne')).toBeVisible();
});

/** While a dialog leaves, the next tap may be lost. */
async function answer(page: Page, name: string) {
  await button(page, name).tap();
  await expect(page.getByRole('dialog')).toBeHidden();
}

test('who has not confirmed the address yet goes on from the personal area', async ({
  page,
  demo,
}) => {
  await openApp(page);
  await enterEmail(page, 'new.member@orvane.example.org');
  await enterPassword(page, MEMBER.password);
  await answer(page, 'OK');
  await expect(page.getByText("You've got mail!")).toBeVisible();
  await button(page, 'Close').last().tap();
  await answer(page, 'OK');

  const goOn = () => page.getByText('Complete sign-up').tap();
  // The first question fails and leads to a dialog. The second is answered, but the address is
  // still unconfirmed, so the mail screen returns.
  await demo.misbehave({ path: '/auth/local/isValidated', how: 'status', times: 1 });
  await goOn();
  // Exact names respect case, so this isn't the OK of the other dialogs.
  await answer(page, 'Ok');
  await goOn();
  await expect(page.getByText("You've got mail!")).toBeVisible();
  await button(page, 'Close').last().tap();
  await answer(page, 'OK');

  const { accounts } = await demo.state();
  // Confirms the accounts on the server alone, as if the link had been opened on another device.
  await demo.has({ accounts: accounts.map((account) => ({ ...account, confirmed: true })) });
  await goOn();
  await expect(page.getByText('Noor Haddad')).toBeVisible();
});

for (const [email, next] of [
  [MEMBER.email, 'Welcome, Inés Moreau'],
  ['new.member@orvane.example.org', "You've got mail!"],
] as const)
  test(`a new privacy policy stands before "${next}"`, async ({ page, demo }) => {
    const { policy } = await demo.state();
    // Raised before the app opens, so the policy is already new when the member signs in.
    await demo.has({ policy: { ...policy, version: 2 } });
    await openApp(page);
    await enterEmail(page, email);
    await enterPassword(page, MEMBER.password);
    // Only the unconfirmed member gets this message first.
    if (email !== MEMBER.email) await button(page, 'OK').tap();
    // This passes at once even if the screen is merely late; the tap on CONTINUE shows that the
    // policy really came.
    await expect(page.getByText(next)).toBeHidden();
    await button(page, 'CONTINUE').tap();
    await expect(page.getByText(next)).toBeVisible();
  });

test('a forgotten password is replaced by way of a letter', async ({ page, demo }) => {
  await openApp(page);
  await enterEmail(page, MEMBER.email);
  await button(page, 'Forgot your password?').tap();
  await button(page, 'Reset password').tap();
  await expect(page.getByText('Email sent')).toBeVisible();

  await followLetter(page, demo, MEMBER.email, '/reset');
  await password(page).fill('Lighthouse1');
  await button(page, 'Reset password').tap();
  await expect(page.getByText('New password saved!')).toBeVisible();
  await button(page, 'Sign in').last().tap();
  await page.getByLabel('Email address').fill(MEMBER.email);
  await button(page, 'Continue').tap();
  // Proves that the server took the new password, not only that the screen said so.
  await enterPassword(page, 'Lighthouse1');
  await expect(page.getByText('Welcome, Inés Moreau')).toBeVisible();

  // Who is signed in stays so.
  await demo.has({ letters: [{ to: MEMBER.email, about: 'reset', token: 'once more' }] });
  await followLetter(page, demo, MEMBER.email, '/reset');
  await password(page).fill('Lighthouse2');
  await button(page, 'Reset password').tap();
  await expect(page.getByText('New password saved!')).toBeVisible();
  await expect(button(page, 'Sign in')).toHaveCount(0);
});

test('an account is deleted with the code of a letter', async ({ page, demo }) => {
  await openApp(page);
  await enterEmail(page, MEMBER.email);
  await enterPassword(page, MEMBER.password);
  await button(page, 'Check profile and settings').tap();
  await page.goto(process.env.APP_URL!);
  await openProfile(page);
  await page.getByText('View my profile').tap();
  await page.getByText('Edit my profile').tap();
  // The first request for the code fails, so the message about it stays away until a new code is
  // asked for.
  await demo.misbehave({ path: 'getDeleteAccountCode', how: 'status', times: 1 });
  await page.getByText('Delete account').tap();
  await button(page, 'Ok').tap();
  const sent = page.getByText(/^A verification code was sent/).first();
  await expect(sent).toBeHidden();
  await page.getByText('send a new code').tap();
  await button(page, 'OK').tap();
  await expect(sent).toBeVisible();
  const code = page.getByLabel('Confirm it’s you by entering the code below.');
  await code.fill('123456');
  await button(page, 'Next').tap();
  const refusal = page.getByText(/not correct or it has expired/);
  await expect(refusal).toBeVisible();
  // The field takes the focus by itself, a second after it came.
  await page.waitForTimeout(1000);
  await expect(refusal).toBeVisible();
  // The code is the token of the newest letter.
  const { token } = (await demo.state()).letters.at(-1)!;
  await code.fill(token);
  await button(page, 'Next').tap();
  // The second tap falls on a deletion that may already be under way, and must not spoil the
  // message.
  await button(page, 'Delete account').last().dblclick();
  await expect(page.getByText('Your account was successfully deleted.')).toBeVisible();
  expect((await demo.state()).accounts.map(({ id }) => id)).not.toContain(MEMBER.id);
  // The account's own screens below are gone with it.
  await page.goBack();
  await expect(page.getByRole('tab', { name: 'Installed Events' })).toBeVisible();
  await expect.poll(() => readStorage(page)).not.toMatch(/Moreau|ines\.moreau/i);
});
