/*
 * Visits the pages of a component gallery and checks that they can be used by keyboard, by touch
 * and with assistive technology. openPage goes to a page by its address and waits for its heading.
 * The broad tests take their pages from pageNames, so that a page linked in the gallery is covered
 * without being listed here. The others each open one named page and play through the behaviour of
 * its components.
 */
import { expect, test, type Page } from '@playwright/test';

import { drag } from './drag';
import { lastingViolations, seriousViolations } from './seriousViolations';

// The gallery is served by `npm run gallery`.
const url = process.env.GALLERY_URL;
// Called outside a test, this skips all tests of the file. Without it they would try to open an
// address that begins with "undefined".
test.skip(!url, 'GALLERY_URL names no gallery');

/**
 * Content that is wider than its frame makes scrollWidth exceed clientWidth, even if nobody has
 * scrolled.
 */
const runsOffTheScreen = (page: Page) =>
  page.getByRole('main').evaluate((main) => main.scrollWidth > main.clientWidth);

async function openPage(page: Page, name: string, colors = 1) {
  await page.goto(`${url}/?page=${name}&colors=${colors}`);
  await expect(page.getByRole('heading', { level: 1, name, exact: true })).toBeVisible();
}

/**
 * The text of each link doubles as the `page` in the address. Names that are linked twice are
 * visited once, and an empty gallery fails here, since the loops over its pages would otherwise
 * pass without checking anything.
 */
async function pageNames(page: Page): Promise<string[]> {
  await page.goto(`${url}/`);
  const names = await page.getByRole('link').allTextContents();
  expect(names.length).toBeGreaterThan(0);
  return [...new Set(names)];
}

for (const colors of [1, 2]) {
  test(`every component can be used by everyone, in the colours of customer ${colors}`, async ({
    page,
  }) => {
    test.setTimeout(300_000);
    // Collected over all pages and compared at the end, so that one run names each page with its
    // violations instead of stopping at the first.
    const found: Record<string, string[]> = {};
    for (const name of await pageNames(page)) {
      await openPage(page, name, colors);
      await page.waitForTimeout(500);
      const violations = await lastingViolations(page);
      if (await runsOffTheScreen(page)) violations.push('wider than the screen');
      if (violations.length) found[name] = violations;
    }
    expect(found).toEqual({});
  });
}

test('the keyboard reaches every control and shows where it is', async ({ page }) => {
  test.setTimeout(300_000);
  for (const name of await pageNames(page)) {
    await openPage(page, name);
    const hasEditors = name === 'richText';
    const editor = page.frameLocator('iframe').last().locator('[contenteditable=true]').last();
    if (hasEditors) await expect(editor).toBeVisible();
    // The focus takes a moment into a frame and out again. Quicker keys than a hand's get lost there.
    const delay = hasEditors ? 50 : 0;
    // Only what Tab can stop at is counted: elements with a negative tabIndex are left out.
    const controls = await page
      .locator('[role=button]:visible, button:visible, [role=link]:visible, input:visible')
      .locator('visible=true')
      .evaluateAll((all) => all.filter((one) => (one as HTMLElement).tabIndex >= 0).length);
    const reached = new Set<string>();
    // Ten presses more than there are counted controls leave room for stops that the count doesn't
    // know, such as frames.
    for (let step = 0; step < controls + 10; step += 1) {
      await page.keyboard.press('Tab', { delay });
      reached.add(await page.evaluate(describeFocus));
    }
    expect(
      [...reached].filter((place) => place.endsWith('unmarked')),
      name,
    ).toEqual([]);
    // Asks for as many different places as there are controls, but for no more than three: one
    // control needs more than 0, two need more than 1, and five, like three, more than 2.
    if (controls) expect(reached.size, name).toBeGreaterThan(Math.min(controls, 3) - 1);
  }
});

/**
 * Playwright sends this function to the page as text, so it must not use anything from the module
 * around it. The position is part of the result because two buttons with the same words would
 * otherwise count as one place.
 */
function describeFocus(): string {
  const focused = document.activeElement;
  if (!focused || focused === document.body) return 'page';
  const { outlineStyle, boxShadow } = getComputedStyle(focused);
  const { x, y } = focused.getBoundingClientRect();
  // An outline or a shadow counts as a mark. While the focus is inside a frame, this document sees
  // only the frame itself, whose style tells nothing about the mark within, so a frame passes.
  const marked = outlineStyle !== 'none' || boxShadow !== 'none' || focused.tagName === 'IFRAME';
  return `${focused.textContent} ${x} ${y} ${marked ? 'marked' : 'unmarked'}`;
}

