/*
 * Tests the floor plans by touch: how pins behave while the plan grows, how a place is found, and
 * how links lead to pins and rooms to their sessions. openPlans takes each test from the start of
 * the app to the tab "Map". pinch then sends the touches, and measure turns the boxes of plan and
 * pin into rounded numbers, which the tests poll until the movement has ended.
 */
import { expect, openApp, passPictures, test, type Page } from './app';

/**
 * `exact` works on strings only: "Save" does not find "Saved", while a pattern may still match a
 * part of the name.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true });
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
const picture = (page: Page, name: string) => page.getByRole('img', { name, exact: true });

/** The floor plans are a tab of this event. */
async function openPlans(page: Page) {
  await openApp(page);
  await button(page, /Open Sea Forum/).tap();
  await button(page, 'Install').tap();
  await passPictures(page);
  await button(page, 'Use event timezone').tap();
  await tab(page, 'Map').tap();
  // It explains its search once.
  await button(page, /You can check all locations/).tap();
  await expect(button(page, 'Tern Room')).toBeVisible();
}

/** Two fingers around the middle of the plan, `from` and then `to` points apart. */
async function pinch(page: Page, from: number, to: number) {
  // Playwright's touchscreen can only tap, so two fingers need the DevTools protocol, which ties
  // these tests to Chromium.
  const client = await page.context().newCDPSession(page);
  // The fingers lie at equal distances from x = 195, the middle of a screen 390 wide: 80 apart
  // means 155 and 235.
  const touch = (type: 'touchStart' | 'touchMove', apart: number) =>
    client.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: [-1, 1].map((side, id) => ({ x: 195 + (side * apart) / 2, y: 360, id })),
    });
  await touch('touchStart', from);
  // Ten even moves instead of one jump: from 80 to 320 the distance grows by 24 each time, to 104,
  // 128 and so on.
  for (let step = 1; step <= 10; step++) await touch('touchMove', from + ((to - from) * step) / 10);
  await client.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

/** How much the plan is enlarged, and where on it the pin points. */
async function measure(page: Page, floor: string, name: string) {
  // Both boxes are asked for together, so that a plan in motion shifts little between the two.
  const [plan, pin] = await Promise.all([
    picture(page, floor).boundingBox(),
    button(page, name).boundingBox(),
  ]);
  // A place as a share of the plan's length, to three decimals. At zoom 1 a pin centred 123.24
  // from the left edge gives 123.24 / 390 = 0.316; at zoom 4 it lies at 492.96 of 1560 and gives
  // the same.
  const share = (at: number, start: number, length: number) =>
    Math.round(((at - start) / length) * 1000) / 1000;
  return {
    zoom: Math.round((plan!.width / 390) * 10) / 10,
    size: Math.round(pin!.width),
    at: [
      share(pin!.x + pin!.width / 2, plan!.x, plan!.width),
      share(pin!.y + pin!.height / 2, plan!.y, plan!.height),
    ],
  };
}

// The 195 in pinch and the 390 in measure depend on this width.
test.use({ viewport: { width: 390, height: 844 } });

test('pins keep their size and their point while the plan grows', async ({ page }) => {
  await openPlans(page);
  const height = async () => (await picture(page, 'Level 1').boundingBox())!.height;
  // The screen is turned on its side and back before anything is measured. Each poll waits until
  // the plan has taken its new height, so that the second turn doesn't overtake the first.
  await page.setViewportSize({ width: 844, height: 390 });
  await expect.poll(height).toBeGreaterThan(150);
  await page.setViewportSize({ width: 390, height: 844 });
  await expect.poll(height).toBeGreaterThan(200);
  const measured = () => measure(page, 'Level 1', 'Tern Room');
  const pin = { size: 10, at: [0.316, 0.236] };
  await expect.poll(measured).toEqual({ ...pin, zoom: 1 });
  await pinch(page, 80, 320);
  await expect.poll(measured).toEqual({ ...pin, zoom: 4 });
  // The fingers spread fiftyfold, which on top of zoom 4 would make 200. The plan is expected to
  // stop at 16.
  await pinch(page, 80, 4000);
  await expect.poll(measured).toEqual({ ...pin, zoom: 16 });
});

test('a place is found on another floor; only its tab shows all of the plan again', async ({
  page,
}) => {
  await openPlans(page);
  await button(page, 'Find Location').tap();
  await page.getByLabel('Enter location name').fill('stand a5');
  await button(page, 'Stand A5').last().tap();
  await expect(page.getByLabel('Enter location name')).toBeHidden();
  await expect(tab(page, 'Exhibition')).toHaveAttribute('aria-selected', 'true');
  await expect(button(page, 'View full profile')).toBeInViewport({ ratio: 1 });
  await expect(button(page, 'Stand A5')).toBeInViewport();
  await button(page, 'Save').tap();
  await expect(button(page, 'Saved')).toBeVisible();
  // A hint tells where saved things are.
  await page.getByRole('dialog').getByRole('button').tap();
  await expect(page.getByRole('dialog')).toBeHidden();

  // The distance doubles, so the zoom becomes 2. Enlarging must leave the card of the place open;
  // only the tap on the plan below closes it.
  await pinch(page, 80, 160);
  await expect(button(page, 'Saved')).toBeVisible();
  await page.touchscreen.tap(195, 290);
  await expect(button(page, 'Saved')).toBeHidden();
  const zoomed = () => measure(page, 'Exhibition', 'Stand A5');
  expect(await zoomed()).toMatchObject({ zoom: 2 });
  // Read on the same floor as before: the tap on the event's tab must bring its zoom back to 1.
  await tab(page, 'Map').tap();
  await expect.poll(zoomed).toMatchObject({ zoom: 1 });
});

test('one tap leads to the pin of a place, and from a room to its sessions', async ({
  demo,
  page,
}) => {
  await openPlans(page);
  await tab(page, 'More').tap();
  await page.getByRole('link', { name: 'Main partner' }).tap();
  const link = page.getByRole('link', { name: /^Stand/ });
  // The stand's name is taken from the link, so the pin and the heading are checked against what
  // was really tapped.
  const name = (await link.textContent())!;
  await link.tap();
  await expect(tab(page, 'Exhibition')).toHaveAttribute('aria-selected', 'true');
  await expect(button(page, name)).toHaveAttribute('aria-pressed', 'true');
  await expect(page.getByRole('heading', { name })).toBeInViewport();

  await tab(page, 'Level 1').tap();
  // A clock that is set back would send the floor back, too, while it slides in.
  await button(page, 'Great Hall').tap({ trial: true });
  // What is on in the hall stands before all that is over.
  await page.clock.setFixedTime(demo.at('16:20:00'));
  await button(page, 'Great Hall').tap();
  await expect(page.getByRole('heading', { name: 'Great Hall' })).toBeInViewport();
  await expect(page.getByText('NOW').first()).toBeInViewport({ ratio: 1 });
});
