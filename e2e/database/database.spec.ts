import { expect, test, type Page } from '@playwright/test';

import type { Program } from './page';
import { servePage } from './programs';

declare const program: Program;

let server: Awaited<ReturnType<typeof servePage>>;
test.beforeAll(async () => void (server = await servePage()));
test.afterAll(() => server.close());

const open = async (page: Page) => {
  await page.goto(server.url);
  await page.waitForFunction(() => 'program' in globalThis);
};

test('works the same in a browser', async ({ page }) => {
  await open(page);
  const answers = await page.evaluate(() => program.runCases());
  expect(answers.length).toBeGreaterThan(0);
  for (const { name, answer, expected } of answers) expect.soft(answer, name).toEqual(expected);
});

test('keeps objects through a reload without waiting', async ({ page }) => {
  await open(page);
  await page.evaluate(async () => {
    const database = await program.openSessions('reloaded');
    database.create('Session', { id: 'a', name: 'A', isFavorite: true });
    location.reload();
  });
  await page.waitForFunction(() => 'program' in globalThis);
  const found = await page.evaluate(async () => {
    const database = await program.openSessions('reloaded');
    return database.objects('Session', { isFavorite: true }).map(({ name }) => name);
  });
  expect(found).toEqual(['A']);
});
