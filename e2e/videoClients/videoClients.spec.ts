/*
 * Bundles the page script for the browser and runs its engine cases there, in one test for each
 * way of connecting. Each answer is compared with the expected one together with the number of
 * cameras still on, which must be 0.
 */
import { build } from 'esbuild';
import path from 'node:path';

import { expect, test } from '../app';
import { withCamera } from '../video';
import type { RunCases } from './page';

declare const runCases: RunCases;

test.use(withCamera);

const bundlePage = async () => {
  // `write: false` keeps the bundle in memory, and `iife` lets it run as a plain script.
  const options = { bundle: true, write: false, format: 'iife', target: 'es2022' } as const;
  const { outputFiles } = await build({
    entryPoints: [path.join(__dirname, 'page.ts')],
    ...options,
  });
  return outputFiles[0]!.text;
};

for (const [name, hasService] of [
  ['browsers among themselves', false],
  // Nobody here has an account with it.
  ['the video service', true],
] as const)
  test(`cameras end with their engine: ${name}`, async ({ page, demo }) => {
    await page.goto(`${demo.url}/backstage`);
    await page.addScriptTag({ content: await bundlePage() });
    const signalsUrl = hasService ? undefined : `${demo.url}/video`;
    const { answers, opened } = await page.evaluate((url) => runCases(url), signalsUrl);
    for (const { name: what, answer, expected } of answers)
      expect.soft(answer, what).toEqual(expected);
    // With no camera opened, the count of 0 would prove nothing.
    expect(opened).toBeGreaterThan(0);
  });
