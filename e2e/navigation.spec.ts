/*
 * Checks that the app's screens, tabs, menus and questions keep in step with the browser's
 * history, and that moving screens take taps at the right time. Most tests walk forward with taps
 * and back with `goBack`, and tell by a heading, a selected tab or a tile where they have arrived.
 * Where moments count, a script is started inside the page with `page.evaluate` and not awaited
 * until the tap has been made: it has to be watching before the thing happens. Such scripts
 * measure with the page's own `performance.now()`, so the time between test and browser doesn't
 * count.
 */
import {
  expect,
  historyRests,
  openApp,
  openSingleEvent,
  passPictures,
  test,
  type Page,
} from './app';
import { openPersonalArea } from './members';

const tab = (page: Page, name: string) => page.getByRole('tab', { name });
const heading = (page: Page, name: string) => page.getByRole('heading', { name, level: 1 });
const tile = (page: Page) => page.getByRole('button', { name: /Marrow Creek/ });
/**
 * This event is never installed here, so its tile serves as the sign that the home screen is in
 * view.
 */
const home = (page: Page) => page.getByRole('button', { name: /Harbour Master Class/ });

/** Milliseconds between two taps that mean one. */
const DOUBLE_TAP = 400;

async function openWorkshop(page: Page) {
  await openApp(page);
  await tile(page).tap();
  await page.getByRole('button', { name: 'Install' }).tap();
  await expect(tab(page, 'News')).toHaveAttribute('aria-selected', 'true');
  // It leaves with a movement, and has a search of its own.
  await expect(home(page)).toBeHidden();
}

test('the back button goes the way back inside the app, and a reload starts at home', async ({
  page,
}) => {
  await openWorkshop(page);
  // Tabs leave the address as it is, which is compared further down; a reload therefore can't tell
  // which tab was open.
  const address = page.url();
  await tab(page, 'People').tap();
  await page.goBack();
  await expect(tab(page, 'News')).toHaveAttribute('aria-selected', 'true');
  await page.goBack();
  await expect(home(page)).toBeVisible();

  const uninstall = page.getByRole('button', { name: 'Uninstall' });
  await page.getByRole('button', { name: 'Options for Tidal Wetlands Workshop' }).tap();
  await expect(uninstall).toBeVisible();
  // The menu takes a step of its own in the history: going back closes it and leaves the home
  // screen where it is.
  await page.goBack();
  await expect(uninstall).toBeHidden();
  await expect(home(page)).toBeVisible();

  await tile(page).tap();
  await tab(page, 'People').tap();
  await expect(heading(page, 'People')).toBeVisible();
  expect(page.url()).toBe(address);
  await page.reload();
  await expect(home(page)).toBeVisible();
  // What the browser remembers from before takes no press.
  await tile(page).tap();
  await expect(tab(page, 'News')).toHaveAttribute('aria-selected', 'true');
  // A single step has to be enough, although the browser still holds entries from before the
  // reload.
  await page.goBack();
  await expect(home(page)).toBeVisible();
});

test('a step in the history that a slow browser takes late closes nothing that was opened meanwhile', async ({
  page,
}) => {
  await page.addInitScript(() => {
    // Older browsers don't tell when they have arrived.
    Object.defineProperty(window, 'navigation', { value: undefined });
    // Bound, because the browser's own function fails when it is called without its `history`.
    const go = history.go.bind(history);
    // Puts off each step by 1100 milliseconds, long enough for the test to open the next screen
    // before the step is taken. The mark in the storage stands from the call until `popstate`
    // tells of the arrival.
    history.go = (steps) => {
      sessionStorage.setItem('isMoving', 'true');
      setTimeout(() => go(steps), 1100);
    };
    addEventListener('popstate', () => sessionStorage.removeItem('isMoving'));
  });
  await openWorkshop(page);
  // Nobody is signed in, so this text shows whether the personal area is open.
  const signIn = page.getByText('Sign in', { exact: true }).last();
  await openPersonalArea(page);
  await page.getByRole('button', { name: 'Close' }).last().tap();
  await expect(signIn).toBeHidden();
  await openPersonalArea(page);
  await expect(signIn).toBeVisible();
  // The check above may pass before the late step has landed. Only after this wait does the next
  // one show that the step closed nothing.
  await page.waitForFunction(() => !sessionStorage.getItem('isMoving'));
  await historyRests(page);
  await expect(signIn).toBeVisible();
  // One step back still has to close the personal area, so the late step has not used up its
  // entry.
  await page.goBack();
  await expect(signIn).toBeHidden();
  await expect(tab(page, 'News')).toHaveAttribute('aria-selected', 'true');
});

