/*
 * Opens the app through links and checks where they lead: to a page of an event, past an
 * installation or a sign-in, or nowhere at all. load goes to an address once, follow repeats that
 * until it succeeds, and expectLinked accepts both ways in which an installed event may answer.
 * Some tests read the browser's storage through readStorage, because what a link leaves there for
 * later is not visible on the screen.
 */
import { EVENT_IDS } from '../demo/society/events';
import type { Route } from '@playwright/test';
import { expect, openApp, openWorkshop, test, type Page } from './app';
import { join } from './members';
import { readStorage } from './readStorage';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const load = (page: Page, link: string) => page.goto(`${process.env.APP_URL}${link}`);
/** A screen that closes takes a step back in the browser's history, which may come in between. */
const follow = (page: Page, link: string) => expect(() => load(page, link)).toPass();
/**
 * Screens that are covered can stay in the document, so only headings that can be seen count.
 */
const heading = (page: Page, name: string) =>
  page.getByRole('heading', { name, exact: true }).filter({ visible: true });

/** An event that is on the device shows its details first, unless its server is slow to answer. */
async function expectLinked(page: Page, name: string) {
  // Waits for whichever comes first, the Open button or the page itself, and taps only if the
  // button is there. Asking isVisible without that wait would answer at once, perhaps too early.
  const open = button(page, 'Open');
  await open.or(heading(page, name)).first().waitFor();
  if (await open.isVisible()) await open.tap();
  await expect(heading(page, name)).toBeVisible();
}

test('a link leads through the installation to the page that it names', async ({ page }) => {
  test.skip(!process.env.APP_URL, 'APP_URL names no app');
  await follow(page, `/?event=${EVENT_IDS.workshop}&page=speakers`);
  await button(page, 'Install').tap();
  await expect(heading(page, 'Speakers')).toBeVisible();

  // The event is on the device by now.
  await follow(page, `/?event=${EVENT_IDS.workshop}&page=practical`);
  await expectLinked(page, 'Practical matters');

  // A reload does not follow it again.
  await page.reload();
  await expect(page.getByRole('tab', { name: 'Installed Events' })).toBeVisible();
  // The query has been taken out of the address, which is why the reload had nothing to follow.
  expect(new URL(page.url()).search).toBe('');
});

test('a member follows links without a network, and the newer of two', async ({
  page,
  context,
}) => {
  await join(page, 'ines.moreau@orvane.example.org');
  const link = `/?event=${EVENT_IDS.workshop}&page=`;
  await follow(page, `${link}speakers`);
  await expectLinked(page, 'Speakers');

  // Fails each request to the demo's server as a lost connection does. The app itself still loads,
  // since only the address in DEMO_URL is cut off.
  const cut = (route: Route) => route.abort('internetdisconnected');
  await context.route(`${process.env.DEMO_URL}/**`, cut);
  await follow(page, `${link}practical`);
  await button(page, 'Ok').tap();
  await expect(heading(page, 'Practical matters')).toBeVisible();
  // The network has to be back before the next part, which is about two links and not about the
  // connection.
  await context.unroute(`${process.env.DEMO_URL}/**`, cut);

  // The second link interrupts the first, whose navigation may then be rejected. The catch is
  // attached at once, so the rejection does not fail the test.
  const first = load(page, `${link}practical`).catch(() => undefined);
  await load(page, `${link}speakers`);
  await first;
  await expectLinked(page, 'Speakers');
});

test('a link that opens in another tab leads on in the event that is open, once a sign-in is over', async ({
  page,
  context,
}) => {
  await openWorkshop(page);
  await button(page, 'Profile').last().tap();
  await page.getByText('Sign in', { exact: true }).last().tap();
  await expect(button(page, 'Continue with email')).toBeVisible();
  const other = await context.newPage();
  await other.goto(`${process.env.APP_URL}/?event=${EVENT_IDS.workshop}&page=speakers`);
  // The second tab only says that the link goes on elsewhere; the first tab is the one that
  // follows it.
  await expect(other.getByRole('heading')).toHaveText(/another tab/i);
  // Longer than a link into an open event takes.
  await page.waitForTimeout(2500);
  await expect(button(page, 'Continue with email')).toBeVisible();
  // The link has waited behind the sign-in, and closing that is enough for it to open the
  // speakers.
  await button(page, 'Close').last().tap();
  await expect(heading(page, 'Speakers')).toBeVisible();
});

