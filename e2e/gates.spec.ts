/*
 * Drives the app through the conditions an event can set before it installs: a sign-in, a
 * confirmed account, terms, a password and a group. Each test first changes the demo's state,
 * mostly by merging new conditions into the workshop with close, and then opens the app and taps
 * its way through. The outcome is read from the screen or from the demo's record of installed
 * events. That record changes some time after the last tap, so an expected installation is polled
 * for and not read once.
 */
import { EVENT_IDS } from '../demo/society/events';
import { expect, leave, openApp, openSingleEvent, test, type Demo, type Page } from './app';
import { enterAccount, giveAccount, openPersonalArea } from './members';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

/**
 * Reads the list of account 4711 and keeps only the ids, so that tests can compare it with a plain
 * array. An account without a list counts as an empty one, which lets a poll begin before anything
 * is installed.
 */
const installedEvents = async (demo: Demo) =>
  ((await demo.state()).installedEvents[4711] ?? []).map(({ id }) => id);

test('an event for members installs once they have signed in', async ({ page, demo, context }) => {
  await demo.has({ signInWay: 'page' });
  await openApp(page);
  await page.getByText('Members’ Assembly').first().tap();
  await button(page, 'Install').tap();
  await expect(page.getByText('Sign in to install this event')).toBeVisible();
  // The wait starts before the tap that opens the tab. Started afterwards, it could miss the tab
  // and run until the test times out.
  const opened = context.waitForEvent('page');
  await button(page, 'Continue with Seamark Guild').tap();
  const login = await opened;
  await login.getByLabel('User name').fill('ines');
  await login.getByLabel('Password').fill('Edelweiss27');
  await login.getByRole('button', { name: 'Sign in' }).tap();
  // The login ends in the other tab, so the installation follows on its own time and has to be
  // polled for.
  await expect.poll(() => installedEvents(demo)).toEqual([EVENT_IDS.assembly]);
});

/** The workshop asks for more than usual. */
async function close(demo: Demo, entry: object) {
  // Takes the whole list of events, swaps the entry of the workshop and hands the list back. The
  // merge is shallow: { pravikOnly: true } keeps the other conditions, while a nested object such
  // as terms replaces the former one completely.
  const { events } = await demo.state();
  const gated = events.map((event) =>
    event.id === EVENT_IDS.workshop ? { ...event, entry: { ...event.entry, ...entry } } : event,
  );
  await demo.has({ events: gated });
}

/**
 * Stops right after the tap on Install, so that the caller meets the first gate itself.
 */
async function beginInstallation(page: Page) {
  await openApp(page);
  await page.getByText('Tidal Wetlands Workshop').first().tap();
  await button(page, 'Install').tap();
}

test('an event waits for a new member until the letter is read', async ({
  page,
  demo,
  context,
}) => {
  await close(demo, { pravikOnly: true });
  await beginInstallation(page);
  await button(page, 'Continue with email').tap();
  await page.getByLabel('Email address').fill('ada.byrne@example.org');
  await button(page, 'Continue').tap();
  // The same word goes into all four fields; the account is found again by its first name further
  // down.
  for (const name of ['First name', 'Last name', 'Job title', 'Company'])
    await page.getByLabel(name).fill('Ada');
  await page.getByRole('textbox', { name: /^Password/ }).fill('Lighthouse1');
  await button(page, 'Create account').tap();
  await expect(page.getByText("You've got mail!")).toBeVisible();

  // The mail program opens a tab of its own.
  const mail = await context.newPage();
  await mail.goto(`${demo.url}/backstage`);
  await mail.getByRole('link', { name: /account-confirmation/ }).tap();
  await expect(mail.getByRole('heading')).toHaveText(/another tab/i);
  // Installed events are kept by account id, and the id of a new account is known only from the
  // demo's state.
  const { id } = (await demo.state()).accounts.find(({ firstName }) => firstName === 'Ada')!;
  // As long as the account has no list, the comparison fails and is tried again. Only the id of
  // the event is compared, but the list must hold exactly one.
  await expect
    .poll(async () => (await demo.state()).installedEvents[id])
    .toMatchObject([{ id: EVENT_IDS.workshop }]);
});

test('terms are read in the middle of an installation', async ({ page, demo }) => {
  const termUrl = `${demo.url.replace('http://localhost', '127.0.0.1')}/files/slides-1.pdf`;
  await close(demo, { termsEnabled: true, terms: { required: true, termUrl } });
  await beginInstallation(page);
  await button(page, 'View terms and conditions').tap();
  // While the terms are being read they cannot be accepted; the button comes back once they are
  // closed.
  await expect(button(page, 'Accept')).toBeHidden();
  await expect(page.getByRole('heading', { name: 'Terms and conditions', level: 1 })).toBeVisible();
  await button(page, 'Close').last().tap();
  await button(page, 'Accept').tap();
  await expect(page.getByRole('tab', { name: 'News' })).toBeVisible();
});