test('back leaves the app of a single event from its first screen', async ({ page }) => {
  // Gives the history an entry before the app, to which the last step back can lead.
  await page.goto('about:blank');
  await openSingleEvent(page);
  // Asks the browser itself for its place in the history, which the page can't see. Such a session
  // exists only in Chromium.
  const browser = await page.context().newCDPSession(page);
  const place = async () => (await browser.send('Page.getNavigationHistory')).currentIndex;
  const start = await place();
  await tab(page, 'People').tap({ timeout: 30_000 });
  await page.goBack();
  await expect(tab(page, 'News')).toHaveAttribute('aria-selected', 'true');
  // The browser hears of a step after the page: until then its next one would end here again.
  await expect.poll(place).toBe(start);
  await page.goBack();
  await expect(page).toHaveURL('about:blank');
});

test('an event begins with its pictures, then come the questions', async ({ page }) => {
  await openApp(page);
  await page.getByRole('button', { name: /Open Sea Forum/ }).tap();
  await page.getByRole('button', { name: 'Install' }).tap();
  const picture = page.getByRole('button', { name: 'Home' });
  const dialog = page.getByRole('dialog');
  await expect(picture).toBeVisible({ timeout: 30_000 });
  // Looked at while the picture is in view: a question that came together with it would fail here.
  await expect(dialog).toBeHidden();
  await picture.tap();
  await page.getByRole('button', { name: 'Not again' }).tap();
  await page.getByRole('button', { name: 'Use event timezone' }).tap();
  await expect(dialog).toBeHidden();
  await expect(tab(page, 'News')).toHaveAttribute('aria-selected', 'true');
  // A tab may name nothing but an address.
  await tab(page, 'Live').tap();
  await expect(page.frameLocator('iframe').getByText('the room opens here')).toBeVisible();
  // Two steps, one from "Live" to "News" and one from there to the home screen.
  await page.goBack();
  await page.goBack();
  await expect(home(page)).toBeVisible();
});

test('back leads out of an event that asks, and the question comes again', async ({ page }) => {
  await openApp(page);
  await page.getByRole('button', { name: /Open Sea Forum/ }).tap();
  await page.getByRole('button', { name: 'Install' }).tap();
  await passPictures(page);
  const answer = page.getByRole('button', { name: 'Use event timezone' });
  await expect(answer).toBeVisible();
  await expect(page.getByText('Watch from anywhere')).toBeVisible();
  // Going back with the question unanswered leaves the whole event, and doesn't just close the
  // question over it.
  await page.goBack();
  await expect(home(page)).toBeVisible();
  await expect(answer).toBeHidden();
  await page.getByRole('button', { name: /^Open Sea Forum/ }).tap();
  await page.getByRole('button', { name: 'Close', exact: true }).tap();
  await answer.tap();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(tab(page, 'News')).toBeVisible();
});

