/*
 * Scrolls a part of a page at a steady speed while taking pictures of it, and measures in such
 * pictures how much was left empty. `fling` runs the scrolling and the picture-taking side by side
 * until the last distance is done, and returns the pictures as base64 text. `highestGap` takes
 * them and looks for the longest run of empty lines.
 */
import type { Page } from '@playwright/test';

/** Points in a second. */
const SPEED = 3000;

async function wheel(page: Page, distance: number): Promise<void> {
  const start = Date.now();
  for (let sent = 0; sent < Math.abs(distance);) {
    // Sends as many steps of 100 as the clock asks for, which makes up for late timers: after 50
    // ms 150 points are due, so two steps have gone out. A distance of 250 becomes 300.
    const due = ((Date.now() - start) / 1000) * SPEED;
    if (sent < due) {
      void page.mouse.wheel(0, 100 * Math.sign(distance)).catch(() => undefined);
      sent += 100;
    } else await new Promise((resolve) => setTimeout(resolve, 5));
  }
}

export type Box = { x: number; y: number; width: number; height: number };

/**
 * Scrolls quickly what lies in the box, and takes pictures meanwhile. Negative distances go up.
 */
export async function fling(page: Page, box: Box, distances: number[]) {
  const browser = await page.context().newCDPSession(page);
  await page.mouse.move(box.x + box.width / 2, box.y + box.height / 2);
  const pictures: string[] = [];
  let isMoving = true;
  const move = async () => {
    for (const distance of distances) await wheel(page, distance);
    isMoving = false;
  };
  const moving = move();
  const clip = { ...box, scale: 1 };
  while (isMoving) {
    // Started before the picture, so the 100 ms include the time that taking it needs.
    const next = new Promise((resolve) => setTimeout(resolve, 100));
    pictures.push((await browser.send('Page.captureScreenshot', { clip })).data);
    await next;
  }
  await moving;
  return pictures;
}

/**
 * Height of the highest strip of the pictures that has nothing in it; or, with a shade from 0 to 255,
 * none of the lines that have mostly this one.
 */
export async function highestGap(page: Page, pictures: string[], shade?: number): Promise<number> {
  // A page of its own decodes the pictures, apart from the one that was scrolled.
  const reader = await page.context().newPage();
  const gaps = await reader.evaluate(
    ([all, line]) =>
      Promise.all(
        all.map(async (data) => {
          const image = new Image();
          image.src = `data:image/png;base64,${data}`;
          await image.decode();
          const { width, height } = image;
          const canvas = new OffscreenCanvas(width, height).getContext('2d')!;
          canvas.drawImage(image, 0, 0);
          const { data: pixels } = canvas.getImageData(0, 0, width, height);
          const isEmpty = (row: Uint8ClampedArray) =>
            line === undefined
              ? row.every((value) => value > 250)
              : row.filter((value) => value === line).length < row.length / 3;
          let highest = 0;
          let gap = 0;
          for (let y = 0; y < height; y++) {
            gap = isEmpty(pixels.subarray(y * width * 4, (y + 1) * width * 4)) ? gap + 1 : 0;
            highest = Math.max(highest, gap);
          }
          return highest;
        }),
      ),
    [pictures, shade] as const,
  );
  await reader.close();
  // Without any pictures this is -Infinity.
  return Math.max(...gaps);
}
