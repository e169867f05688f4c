/*
 * Tests the home of a society's app, where a grid of tiles leads to its events, and the app of a
 * single event, which opens that event by itself. Many tests stand between app and server with
 * routes on GRID that answer, fail or stay silent, or they change the demo's state, and then look
 * at what the member sees. A reload stands for a new start with what the device has kept, so a
 * test that relies on kept data awaits isKept first. Others damage or count stored objects
 * directly in IndexedDB.
 */
import { EVENT_IDS } from '../demo/society/events';
import {
  expect,
  holdBack,
  openApp as open,
  openSingleEvent,
  openWorkshop,
  test,
  type Page,
} from './app';
import { drag } from './drag';
import { signIn } from './members';
import { readStorage } from './readStorage';

const GRID = '**/api/events/latest/grid';

/**
 * Without exact, a string matches any name that holds it; where that is too wide, a pattern with
 * anchors is passed.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });

/**
 * The place in the grid counts from 0: row 1, col 1 is the second place of the second row.
 */
const event = (name: string, row: number, col: number) => ({
  _id: name,
  id: name,
  kind: 'event',
  type: 'event',
  size: 'medium',
  name,
  grid: { pp: { row, col } },
});

/** The app's state is written shortly after it has changed. */
const isKept = (page: Page, text: string) => expect.poll(() => readStorage(page)).toContain(text);

/** The society sends these tiles. */
const show = (page: Page, tiles: unknown[]) =>
  page.route(GRID, (route) =>
    route.fulfill({
      json: [{ kind: 'settings', parentId: 'society', colors: {} }, ...tiles],
      headers: { 'Access-Control-Allow-Origin': '*' },
    }),
  );

test('tiles stand where the society put them', async ({ page }) => {
  // The place beside C stays empty, and D must not move up into it.
  const tiles = [event('A', 0, 0), event('B', 0, 1), event('C', 1, 1), event('D', 2, 0)];
  await show(page, tiles);
  await page.setViewportSize({ width: 360, height: 1000 });
  await open(page);
  await expect(button(page, /^A$/)).toBeVisible();
  // Vertical places are measured from the lower edge of the tab bar, so what stands above it
  // doesn't matter.
  const bar = (await page.getByRole('tablist').boundingBox())!;
  const places = await Promise.all(
    tiles.map(async ({ name }) => {
      const { x, y, width, height } = (await button(page, RegExp(`^${name}$`)).boundingBox())!;
      return [name, x, y - bar.y - bar.height, width, height].map((one) =>
        typeof one === 'number' ? Math.round(one) : one,
      );
    }),
  );
  // Two columns fill the 360 pixels: 16 + 156 + 16 + 156 + 16. Each row begins 210 + 16 = 226
  // below the one before, so C is at 16 + 226 = 242 and D at 16 + 452 = 468.
  expect(places).toEqual([
    ['A', 16, 16, 156, 210],
    ['B', 188, 16, 156, 210],
    ['C', 188, 242, 156, 210],
    ['D', 16, 468, 156, 210],
  ]);
});

test('the tiles are on their way before the scripts, and are asked for once', async ({
  page,
  demo,
}) => {
  const sendScripts = await holdBack(page, '**/_expo/**');
  // Waiting begins before the page opens, or a quick response would be missed. It has to come
  // while the scripts are still held back, so the page must ask by itself, before they run.
  const sent = page.waitForResponse(GRID);
  const opened = open(page);
  await sent;
  sendScripts();
  await opened;
  await expect(button(page, 'Topics')).toBeVisible();
  const asked = (await demo.requests()).filter(({ path }) => path.endsWith('/grid'));
  expect(asked).toHaveLength(1);
});

test('a tile says what it is until its picture does', async ({ page }) => {
  let showPictures = () => {};
  const pictures = new Promise<void>((resolve) => (showPictures = resolve));
  await page.route('**/imagefiles/**', async (route) => {
    await pictures;
    await route.continue();
  });
  await open(page);
  const name = button(page, 'Topics').getByText('Topics');
  await expect(name).toBeVisible();
  showPictures();
  await expect(name).toBeHidden();
});

test('pictures come though the code for a tap does not', async ({ page }) => {
  // A handler that neither answers nor aborts leaves the request pending for good.
  await page.route(/opening-/, () => undefined);
  const picture = page.waitForResponse('**/imagefiles/**');
  await open(page);
  await picture;
});

