/*
 * Walks through the life of a message: it is published on the demo server, announced or counted in
 * the app, opened, and kept in a list. Each message goes out under an owner, either the society or
 * the workshop, and that decides where the app has to show it. The tests differ in the state of
 * the app when a message arrives: open, away, or started by the message itself through the #push=1
 * address. Order matters throughout, because routes and messages have to be in place before the
 * start or the step that is to meet them.
 */
import {
  expect,
  historyRests,
  openApp,
  openSingleEvent,
  openWorkshop,
  test,
  type Page,
} from './app';
import { join } from './members';

const SOCIETY = '6a11c0a57e0000000000f00d';
const WORKSHOP = '6a11c0a57e00000000000002';

/**
 * Playwright refuses to tap a locator that matches several elements, so copies on screens that are
 * hidden are filtered out first.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).filter({ visible: true });
const text = (page: Page, words: string) => page.getByText(words).filter({ visible: true });

test("the society's news count until they are read, and stay without a network", async ({
  page,
  context,
  demo,
}) => {
  await openApp(page);
  const count = (number: string) => page.getByText(number, { exact: true });
  await expect(count('3')).toBeVisible();
  // A plain string would match every name that contains it, in any case. The anchored pattern
  // takes only a button named exactly News.
  await button(page, /^News$/).tap();
  await expect(text(page, 'Journal 4 is out')).toBeVisible();
  await button(page, 'Back').tap();
  await expect(button(page, /^News$/)).toBeVisible();
  await expect(count('3')).toBeHidden();

  const subject = 'The boat leaves at four';
  await demo.publishNews({ owner: SOCIETY, subject, body: '<p>From the pier.</p>' });
  await expect(count('1')).toBeVisible();
  await page.getByRole('alert').getByRole('button', { name: subject }).tap();
  await expect(text(page, 'From the pier.')).toBeVisible();
  await button(page, 'Close').tap();
  // From here on nothing can be fetched, so both entries below have to come from what the device
  // already holds.
  await context.setOffline(true);
  await button(page, /^News$/).tap();
  // The message that leaves has the same heading.
  await expect(button(page, subject)).toBeVisible();
  await expect(text(page, 'Journal 4 is out')).toBeVisible();
});

test('a society without news says so', async ({ page }) => {
  // The browser applies its cross-origin rules to a made-up answer, too. Without this header a
  // page of another origin could not read the empty list.
  const headers = { 'Access-Control-Allow-Origin': '*' };
  // A route catches only requests made after it is set, so this comes before the app is opened.
  await page.route(`**/announcements/published/${SOCIETY}`, (route) =>
    route.fulfill({ json: [], headers }),
  );
  await openApp(page);
  await button(page, /^News$/).tap();
  await expect(text(page, 'There is no news yet.')).toBeVisible();
});

test('a message that started the app leads through its event, once', async ({ page, demo }) => {
  await openApp(page);
  await button(page, /Marrow Creek/).tap();
  await button(page, 'Install').tap();
  await page.getByRole('tab', { name: 'News' }).waitFor({ timeout: 60_000 });
  const body = '<p><a href="qz://travel">How to get there</a></p>';
  await demo.publishNews({ owner: WORKSHOP, subject: 'Meet at the marsh', body });
  // Going to the same address with another hash would not load the page again. The blank page in
  // between makes the next step a real start.
  await page.goto('about:blank');
  await openApp(page, '#push=1');
  await expect(text(page, 'Tidal Wetlands Workshop').last()).toBeVisible();
  await text(page, 'How to get there').tap();
  await expect(page.getByRole('heading', { name: 'Getting here' })).toBeVisible();
  // The reload is a second start: it has to end at the choice of events, with the message gone.
  await page.reload();
  await expect(button(page, /Marrow Creek/)).toBeVisible();
  await expect(text(page, 'How to get there')).toBeHidden();
});

test('news that came while the app was away stand there when it is opened', async ({
  page,
  demo,
}) => {
  // The system shows the message, and the app hears nothing of it.
  await page.route('**/push*', (route) => route.abort());
  await openWorkshop(page);
  await expect(text(page, 'Rubber boots')).toBeVisible();
  await demo.publishNews({ owner: WORKSHOP, subject: 'The hall has moved', body: '<p>Left.</p>' });
  // Nothing has hidden the page, so the event that a browser sends on return is dispatched by
  // hand. With pushes cut off above, this is what has to bring the message in.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(text(page, 'The hall has moved')).toBeVisible();
});

test('a message that started the app of a single event stands over that event, updated or not', async ({
  page,
  demo,
}) => {
  await openSingleEvent(page);
  await page.getByRole('tab', { name: 'News' }).waitFor({ timeout: 60_000 });
  const subject = 'Meet at the marsh';
  await demo.publishNews({ owner: WORKSHOP, subject, body: '<p>Bring boots.</p>' });
  // Two rounds with the one message: first with the event as installed, then after a new release
  // that the start has to cope with.
  for (const release of [undefined, WORKSHOP]) {
    if (release) await demo.release(release);
    // The step back out of a closed screen would cut off the next start.
    await historyRests(page);
    await page.goto('about:blank');
    await openSingleEvent(page, '#push=1');
    await button(page, 'Close').tap();
    await expect(page.getByRole('tab', { name: 'News' })).toBeVisible();
  }
});

test('the bell leads to what is meant for one member, and to a session', async ({ page, demo }) => {
  test.slow();
  await join(page, 'ines.moreau@orvane.example.org');
  await demo.publishNews({ owner: SOCIETY, subject: 'Your poster', body: 'Board 14', user: 4711 });
  // Whichever session comes first will do; the reminder only needs the id of one that exists.
  const [timeslotId] = Object.values(await demo.rooms());
  const title = 'Low water starts in 10 minutes';
  await demo.notify({ user: 4711, type: 'reminder', title, params: { timeslotId } });
  await page.reload();
  await button(page, /^Notifications, unread/).tap();
  await button(page, /^Your poster/).tap();
  await expect(page.getByRole('heading', { name: 'Latest News' })).toBeVisible();
  await button(page, 'Close').last().tap();
  await button(page, /^Low water/).tap();
  await expect(page.getByRole('button', { name: 'Save', exact: true }).last()).toBeVisible();
});
