import { EVENT_IDS } from '../demo/society/events';
import { expect, openApp, openSingleEvent, test, type Demo, type Page } from './app';

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

test.afterEach(({ demo }) => demo.reset());

const installedEvents = async (demo: Demo) =>
  ((await demo.state()).installedEvents[4711] ?? []).map(({ id }) => id);

test('an event for members installs once they have signed in', async ({ page, demo, context }) => {
  await demo.has({ signInWay: 'page' });
  await openApp(page);
  await page.getByText('Members’ Assembly').first().tap();
  await button(page, 'Install').tap();
  await expect(page.getByText('Sign in to install this event')).toBeVisible();
  const opened = context.waitForEvent('page');
  await button(page, 'Continue with Seamark Guild').tap();
  const login = await opened;
  await login.getByLabel('User name').fill('ines');
  await login.getByLabel('Password').fill('Edelweiss27');
  await login.getByRole('button', { name: 'Sign in' }).tap();
  await expect.poll(() => installedEvents(demo)).toEqual([EVENT_IDS.assembly]);
});

/** The app for one event, whose entry asks for more than usual. */
async function openGated(page: Page, demo: Demo, entry: object) {
  const { events } = await demo.state();
  const gated = events.map((event) =>
    event.id === EVENT_IDS.workshop ? { ...event, entry: { ...event.entry, ...entry } } : event,
  );
  await demo.has({ events: gated });
  await openSingleEvent(page);
}

test('the one event of an app asks for its password, its terms and a member', async ({
  page,
  demo,
}) => {
  await openGated(page, demo, {
    hiddenPassword: 'driftwood',
    termsEnabled: true,
    terms: { required: true, termUrl: 'https://orvane.example.org/terms' },
    pravikOnly: true,
  });
  const password = page.getByRole('textbox', { name: /^Password/ });
  await password.fill('wrong');
  await button(page, 'OK').tap();
  await expect(page.getByText('Password is incorrect')).toBeVisible();
  await page.getByRole('dialog').getByRole('button', { name: 'OK' }).tap();
  // Nobody gets past the gate by going back.
  await page.goBack();
  await password.fill('driftwood');
  await button(page, 'OK').tap();
  await button(page, 'Accept').tap();
  await button(page, 'Continue with email').tap();
  await page.getByLabel('Email address').fill('ines.moreau@orvane.example.org');
  await button(page, 'Continue').tap();
  await password.fill('Tideline27');
  await button(page, 'Sign in').last().tap();
  await expect.poll(() => installedEvents(demo)).toEqual([EVENT_IDS.workshop]);
});