test('neither a wrong name nor a hostile text keeps members from the events', async ({ page }) => {
  // Deep nesting can exhaust code that descends by recursion; the text inside and the text after
  // it must still show.
  const info = `${'<div>'.repeat(400)}Come${'</div>'.repeat(400)}<p>and see</p>`;
  // An entry that is no tile, a name and a subtitle of the wrong type, a column far out and a
  // number for a name: the last tile shows only if none before it stops the rest.
  await show(page, [
    null,
    { ...event('A', 0, 0), name: { en: 'A' }, subtitle: ['a'], grid: { pp: { row: 0, col: 1e9 } } },
    { ...event('B', 0, 1), available: true, info },
    { ...event('C', 1, 1), name: 2027 },
  ]);
  await open(page);
  await expect(button(page, /^2027$/)).toBeVisible();
  // The reload then shows that the same tiles do no harm when they are read back.
  await isKept(page, '2027');
  await page.reload();
  await expect(button(page, /^2027$/)).toBeVisible();
  await button(page, /^B$/).tap();
  await expect(page.getByText('Come')).toBeVisible();
  await expect(page.getByText('and see')).toBeVisible();
  await expect(button(page, 'Install')).toBeEnabled();
});

test('a hidden event is found by its key alone', async ({ page }) => {
  await open(page);
  await button(page, 'search').tap();
  const field = page.getByLabel('Search event');
  // Its name alone must not give it away.
  await field.fill('board retreat');
  await expect(page.getByText('No search results...')).toBeVisible();
  await field.fill('LowTide');
  await expect(button(page, /Board Retreat/)).toBeVisible();
  await button(page, 'Cancel').first().tap();
  await expect(button(page, /Coast & Ocean Congress/)).toBeVisible();
  await expect(button(page, /Board Retreat/)).toBeHidden();
});

test('back ends a search first, and what it found before that', async ({ page }) => {
  await open(page);
  await button(page, 'search').tap();
  await page.getByLabel('Search event').fill('tidal');
  await button(page, /Tidal Wetlands/).tap();
  await expect(page.getByTestId('eventDetails')).toBeVisible();
  await page.goBack();
  await expect(page.getByTestId('eventDetails')).toBeHidden();
  await expect(page.getByLabel('Search event')).toBeVisible();
  await page.goBack();
  await expect(page.getByLabel('Search event')).toBeHidden();
  await expect(button(page, /Coast & Ocean Congress/)).toBeVisible();
});

test('the tiles of the last visit show while the society does not answer', async ({ page }) => {
  await open(page);
  await expect(button(page, /Coast & Ocean Congress/)).toBeVisible();
  await isKept(page, 'Coast & Ocean Congress');
  await page.context().route(GRID, () => undefined);
  await page.reload();
  await expect(button(page, /Coast & Ocean Congress/)).toBeVisible();
  await expect(page.getByRole('progressbar', { name: 'Loading' })).toBeVisible();
});

test('who takes out the phone a day later finds the tiles of that day', async ({ demo, page }) => {
  // The clock is installed before the page opens, so that the app takes the time from it from the
  // start.
  await page.clock.install();
  await open(page);
  await expect(button(page, /^Tidal Wetlands/)).toBeVisible();
  const { events } = await demo.state();
  events.find(({ id }) => id === EVENT_IDS.workshop)!.name = 'Dry Feet Workshop';
  await demo.has({ events });
  // This moves the date but fires no timers, so it is the event below that has to bring the app to
  // ask again.
  await page.clock.setSystemTime(Date.now() + 24 * 3_600_000);
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(button(page, /^Dry Feet/)).toBeVisible();
});

test('a society that cannot be reached calls nobody away from an event', async ({ page }) => {
  await openWorkshop(page);
  await isKept(page, 'installationDate');
  // Held back instead of failed at once, so that the member is inside the event when the failure
  // comes.
  const letGo = await holdBack(page, GRID);
  await page.reload();
  await button(page, /Marrow Creek/).tap();
  await expect(page.getByRole('tab', { name: 'News' })).toBeVisible();
  letGo('abort');
  const message = page.getByRole('status').filter({ hasText: 'Not connected to server' });
  await expect(message).toBeVisible();
  // A dialog would get in the way of the event, so the failure shows only as a short message.
  await expect(page.getByRole('dialog')).toBeHidden();
});

