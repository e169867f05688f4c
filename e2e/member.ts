import { openApp, type Page } from './app';

export const INES = { id: 4711, email: 'ines.moreau@orvane.example.org' };
export const TOMAS = { id: 4712, email: 'tomas.keane@orvane.example.org' };

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/** Opens the app as a member who has signed in some time ago. */
export async function openAppAs(page: Page, { email }: { email: string }): Promise<void> {
  await openApp(page);
  await button(page, /^Profile/)
    .first()
    .tap();
  await page.getByText('Sign in', { exact: true }).last().tap();
  await button(page, 'Continue with email').tap();
  await page.getByLabel('Email address').fill(email);
  await page.getByRole('button', { name: 'Continue', exact: true }).tap();
  await page.getByRole('textbox', { name: /^Password/ }).fill('Tideline27');
  await page.getByRole('button', { name: 'Sign in', exact: true }).last().tap();
  await page.getByText(/^Welcome, /).waitFor();
  await page.reload();
}

/** Installs the small event and opens it again: the first time a member's profile comes first. */
export async function openWorkshop(page: Page): Promise<void> {
  await button(page, /Marrow Creek/).tap();
  await button(page, 'Install').tap();
  await page.getByRole('heading', { name: 'Edit profile' }).waitFor({ timeout: 60_000 });
  await page.reload();
  await button(page, /Marrow Creek/).tap();
  await page.getByRole('tab', { name: 'More' }).waitFor();
}
