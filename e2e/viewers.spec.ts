/*
 * Tries the viewers for documents, web pages, recordings and videos on one gallery page, and skips
 * all tests when no gallery address is set. Each test opens that page and gets a function that
 * finds an example by its heading, then works inside that example. Where a test needs another
 * site, it answers for that site itself through routes set before the gallery loads.
 */
import { expect, test, type Page } from '@playwright/test';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';

import { sampleSound } from '../gallery/sampleSound';

// The gallery is served by `npm run gallery`.
const url = process.env.GALLERY_URL;
test.skip(!url, 'GALLERY_URL names no gallery');

async function openViewers(page: Page) {
  await page.goto(`${url}/?page=viewers`);
  // The heading's parent is taken, as it holds the example along with its title.
  return (name: string) => page.getByRole('heading', { name, exact: true, level: 2 }).locator('..');
}

test('a long document draws the pages near the screen only, and sharply when enlarged', async ({
  page,
}) => {
  const example = await openViewers(page);
  const document = example('PDF');
  const drawings = document.locator('canvas');
  const pageOf = (number: number) =>
    document.getByRole('img', { name: `${number} / 60`, exact: true });
  // Going through distant pages makes each of them draw, so that canvases which are never released
  // would add up.
  for (const number of [1, 20, 40, 60]) {
    await pageOf(number).scrollIntoViewIfNeeded();
    await expect(pageOf(number).locator('canvas')).toBeVisible();
  }
  // Polled, since canvases may be removed a moment after scrolling.
  await expect.poll(() => drawings.count()).toBeLessThan(8);

  const pixels = () =>
    pageOf(60)
      .locator('canvas')
      .evaluate((canvas: HTMLCanvasElement) => canvas.width);
  const before = await pixels();
  // Playwright has no pinch of its own, so the gesture goes through the DevTools protocol, which
  // ties this test to Chromium.
  const fingers = await page.context().newCDPSession(page);
  const { x, y } = (await document.boundingBox())!;
  await fingers.send('Input.synthesizePinchGesture', { x: x + 100, y: y + 100, scaleFactor: 2 });
  // `canvas.width` counts drawn pixels, not the size on screen, so stretching the old drawing
  // would not raise it. From 600, for instance, it must pass 900, which leaves some room below the
  // doubled 1200.
  await expect.poll(pixels).toBeGreaterThan(before * 1.5);
});

test('what a server keeps from other pages is offered in the browser', async ({ page }) => {
  // Port 0 lets the system choose a free one. The answer carries no CORS header, so scripts of the
  // gallery cannot read it, while a tab of its own can open it.
  const server = createServer((_, response) => response.end('%PDF-1.4')).listen(0);
  const { port } = server.address() as AddressInfo;
  await page
    .context()
    .route('http://papers.example/**', (route) =>
      route.continue({ url: `http://localhost:${port}/` }),
    );
  // Routes of the context also cover the popups, which those of the page would not.
  await page.context().route('https://example.org/**', (route) => route.fulfill({ body: '' }));
  const example = await openViewers(page);
  for (const [name, address] of [
    ['PDF of a server that is closed to other pages', 'http://papers.example/poster.pdf'],
    ['Web page screen', 'https://example.org/'],
  ] as const) {
    // The wait starts before the tap, or a popup that opens quickly would be missed.
    const opened = page.waitForEvent('popup');
    await example(name).getByText('Open in browser').tap();
    const popup = await opened;
    await expect.poll(() => popup.url()).toBe(address);
  }
  server.close();
});

test('another recording begins at its start', async ({ page }) => {
  const example = await openViewers(page);
  const recording = example('Recording');
  await recording.getByRole('button', { name: 'Play' }).tap();
  const position = recording.getByRole('progressbar', { name: 'Position' });
  // Playback must have moved on first; otherwise the 0 at the end would say nothing about a reset.
  await expect(position).not.toHaveAttribute('aria-valuenow', '0');
  await recording.getByRole('button', { name: 'Another one' }).tap();
  await expect(recording.getByText('00:09')).toBeVisible();
  // "Play" shows that the new recording waits to be started.
  await expect(recording.getByRole('button', { name: 'Play' })).toBeVisible();
  await expect(position).toHaveAttribute('aria-valuenow', '0');
});

test('a recording that cannot be played says so', async ({ page }) => {
  const example = await openViewers(page);
  const recording = example('Recording that is missing');
  await recording.getByRole('button', { name: 'Play' }).tap();
  const message = page.getByRole('dialog');
  await expect(message).toBeVisible();
  await message.getByRole('button').tap();
  await expect(message).toHaveCount(0);
  await expect(recording.getByRole('button', { name: 'Play' })).toBeVisible();
});

test('videos of other sites pause when another screen is in front', async ({ page }) => {
  // This page pauses only when it is sent a JSON message whose `func` is `pauseVideo`.
  const player = `<script>onmessage = ({ data }) => {
    if (JSON.parse(data).func === 'pauseVideo') document.body.textContent = 'Paused';
  }</script><body>Plays</body>`;
  // This page listens to no messages, so its text changes only with the sound itself. Without
  // `loop`, reaching the end would fire `pause` too and look like success.
  const withoutOrders = `<body onclick="sound.play()"><output id="state"></output>
    <audio id="sound" loop src="${sampleSound(1)}" onplay="state.textContent = 'Plays'"
      onpause="state.textContent = 'Paused'"></audio>`;
  // Names under `.invalid` never resolve, so these pages can only come from the routes below.
  const pages = { video: player, small: withoutOrders };
  for (const [name, body] of Object.entries(pages))
    await page
      .context()
      .route(`https://${name}.invalid/**`, (route) =>
        route.fulfill({ contentType: 'text/html', body }),
      );
  const example = await openViewers(page);
  const videos = example('Videos of other sites');
  const bodyOf = (title: string) => videos.frameLocator(`iframe[title="${title}"]`).locator('body');
  const states = async () => {
    const titles = ['Video', 'Film', 'Clip of a small site'];
    const texts = await Promise.all(titles.map((title) => bodyOf(title).textContent()));
    // The markup leaves white space around the state, which would break the comparison.
    return texts.map((text) => text?.trim());
  };
  // The sound starts on a click in its own frame, which also gives the browser the user gesture it
  // may demand.
  await bodyOf('Clip of a small site').tap();
  await expect.poll(states).toEqual(['Plays', 'Plays', 'Plays']);
  await videos.getByRole('button', { name: 'Next screen' }).click();
  await expect.poll(states).toEqual(['Paused', 'Paused', 'Paused']);
});
