/*
 * Checks in a gallery how texts written in HTML are drawn, some of them in the page itself and
 * others in frames. openTexts starts recording requests and answers two outside hosts itself
 * before it loads the gallery; example then narrows the page to one section, and frameIn enters a
 * frame within it. The tests look at what a text can reach, where its links lead, and how it is
 * laid out. All of them need the address in GALLERY_URL and are skipped without it.
 */
import { expect, test, type Frame, type Locator, type Page } from '@playwright/test';

// The gallery is served by `npm run gallery`.
const url = process.env.GALLERY_URL;
test.skip(!url, 'GALLERY_URL names no gallery');

// Newer browsers scale sandboxed frames twice under an emulated scale: taps miss their links.
test.use({ deviceScaleFactor: 1 });

/**
 * Its own width of 800 is far from the 120 pixels expected further down, so a picture drawn at its
 * natural size would be noticed.
 */
const landscape = '<svg xmlns="http://www.w3.org/2000/svg" width="800" height="500"/>';
/**
 * Writes the origin under which the script runs. The sentence thus shows two things: that scripts
 * run in the player's frame, and that it keeps its own origin, since a frame with an opaque origin
 * would write "null".
 */
const player = '<script>document.write(`Film of ${origin}`)</script>';

async function openTexts(page: Page) {
  // The listeners go on adding to this array after it has been returned, so a test also sees what
  // is requested later. They are set before the page loads, or the first requests would be lost.
  const asked: string[] = [];
  page.on('request', (request) => asked.push(request.url()));
  // The first requests of a new frame are seen only by their failure.
  page.on('console', (message) => asked.push(message.location().url));
  // Any path on this host gets the same picture, so nothing depends on a network. The player below
  // is answered in the same way.
  await page.route('https://pictures.example/**', (route) =>
    route.fulfill({ contentType: 'image/svg+xml', body: landscape }),
  );
  await page.route('https://player.example/**', (route) =>
    route.fulfill({ contentType: 'text/html', body: player }),
  );
  await page.goto(`${url}/?page=html`);
  // Its texts are many, and one is very deep.
  const first = page.getByRole('heading', { name: 'Information page' });
  await expect(first).toBeVisible({ timeout: 20_000 });
  return asked;
}

/**
 * Goes from the heading up to its parent, which holds the whole example. The name must match
 * exactly because one can begin another: "Hostile texts" is also the start of "Hostile texts in
 * pages of their own".
 */
const example = (page: Page, name: string): Locator =>
  page.getByRole('heading', { name, exact: true, level: 2 }).locator('..');

/**
 * Brings the first frame with this title into view and returns the frame itself, so that callers
 * can run code inside it as well as look for texts. Fails if the element has no frame to give.
 */
async function frameIn(place: Locator, title: string): Promise<Frame> {
  const element = place.locator(`iframe[title="${title}"]`).first();
  await element.scrollIntoViewIfNeeded();
  return (await (await element.elementHandle())!.contentFrame())!;
}

test('no hostile text runs, loads or opens anything', async ({ page, context }) => {
  // Runs before the scripts of the page, so there is an entry in the storage that a text could try
  // to read.
  await page.addInitScript(() => localStorage.setItem('session', 'secret'));
  const asked = await openTexts(page);
  const opened: string[] = [];
  context.on('page', (popup) => opened.push(popup.url()));
  // Compared at the end, as a text that leads the page elsewhere would change it.
  const address = page.url();
  for (const name of ['Hostile texts', 'Hostile texts in pages of their own', 'By another user']) {
    const place = example(page, name);
    // The calls to all() below do not wait but take what is there at that moment, so the example
    // has to be on the screen first.
    await expect(place).toBeVisible();
    for (const frame of await place.locator('iframe').all()) {
      await frame.scrollIntoViewIfNeeded();
      const inside = frame.contentFrame();
      // Moves the pointer over the beginning of the text, for anything that reacts to hovering.
      // With force, an element lying on top does not hold up the test.
      await inside.locator('body').hover({ position: { x: 20, y: 5 }, force: true });
      for (const link of await inside.getByText(/link$/).all()) await link.click({ force: true });
    }
    // The same for texts outside frames: those that end in "link" are clicked, and so are those
    // that contain "over".
    for (const text of await place.getByText(/link$|over/).all()) await text.click({ force: true });
  }
  // The checks below expect that nothing has happened, so late requests and tabs get half a second
  // to show up.
  await page.waitForTimeout(500);
  expect(asked.filter((request) => request.includes('thief.example'))).toEqual([]);
  expect(opened).toEqual([]);
  expect(page.url()).toBe(address);
  expect(await page.evaluate(() => 'stolen' in window)).toBe(false);
  // Texts by another user are drawn without frames, so the loop over frames finds nothing there
  // and their links are clicked by the second loop.
  await expect(example(page, 'By another user').locator('iframe')).toHaveCount(0);
});

