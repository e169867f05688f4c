import { expect, type Browser, type BrowserContextOptions, type Page } from '@playwright/test';

import { leadToOwnServers, leave, type Demo } from './app';

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).filter({ visible: true });

/** The way to the personal area; its name goes on with the member's initials. */
export const openPersonalArea = (page: Page) =>
  // At first it may find the one of a screen that is about to be covered.
  expect(() =>
    button(page, /^Profile/)
      .last()
      .tap({ timeout: 1000 })
      // On a busy machine a tap may take longer than that, and open it all the same.
      .catch(() => page.getByText('About this app').waitFor({ timeout: 1000 })),
  ).toPass();

/** A banner stays until it is answered, here by a tap beside it. */
export async function closeBanner(page: Page, text: string): Promise<void> {
  const banner = page.getByRole('alert').filter({ hasText: text });
  await expect(banner).toBeVisible();
  await expect(async () => {
    if (await banner.isVisible()) {
      // Another one may lie over it. Coming and going, they leave taps to the screen below.
      const top = page.getByRole('alert').last().getByRole('button');
      await top.tap({ trial: true, timeout: 3000 });
      await page.touchscreen.tap(195, 700);
    }
    await expect(banner).toBeHidden({ timeout: 3000 });
  }).toPass();
}

/** Another device, of somebody else or of the same member. */
export async function openDevice(
  browser: Browser,
  demo: Demo,
  options?: BrowserContextOptions,
): Promise<Page> {
  const context = await browser.newContext({ serviceWorkers: 'block', ...options });
  await leadToOwnServers(context, demo);
  return context.newPage();
}

/** On the sign-in's first step. */
export async function giveAccount(page: Page, email: string): Promise<void> {
  await button(page, 'Continue with email').tap();
  await page.getByLabel('Email address').fill(email);
  await page.getByRole('button', { name: 'Continue', exact: true }).tap();
  await page.getByRole('textbox', { name: /^Password/ }).fill('Tideline27');
  await page.getByRole('button', { name: 'Sign in', exact: true }).last().tap();
}

/** Up to the step that welcomes the member. */
export async function enterAccount(page: Page, email: string): Promise<void> {
  await openPersonalArea(page);
  await page.getByText('Sign in', { exact: true }).last().tap();
  await giveAccount(page, email);
}

/** Signs in within an event, to be seen and written to. */
export async function signIn(page: Page, email: string): Promise<void> {
  await enterAccount(page, email);
  await button(page, 'Not now').tap();
  const visible = button(page, /^Yes, make me visible/);
  const chats = button(page, /^Yes, allow new chats/);
  const home = button(page, 'Take me home');
  // Who has said so on another device is not asked again.
  await visible.or(chats).or(home).first().waitFor();
  if (await visible.isVisible()) await visible.tap();
  await chats.or(home).first().waitFor();
  if (await chats.isVisible()) await chats.tap();
  await home.tap();
  await page.getByText('Sign out').waitFor();
  await leave(page, button(page, 'Close').last());
}

/** Installs the small event and signs in there. Ends in its tab "More". */
export async function join(page: Page, email: string): Promise<void> {
  await page.goto(process.env.APP_URL!);
  await button(page, /Marrow Creek/).tap();
  await button(page, 'Install').tap();
  await page.getByRole('tab', { name: 'More' }).tap({ timeout: 60_000 });
  await signIn(page, email);
}
