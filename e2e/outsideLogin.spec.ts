/*
 * Signs in a member through another organisation, once on a page that this organisation opens in
 * its own window and once with a password typed into the app. The demo server is told which way to
 * offer before the app starts. Both tests fail with a wrong password first and then succeed from
 * the same form, ending at the same welcome.
 */
import { expect, openApp, test, type Page } from './app';
import { readStorage } from './readStorage';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

async function openSignIn(page: Page) {
  await openApp(page);
  await page
    .getByRole('button', { name: /^Profile/ })
    .first()
    .tap();
  await page.getByText('Sign in', { exact: true }).last().tap();
}

test('a member of another organisation signs in on its page', async ({ page, demo, context }) => {
  await demo.has({ signInWay: 'page' });
  await openSignIn(page);
  // The listener is set before the tap; a window that opens at once would otherwise be missed.
  const opened = context.waitForEvent('page');
  await button(page, 'Continue with Seamark Guild').tap();
  const login = await opened;
  await login.getByLabel('User name').fill('ines');
  await login.getByLabel('Password').fill('wrong');
  await login.getByRole('button', { name: 'Sign in' }).tap();
  await expect(login.getByRole('alert')).toBeVisible();
  await login.getByLabel('User name').fill('ines');
  await login.getByLabel('Password').fill('Edelweiss27');
  const closed = login.waitForEvent('close');
  await login.getByRole('button', { name: 'Sign in' }).tap();

  await expect(page.getByText('Welcome, Inés Moreau')).toBeVisible();
  await closed;
  const stored = await readStorage(page);
  expect(stored).toContain('Moreau');
  // The name may stay on the device, but this value must not be found anywhere in what is stored.
  expect(stored).not.toContain('guild-4711');
});

test('a member of another organisation signs in with its password', async ({ page, demo }) => {
  await demo.has({ signInWay: 'password' });
  await openSignIn(page);
  await button(page, 'Continue with Seamark Guild').tap();
  await page.getByLabel('Username').fill('ines');
  const password = page.getByRole('textbox', { name: 'Password' });
  await password.fill('wrong');
  await button(page, 'Login').tap();
  await expect(page.getByText('Password is incorrect.')).toBeVisible();
  await button(page, 'OK').tap();
  // The message has to be gone before typing goes on, as it stands over the form.
  await expect(button(page, 'OK')).toBeHidden();
  await password.fill('Edelweiss27');
  await password.press('Enter');
  await expect(page.getByText('Welcome, Inés Moreau')).toBeVisible();
});
