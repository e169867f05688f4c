/*
 * Saves a session and then moves the page's clock to the minute of its reminder, ten minutes
 * before the start. The clock is under the tests' control from before the app loads, so hours pass
 * at once and the app's own timers follow. The tests differ in what the member does meanwhile:
 * wait, let the phone sleep, write a note or restart the app. The last one exports the session to
 * a calendar file.
 */
import { readFile } from 'node:fs/promises';

import {
  closeProgrammeHints,
  closeSavedHint,
  expect,
  noteField,
  openApp,
  test,
  type Demo,
  type Page,
} from './app';

const SESSION = 'Posters and drinks';
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const reminder = (page: Page) => page.getByRole('alert').getByRole('button', { name: SESSION });

const details = (page: Page) => page.getByRole('heading', { name: SESSION });

/** It begins at 17:30 on the event's clocks, an hour ahead of UTC. */
async function saveSession(page: Page, demo: Demo) {
  // Must come before the app opens, or its timers would run by the real clock.
  await page.clock.install({ time: demo.at('04:00:00') });
  await openApp(page);
  await button(page, /Marrow Creek/).tap();
  await button(page, 'Install').tap();
  await page.getByRole('tab', { name: 'Programme' }).tap();
  await closeProgrammeHints(page);
  await page.getByText('Afternoon', { exact: true }).tap();
  await page.getByText(SESSION).first().tap();
  await expect(details(page)).toBeVisible();
  // The list below has buttons to save, too.
  await button(page, 'Note').waitFor();
  await page.getByRole('button', { name: 'Save', exact: true }).last().tap();
  await expect(button(page, 'Saved').last()).toBeVisible();
}

async function wait(page: Page, until: string) {
  // Works out the jump from the page's own clock, so the given time must lie ahead of it.
  const now = await page.evaluate(() => Date.now());
  await page.clock.fastForward(Date.parse(until) - now);
}

test('a saved session calls ten minutes before it begins, and its call leads there', async ({
  demo,
  page,
}) => {
  await saveSession(page, demo);
  await button(page, 'Back').last().tap();
  await closeSavedHint(page);
  // The start at 17:30 is 16:30 in UTC, so the call is due at 16:20; half a minute earlier nothing
  // may show.
  await wait(page, demo.at('16:19:30'));
  await expect(reminder(page)).toBeHidden();
  await wait(page, demo.at('16:20:01'));
  await reminder(page).tap();
  await expect(details(page)).toBeVisible();
  await expect(reminder(page)).toBeHidden();
});

test('a phone that slept shows at once what is on, and calls in time', async ({ demo, page }) => {
  await saveSession(page, demo);
  await button(page, 'Back').last().tap();
  await closeSavedHint(page);
  // Its timers stood still meanwhile.
  await page.clock.setSystemTime(demo.at('16:19:00'));
  // The app learns from this event that it is looked at again, and must compare the time anew.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(page.getByText('NOW').first()).toBeInViewport({ timeout: 5000 });
  // One minute from 16:19:00 leads exactly to the moment of the call.
  await page.clock.runFor(60_000);
  await expect(reminder(page)).toBeVisible();
});

test('who follows a call while writing finds what was written', async ({ demo, page }) => {
  await saveSession(page, demo);
  await button(page, 'Note').last().tap();
  await noteField(page).fill('Ask for the slides');
  await wait(page, demo.at('16:20:01'));
  await reminder(page).tap();
  // Nobody saved the note: following the call must close the field and keep its text.
  await expect(noteField(page)).toBeHidden();
  await expect(page.getByText('Ask for the slides')).toBeVisible();
});

test('after a restart a reminder leads through its event to the session', async ({
  demo,
  page,
}) => {
  await saveSession(page, demo);
  // Who is quicker gets the reminder back when the event opens.
  const kept = () => page.evaluate(() => localStorage.getItem('SCHEDULED_REMINDERS'));
  // The reload ends whatever is not stored yet, so the reminder must be written before it.
  await expect.poll(kept).toContain(SESSION);
  // Waiting starts before the reload, or a quick answer would be missed.
  const tiles = page.waitForResponse('**/api/events/latest/grid');
  await page.reload();
  // Hours pass at once below: a request on its way would end as one without an answer.
  await (await tiles).finished();
  await expect(page.getByRole('progressbar', { name: 'Loading' })).toBeHidden();
  await wait(page, demo.at('16:20:01'));
  await reminder(page).tap();
  await button(page, 'Open event').tap();
  await expect(details(page)).toBeVisible();
});

test('a session goes into the calendar as a file', async ({ demo, page }) => {
  await saveSession(page, demo);
  await button(page, 'Share').last().tap();
  // Listening starts before the tap, as the download may begin at once.
  const downloading = page.waitForEvent('download');
  await button(page, 'Add to calendar').tap();
  const download = await downloading;
  expect(download.suggestedFilename()).toBe(`${SESSION}.ics`);
  const text = await readFile(await download.path(), 'utf8');
  // Calendar files write times without hyphens and colons: 16:30:00 becomes 163000, the start in
  // UTC.
  expect(text).toContain(`DTSTART:${demo.at('16:30:00').replace(/[-:]/g, '')}`);
});
