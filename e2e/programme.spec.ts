/*
 * Checks where the programme opens and what it marks, as a list and as a grid, depending on the
 * time of day. Events are installed with the real clock running; then the page's clock is fixed to
 * a moment of the event, and the programme is opened after that, since its starting place depends
 * on the time. Positions are measured in the browser, because the rows must be in view and not
 * just exist.
 */
import {
  closeProgrammeHints,
  closeSavedHint,
  expect,
  historyRests,
  openApp,
  test,
  type Demo,
  type Page,
} from './app';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const tab = (page: Page, name: string | RegExp) => page.getByRole('tab', { name });

const CONGRESS = /Coast & Ocean/;
/**
 * Fits tabs such as "Tue 14" and leaves out "Programme" or "Afternoon".
 */
const DAYS = /^[A-Z][a-z]{2} \d+$/;
const chosenDay = (page: Page) => page.getByRole('tab', { name: DAYS, selected: true });

/**
 * Weekday and number are both taken in UTC; mixing in the machine's zone could pair the weekday of
 * one day with the number of another.
 */
const nameOf = (day: Date) =>
  `${day.toLocaleDateString('en-GB', { weekday: 'short', timeZone: 'UTC' })} ${day.getUTCDate()}`;

async function openEvent(page: Page, demo: Demo, event = /Tidal Wetlands/) {
  await openApp(page);
  await button(page, event).first().tap();
  await button(page, 'Install').tap();
  await tab(page, 'Programme').waitFor({ timeout: 60_000 });
  // The congress asks whose clock to show.
  if (event === CONGRESS) await button(page, 'Use event timezone').tap();
  // It leaves with a movement, which would not end in the past.
  await expect(page.getByRole('dialog')).toBeHidden();
  // In the afternoon, by the events' clock.
  await page.clock.setFixedTime(demo.at('14:05:00'));
}

async function openProgramme(page: Page) {
  await tab(page, 'Programme').tap();
  await closeProgrammeHints(page);
}

/** An open event fetches the code of its tabs by itself, after a second. */
async function expectCode(page: Page) {
  // Waits until no request has finished for two seconds, longer than the second after which
  // fetching starts. The time is that of the test's own process, so a fixed clock in the page does
  // not stop it.
  let last = Date.now();
  page.on('requestfinished', () => (last = Date.now()));
  await expect.poll(() => Date.now() - last).toBeGreaterThan(2000);
}

test('opens today at what is on, also offline, and the next day at the same hours', async ({
  demo,
  page,
}) => {
  await openEvent(page, demo);
  // What has not been fetched by now would be missing once the page is offline.
  await expectCode(page);
  await page.context().setOffline(true);
  await openProgramme(page);
  await expect(chosenDay(page)).toHaveAccessibleName(nameOf(new Date(demo.at('14:05:00'))));
  await expect(tab(page, 'Afternoon')).toHaveAttribute('aria-selected', 'true');
  const now = page.getByRole('tabpanel', { name: 'Afternoon' }).getByText('NOW');
  await expect(now.first()).toBeInViewport();

  await tab(page, DAYS).nth(1).tap();
  await expect(now).toHaveCount(0);
  await expect(tab(page, 'Afternoon')).toHaveAttribute('aria-selected', 'true');
  await expect(page.getByText('14:00', { exact: true })).toBeInViewport();
  // The last day is free.
  await tab(page, DAYS).last().tap();
  await expect(page.getByText('Nothing here yet...')).toBeVisible();
});

test('who plans months before opens at the first busy part of a day', async ({ demo, page }) => {
  await openEvent(page, demo);
  // Sixty days back, in milliseconds; it replaces the time that was set when the event opened.
  await page.clock.setFixedTime(Date.parse(demo.at('14:05:00')) - 60 * 24 * 3_600_000);
  await openProgramme(page);
  await expect(tab(page, 'Morning')).toHaveAttribute('aria-selected', 'true');
});

test('large rows above the running sessions leave these at the top', async ({ demo, page }) => {
  // Runs at every load of the page, so the large letters outlast the reloads below.
  await page.addInitScript(() =>
    addEventListener('DOMContentLoaded', () => (document.documentElement.style.fontSize = '160%')),
  );
  await openEvent(page, demo, CONGRESS);
  await openProgramme(page);
  // Makes the processor four times slower, so that rows which come late really do come late.
  const slow = await page.context().newCDPSession(page);
  await slow.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  // The event's clock is an hour ahead.
  for (const [time, start] of [
    ['10:10', '11:00'],
    ['15:40', '16:00'],
  ]) {
    await page.clock.setFixedTime(demo.at(`${time}:00`));
    // A hint that was closed goes a step back, which would cut off the reload.
    await historyRests(page);
    await page.reload();
    await button(page, CONGRESS).first().tap();
    await tab(page, 'Programme').tap();
    const sessions = page.getByRole('tabpanel').filter({ visible: true }).last();
    // Pixels from the top of the list to the first row with that start: negative if the row has
    // slid out above, null if it is not drawn. At 10:10 the event's clock shows 11:10, so the row
    // of 11:00 belongs within 30 pixels of the top.
    const distance = async () => {
      const first = await sessions.getByText(start, { exact: true }).first().boundingBox();
      return first && Math.round(first.y - (await sessions.boundingBox())!.y);
    };
    await expect.poll(distance, time).toBeLessThan(30);
    // Rows above come later, and must not move it.
    await page.waitForTimeout(1000);
    expect(await distance(), time).toBeGreaterThanOrEqual(0);
    expect(await distance(), time).toBeLessThan(30);
    // Among parallel sessions their start stays in view.
    await sessions.hover();
    await page.mouse.wheel(0, 500);
    await expect(sessions.getByText(/^\d\d:\d\d$/).last()).toBeInViewport();
  }
});

async function chooseTable(page: Page) {
  await button(page, 'Filters').tap();
  await button(page, 'Table').tap();
  await button(page, 'Show results').tap();
  await expect(page.getByTestId('now')).toBeInViewport();
}

test('a session that is saved in the list is marked in the grid', async ({ demo, page }) => {
  await openEvent(page, demo);
  await openProgramme(page);
  const title = 'Registration and lost umbrellas';
  await tab(page, 'Morning').tap();
  const session = button(page, new RegExp(title));
  // Other rows have such a button, too; going up to the parent finds the one beside this session.
  await session.locator('..').getByRole('button', { name: 'Save' }).tap();
  await closeSavedHint(page);
  await chooseTable(page);
  // The mark is tested by its background alone, so it is compared with a session that was not
  // saved.
  const colorOf = (name: string) =>
    button(page, name)
      .first()
      .evaluate((box) => getComputedStyle(box).backgroundColor);
  expect(await colorOf(title)).not.toBe(await colorOf('Tide watch'));

  // Who comes back sees only what is still saved.
  await button(page, 'Filters').tap();
  await button(page, 'Saved').last().tap();
  await button(page, 'Show results').tap();
  await button(page, title).last().tap();
  await expect(page.getByRole('heading', { name: 'Activity' })).toBeVisible();
  await page.getByRole('button', { name: 'Saved', exact: true }).last().tap();
  // The filter still asks for saved sessions, and the one that fitted has just been given up.
  await page.goBack();
  await expect(page.getByText('No results with these filters or keywords...')).toBeVisible();
});
