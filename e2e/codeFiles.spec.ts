/*
 * Covers how the app gets its code: what the first script may contain, what happens when a script
 * is lost, unanswered or replaced by a web page, and how the server compresses scripts. Most of it
 * intercepts requests in the browser. The last group instead runs a small server in front of the
 * app that renames the scripts with each release, so a real service worker has to carry a page
 * over from one release to the next.
 */
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';

import { expect, openApp, test, type Page } from './app';

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name });
const CODE = /\/_expo\/static\/js\/.*\.js$/;

test('the first code file leaves time zones and the reading of HTML to later ones', async ({
  page,
}) => {
  // The wait is set up before the app is opened; afterwards the response could already have
  // passed.
  const [first] = await Promise.all([page.waitForResponse(/\/index-\w+\.js$/), openApp(page)]);
  const code = await first.text();
  // Both words are strings or property names that minifying leaves alone: a time zone's name, and
  // a callback of an HTML parser.
  expect(['Africa/Abidjan', 'onopentag'].filter((word) => code.includes(word))).toEqual([]);
});

test('an event opens although the first request for every code file is lost', async ({ page }) => {
  // Remembers addresses, so a file fails on its first request and gets through on the second,
  // whatever the order in which files are asked for.
  const lost = new Set<string>();
  await page.route(CODE, (route) => {
    const url = route.request().url();
    if (lost.has(url)) return route.continue();
    lost.add(url);
    return route.abort();
  });
  await openApp(page);
  await button(page, /Marrow Creek/).tap({ timeout: 30_000 });
  await button(page, 'Install').tap({ timeout: 30_000 });
  await expect(page.getByRole('tab', { name: 'News' })).toBeVisible({ timeout: 30_000 });
});

test('a screen whose code is out of reach says so and comes when it can', async ({ page }) => {
  let isLost = true;
  await page.route(/EventListScreen-/, (route) => (isLost ? route.abort() : route.continue()));
  await openApp(page);
  await button(page, /All events/).tap();
  await expect(button(page, 'Reload screen')).toBeVisible({ timeout: 30_000 });
  isLost = false;
  await expect(page.getByRole('heading', { name: 'All events' })).toBeVisible({ timeout: 15_000 });
});

test('a screen without its code has a way back', async ({ page }) => {
  await page.route(/EventListScreen-/, (route) => route.abort());
  await openApp(page);
  await button(page, /All events/).tap();
  await button(page, 'Back').tap();
  await expect(button(page, 'Back')).toBeHidden();
  await expect(button(page, /All events/)).toBeVisible();
});

test('a code file is asked for again when nobody answers', async ({ page }) => {
  let isFirst = true;
  await page.route(/opening-/, (route) => {
    if (!isFirst) return route.continue();
    isFirst = false;
    // The route is neither continued, aborted nor fulfilled, so the first request stays open
    // without an answer. A new one has to come from the app's own time limit.
    return undefined;
  });
  await openApp(page);
  await button(page, /Marrow Creek/).tap();
  await expect(button(page, 'Install')).toBeVisible({ timeout: 30_000 });
});

test('a page that no service worker helps offers the new release of the app', async ({ page }) => {
  await openApp(page);
  const files = new URL(page.url()).origin;
  // The same page with another name for its first script, as a server would send it after a
  // release.
  const html = (await (await page.request.get(files)).text()).replace(
    /index-\w+\.js/,
    'index-new.js',
  );
  // Many servers answer with the app's page where a file is gone.
  const answer = { contentType: 'text/html', body: html };
  await page.route(`${files}/`, (route) => route.fulfill(answer));
  await page.route(/EventListScreen-/, (route) => route.fulfill(answer));
  await button(page, /All events/).tap();
  await expect(page.getByText('There is a new version of the app')).toBeVisible({
    timeout: 30_000,
  });
  // From here on the real files are served again, so the reload can succeed.
  await page.unrouteAll();
  // All steps run inside the page in one go, because separate calls from the test would leave time
  // between the click and the step back. The reload has to happen although the history moves under
  // it.
  await button(page, 'Reload screen').evaluate((control: HTMLElement) => {
    // As a dialog that closes at this moment: its step back comes a little later.
    history.pushState(history.state, '');
    control.click();
    setTimeout(() => history.back());
  });
  await button(page, /All events/).tap();
  await expect(page.getByRole('heading', { name: 'All events' })).toBeVisible();
});