test('the space bar ticks boxes and chooses, and leaves the page where it is', async ({ page }) => {
  await openPage(page, 'controls');
  for (const choice of [
    page.getByRole('radio', { name: 'Within three hours' }),
    page.getByRole('checkbox', { name: 'Not now' }),
  ]) {
    await choice.focus();
    await page.keyboard.press('Space');
    await expect(choice).toBeChecked();
  }
  // A browser scrolls on the space bar if nothing takes the key, so a page still at the top shows
  // that the controls have taken it.
  expect(await page.getByRole('main').evaluate((main) => main.scrollTop)).toBe(0);
});

test('the keyboard gets to the picture of a carousel that shows, and to no other', async ({
  page,
}) => {
  await openPage(page, 'images');
  const place = page.getByRole('heading', { name: 'Carousel', exact: true }).locator('..');
  const picture = (name: string) => place.getByRole('button', { name });
  await expect(place.getByText('Posters')).toBeAttached();
  await page.keyboard.press('Tab');
  await expect(picture('Annual meeting')).toBeFocused();
  // The second picture is in the document, as was checked above, but must not be found by its role
  // while it is out of sight.
  await expect(picture('Posters')).toHaveCount(0);
  await page.keyboard.press('Tab');
  await expect(picture('Previous picture')).toBeFocused();
  // This Tab goes on from "Previous picture" to the next control, and Enter there brings up
  // "Posters". Two steps back then pass "Previous picture" again and must end on the new picture.
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(picture('Posters')).toBeInViewport({ ratio: 1 });
  await page.keyboard.press('Shift+Tab');
  await page.keyboard.press('Shift+Tab');
  await expect(picture('Posters')).toBeFocused();
});

test('a question keeps the focus, answers to Escape and gives the focus back', async ({ page }) => {
  await openPage(page, 'dialogs');
  const opener = page.getByRole('button', { name: 'Remove event' });
  await opener.focus();
  await page.keyboard.press('Enter');
  const dialog = page.getByRole('dialog', { name: 'Remove this event?' });
  await expect(dialog.getByRole('button', { name: 'Keep' })).toBeFocused();
  // More steps than it takes to leave a short dialog: the focus must still be on something inside.
  for (let step = 0; step < 6; step += 1) await page.keyboard.press('Tab');
  await expect(dialog.locator(':focus')).toHaveCount(1);
  // It fades in: until then its colours are fainter.
  await expect.poll(() => seriousViolations(page)).toEqual([]);
  await page.keyboard.press('Escape');
  await expect(dialog).toHaveCount(0);
  await expect(opener).toBeFocused();
});

test('a header follows its options and its route parameters', async ({ page }) => {
  await openPage(page, 'header');
  const button = (name: string) => page.getByRole('button', { name, exact: true });

  await expect(page.getByText('Programme of the annual meeting')).toBeVisible();
  await button('Refresh').click();
  await expect(page.getByRole('progressbar', { name: 'Loading' })).toBeVisible();

  await button('search').click();
  const field = page.getByPlaceholder('Search sessions');
  await expect(field).toBeFocused();
  await field.fill('sepsis');
  await expect(page.getByText('Searching for “sepsis”')).toBeVisible();
  await expect(page.getByText('Programme of the annual meeting')).toHaveCount(0);
  await button('Back').click();
  await expect(page.getByText('No search')).toBeVisible();

  await button('Sepsis').click();
  await button('Fluids').click();
  await expect(page.getByText('About Fluids')).toBeVisible();
  // Fluids was opened on top of Sepsis, and the screen beneath may still be in the document with
  // its own "Back", so only the visible one is clicked. The screen that returns must have kept its
  // own parameter.
  await button('Back').locator('visible=true').click();
  await expect(page.getByText('About Sepsis')).toBeVisible();
});