test('who closes the sign-in before it has an answer stays where they are', async ({
  page,
  demo,
}) => {
  await close(demo, { pravikOnly: true });
  await beginInstallation(page);
  await button(page, 'Continue with email').tap();
  await page.getByLabel('Email address').fill('ines.moreau@orvane.example.org');
  await button(page, 'Continue').tap();
  await page.getByRole('textbox', { name: /^Password/ }).fill('Tideline27');
  // Set only now, when the form is filled in but not yet sent. The answer then takes 1.5 seconds,
  // which leaves time to close the sign-in before it arrives.
  await demo.misbehave({ path: '/privacyPolicies/latest', delay: 1500 });
  await button(page, 'Sign in').last().tap();
  // Listening begins before the sign-in is closed, so the late answer cannot slip by unnoticed.
  const answered = page.waitForResponse(/privacyPolicies.latest/);
  await button(page, 'Close').last().tap();
  await answered;
  // Gives the app half a second to act on the late answer. Without it, the checks below would pass
  // before anything could have gone wrong.
  await page.waitForTimeout(500);
  await expect(button(page, 'Install')).toBeVisible();
  expect(await installedEvents(demo)).toEqual([]);
});

test('an event that refuses an account goes on with another one', async ({ page, demo }) => {
  await close(demo, { hiddenPassword: 'driftwood', groupCanAccessOnly: 12 });
  await openApp(page);
  // The account that will be refused is signed in before the installation starts, so the event
  // meets it right after the password.
  await enterAccount(page, 'tomas.keane@orvane.example.org');
  await expect(page.getByText('Welcome, Tomás Keane')).toBeVisible();
  await leave(page, button(page, 'Close').last());
  await leave(page, button(page, 'Close').last());
  await page.getByText('Tidal Wetlands Workshop').first().tap();
  await button(page, 'Install').tap();
  await page.getByPlaceholder('Password').fill('driftwood');
  await button(page, 'OK').tap();
  // From here the installation goes on where it stood: neither Install nor the password of the
  // event is asked for a second time.
  await button(page, 'Sign in with another account').tap();
  await page.getByLabel('Email address').fill('ines.moreau@orvane.example.org');
  await button(page, 'Continue').tap();
  await page.getByRole('textbox', { name: /^Password/ }).fill('Tideline27');
  await button(page, 'Sign in').last().tap();
  await expect.poll(() => installedEvents(demo)).toEqual([EVENT_IDS.workshop]);
});

test('the one event of an app asks for its password, its terms and a member', async ({
  page,
  demo,
}) => {
  // These settings make three gates, which the test passes in this order: password, terms, member.
  await close(demo, {
    hiddenPassword: 'driftwood',
    termsEnabled: true,
    terms: { required: true, termUrl: 'https://orvane.example.org/terms' },
    pravikOnly: true,
  });
  // A link leads through all of them.
  await openSingleEvent(page, `/?event=${EVENT_IDS.workshop}&page=speakers`);
  // A locator looks for its element each time it is used. This one therefore serves for the wrong
  // password, after going back, and again after the sign-out.
  const password = page.getByRole('textbox', { name: /^Password/ });
  await password.fill('wrong');
  await button(page, 'OK').tap();
  await expect(page.getByText('Password is incorrect')).toBeVisible();
  // Nobody gets past the gate by going back.
  await page.goBack();
  await password.fill('driftwood');
  await button(page, 'OK').tap();
  await button(page, 'Accept').tap();
  await giveAccount(page, 'ines.moreau@orvane.example.org');
  await expect.poll(() => installedEvents(demo)).toEqual([EVENT_IDS.workshop]);
  await expect(page.getByRole('heading', { name: 'Speakers' })).toBeVisible();
  // The editor of the profile lies beneath the page that the link named, so one step back uncovers
  // it.
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'Edit profile' })).toBeVisible();
  await leave(page, button(page, 'Back').last());

  // After a sign-out nothing of the event can be read any more.
  await openPersonalArea(page);
  await page.getByText('Sign out').tap();
  // Checks the password field before each of three steps back, and once more after the last.
  for (let step = 0; step < 3; step += 1) {
    await expect(password).toBeVisible();
    await page.goBack();
  }
  await expect(password).toBeVisible();
});
