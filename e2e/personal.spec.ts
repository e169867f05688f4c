/*
 * Follows what a member saves, writes and rates, from a single device through a reload to two
 * devices and a change of member. Changes travel by way of the demo server: one device stores, the
 * other is told that it has come into view, asks for news and is then checked. The network is cut
 * at chosen points, so that both sides have changes the other has not heard of. Numbers in the
 * personal area serve as the short proof, and the texts of the notes as the exact one.
 */
import {
  closeProgrammeHints,
  closeSavedHint,
  expect,
  leave,
  noteField,
  openApp,
  test,
  type Page,
} from './app';
import { giveAccount, join, openDevice, openPersonalArea, signIn } from './members';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const saveButton = (page: Page) => page.getByRole('button', { name: 'Save', exact: true });

/**
 * Expects exactly one session, one favourite and one note, so it fits only after the caller has
 * saved one of each.
 */
async function openArea(page: Page) {
  await openPersonalArea(page);
  await expect(button(page, 'My Programme 1')).toBeVisible();
  await expect(button(page, 'My Favorites 1')).toBeVisible();
  await expect(button(page, 'My Notes 1')).toBeVisible();
}

test('what a member saves and writes stands in the lists, also after a reload', async ({
  page,
}) => {
  await openApp(page);
  await button(page, /Marrow Creek/).tap();
  await button(page, 'Install').tap();
  await page.getByRole('tab', { name: 'Programme' }).tap({ timeout: 60_000 });
  await closeProgrammeHints(page);
  // A locator is looked up anew at each use, so this means the rows that are in sight at the
  // moment of the tap.
  const sessions = saveButton(page).filter({ visible: true });
  await sessions.first().tap();
  await closeSavedHint(page);
  await page.getByRole('tab', { name: 'More' }).tap();
  await page.getByRole('link', { name: 'All participants' }).tap();
  await page.getByRole('searchbox').fill('Zeynep');
  await page
    .getByText(/Zeynep/)
    .first()
    .tap();
  // The list that it came from has such buttons, too.
  await expect(button(page, 'Note')).toBeVisible();
  await saveButton(page).last().tap();
  await button(page, 'Note').tap();
  await noteField(page).fill('Met at the harbour');
  await leave(page, saveButton(page).last());
  await expect(page.getByText('Met at the harbour')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('searchbox')).toBeVisible();
  await page.goBack();
  await expect(page.getByRole('link', { name: 'All participants' })).toBeVisible();
  await openArea(page);

  // After this the lists can only be filled from what was stored, not from what the running app
  // remembered.
  await page.reload();
  await button(page, /Marrow Creek/).tap();
  // The home has such a button, too.
  await expect(button(page, /Marrow Creek/)).toBeHidden();
  await openArea(page);
  // Each list is paired with something that must stand in it. The session is known by its time
  // alone, in a form such as 9:30h, because the test saved whichever came first.
  const lists = [
    ['My Programme', /^\d+:\d\dh/],
    ['My Favorites', /Zeynep/],
    ['My Notes', 'Met at the harbour'],
  ] as const;
  for (const [list, entry] of lists) {
    await button(page, list).tap();
    await expect(page.getByRole('heading', { name: list, exact: true })).toBeVisible();
    await expect(page.getByText(entry).last()).toBeVisible();
    // Only the programme has this button, hence the exception within the loop.
    if (list === 'My Programme') await leave(page, button(page, /^Add an appointment/));
    await page.goBack();
    await expect(button(page, list)).toBeVisible();
  }
});

const INES = 'ines.moreau@orvane.example.org';

/**
 * Screens lie over one another, and the one opened last comes last in the page. Taking the last
 * visible match therefore reaches the one in front.
 */
const shown = (page: Page, name: string | RegExp) =>
  button(page, name).filter({ visible: true }).last();