test('a page of its own cannot reach the app, and is as high as its text', async ({ page }) => {
  await openTexts(page);
  const place = example(page, 'Page of its own');
  const frame = await frameIn(place, 'Text');
  // Runs inside the frame. Reading the storage of a parent with another origin throws, which gives
  // "nothing"; a frame that got through would answer with a number such as "1".
  const reached = await frame.evaluate(() => {
    try {
      return String(window.parent.localStorage.length);
    } catch {
      return 'nothing';
    }
  });
  expect(reached).toBe('nothing');
  // A text that is higher than its frame takes the first swipe for itself.
  const spare = () =>
    frame.locator('html').evaluate((text) => text.clientHeight - text.scrollHeight);
  // The height is polled because the frame grows only after its text has been laid out.
  await expect
    .poll(async () => (await place.locator('iframe').boundingBox())!.height)
    .toBeGreaterThan(600);
  // A text of 700 pixels in a frame of 650 gives -50; zero means that no part of it has to be
  // scrolled to.
  await expect.poll(spare).toBe(0);
  // Measured from the left edge of the frame. A negative value would mean that the text begins
  // outside, where scrolling cannot reach it.
  const leftOf = (text: string) =>
    frame.getByText(text).evaluate((element) => element.getBoundingClientRect().left);
  expect(await leftOf('Pasted from a letter')).toBeGreaterThanOrEqual(0);
});

// The second value is the title of the frame that holds the text; undefined stands for a text
// drawn in the page itself.
for (const [name, title] of [
  ['Information page', undefined],
  ['Table', 'Table'],
  ['Page of its own', 'Text'],
] as const) {
  test(`a tapped link arrives as it was written: ${name}`, async ({ page }) => {
    await openTexts(page);
    const place = example(page, name);
    const text = title ? await frameIn(place, title) : place;
    const link = text.getByText(title === 'Table' ? 'On the map' : 'map', { exact: true }).first();
    // Examples above it may still grow and move it away from the pointer.
    await expect(async () => {
      // Click and check are repeated together, and the check gives up after one second, so a click
      // that missed is soon followed by another.
      await link.click();
      await expect(page.getByText('Opens qz://Map')).toBeVisible({ timeout: 1000 });
    }).toPass();
    await page.getByRole('button', { name: 'OK' }).click();
    // The dialog has to be gone before the next click, which it would otherwise catch.
    await expect(page.getByRole('dialog')).toHaveCount(0);
    if (title === 'Table') return;
    await text.getByText('the opening lecture').click();
    await expect(page.getByText('Opens qz://object?objectId=AbC')).toBeVisible();
  });
}

test('each element is drawn by its rule', async ({ page }) => {
  const asked = await openTexts(page);
  const place = example(page, 'Everything with a rule of its own');
  await expect(place.getByRole('heading', { level: 1 })).toHaveCSS('font-size', '20px');
  await expect(place.getByRole('heading', { level: 2, name: 'Tonight' })).toHaveCSS(
    'font-size',
    '18px',
  );
  // Short texts need the exact match: "3" would otherwise also find "3)", and "2" would find "2)".
  const box = async (text: string) => (await place.getByText(text, { exact: true }).boundingBox())!;
  const title = await box('Harbour tour');
  const subtitle = await box('Tonight');
  // The gap runs from the lower edge of the title to the upper edge of the subtitle. A title at
  // 100 with a height of 24 and a subtitle at 134 give 10.
  expect(subtitle.y - title.y - title.height).toBe(10);

  await expect(place.getByText('2)', { exact: true })).toBeVisible();
  await expect(place.getByRole('listitem').filter({ hasText: 'Come on board' })).toContainText(
    '3)',
  );
  // The inner entry has to begin more than 20 pixels further right than the outer one.
  expect((await box('a seat inside')).x).toBeGreaterThan((await box('Show your badge')).x + 20);
  // Positions count from the top, so the smaller value means that the 3 stands higher than the 2.
  expect((await box('3')).y).toBeLessThan((await box('2')).y);

  const picture = place.getByRole('img', { name: 'Harbour' });
  const { x, width } = (await picture.boundingBox())!;
  const around = (await place.boundingBox())!;
  expect(width).toBe(120);
  // Compares the two centres. A picture of 120 pixels at 140 has its centre at 200, as has an
  // example that is 400 wide and begins at 0; differences below two pixels are let through.
  expect(Math.abs(x + width / 2 - around.x - around.width / 2)).toBeLessThan(2);
  expect(asked).toContain('https://pictures.example/by-id.png');

  await expect((await frameIn(place, 'Table')).getByText('40 seats')).toBeVisible();
  for (const name of ['Everything with a rule of its own', 'Page of its own with a player']) {
    const film = await frameIn(example(page, name), 'Film');
    await expect(film.getByText('Film of https://player.example')).toBeVisible();
  }
});

test('a table stays on the screen while its page comes in other colours', async ({ page }) => {
  await openTexts(page);
  const place = example(page, 'Table in other colours');
  // The first table must be drawn before the watching starts, so that what is recorded afterwards
  // belongs to the change of colours.
  await (await frameIn(place, 'Table')).locator('td').first().waitFor();
  await place.evaluate((element) => {
    const first = element.querySelector('iframe')!;
    // Collects the windows that have sent a message, which is taken as the sign that a frame has
    // drawn its table.
    const drawn = new Set<unknown>();
    window.addEventListener('message', ({ source }) => drawn.add(source));
    // Does nothing until the first frame leaves the document. At that moment it notes whether the
    // frame that follows has already reported; with no frame to follow, the answer is "blank".
    // Only added and removed nodes are watched, so setting the attribute does not call it again.
    new MutationObserver(() => {
      if (first.isConnected) return;
      const next = element.querySelector('iframe')?.contentWindow;
      element.setAttribute('data-next', drawn.has(next) ? 'drawn' : 'blank');
    }).observe(element, { childList: true, subtree: true });
  });
  await place.getByRole('button', { name: 'Other colours' }).click();
  await expect(place).toHaveAttribute('data-next', 'drawn');
  // The old frame must not stay behind beside the new one.
  await expect(place.locator('iframe')).toHaveCount(1);
});
