/*
 * Opens a gallery page in a browser and checks that its lists, thousands of rows long in the big
 * event, show the right rows and draw again no more than they must. `openProgramme` has to come
 * first: it leaves the scrolling box in `window.box`, from which `scrollTo` and `visibleRows` work
 * until the page is loaded anew. What `visibleRows` measures is then held against `titlesOf`,
 * which works out the expected order from the same generator without the page.
 */
import { expect, test, type Locator, type Page } from '@playwright/test';

import { eventLines } from '../demo/content/generateEvent.ts';

// The gallery is served by `npm run gallery`.
const url = process.env.GALLERY_URL;
test.skip(!url, 'GALLERY_URL names no gallery');

/**
 * The `..` steps from the heading to its parent, so an example is found only while its heading is
 * a direct child of the element that holds the list.
 */
const example = (page: Page, name: string): Locator =>
  page.getByRole('heading', { name, exact: true, level: 2 }).locator('..');

/** Leaves the list's scrolling box in `window.box`. */
async function openProgramme(page: Page, size: 'small' | 'big'): Promise<Locator> {
  await page.goto(`${url}/?page=lists&event=${size}`);
  const list = example(page, 'Programme');
  // The page makes up the event's thousands of records first.
  await list.getByRole('button', { name: 'Save', exact: true }).first().waitFor();
  await list.evaluate((element) => {
    const box = [...element.querySelectorAll('*')].find(
      (inner) => getComputedStyle(inner).overflowY === 'auto',
    )!;
    box.scrollIntoView();
    Object.assign(window, { box });
  });
  return list;
}

const scrollTo = (page: Page, share: number) =>
  page.evaluate((part) => {
    // A share of 0 is the top and 1 the end: with 10,600 pixels of content in a box of 600, 0.5
    // scrolls to 5,000. The height is read anew on each call, as it changes while rows are drawn.
    const { box } = window as unknown as { box: HTMLElement };
    box.scrollTop = part * (box.scrollHeight - box.clientHeight);
  }, share);

/** The sessions' titles in the order of the list. */
function titlesOf(size: 'small' | 'big'): string[] {
  // The page has to make its event from the same seed, size and release, or the titles can't
  // agree.
  const lines = [...eventLines({ seed: 1, size, release: 1 })];
  const sessions = lines.flatMap(({ objectClass, data }) =>
    objectClass === 'Timeslot' ? [data as { name: string; start: string }] : [],
  );
  const keyOf = ({ start, name }: { name: string; start: string }) => `${start}${name}`;
  // Compares by code units, not by a locale. Equal keys give 0 and keep the order in which they
  // were generated.
  return sessions
    .sort((one, other) => (keyOf(one) < keyOf(other) ? -1 : Number(keyOf(one) > keyOf(other))))
    .map(({ name }) => name);
}

/** Titles of the rows that stand in the box now, and the empty room above and below them. */
const visibleRows = (page: Page) =>
  page.evaluate(() => {
    const { box } = window as unknown as { box: HTMLElement };
    const { top, bottom } = box.getBoundingClientRect();
    // The prefix matches "Saved" as well, so rows already saved count too.
    const rows = [...box.querySelectorAll('[aria-label^="Save"]')]
      .map((button) => button.parentElement!)
      .map((row) => ({ row, place: row.getBoundingClientRect() }))
      .filter(({ place }) => place.bottom > top && place.top < bottom);
    const texts = rows.map(({ row }) =>
      [...row.querySelectorAll('[dir]')].map((t) => t.textContent),
    );
    // Without any row both values fall back to `bottom`, and the whole height of the box counts as
    // empty. With a box from 100 to 700 and rows from 90 to 650, the sum is 0 + 50.
    const [first, last] = [rows[0]?.place.top ?? bottom, rows.at(-1)?.place.bottom ?? bottom];
    return { texts, empty: Math.max(0, first - top) + Math.max(0, bottom - last) };
  });

/** Lists draw the rows beyond the screen in idle moments, and look once more after that. */
const comesToRest = (page: Page) =>
  page.evaluate(async () => {
    const idleMoment = (resolve: () => void) =>
      requestAnimationFrame(() => requestIdleCallback(() => resolve()));
    const count = () => document.querySelectorAll('*').length;
    // Ends once three idle moments in a row leave the number of elements unchanged: 900, then
    // 1200, then 1200 again.
    for (let before = 0; before !== count();) {
      before = count();
      for (let times = 0; times < 3; times++) await new Promise<void>(idleMoment);
    }
  });