/** Opens a session of the afternoon. */
async function openSession(page: Page, name: string) {
  await page.getByRole('tab', { name: 'Programme' }).tap();
  // Late in the evening it opens at the second day.
  await page
    .getByRole('tab', { name: /^[A-Z][a-z]{2} \d+$/ })
    .first()
    .tap();
  await page.getByText('Afternoon', { exact: true }).tap();
  const row = page.getByText(name).filter({ visible: true }).last();
  // The list opens at what is on now.
  await page.mouse.move(200, 500);
  // Scrolls up by 800 pixels, looks for a second, and repeats until the row is in sight or 20
  // seconds have passed.
  await expect(async () => {
    await page.mouse.wheel(0, -800);
    await expect(row).toBeVisible({ timeout: 1000 });
  }).toPass({ timeout: 20_000 });
  // The scrolled list slides over the days: a tap could meet a neighbour.
  await row.dispatchEvent('click');
  await expect(page.getByRole('heading', { name })).toBeVisible();
}

const fourStars = (page: Page) => page.getByRole('radio', { name: '4 / 5' });

const goBack = (page: Page) => shown(page, 'Back').tap();

/** Numbers of saved sessions, notes and check-ins, once the device has heard of the other's changes. */
async function expectCounts(page: Page, counts: number[]) {
  // Stands for the return to the app, upon which the device asks for changes made elsewhere.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await openPersonalArea(page);
  const lists = ['My Programme', 'My Notes', 'My check ins'];
  // The counts follow the order of the lists: [2, 1, 1] means two sessions, one note and one
  // check-in.
  for (const [index, list] of lists.entries())
    await expect(shown(page, `${list} ${counts[index]}`)).toBeVisible();
  await shown(page, 'Close').tap();
  // Waits until the area has gone, so that the caller's next tap does not meet it.
  await expect(shown(page, 'My Notes')).toBeHidden();
}

async function joinProgramme(device: Page) {
  await join(device, INES);
  await device.getByRole('tab', { name: 'Programme' }).tap();
  await closeProgrammeHints(device);
}

test('what a member writes on two devices at once stays on both', async ({
  page,
  browser,
  demo,
}) => {
  test.slow();
  const other = await openDevice(browser, demo);
  const sync = async (device: Page) => {
    // The wait is set up before the event that causes the request; otherwise a quick answer could
    // slip by.
    const answer = device.waitForResponse('**/sync/all');
    await device.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
    await (await answer).finished();
    // By then the device has stored it.
    await device.evaluate(() => new Promise((resolve) => setTimeout(resolve, 300)));
  };
  for (const device of [page, other]) {
    await joinProgramme(device);
    await openSession(device, 'Fisheries and people: who decides?');
  }
  await shown(page, 'Note').tap();
  await shown(other, 'Note').tap();
  await noteField(other).fill('Nets');
  await shown(other, 'Save').tap();
  const onServer = async () => JSON.stringify((await demo.state()).personal);
  // The second device may ask only once the server has the note, or it would rightly learn
  // nothing.
  await expect.poll(onServer).toContain('Nets');
  await sync(page);
  // The editor on this device was open but empty, so the text from the other one may flow straight
  // into it.
  await expect(noteField(page)).toHaveText('Nets');

  await shown(other, 'Edit note').tap();
  await noteField(other).fill('Nets and quotas');
  // Both texts grow from the same 'Nets', but in different directions, and neither device knows of
  // the other's yet.
  await noteField(page).fill('Nets and boats');
  await shown(other, 'Save').tap();
  await expect.poll(onServer).toContain('quotas');
  // The newer text arrives while this device holds an unsaved one, which it must not overwrite.
  await sync(page);
  await shown(page, 'Save').tap();
  // Both additions have to be in the result, boats before quotas, with anything between them, line
  // breaks included.
  await expect(page.getByText(/boats[^]*quotas/)).toBeVisible();
  await expect.poll(onServer).toContain('boats');
  await sync(other);
  await expect(other.getByText(/boats[^]*quotas/)).toBeVisible();
});

