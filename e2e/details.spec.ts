/*
 * Drives the app's detail screens in a phone-sized window against the demo server: sessions,
 * topics, people, posters and notes. `openList` installs the workshop and opens a list under More,
 * and `openSession` goes on from there to one session. The tests then stack screens, go back, cut
 * the network or reload, and check that what was open, read or typed is still right.
 */
import { expect, noteField, openApp, session, test, type Demo, type Page } from './app';
import { openPersonalArea } from './members';

const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });
/** Screens below the present one are still there. */
const text = (page: Page, name: string) =>
  page.getByText(name, { exact: true }).filter({ visible: true }).last();

test.use({ viewport: { width: 390, height: 844 } });

/**
 * Needs an app in which the workshop is not installed yet, since it waits for the Install button.
 */
async function openList(page: Page, demo: Demo, name: string) {
  // Before the first session: one that is on now has more than its title in its row.
  await page.clock.install({ time: demo.at('05:00:00') });
  await openApp(page);
  await page
    .getByRole('button', { name: /Tidal Wetlands/ })
    .first()
    .tap();
  await button(page, 'Install').tap();
  await tab(page, 'More').tap();
  await text(page, name).tap();
}

async function openSession(page: Page, demo: Demo, name: string) {
  await openList(page, demo, 'Sessions by day');
  await page.getByRole('searchbox').fill(name);
  await session(page, name).tap();
  await expect(heading(page, name).last()).toBeVisible();
}

test('a session knows its room while it is open, and after another one was open above it', async ({
  demo,
  page,
}) => {
  // The id under which the demo server knows the room of this session; both status changes below
  // go to it.
  const { stage } = await demo.rooms();
  await openSession(page, demo, 'Salt marshes');
  await expect(button(page, 'Enter virtual room')).toBeVisible();
  // The connection may still be opening.
  await expect(async () => {
    // Sent again with each try: a change that is told before the live channel is open would not
    // reach the page, and waiting longer for the button would not help.
    await demo.changeSession(stage, { status: 'closed' });
    await expect(button(page, 'Virtual room is closed')).toBeVisible({ timeout: 1000 });
  }).toPass();
  // Tapping a closed room leads nowhere: the same button is still there afterwards.
  await button(page, 'Virtual room is closed').tap();
  await expect(button(page, 'Virtual room is closed')).toBeVisible();

  // Opens the topic of the same name above the session, and from its schedule another session
  // above that.
  await session(page, 'Salt marshes').tap();
  await expect(heading(page, 'Topic').last()).toBeVisible();
  // The screen below has a tab of that name, too.
  await expect(heading(page, 'Session')).toBeHidden();
  await tab(page, 'Schedule').last().tap();
  await session(page, 'The shore is a verb').tap();
  await expect(heading(page, 'The shore is a verb')).toBeVisible();
  // The first session now lies two screens down and must take in this change while it is covered.
  // No further change is sent after the two steps back, so the button can only be right if it did.
  await demo.changeSession(stage, { status: 'broadcasting' });
  await page.goBack();
  await page.goBack();
  await expect(heading(page, 'Session')).toBeVisible();
  await expect(button(page, 'Enter virtual room')).toBeVisible();
});

/** Heights of the box with the tabs and of what stands in its chosen page. */
const heights = (page: Page) =>
  page
    .getByRole('tabpanel')
    .filter({ visible: true })
    .last()
    .evaluate((panel) => {
      // Relies on the rendered nesting: the panel lies two levels below the box that is measured,
      // and the content two levels below the panel. Another wrapper in between would make the test
      // measure the wrong element.
      const box = panel.parentElement!.parentElement!;
      return {
        box: box.offsetHeight,
        content: (panel.firstElementChild!.firstElementChild as HTMLElement).offsetHeight,
      };
    });

test('tabs are as high as what they hold, and back leads to the same place', async ({
  demo,
  page,
}) => {
  await openList(page, demo, 'Topics');
  await session(page, 'Salt marshes').tap();
  await expect(heading(page, 'Topic').last()).toBeVisible();
  // Measured until it fits, as the height may still be changing after a tab was chosen.
  const fits = () =>
    expect(async () => {
      const { box, content } = await heights(page);
      // The content and 80 px more, but at least 384 px: content of 200 px would make 280, so the
      // box stays at 384, while content of 500 px makes it 580.
      expect(box).toBe(Math.max(384, content + 80));
    }).toPass({ timeout: 5000 });
  await fits();
  await tab(page, 'Schedule').last().tap();
  await fits();

  const row = text(page, 'Hands-on with Brannick Instruments');
  await row.scrollIntoViewIfNeeded();
  // Taken after scrolling, so that the same position later proves that the scroll offset was kept,
  // too.
  const place = await row.boundingBox();
  await row.tap();
  await expect(heading(page, 'Workshop')).toBeVisible();
  // The same topic again is the screen below.
  await page.getByRole('button', { name: 'Salt marshes', exact: true, pressed: true }).tap();
  await expect(heading(page, 'Workshop')).toBeHidden();
  await expect(tab(page, 'Schedule').last()).toHaveAttribute('aria-selected', 'true');
  expect(await text(page, 'Hands-on with Brannick Instruments').boundingBox()).toEqual(place);
  // A single step back reaches the list. Had the tap on the topic opened it once more instead of
  // returning to it, another topic screen would be here.
  await page.goBack();
  await expect(heading(page, 'Topics')).toBeVisible();
});

