/*
 * Opens pictures by tap, turns them by keys or a dragged finger, and checks that images whose
 * requests failed load later. The two carousel tests need a gallery address from the environment
 * and are skipped without one. Whether a picture has turned is read off the page itself, either
 * from the accessible name of the element marked as current or from the images that lie inside the
 * window. Both change with a delay, so the checks repeat until they hold.
 */
import { expect, openWorkshop, test } from './app';
import { swipe } from './drag';

const gallery = process.env.GALLERY_URL;

test('an opened picture is closed by back and by a swipe down, and the event stays', async ({
  page,
}) => {
  await openWorkshop(page);
  const picture = page.getByRole('button', { name: 'Picture: Rubber boots', exact: true });
  const viewer = page.getByRole('dialog', { name: 'Pictures' });
  await picture.tap();
  await expect(viewer).toBeVisible();
  // Back may take away just the viewer: a News tab that is still selected shows that the event was
  // not left.
  await page.goBack();
  await expect(viewer).toBeHidden();
  await expect(page.getByRole('tab', { name: 'News' })).toHaveAttribute('aria-selected', 'true');

  // Each round opens the viewer anew and drags 210 pixels down and 15 aside, so that quick and
  // slow swipes start alike.
  for (const time of [80, 300, 900]) {
    await picture.tap();
    await expect(viewer.locator('img')).toBeInViewport();
    await swipe(page, { x: 200, y: 350 }, { x: 215, y: 560 }, time);
    await expect(viewer, `${time} ms`).toBeHidden();
  }
});

test('arrow keys turn one picture after the other', async ({ page }) => {
  await openWorkshop(page);
  await page.getByRole('tab', { name: 'More' }).tap();
  await page.getByRole('link', { name: 'Main partner' }).tap();
  await page.getByRole('button', { name: 'Previous picture' }).focus();
  // To the picture itself.
  await page.keyboard.press('Shift+Tab');
  // From the first of three pictures the keys lead to 2, to 3 and back to 2.
  for (const [key, shown] of [
    ['ArrowRight', '2 / 3'],
    ['ArrowRight', '3 / 3'],
    ['ArrowLeft', '2 / 3'],
  ] as const) {
    await page.keyboard.press(key);
    await expect(page.locator('[aria-current=true]')).toHaveAccessibleName(shown);
  }
});

test('a finger on a carousel turns its pictures sideways and scrolls the page', async ({
  page,
}) => {
  test.skip(!gallery, 'GALLERY_URL names no gallery');
  await page.goto(`${gallery}/?page=images`);
  const place = page.getByRole('heading', { name: 'Carousel', exact: true }).locator('..');
  const shown = place.locator('[aria-current=true]');
  // Measured anew for each use, because scrolling moves the carousel within the window.
  const middle = async () => {
    const { x, y, width } = (await place.boundingBox())!;
    return { x: x + width / 2, y: y + 120 };
  };
  // The first picture stands alone until the page has come to rest.
  await expect(async () => {
    const { x, y } = await middle();
    await swipe(page, { x: x + 100, y }, { x: x - 100, y }, 200);
    await expect(shown).toHaveAccessibleName('2 / 3', { timeout: 1000 });
  }).toPass();
  const before = await middle();
  await swipe(page, before, { x: before.x + 5, y: before.y - 150 }, 200);
  // The finger went up 150 pixels, of which the page must follow more than 100; the 5 sideways
  // must not turn the picture.
  await expect.poll(async () => (await middle()).y).toBeLessThan(before.y - 100);
  await expect(shown).toHaveAccessibleName('2 / 3');
});

test('pictures that turn without an end follow a finger past the last one and back', async ({
  page,
}) => {
  test.skip(!gallery, 'GALLERY_URL names no gallery');
  await page.goto(`${gallery}/?page=images`);
  const place = page.getByRole('heading', { name: 'Carousel without arrows' }).locator('..');
  // Leaves out pictures that are inert or reach beyond the window's sides, so the list can be
  // empty during a movement.
  const inFront = () =>
    place.locator('img').evaluateAll((pictures) => {
      const shown = pictures.filter((picture) => {
        const { left, right } = picture.getBoundingClientRect();
        return left >= 0 && right <= innerWidth && !picture.closest('[inert]');
      });
      return shown.map((picture) => (picture as HTMLImageElement).src);
    });
  await place.scrollIntoViewIfNeeded();
  await expect.poll(() => place.locator('img').count()).toBe(5);
  const { x, y, width, height } = (await place.boundingBox())!;
  // With 1 the finger goes 180 pixels to the left, with -1 as far to the right.
  const turn = async (way: 1 | -1) => {
    const before = (await inFront()).join();
    const middle = { x: x + width / 2, y: y + height / 2 };
    await swipe(
      page,
      { ...middle, x: middle.x + way * 90 },
      { ...middle, x: middle.x - way * 90 },
      200,
    );
    // An empty text means that no picture lies wholly in front yet, which is no finished turn
    // either.
    await expect.poll(async () => [before, ''].includes((await inFront()).join())).toBe(false);
    return (await inFront())[0];
  };
  const first = (await inFront())[0];
  const last = await turn(-1);
  // After one turn back to the last picture, four turns on must give the first, another, the last
  // and the first again.
  const seen = [await turn(1), await turn(1), await turn(1), await turn(1)];
  expect([seen[0], seen[2], seen[3]]).toEqual([first, last, first]);
});

test('pictures that got lost on their way come by themselves', async ({ context, page }) => {
  let areLost = true;
  await page.route('**/imagefiles/**', (route) => (areLost ? route.abort() : route.continue()));
  await openWorkshop(page);
  const picture = page.locator('img[src*="/imagefiles/"]').filter({ visible: true }).first();
  const width = () => picture.evaluate((image: HTMLImageElement) => image.naturalWidth);
  await expect(picture).toBeAttached();
  expect(await width()).toBe(0);
  // Must change before the connection comes back, or the new requests would be aborted as well.
  areLost = false;
  // They would come without it, too, but some seconds later.
  await context.setOffline(true);
  await expect(page.getByText('No internet connection found')).toBeVisible();
  await context.setOffline(false);
  await expect.poll(width).toBeGreaterThan(0);

  await page.getByRole('button', { name: 'Society' }).tap();
  await expect(page.getByRole('button', { name: 'Topics' }).getByText('Topics')).toBeHidden();
});