test('two devices of a member end with the same, and the next member sees nothing of it', async ({
  page,
  browser,
  demo,
}) => {
  test.slow();
  const other = await openDevice(browser, demo);
  await Promise.all([page, other].map(joinProgramme));
  await openSession(page, 'Fisheries and people: who decides?');
  await shown(page, 'Check in').tap();
  await shown(page, 'Save').tap();
  await shown(page, 'Note').tap();
  await noteField(page).fill('Ask about the nets');
  await shown(page, 'Save').tap();
  await page.getByRole('tab', { name: 'Interactive' }).tap();
  await fourStars(page).tap();
  await goBack(page);
  await closeSavedHint(page);
  await expectCounts(page, [1, 1, 1]);
  await expectCounts(other, [1, 1, 1]);

  await openSession(other, 'Fisheries and people: who decides?');
  await expect(other.getByText('Ask about the nets')).toBeVisible();
  await other.getByRole('tab', { name: 'Interactive' }).tap();
  await expect(fourStars(other)).toBeChecked();
  // While offline, this device gives up the first session and saves another; meanwhile the other
  // device saves a third.
  await other.context().setOffline(true);
  await shown(other, 'Saved').tap();
  await goBack(other);
  await closeSavedHint(other);
  await openSession(other, 'Tea and cake');
  await shown(other, 'Save').tap();
  await goBack(other);
  await openSession(page, 'Sea level and tides: first results');
  await shown(page, 'Save').tap();
  await goBack(page);
  await other.context().setOffline(false);
  // One saved session, less the one given up, plus one from each device, makes two. A lost removal
  // would show three, a lost addition one.
  await expectCounts(other, [2, 1, 1]);
  await expectCounts(page, [2, 1, 1]);

  await openPersonalArea(page);
  await page.getByText('Sign out').tap();
  await expect(page.getByText('Sign in', { exact: true }).last()).toBeVisible();
  // Signing out has to empty the lists on the device, before anybody else signs in.
  await expect(shown(page, 'My Programme 0')).toBeVisible();
  await shown(page, 'Close').tap();
  // At the entrance there may be no network.
  const badge = page.waitForResponse(/badge-tomas/, { timeout: 0 });
  await signIn(page, 'tomas.keane@orvane.example.org');
  await expectCounts(page, [0, 0, 0]);
  // The change of member on one device must leave the other device, still signed in as before,
  // untouched.
  await expectCounts(other, [2, 1, 1]);

  await openPersonalArea(page);
  // The picture has to arrive before the badge is opened for the first time, so it must have been
  // fetched ahead.
  await badge;
  await shown(page, 'Digital Badge').tap();
  await expect(page.getByRole('img', { name: 'Digital Badge' })).toBeVisible();
});

test('what was made offline goes out, though the sign-in has run out meanwhile', async ({
  page,
  browser,
  demo,
}) => {
  test.slow();
  await join(page, INES);
  await page.getByRole('tab', { name: 'Programme' }).tap();
  await closeProgrammeHints(page);
  await openSession(page, 'Tea and cake');
  await shown(page, 'Note').tap();
  // By now the device has the editor's files.
  await noteField(page).fill('Bring');
  await page.context().setOffline(true);
  await noteField(page).fill('Bring a cup');
  await shown(page, 'Save').tap();
  await expect(page.getByText('Bring a cup')).toBeVisible();
  // The save button above closed the note; this one saves the session that the note belongs to.
  await shown(page, 'Save').tap();
  // Empties the server's tokens while the device is offline, so it learns only on its return that
  // its sign-in no longer holds.
  await demo.has({ tokens: {} });

  await page.context().setOffline(false);
  await shown(page, 'OK').tap();
  await giveAccount(page, INES);
  // Signing in again as the same member must not clear away what was still waiting to be sent.
  await expect(page.getByText('Bring a cup')).toBeVisible();
  await expect
    .poll(async () => JSON.stringify((await demo.state()).personal))
    .toMatch(/favorites.*Tea and cake.*Bring a cup/);
  // A fresh device knows only what the server has, so its counts show that both changes have gone
  // out: one session, one note, no check-in.
  const other = await openDevice(browser, demo);
  await join(other, INES);
  await expectCounts(other, [1, 1, 0]);
});