test('without a network everything on the device is there', async ({ context, demo, page }) => {
  // Installs the event and opens one session while there is a network. The sessions and people
  // looked at below are others, so they have to come from what the installation stored.
  await openSession(page, demo, 'Beach and dune dynamics: what the models miss');
  await page.goBack();
  await context.setOffline(true);
  await page.getByRole('searchbox').fill('Salt marshes');
  await session(page, 'Salt marshes').tap();
  await expect(text(page, '3 talks and time for questions.')).toBeVisible();
  await expect(text(page, 'Xiulan Situ')).toBeVisible();
  await tab(page, 'Schedule').tap();
  await text(page, 'What low-cost loggers tell us about seagrass meadows').tap();
  await expect(button(page, 'View poster')).toBeVisible();
  // Opening a talk with a poster must not raise an alert just because the network is gone.
  await expect(page.getByRole('alertdialog')).toBeHidden();
  await text(page, 'Yuki Shiraishi').tap();
  await expect(
    text(page, 'This year’s project follows one grain of sand for twelve months.'),
  ).toBeVisible();
});

test('a poster that was read opens without a network', async ({ context, demo, page }) => {
  await openSession(page, demo, 'Salt marshes');
  await tab(page, 'Schedule').tap();
  await text(page, 'What low-cost loggers tell us about seagrass meadows').tap();
  // Its name depends on the number of pages, which is known later.
  const view = page.getByRole('button', { name: /^View (poster|slides)$/ });
  const document = page.locator('canvas').filter({ visible: true });
  await view.tap();
  await expect(document.first()).toBeVisible();
  // It is kept once the whole of it is there.
  await expect
    .poll(() => page.evaluate(async () => (await caches.keys()).join()))
    .toContain('documents');
  await page.goBack();
  // The first canvas has to be gone before the second tap, or the last check could find it and
  // pass without the poster having been opened again.
  await expect(document).toHaveCount(0);
  await context.setOffline(true);
  await view.tap();
  await expect(document.first()).toBeVisible();
});

test('a note that was changed in the personal area is the one to edit on', async ({
  demo,
  page,
}) => {
  // Returns only when the editor has gone and the page below shows the new text, so that the next
  // tap does not land in a closing editor.
  const write = async (note: string) => {
    // Nobody has to tap the empty page first.
    await expect(noteField(page)).toBeFocused();
    await noteField(page).fill(note);
    await button(page, 'Save').last().tap();
    // The page below has the note before the editor has left.
    await expect(noteField(page)).toHaveCount(0);
    await expect(text(page, note)).toBeVisible();
  };
  await openSession(page, demo, 'Salt marshes');
  await button(page, 'Note').tap();
  await write('Ask about mud');
  // Leaves the session open under More with its first note, while the note is changed elsewhere.
  await tab(page, 'News').tap();
  await openPersonalArea(page);
  await page.getByRole('button', { name: /^My Notes/ }).tap();
  await button(page, 'Edit note').last().tap();
  await write('Ask about sand');
  await page.goBack();
  await button(page, 'Close').last().tap();
  // The session was not opened anew, so it has to show the change that was made in the personal
  // area.
  await tab(page, 'More').tap();
  await expect(text(page, 'Ask about sand')).toBeVisible();
});

test('a half-written note outlives the end of the app, and a move to another tab', async ({
  context,
  demo,
  page,
}) => {
  // The parameter hides the helper `tab` in here, which is why the tabs are looked up by role. The
  // event is chosen again because a page that has just loaded starts outside it.
  const openNotes = async (tab: Page) => {
    await tab.getByRole('button', { name: /Marrow Creek/ }).tap();
    await expect(tab.getByRole('tab', { name: 'News' })).toBeVisible();
    await openPersonalArea(tab);
    // The name has to begin with `My Notes 1` although the one note was typed and never saved.
    await tab.getByRole('button', { name: /^My Notes 1/ }).tap();
  };
  await openSession(page, demo, 'Salt marshes');
  await button(page, 'Note').tap();
  await noteField(page).fill('Ask about mud');
  // Typing reaches the storage with a delay or at once; the reload must wait for it, or there
  // would be nothing to restore.
  await expect.poll(() => page.evaluate(() => localStorage.getItem('typedNote'))).toContain('mud');
  await page.reload();
  await openNotes(page);
  await button(page, 'Edit note').tap();
  // Again without Save: the second page has to find this text by itself.
  await noteField(page).fill('Ask about sand');

  // A page of the same context shares its storage with the first one, as two tabs of a browser do.
  const other = await context.newPage();
  await openApp(other);
  await button(other, 'Use it here').tap();
  await openNotes(other);
  await expect(text(other, 'Ask about sand')).toBeVisible();
  await button(other, 'Edit note').tap();
  await noteField(other).fill('Forget it');
  // Waits for a stored draft, so that Close has one to discard. After the reload the note must
  // still read `Ask about sand`; if the draft had survived, `Forget it` would be back.
  await expect.poll(() => other.evaluate(() => localStorage.getItem('typedNote'))).toBeTruthy();
  await button(other, 'Close').last().tap();
  await expect(noteField(other)).toBeHidden();
  // It would take the app back from a page that loads slowly.
  await page.close();
  await other.reload();
  await openNotes(other);
  await expect(text(other, 'Ask about sand')).toBeVisible();
});