test('a home with the tiles of the last visit says once that its server fails, and to who pulls', async ({
  page,
}) => {
  await open(page);
  await isKept(page, 'Coast & Ocean Congress');
  await page.route(GRID, (route) => route.fulfill({ status: 502 }));
  await page.reload();
  await expect(page.getByRole('dialog')).toContainText('Installed events will continue to work');
  // At once: a short message goes by itself.
  expect(await page.getByText('Not connected to server').count()).toBe(1);
  await button(page, 'Ok').tap();
  await expect(page.getByRole('dialog')).toBeHidden();
  await drag(page, { x: 200, y: 300 }, { x: 200, y: 600 });
  await expect(page.getByRole('dialog')).toContainText('Installed events will continue to work');
});

test('a society that cannot be reached can be tried again', async ({ page }) => {
  let isDown = true;
  // Read anew at each request, isDown lets one route first fail and later pass.
  await page.route(GRID, (route) => (isDown ? route.fulfill({ status: 502 }) : route.fallback()));
  await open(page);
  const again = page.waitForRequest(GRID);
  await button(page, 'RELOAD SCREEN').tap();
  await again;
  isDown = false;
  await expect(button(page, /Coast & Ocean Congress/)).toBeVisible();
});

test('a start without a connection is made good once there is one', async ({ page, context }) => {
  await page.route(GRID, (route) => route.abort());
  await open(page);
  await context.setOffline(true);
  await expect(page.getByText(/Turn on WiFi/)).toBeVisible();
  // The route goes before the connection returns, so that the first attempt after it can succeed.
  // Nobody taps: coming online has to be enough.
  await page.unroute(GRID);
  await context.setOffline(false);
  await expect(button(page, /Coast & Ocean Congress/)).toBeVisible();
});

test('an installed event has a card, and a menu to remove it', async ({ page }) => {
  await open(page);
  await button(page, /Tidal Wetlands/).tap();
  await button(page, 'Install').tap();
  await expect(page.getByRole('tab', { name: 'Programme' })).toBeVisible({ timeout: 30_000 });
  await open(page);
  await page.getByRole('tab', { name: 'Installed Events' }).tap();
  await button(page, 'Options for Tidal Wetlands Workshop').last().tap();
  await button(page, 'Uninstall').tap();
  await button(page, 'Uninstall').tap();
  await expect(page.getByText(/Install an event from the tab/)).toBeVisible();
});

test('the list of all events is searched and filtered', async ({ page }) => {
  await open(page);
  await button(page, 'All events').tap();
  await expect(page.getByRole('heading', { name: 'PAST EVENTS' })).toBeVisible();
  await button(page, 'Filter by tag').tap();
  await button(page, /^workshop$/).tap();
  await expect(button(page, /Harbour Master Class/)).toBeVisible();
  await expect(button(page, /Estuary Days/)).toBeHidden();
  // Both conditions hold at once: the tag keeps two of these events, and the word leaves one of
  // them, though it is written in capitals.
  await page.getByLabel('Search', { exact: true }).fill('WETLANDS');
  await expect(button(page, /Harbour Master Class/)).toBeHidden();
  await expect(button(page, /Tidal Wetlands/)).toBeVisible();
});

/** As after a fault of the device: the event's objects of this kind, or all, can't be read any more. */
const damageEvent = (page: Page, kind = '') =>
  page.evaluate(async (damaged) => {
    // An event's database is named by an id of 24 characters; the first one found is taken.
    const { name } = (await indexedDB.databases()).find((one) =>
      /^\w{24}\.realm$/.test(one.name!),
    )!;
    await new Promise<void>((resolve) => {
      indexedDB.open(name!).onsuccess = ({ target }) => {
        const file = (target as IDBOpenDBRequest).result;
        const change = file.transaction('part', 'readwrite');
        const parts = change.objectStore('part');
        parts.openCursor().onsuccess = (event) => {
          const cursor = (event.target as IDBRequest<IDBCursorWithValue | null>).result;
          // A key that is an array turns into its parts joined by commas, so a kind in first place
          // matches as the beginning; without a kind each key matches. Nine zero bytes replace the
          // value.
          if (cursor && String(cursor.key).startsWith(damaged)) cursor.update(new Uint8Array(9));
          cursor?.continue();
        };
        // The writes are done once the transaction completes. Then the connection is closed, since
        // an open one would hold up deleting the database.
        change.oncomplete = () => (file.close(), resolve());
      };
    });
  }, kind);

