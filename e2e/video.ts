import { expect, type Browser, type Locator, type Page } from '@playwright/test';

import { leadToOwnServers, type Demo } from './app';

/**
 * For `test.use(withCamera)` at the top of a file: the browser has a camera with a moving picture and a
 * microphone that beeps, and members on the same machine find each other.
 */
export const withCamera = {
  launchOptions: {
    executablePath: process.env.BROWSER_PATH || undefined,
    args: [
      '--use-fake-device-for-media-stream',
      '--use-fake-ui-for-media-stream',
      '--allow-loopback-in-peer-connection',
    ],
  },
};

/** The moderator's page of a session or round table. */
export async function openModerator(browser: Browser, demo: Demo, id: string): Promise<Page> {
  const context = await browser.newContext({ serviceWorkers: 'block' });
  await leadToOwnServers(context, demo);
  const page = await context.newPage();
  await page.goto(`${demo.url}/backstage/live/${id}/`);
  return page;
}

export const pressOnStage = (moderator: Page, name: 'Sound' | 'Picture' | 'Slides' | 'Leave') =>
  moderator.getByRole('button', { name, exact: true }).click();

/** Puts the session's first speaker, or the one with this name, into the video channel. */
export async function goOnStage(
  moderator: Page,
  { person, withCamera = false }: { person?: RegExp; withCamera?: boolean } = {},
): Promise<void> {
  const people = moderator.locator('[data-name=person]');
  const names = await people.getByRole('option').allTextContents();
  const index = Math.max(0, person ? names.findIndex((name) => person.test(name)) : 0);
  await people.selectOption({ index });
  await moderator.locator('[data-name=source]').selectOption(withCamera ? 'camera' : 'drawn');
  // A machine that stalls may be too slow for the way into the channel: then the page says so.
  await expect(async () => {
    await moderator.getByRole('button', { name: 'Go on stage' }).click();
    await expect(moderator.getByRole('button', { name: 'Leave', exact: true })).toBeVisible({
      timeout: 30_000,
    });
  }).toPass();
}

/** A small copy of the picture that a `<video>` shows now; empty before there is one. */
const copyPicture = (video: HTMLVideoElement) => {
  if (!video.videoWidth) return '';
  const canvas = Object.assign(document.createElement('canvas'), { width: 64, height: 36 });
  canvas.getContext('2d')!.drawImage(video, 0, 0, 64, 36);
  return canvas.toDataURL();
};

/** Waits until a `<video>` shows a picture that moves. */
export async function expectMovingPicture(video: Locator): Promise<void> {
  let first = '';
  await expect
    .poll(async () => {
      const now = await (video as Locator).evaluate(copyPicture as never);
      first ||= now as string;
      return !!first && now !== first;
    })
    .toBe(true);
}

/** How many members a page hears now. */
const countVoices = async () => {
  const context = new AudioContext();
  await context.resume();
  const loudness = [...document.querySelectorAll('audio')].map(async (element) => {
    if (element.muted || element.paused) return 0;
    const analyser = context.createAnalyser();
    context.createMediaStreamSource(element.srcObject as MediaStream).connect(analyser);
    const waves = new Float32Array(analyser.fftSize);
    let peak = 0;
    for (let look = 0; look < 30; look += 1) {
      await new Promise((resolve) => setTimeout(resolve, 50));
      analyser.getFloatTimeDomainData(waves);
      peak = Math.max(peak, ...waves.map(Math.abs));
    }
    return peak;
  });
  const peaks = await Promise.all(loudness);
  await context.close();
  return peaks.filter((peak) => peak > 0.005).length;
};

/** Waits until a page hears so many others. */
export const expectVoices = (page: Page, count: number): Promise<void> =>
  expect.poll(() => page.evaluate(countVoices)).toBe(count);

/** Numbers of those who are in a session's video channel: cameras, slides and listeners. */
export const whoIsInChannel = async (demo: Demo, id: string): Promise<number[]> =>
  ((await demo.state()).videoChannels[id] ?? []).map(({ uid }) => uid);

/** Notes what a page opens; to be called before it loads. */
export const watchDevices = (page: Page): Promise<unknown> =>
  page.addInitScript(() => {
    const { mediaDevices } = navigator;
    const open = mediaDevices.getUserMedia.bind(mediaDevices);
    const tracks: MediaStreamTrack[] = [];
    Object.assign(window, { openedTracks: tracks });
    mediaDevices.getUserMedia = async (wanted) => {
      const stream = await open(wanted);
      tracks.push(...stream.getTracks());
      return stream;
    };
  });

/** Waits until camera and microphone are closed. */
export const expectClosedDevices = (page: Page): Promise<void> =>
  expect
    .poll(() =>
      page.evaluate(() => {
        const { openedTracks } = window as unknown as { openedTracks: MediaStreamTrack[] };
        return (
          openedTracks.length > 0 && openedTracks.every(({ readyState }) => readyState === 'ended')
        );
      }),
    )
    .toBe(true);