test('a screen takes taps while it still moves, but not the second of a double one', async ({
  page,
}) => {
  await openApp(page);
  // The first visit loads what the screen needs, so that loading doesn't stretch the time measured
  // on the second.
  const allEvents = page.getByRole('button', { name: 'All events' });
  await allEvents.tap();
  await expect(heading(page, 'All events')).toBeVisible();
  await page.goBack();
  await expect(heading(page, 'All events')).toBeHidden();

  const { x, y, width, height } = (await allEvents.boundingBox())!;
  /**
   * Whether the second tap meets something once others do, and how long after the first one the tile's
   * middle meets a button.
   */
  const second = page.evaluate(
    async ([left, top]) => {
      // Listens from before the tap, and only once, so the time runs from the first touch.
      const touched = new Promise<number>((resolve) => {
        addEventListener('pointerdown', () => resolve(performance.now()), { once: true });
      });
      const isOpen = () =>
        [...document.querySelectorAll('h1')].some((h1) => h1.textContent === 'All events');
      const look = () => !!document.elementFromPoint(left!, top!)?.closest('button,[role=button]');
      // `elementFromPoint` gives the topmost element that takes taps. A button that is covered, or
      // takes none yet, is therefore not met, even if it can be seen.
      const isMet = (button: Element) => {
        const { x, y, width, height } = button.getBoundingClientRect();
        return button.contains(document.elementFromPoint(x + width / 2, y + height / 2));
      };
      const buttons = () => [...document.querySelectorAll('button,[role=button]')];
      // Waits frame by frame until the new screen is there and any button on the page can be
      // tapped. At that moment the place of the first tap must still meet none, which `atOnce`
      // records.
      while (!isOpen() || !buttons().some(isMet)) await new Promise(requestAnimationFrame);
      const atOnce = look();
      while (!look()) await new Promise(requestAnimationFrame);
      // With the touch at 1000 and a button met in the same place from 1450 on, this gives 450,
      // which is more than `DOUBLE_TAP`.
      return { atOnce, after: performance.now() - (await touched) };
    },
    [x + width / 2, y + height / 2],
  );
  await allEvents.tap();
  const { atOnce, after } = await second;
  expect(atOnce).toBe(false);
  expect(after).toBeGreaterThan(DOUBLE_TAP);
});

test('the second of two taps answers no question that came with the first', async ({ page }) => {
  await openWorkshop(page);
  await page.getByRole('button', { name: 'Society' }).tap();
  await tab(page, 'Installed Events').tap();
  const sort = page.getByRole('button', { name: 'Sort events by' });
  await sort.waitFor();
  // Has to be running before the tap on `sort`, whose `pointerdown` starts the measured time.
  const answerable = page.evaluate(async () => {
    const touched = await new Promise<number>((resolve) => {
      addEventListener('pointerdown', () => resolve(performance.now()), { once: true });
    });
    const isMet = (button: Element) => {
      const { x, y, width, height } = button.getBoundingClientRect();
      return button.contains(document.elementFromPoint(x + width / 2, y + height / 2));
    };
    const answers = () => [...document.querySelectorAll('[role=dialog] button')];
    // One answer that can be tapped at its middle is enough to end the wait, so the earliest of
    // them counts.
    while (!answers().some(isMet)) await new Promise(requestAnimationFrame);
    return performance.now() - touched;
  });
  await sort.tap();
  expect(await answerable).toBeGreaterThan(DOUBLE_TAP);
});

test('a screen comes into view with something to show, not before', async ({ page }) => {
  // Delays the screen's code by 100 milliseconds, well below the half second that a screen waits.
  // Set before the app opens, as the code might be fetched early.
  await page.route(/EventListScreen-/, async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 100));
    await route.continue();
  });
  await openApp(page);
  await expect(home(page)).toBeVisible();
  const isFilled = page.evaluate(async () => {
    // As long as no click is seen, the difference below is minus infinity, and the shortcut for
    // busy machines isn't taken.
    let tapped = Infinity;
    // Listens in the capture phase, so it hears the click before the button's own handlers run.
    addEventListener('click', () => (tapped = performance.now()), true);
    const screens = () => [...document.querySelectorAll('[data-content]')];
    const before = screens();
    // A new screen may already be in the document while it still lies beyond the right edge; it
    // counts once its left side has come in.
    const isInView = (screen: Element) => screen.getBoundingClientRect().left < innerWidth;
    const findNew = () => screens().find((one) => !before.includes(one) && isInView(one));
    while (!findNew()) await new Promise(requestAnimationFrame);
    // A screen waits for half a second at most: too short for a busy machine.
    if (performance.now() - tapped >= 500) return true;
    // Where the code is slow, a spinner.
    return !!findNew()!.textContent || !!findNew()!.querySelector('[role=progressbar]');
  });
  await page.getByRole('button', { name: 'All events' }).tap();
  expect(await isFilled).toBe(true);
});

