import type { Page } from '@playwright/test';

type Point = { x: number; y: number };

/** A finger that goes down at one point and is lifted at another, `time` ms later. */
export async function swipe(page: Page, from: Point, to: Point, time: number): Promise<void> {
  const client = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: Point[]) =>
    client.send('Input.dispatchTouchEvent', { type, touchPoints });
  const steps = Math.ceil(time / 20);
  const between = (a: number, b: number, step: number) => a + ((b - a) * step) / steps;
  await touch('touchStart', from);
  for (let step = 1; step <= steps; step += 1) {
    await touch('touchMove', { x: between(from.x, to.x, step), y: between(from.y, to.y, step) });
    await page.waitForTimeout(20);
  }
  await touch('touchEnd');
}

/** A slow swipe. */
export const drag = (page: Page, from: Point, to: Point) => swipe(page, from, to, 480);
