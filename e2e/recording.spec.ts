/*
 * Plays session videos and checks their state on the video elements themselves, not on the
 * buttons. A recording consists of two videos, slides and camera, which must run and stop together
 * even if just one of them is moved or paused. The checks repeat for a while, since the other
 * video follows with a delay. A second test makes sure that a session's video pauses when another
 * tab is opened.
 */
import { expect, historyRests, openApp, session, test, type Page } from './app';
import { join } from './members';

test.use({ viewport: { width: 390, height: 844 } });

const text = (page: Page, name: string) =>
  page.getByText(name, { exact: true }).filter({ visible: true }).last();
/** Of the recording in front. */
const play = (page: Page) => page.locator('[aria-label="Play"]:not([inert] *)').last();

/** Whether each recording plays, and how many seconds lie between them. */
const watch = (page: Page) =>
  page.evaluate(() => {
    // Relies on the slides standing before the camera in the page; the gap is the same either way
    // round.
    const videos = [...document.querySelectorAll('video')];
    const [slides, camera] = videos.map(({ currentTime }) => currentTime);
    return { play: videos.map(({ paused }) => !paused), gap: Math.abs(slides - camera) };
  });

/**
 * The time is compared with undefined, so that a jump to 0 counts, too. It is set before any
 * pause.
 */
const move = (page: Page, recording: string, change: { to?: number; stop?: boolean }) =>
  page.locator(`video[src$="${recording}.mp4"]`).evaluate((video: HTMLVideoElement, change) => {
    if (change.to !== undefined) video.currentTime = change.to;
    if (change.stop) video.pause();
  }, change);

test('speaker and slides of a recording play in step, whichever is in front', async ({ page }) => {
  await join(page, 'ines.moreau@orvane.example.org');
  await text(page, 'Sessions by day').tap();
  await page.getByRole('searchbox').last().fill('Recorded');
  await page
    .getByText(/^(NOW ?)?Beach and dune/)
    .last()
    .tap();
  await page.getByRole('button', { name: 'View recording' }).tap();
  await page.getByText(/^You can switch/).tap();

  // They last nine seconds.
  await page.locator('video').evaluateAll((videos: HTMLVideoElement[]) => {
    for (const video of videos) video.loop = true;
  });
  await play(page).tap();
  // Passes once both videos play, or both stand, less than a second apart.
  const inStep = async (plays: boolean) =>
    expect(async () => {
      const { play, gap } = await watch(page);
      expect(play).toEqual([plays, plays]);
      expect(gap).toBeLessThan(1);
    }).toPass();
  await inStep(true);
  await move(page, 'slides', { to: 4 });
  await inStep(true);

  await page.getByRole('button', { name: 'Switch to video' }).tap();
  // After the switch the camera leads: the slides must follow its jump and its pause.
  await move(page, 'camera', { to: 2, stop: true });
  await inStep(false);

  await page.getByRole('link', { name: 'Banner' }).tap();
  await page.getByRole('button', { name: 'Open new screen' }).tap();
  await expect(text(page, 'Solmere Sonar')).toBeVisible();
  // Going back while the app still changes the history could end on another screen.
  await historyRests(page);
  await page.goBack();
  await expect(page.getByPlaceholder('Write a message here.')).toBeVisible();
});

test('the video of a session is not heard in another tab', async ({ page }) => {
  await openApp(page);
  await page.getByRole('button', { name: /Marrow Creek/ }).tap();
  await page.getByRole('button', { name: 'Install' }).tap();
  await page.getByRole('tab', { name: 'More' }).tap();
  await text(page, 'Sessions by day').tap();
  await page.getByRole('searchbox').fill('Salt marshes');
  await session(page, 'Salt marshes').tap();
  const plays = () => page.evaluate(() => !document.querySelector('video')!.paused);
  await play(page).tap();
  // A short video would stop at its end, and the check below could not tell that from a pause by
  // the tab.
  await page.locator('video').evaluate((video: HTMLVideoElement) => (video.loop = true));
  await expect.poll(plays).toBe(true);
  await page.getByRole('tab', { name: 'Programme' }).tap();
  await expect.poll(plays).toBe(false);
});