test('a screen that opens while another one still leaves comes all the way', async ({ page }) => {
  await openApp(page);
  // Hidden ones are included because the home screen is covered when the button is used again.
  const allEvents = page.getByRole('button', { name: 'All events', includeHidden: true });
  await allEvents.tap();
  await expect(heading(page, 'All events')).toBeVisible();
  const isWhole = await allEvents.evaluate(async (button: HTMLElement, duration) => {
    const { animate } = Element.prototype;
    const movements: { start: number; end: Promise<number> }[] = [];
    // Replaced only after the list has opened, so the first recorded movement is the one that
    // leaves and the second the one that opens. All of them are slowed to `duration`, which leaves
    // time to act in between.
    Element.prototype.animate = function (frames, options) {
      const movement = animate.call(this, frames, { ...(options as object), duration });
      const end = new Promise<number>((resolve) => {
        // A cancelled movement fires no `finish`. Its `end` would stay pending, and the test would
        // run into its timeout.
        movement.addEventListener('finish', () => resolve(performance.now()));
      });
      movements.push({ start: performance.now(), end });
      return movement;
    };
    const begun = async (count: number) => {
      while (movements.length < count) await new Promise(requestAnimationFrame);
    };
    history.back();
    await begun(1);
    // The first one ends in the middle of the second.
    await new Promise((resolve) => setTimeout(resolve, duration / 2));
    // A click from the script reaches the button even while another screen covers it, where a tap
    // would wait.
    button.click();
    await begun(2);
    const { start, end } = movements[1]!;
    // The second movement starts about 1000 milliseconds after the first and should last 2000,
    // above the limit of 1500. If the end of the first cut it short, it would last about 1000.
    return (await end) - start > 0.75 * duration;
  }, 2000);
  expect(isWhole).toBe(true);
});

test('back leads out of a screen from its first moment', async ({ page }) => {
  await openApp(page);
  const backAtOnce = page.evaluate(async () => {
    const isOpen = () =>
      [...document.querySelectorAll('h1')].some((h1) => h1.textContent === 'All events');
    // Messages come back as tasks of their own, without waiting for a frame, so the heading can be
    // noticed before it is ever painted. Each turn still lets the page go on with its work.
    const { port1, port2 } = new MessageChannel();
    while (!isOpen())
      await new Promise((resolve) => {
        port1.onmessage = resolve;
        port2.postMessage('');
      });
    history.back();
  });
  await page.getByRole('button', { name: 'All events' }).tap();
  // Without this wait the heading could be found hidden simply because the screen hasn't opened
  // yet.
  await backAtOnce;
  // Until then the list has the same events as the home.
  await expect(heading(page, 'All events')).toBeHidden();
  await expect(home(page)).toBeVisible();
});

test('a tab keeps what was opened in it until it is pressed again', async ({ page }) => {
  await openWorkshop(page);
  await page.getByRole('button', { name: 'search' }).tap();
  await expect(heading(page, 'Search')).toBeVisible();
  await tab(page, 'People').tap();
  await expect(heading(page, 'People')).toBeVisible();
  // Coming from another tab, a press only returns to what was open there, here the search.
  await tab(page, 'News').tap();
  await expect(heading(page, 'Search')).toBeVisible();
  // Now the tab is already selected, and the same press leads back to its first screen.
  await tab(page, 'News').tap();
  await expect(heading(page, 'Tidal Wetlands Workshop')).toBeVisible();
  await expect(heading(page, 'Search')).toBeHidden();
});