test('the app of a single event installs it again when its data is damaged', async ({ page }) => {
  await openSingleEvent(page);
  const programme = page.getByRole('tab', { name: 'Programme' });
  await expect(programme).toBeVisible({ timeout: 30_000 });
  await isKept(page, 'installationDate');
  await damageEvent(page);
  await page.reload();
  await button(page, 'Retry').tap();
  await button(page, 'Install again').tap();
  await expect(programme).toBeVisible({ timeout: 30_000 });
  await page.reload();
  await expect(programme).toBeVisible();
});

test('an event whose sessions are damaged says so, and is installed again', async ({ page }) => {
  const programme = page.getByRole('tab', { name: 'Programme' });
  await openWorkshop(page);
  // Only the sessions are damaged, so the rest of the event can still be read.
  await damageEvent(page, 'Timeslot');
  await page.reload();
  await button(page, /^Tidal Wetlands/).tap();
  await button(page, 'Install again').tap();
  await page.getByRole('button', { name: 'Install', exact: true }).tap();
  await expect(programme).toBeVisible({ timeout: 30_000 });

  await openSingleEvent(page);
  await expect(programme).toBeVisible({ timeout: 30_000 });
  await isKept(page, 'installationDate');
  await damageEvent(page, 'Timeslot');
  await page.reload();
  await button(page, 'Install again').tap();
  // Gone first, then back: otherwise the old screen could pass for the new installation.
  await expect(programme).toBeHidden();
  await expect(programme).toBeVisible({ timeout: 30_000 });
});

test('the app of a single event opens it by itself, also when nobody answers', async ({ page }) => {
  await openSingleEvent(page);
  const programme = page.getByRole('tab', { name: 'Programme' });
  await expect(programme).toBeVisible({ timeout: 30_000 });
  await isKept(page, 'installationDate');
  // Requests stay open for ever, so the app must start from the device without waiting for them.
  await page.context().route('**/api/events/**', () => undefined);
  await page.reload();
  await expect(programme).toBeVisible({ timeout: 10_000 });
});

test('the app of a single event shows that it waits for its server', async ({ page, demo }) => {
  await demo.misbehave({ path: '/latest', delay: 3000, times: 2 });
  await openSingleEvent(page);
  await expect(page.getByRole('progressbar', { name: 'Loading' })).toBeVisible();
  await expect(page.getByRole('tab', { name: 'Programme' })).toBeVisible({ timeout: 30_000 });
});

/** Those on the device, in pages of many. */
const countSessions = (page: Page, eventId: string) =>
  page.evaluate(
    (name) =>
      new Promise<number>((resolve) => {
        indexedDB.open(name).onsuccess = ({ target }) => {
          const file = (target as IDBOpenDBRequest).result;
          // Keys are arrays that begin with the kind. An array sorts behind strings and numbers,
          // so the range from ['Timeslot'] to ['Timeslot', []] holds each key with one of these in
          // second place.
          const ofKind = IDBKeyRange.bound(['Timeslot'], ['Timeslot', []]);
          const count = file.transaction('part').objectStore('part').count(ofKind);
          count.onsuccess = () => (file.close(), resolve(count.result));
        };
      }),
    `${eventId}.realm`,
  );

test('the app of a single event goes on to its organisers’ next one', async ({ page, demo }) => {
  await openSingleEvent(page);
  await expect(page.getByRole('tab', { name: 'Programme' })).toBeVisible({ timeout: 30_000 });
  await signIn(page, 'ines.moreau@orvane.example.org');
  const { events } = await demo.state();
  // Gives Estuary Days alone a parent, which makes it the event to go on to.
  for (const { id, entry } of events) entry.parent = id === EVENT_IDS.estuaries ? 'parent' : '';
  await demo.has({ events });
  // The first download breaks off, which leads to the alert; the second, after Retry, gets
  // through.
  await demo.misbehave({ path: '/changes/', method: 'GET', how: 'cutStream', times: 1 });
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Estuary Days' })).toBeVisible();
  await expect(page.getByRole('alert')).toHaveText('Download failed');
  await button(page, 'Retry').tap();
  await expect(page.getByRole('link', { name: 'Speakers' })).toBeVisible();

  // The next start makes room.
  expect(await countSessions(page, EVENT_IDS.workshop)).toBeGreaterThan(0);
  await page.reload();
  await expect(page.getByRole('link', { name: 'Speakers' })).toBeVisible();
  // Removal may still go on when the screen is ready, hence the poll.
  await expect.poll(() => countSessions(page, EVENT_IDS.workshop)).toBe(0);
});