test('scripts travel compressed, and a missing one is not answered with the page', async () => {
  const app = process.env.APP_URL!;
  const [script] = /\/_expo\/[\w/-]+\/index-\w+\.js/.exec(await (await fetch(app)).text())!;
  // Gives the status, the encoding and whether the text is longer than a million characters.
  // `fetch` has unpacked the body by then, so the length is that of the script itself and not of
  // what travelled.
  const ask = async (path: string, accepted: string, method = 'GET') => {
    const answer = await fetch(app + path, { method, headers: { 'Accept-Encoding': accepted } });
    const { length } = await answer.text();
    return [answer.status, answer.headers.get('Content-Encoding'), length > 1_000_000];
  };
  expect(await ask(script, 'gzip, deflate, br, zstd')).toEqual([200, 'br', true]);
  // A quality of 0 forbids Brotli, which leaves gzip although its own quality is just 0.5.
  expect(await ask(script, 'gzip;q=0.5, br;q=0')).toEqual([200, 'gzip', true]);
  expect(await ask(script, 'identity')).toEqual([200, null, true]);
  // HEAD names the same encoding but has no body, so the length is 0.
  expect(await ask(script, 'br', 'HEAD')).toEqual([200, 'br', false]);
  // The additional 0 makes a name that no file has. The answer must be a 404, while `/invites`
  // below is an address within the app and does get the page.
  expect(await ask(script.replace('index-', 'index-0'), 'br')).toEqual([404, null, false]);
  expect(await ask('/invites', 'br')).toEqual([200, 'br', false]);
});

test.describe('after new releases of the app', () => {
  // They share a server.
  test.describe.configure({ mode: 'default' });
  test.use({ serviceWorkers: 'allow' });

  // Shared by the tests of this group and never set back: the second test starts with the release
  // that the first one ended with.
  let server: Server;
  let release = 0;
  let losesNext = false;

  /** The same app with other names for its scripts, whose old names are gone. */
  async function answer(path: string): Promise<[status: number, type: string, body: Buffer]> {
    // The release in the path, such as "2" in `/_expo/2/js/a.js`; undefined for paths outside the
    // scripts.
    const [, ofRelease] = /^\/_expo\/(\d+)\//.exec(path) ?? [];
    const isLost = losesNext && !!ofRelease;
    // The loss is used up by one request, so a second try for the same file succeeds.
    if (isLost) losesNext = false;
    if (isLost || (ofRelease && ofRelease !== `${release}`))
      return [404, 'text/plain', Buffer.of()];
    // Leads the renamed path back to the real one: `/_expo/2/js/a.js` is fetched as
    // `/_expo/static/js/a.js`.
    const file = await fetch(process.env.APP_URL! + path.replace(/^\/_expo\/\d+/, '/_expo/static'));
    const type = file.headers.get('Content-Type')!;
    const body = Buffer.from(await file.arrayBuffer());
    if (!/html|javascript/.test(type)) return [file.status, type, body];
    // The names in pages and scripts must agree with the paths above. The changed revisions make
    // files with unchanged addresses count as new too, and give the service worker's own code a
    // difference that the browser notices.
    const text = body
      .toString()
      .replaceAll('_expo/static/', `_expo/${release}/`)
      .replaceAll('revision:"', `revision:"${release}`);
    return [file.status, type, Buffer.from(text)];
  }

  test.beforeAll(() => {
    // Status and type are passed on but not the encoding, since the body has been unpacked. Port 0
    // lets the system choose a free one.
    server = createServer(async (request, response) => {
      const [status, type, body] = await answer(request.url!);
      response.writeHead(status, { 'Content-Type': type }).end(body);
    }).listen(0);
  });
  test.afterAll(() => server.close());

  const update = (page: Page) =>
    page.evaluate(async () => {
      const { serviceWorker } = navigator;
      // The handler is in place before the update is asked for, or a quick change of worker would
      // be missed and the promise would never settle.
      const taken = new Promise((resolve) => (serviceWorker.oncontrollerchange = resolve));
      await (await serviceWorker.ready).update();
      await taken;
      await serviceWorker.ready;
    });

  const openRelease = async (page: Page) => {
    await page.goto(`http://localhost:${(server.address() as AddressInfo).port}`);
    // A worker that merely exists is not enough; it must control this page before a new release
    // can replace it.
    await page.waitForFunction(() => navigator.serviceWorker.controller?.state === 'activated');
  };

  test('a page that was opened before still finds its files, and the next one is new', async ({
    page,
  }) => {
    await openRelease(page);
    // Two releases pass while the page stays open. The server answers 404 for scripts of the old
    // release by now, so the screen opened below cannot get its code from there under its old
    // name.
    for (let count = 0; count < 2; count += 1) {
      release += 1;
      await update(page);
    }
    await button(page, /All events/).tap();
    await expect(page.getByRole('heading', { name: 'All events' })).toBeVisible();
    await page.reload();
    await expect(page.locator(`script[src^="/_expo/${release}/"]`).first()).toBeAttached();
    await expect(button(page, /All events/)).toBeVisible();
  });

  test('an update that lost a file on its way goes on by itself', async ({ page }) => {
    await openRelease(page);
    await page.reload();
    release += 1;
    losesNext = true;
    // Returns after a new worker has taken control, which means that the update got over the lost
    // file.
    await update(page);
    // Proves that a file was in fact lost; otherwise the test would have passed without its
    // subject.
    expect(losesNext).toBe(false);
  });
});