test('the middle and the end of a long list hold the right rows, and few of them exist', async ({
  page,
}) => {
  const titles = titlesOf('big');
  const list = await openProgramme(page, 'big');
  /** How far the rows in sight are from where they belong, as a share of the whole list. */
  const distanceFrom = async (share: number) => {
    // Each poll scrolls again, because the same share is another place once the height has
    // changed.
    await scrollTo(page, share);
    await expect.poll(async () => (await visibleRows(page)).empty).toBeLessThan(1);
    const { texts } = await visibleRows(page);
    const fits = (start: number) =>
      texts.every((row, index) => row.includes(titles[start + index]));
    // Nights are alike on all days.
    return Math.min(
      ...titles.flatMap((_, index) =>
        fits(index) ? [Math.abs(index / titles.length - share)] : [],
      ),
    );
  };
  for (const share of [0.5, 0.25, 1]) {
    // The list learns how high its rows are as it draws them, and so how long it is.
    await expect.poll(() => distanceFrom(share)).toBeLessThan(0.05);
    expect(await list.getByRole('button', { name: 'Save', exact: true }).count()).toBeLessThan(100);
  }
});

test('a saved session changes its rows in all lists and nothing else', async ({ page }) => {
  await openProgramme(page, 'small');
  // Rows still being drawn in idle moments would otherwise be recorded as changes.
  await comesToRest(page);
  await page.evaluate(() => {
    const changed = new Set<string | null>();
    // A change outside any save button is noted as null, which the last check keeps and so fails
    // on.
    const tell = (records: MutationRecord[]) =>
      records.forEach(({ target }) =>
        changed.add(
          (target as Element).closest('[aria-label^="Save"]')?.parentElement!.innerText ?? null,
        ),
      );
    const observer = new MutationObserver(tell);
    observer.observe(document.body, { subtree: true, childList: true, attributes: true });
    Object.assign(window, { changed });
  });
  const saved = page.getByRole('button', { name: 'Saved' });
  const before = await saved.count();
  const programme = example(page, 'Programme');
  await programme.getByRole('button', { name: 'Save', exact: true }).nth(2).click();
  await expect(saved).not.toHaveCount(before);
  // One more would be the tapped row alone; the session has to change in another list too.
  expect(await saved.count()).toBeGreaterThan(before + 1);
  const changed = await page.evaluate(() => [
    ...(window as unknown as { changed: Set<string> }).changed,
  ]);
  expect(changed.filter((text) => !text?.includes('Tide watch'))).toEqual([]);
});

test('rows stay in place where the browser does not hold them', async ({ page }) => {
  await page.addInitScript(() => {
    // Has to be in place before the page's own scripts run, as they may ask only once.
    CSS.supports = () => false;
    document.addEventListener('DOMContentLoaded', () => {
      document.head.insertAdjacentHTML('beforeend', '<style>* { overflow-anchor: none }</style>');
    });
  });
  await openProgramme(page, 'big');
  await scrollTo(page, 0.5);
  await expect.poll(async () => (await visibleRows(page)).empty).toBe(0);
  const jumps = await page.evaluate(async () => {
    const { box } = window as unknown as { box: HTMLElement };
    const frame = () => new Promise((resolve) => requestAnimationFrame(() => setTimeout(resolve)));
    const found: number[] = [];
    for (let step = 0; step < 30; step++) {
      const { top } = box.getBoundingClientRect();
      const row = [...box.querySelectorAll('[aria-label^="Save"]')].find(
        (button) => button.getBoundingClientRect().top > top,
      )!;
      const before = row.getBoundingClientRect().top;
      // Scrolling up by 100 should move the row down by 100: from 240 to 340 is a jump of 0. If
      // rows above turn out 30 higher and nothing makes up for it, it lands at 370, a jump of 30.
      box.scrollTop -= 100;
      await frame();
      await frame();
      found.push(Math.abs(row.getBoundingClientRect().top - before - 100));
    }
    return found;
  });
  expect(Math.max(...jumps)).toBeLessThan(2);
});