test('a link finds an event that is newer than the last start', async ({ page, demo }) => {
  // Fetches the real list and passes it on without the workshop. The route applies once, so the
  // next request for the list gets the complete one.
  const withoutWorkshop = async (route: Route) => {
    const response = await route.fetch({ url: `${demo.url}/api/events/latest/grid` });
    const grid = (await response.json()) as { id?: string }[];
    await route.fulfill({ json: grid.filter(({ id }) => id !== EVENT_IDS.workshop) });
  };
  await page.route('**/api/events/latest/grid', withoutWorkshop, { times: 1 });
  await openApp(page);
  await expect(page.getByRole('button', { name: /Harbour Master Class/ })).toBeVisible();
  // The shortened list has to be stored before the link is opened, otherwise the app would not
  // start from a list that lacks the event.
  await expect.poll(() => readStorage(page)).toContain('Harbour Master Class');
  await follow(page, `/?event=${EVENT_IDS.workshop}`);
  await expect(button(page, 'Install')).toBeVisible();
});

test('links that lead nowhere leave the home as it is', async ({ page }) => {
  await openApp(page);
  // Links with a missing or unusable token, an unknown event or a failed login. The encoded one
  // can be decoded, but its token is a number and not a text.
  for (const link of [
    '/reset',
    '/reset/?token=x',
    '/invites?token=x',
    `/invites?token=${btoa('{"token":1}')}`,
    '/?event=unknown&object=x',
    '/handleCustomLogin?error=x',
  ]) {
    await follow(page, link);
    await expect(page.getByRole('tab', { name: 'Installed Events' })).toBeVisible();
    await expect(page.getByRole('dialog')).toBeHidden();
  }
});

test('a login that the app has not asked for signs nobody in', async ({ page, context }) => {
  await openApp(page);
  await button(page, 'Profile').first().tap();
  await page.getByText('Sign in', { exact: true }).last().tap();
  await expect(button(page, 'Continue with email')).toBeVisible();
  // A well-formed answer of a login, with an id, a token and a name, but opened in a tab that
  // never asked for one.
  const code = btoa(JSON.stringify({ id: 4712, token: 'x', firstName: 'Mallory' }));
  const other = await context.newPage();
  await follow(other, `/handleCustomLogin?code=${code}`);
  await expect(other.getByRole('heading')).toHaveText(/another tab/i);
  // The sign-in in the first tab is still waiting, and the name from the code has not reached the
  // storage.
  await expect(button(page, 'Continue with email')).toBeVisible();
  expect(await readStorage(page)).not.toContain('Mallory');
});

test('a person whom a link names opens after the sign-in that it asks for, not after a later one', async ({
  page,
}) => {
  test.skip(!process.env.APP_URL, 'APP_URL names no app');
  // Two rounds through link and sign-in take long, so the test gets three times the usual time.
  test.slow();
  const link = `/?event=${EVENT_IDS.workshop}&user=4712`;
  await follow(page, link);
  await button(page, 'Install').tap();
  await expect(button(page, 'Continue with email')).toBeVisible();
  // The target must be stored before the sign-in is closed; otherwise its absence afterwards would
  // prove nothing.
  await expect.poll(() => readStorage(page)).toContain('goToAfterLogin');
  await button(page, 'Close').last().tap();
  // Giving up the sign-in also gives up the target, so a later sign-in does not lead to this
  // person.
  await expect.poll(() => readStorage(page)).not.toContain('goToAfterLogin');

  // The link is followed anew and sets the target again. The event was installed in the first
  // round, so this time it offers Open.
  await follow(page, link);
  await button(page, 'Open').tap();
  await button(page, 'Continue with email').tap();
  await page.getByLabel('Email address').fill('ines.moreau@orvane.example.org');
  await button(page, 'Continue').tap();
  await page.getByRole('textbox', { name: /^Password/ }).fill('Tideline27');
  await button(page, 'Sign in').last().tap();
  // The questions after a sign-in come one after the other, and the person opens only when the
  // last is answered.
  await button(page, 'Not now').tap();
  await button(page, 'Yes, make me visible').tap();
  await button(page, 'Yes, allow new chats and meetings').tap();
  await button(page, 'Take me home').tap();
  await expect(heading(page, 'Tomás Keane')).toBeVisible();
});
