/*
 * Follows an invite from the letter to the installed event, for a new person, for a member, and in
 * an app made for one event. send fills in the organiser's form on the demo's own page and returns
 * the link, which invite taps at once. The result is read from the demo's state under the invited
 * address, and polled for since it comes later.
 */
import { expect, test, type Demo, type Page } from './app';
import { EVENT_IDS } from '../demo/society/events';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

test.skip(!process.env.APP_URL, 'APP_URL names no app');

/** An organiser sends the invite. Answers the link of the letter. */
async function send(page: Page, demo: Demo, email: string, event: string) {
  await page.goto(`${demo.url}/backstage`);
  // The name is typed percent-encoded. The app has to greet the person with the decoded form, and
  // the account has to be stored with it.
  await page.getByRole('textbox', { name: 'Last name' }).fill('Vo%C3%9F');
  await page.getByRole('textbox', { name: 'E-mail' }).fill(email);
  await page.getByLabel('Event').selectOption(event);
  await page.getByRole('button', { name: 'Send the invite' }).tap();
  return page.getByRole('link', { name: /invites/ });
}

async function invite(page: Page, demo: Demo, email: string, event: string) {
  await (await send(page, demo, email, event)).tap();
}

/** What the signed-in devices of a member report. */
const installedEvents = async (demo: Demo, email: string) => {
  // Finds the account by its address and then its events by id. Before the account exists, the
  // lookup falls back to 0, and the poll goes on.
  const { accounts, installedEvents: installed } = await demo.state();
  return installed[accounts.find((one) => one.email === email)?.id ?? 0];
};

test('an invited person sets a password, and the event installs', async ({ page, demo }) => {
  const email = 'lena.voss@example.org';
  await invite(page, demo, email, EVENT_IDS.workshop);
  await expect(page.getByText('Hi Lena Voß')).toBeVisible();
  await page.getByRole('textbox', { name: 'Add new password' }).fill('Lighthouse1');
  // A password alone is not enough; the box has to be ticked as well.
  await expect(button(page, 'Continue')).toBeDisabled();
  await page.getByRole('checkbox').tap();
  // Two quick clicks must still leave a single installed event, since the list below has to match
  // in length.
  await button(page, 'Continue').dblclick();
  await expect.poll(() => installedEvents(demo, email)).toMatchObject([{ id: EVENT_IDS.workshop }]);
  const { accounts } = await demo.state();
  expect(accounts.find((one) => one.email === email)?.lastName).toBe('Voß');
});

test('an invited member gives the password, and the event installs', async ({ page, demo }) => {
  const email = 'ines.moreau@orvane.example.org';
  await invite(page, demo, email, EVENT_IDS.assembly);
  await button(page, 'Sign in and install event').tap();
  const field = page.getByPlaceholder('Password');
  // Differs from the right password only in its last digit. The same field takes the second try.
  await field.fill('Tideline26');
  await button(page, 'Confirm').tap();
  await expect(page.getByText('Password is incorrect.')).toBeVisible();
  await field.fill('Tideline27');
  await button(page, 'Confirm').tap();
  await expect.poll(() => installedEvents(demo, email)).toMatchObject([{ id: EVENT_IDS.assembly }]);
});

test('an invite leads past the gate of an app for one event', async ({ page, demo }) => {
  test.skip(!process.env.SINGLE_URL, 'SINGLE_URL names no app');
  const { events } = await demo.state();
  // Every event asks for a member here, and the invite has to lead past that.
  const closed = events.map((event) => ({
    ...event,
    entry: { ...event.entry, pravikOnly: true },
  }));
  await demo.has({ events: closed });
  const email = 'lena.voss@example.org';
  const link = await send(page, demo, email, EVENT_IDS.workshop);
  // Keeps only the path and the query of the link and puts them behind the address of the other
  // app, so the invite opens there.
  const { pathname, search } = new URL((await link.getAttribute('href'))!);
  await page.goto(process.env.SINGLE_URL! + pathname + search);
  await page.getByRole('textbox', { name: 'Add new password' }).fill('Lighthouse1');
  await page.getByRole('checkbox').tap();
  await button(page, 'Continue').tap();
  await expect.poll(() => installedEvents(demo, email)).toMatchObject([{ id: EVENT_IDS.workshop }]);
});