test('a modal stack has one way out, however often its screen is drawn', async ({ page }) => {
  await openPage(page, 'header');
  await page.getByRole('button', { name: 'Modal stack' }).click();
  // Each click has the screen drawn again, and the next one finds its button only if the number
  // has gone up. After ten rounds there must still be a single "Close".
  for (let draws = 1; draws <= 10; draws += 1) {
    await page.getByRole('button', { name: `Drawn ${draws} times` }).click();
  }
  const close = page.getByRole('button', { name: 'Close' }).locator('visible=true');
  await expect(close).toHaveCount(1);
  await close.click();
  await expect(page.getByRole('button', { name: 'Modal stack' })).toBeVisible();
});

test('the chosen one of many days is in view', async ({ page }) => {
  // The height leaves room for the examples below one another, so that it is the sideways position
  // of the day that decides.
  await page.setViewportSize({ width: 390, height: 1600 });
  await openPage(page, 'tabs');
  await expect(page.getByRole('tab', { name: 'Thu 18' })).toBeInViewport();
});

test('pages are swiped, or chosen by their tabs, and only the one in front can be reached', async ({
  page,
}) => {
  await openPage(page, 'tabs');
  const tab = (name: string) => page.getByRole('tab', { name });
  // The page shows several sets of tabs; this test works on the second, and the panel has to be
  // taken from the same one.
  const chosen = page.getByRole('tablist').nth(1).getByRole('tab', { selected: true });
  const panel = page.getByRole('tabpanel').nth(1);
  // Tab, panel and position have to agree: a page that is chosen but has stopped halfway through
  // its slide fails the last check.
  const expectFront = async (name: string) => {
    await expect(chosen).toHaveText(name);
    await expect(panel).toHaveText(`The page "${name}"`);
    await expect(panel.getByText(name)).toBeInViewport({ ratio: 1 });
  };
  await expectFront('Schedule');
  const { x, y } = (await panel.boundingBox())!;
  // A swipe of 220 points to the left, which leads to the following page.
  await drag(page, { x: x + 250, y: y + 40 }, { x: x + 30, y: y + 40 });
  await expectFront('Interactive');
  await tab('Information').tap();
  await expectFront('Information');
  await page.keyboard.press('End');
  await expectFront('Contact');
  await expect(tab('Contact')).toBeFocused();
  // A new width moves the place where each page begins, so the chosen one must be brought back
  // into view.
  await page.setViewportSize({ width: 700, height: 844 });
  await expectFront('Contact');
});

test('the arrow keys lead through tabs of every kind', async ({ page }) => {
  await openPage(page, 'tabs');
  const { keyboard } = page;
  for (const example of ['Many pages', 'Many floors', 'Days']) {
    const place = page.getByRole('heading', { name: example, exact: true }).locator('..');
    const tabs = place.getByRole('tab');
    const expectChosen = async (index: number) => {
      await expect(tabs.nth(index)).toBeFocused();
      await expect(place.getByRole('tab', { selected: true })).toHaveText(
        (await tabs.nth(index).textContent())!,
      );
    };
    // The click puts the focus on the second tab, index 1. From there the arrow leads to 2, End to
    // the last, and one more arrow around to 0, with the choice following the focus each time.
    await tabs.nth(1).click();
    await keyboard.press('ArrowRight');
    await expectChosen(2);
    await keyboard.press('End');
    await expectChosen((await tabs.count()) - 1);
    await keyboard.press('ArrowRight');
    await expectChosen(0);
    // A single Tab must leave the whole row of tabs instead of going on to the next tab in it.
    await keyboard.press('Tab');
    await expect(place.locator('[role=tab]:focus')).toHaveCount(0);
  }
});

test('a recorded video that cannot be had says so, and starts once it can', async ({ page }) => {
  await page.route('**/*.mp4', (route) => route.abort());
  await openPage(page, 'viewers');
  const box = page.locator('video').locator('..');
  const play = box.getByRole('button', { name: 'Play' });
  await play.click();
  await page.getByRole('button', { name: 'OK' }).click();
  // While it leaves, it takes the next click.
  await expect(page.getByRole('dialog')).toHaveCount(0);
  // Takes the handler away again; the pattern has to be the same as the one it was registered
  // with.
  await page.unroute('**/*.mp4');
  await play.click();
  await expect(play).toBeHidden();
  // A hidden button alone would not prove that the video plays, but time that moves on does.
  await expect
    .poll(() => page.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime))
    .toBeGreaterThan(0);
});
