/*
 * Runs the database in a real browser, where reloads, dropped connections, full storage and frozen
 * tabs can happen. The test side steers the browser while the functions given to `evaluate` run in
 * the page, on the global `program` that the served page provides. Values pass between the two as
 * copies, so a database stays in the page and the test gets names and counts. What was saved is
 * read after a reload or a new opening, which keeps memory from answering for the store.
 */
import { expect, test, type Page } from '@playwright/test';

import type { Program } from './page';
import { servePage } from './programs';

/**
 * Exists in the page alone. The declarations give types to code that runs there; using them on the
 * test's side would fail.
 */
declare const program: Program;
/** Kept by a test between its steps in the page. */
declare const database: Awaited<ReturnType<Program['openSessions']>>;
declare const failures: unknown[];

let server: Awaited<ReturnType<typeof servePage>>;
test.beforeAll(async () => void (server = await servePage()));
test.afterAll(() => server.close());

const open = async (page: Page) => {
  await page.goto(server.url);
  await page.waitForFunction(() => 'program' in globalThis);
};

test('works the same in a browser', async ({ page }) => {
  await open(page);
  // The cases run in the page, and the comparison happens here. Soft expectations let the
  // remaining cases be reported after one has failed.
  const answers = await page.evaluate(() => program.runCases());
  expect(answers.length).toBeGreaterThan(0);
  for (const { name, answer, expected } of answers) expect.soft(answer, name).toEqual(expected);
});

test('keeps what was saved just before a reload', async ({ page }) => {
  await open(page);
  // Not awaited here, because the page reloads inside the call and may take the answer with it.
  const reload = page.evaluate(async () => {
    const database = await program.openSessions('reloaded');
    database.create('Session', { id: 'a', name: 'A', isFavorite: true });
    // No finger is quicker; and a busy browser drops what a page hands over as it goes.
    await new Promise((resolve) => setTimeout(resolve, 100));
    location.reload();
  });
  // The page may be gone before it can answer.
  await reload.catch(() => undefined);
  await page.waitForFunction(() => 'program' in globalThis);
  const found = await page.evaluate(async () => {
    const database = await program.openSessions('reloaded');
    return database.objects('Session', { isFavorite: true }).map(({ name }) => name);
  });
  expect(found).toEqual(['A']);
});

test('reads on when the browser has dropped its connection', async ({ page }) => {
  await open(page);
  const names = await page.evaluate(async () => {
    const before = await program.openSessions('dropped');
    before.create('Session', { id: 'a', name: 'A' });
    // Closed first, so that the connections collected below belong to the second opening.
    await before.close();
    const connections: IDBDatabase[] = [];
    // Bound to its object, since a native method fails when it is called without it.
    const connect = indexedDB.open.bind(indexedDB);
    indexedDB.open = (...args) => {
      const request = connect(...args);
      request.addEventListener('success', () => connections.push(request.result));
      return request;
    };
    const fields = { id: { of: 'text' }, name: { of: 'text' } } as const;
    const database = await program.connectDatabase('dropped', { Session: { key: 'id', fields } });
    // Closes the connections behind the database's back. Its next use of them would throw, so
    // `load` has to connect again.
    connections.forEach((connection) => connection.close());
    await database.load();
    return database.objects('Session').map(({ name }) => name);
  });
  expect(names).toEqual(['A']);
});

test('a full store refuses a change, which is undone, and takes the next one', async ({ page }) => {
  await open(page);
  const browser = await page.context().newCDPSession(page);
  // Without a size the override is lifted and the browser's normal quota applies again.
  const limit = (quotaSize?: number) =>
    browser.send('Storage.overrideQuotaForOrigin', {
      origin: new URL(server.url).origin,
      quotaSize,
    });
  await limit(1_000_000);
  await page.evaluate(async () => {
    const failures: unknown[] = [];
    const database = await program.openSessions('full', (error) => failures.push(error));
    database.create('Session', { id: 'a', name: 'before' });
    await database.saved();
    // Kept on the global object, because variables of one `evaluate` call are gone in the next.
    Object.assign(globalThis, { database, failures });
  });
  const refused = await page.evaluate(async () => {
    database.create('Session', { id: 'a', name: 'after' });
    // Four characters a million times are 4,000,000, well over the limit of 1,000,000 bytes.
    database.create('Session', { id: 'b', name: 'long'.repeat(1_000_000) });
    const error = await database.saved().catch((reason: Error) => reason.name);
    const names = database.objects('Session').map(({ name }) => name);
    return { error, names, failures: failures.length };
  });
  // Both changes are undone, also the small one to "a" that would have fitted, and the failure is
  // reported once for the two.
  expect(refused).toEqual({ error: 'QuotaExceededError', names: ['before'], failures: 1 });
  await limit();
  await page.evaluate(() => {
    database.create('Session', { id: 'c', name: 'next' });
    return database.saved();
  });
  await page.reload();
  await page.waitForFunction(() => 'program' in globalThis);
  // Read from the store after the reload: the refused changes left nothing, and the later one was
  // kept.
  const names = await page.evaluate(async () => {
    const sessions = (await program.openSessions('full')).objects('Session');
    return sessions.map(({ name }) => name);
  });
  expect(names).toEqual(['before', 'next']);
});

test('a frozen tab has to give up the data, and writes nothing when it wakes up', async ({
  page,
  context,
}) => {
  await open(page);
  await page.evaluate(async () => {
    const database = await program.openSessions('shared');
    // Keeps writing every 50 ms, so a write is due as soon as the tab wakes up; it would turn
    // "new" back into "old".
    setInterval(() => database.create('Session', { id: 'a', name: 'old' }), 50);
    await program.dataOwner.here;
    await database.saved();
  });
  const browser = await context.newCDPSession(page);
  // On a busy machine it wakes up by itself.
  const reloaded = page.waitForEvent('load', { timeout: 0 });
  // A frozen page runs no code, so it cannot answer the second tab's request for the data.
  await browser.send('Page.setWebLifecycleState', { state: 'frozen' });
  const second = await context.newPage();
  await open(second);
  await second.evaluate(async () => {
    await program.dataOwner.takeOver();
    const database = await program.openSessions('shared');
    database.create('Session', { id: 'a', name: 'new' });
    await database.saved();
  });
  // The page may be reloading already and the call fail with it; the wait for its load event
  // decides.
  await browser.send('Page.setWebLifecycleState', { state: 'active' }).catch(() => undefined);
  await reloaded;
  // After the reload the name comes from the store and not from what this tab had in memory.
  await second.reload();
  await second.waitForFunction(() => 'program' in globalThis);
  const name = await second.evaluate(async () => {
    const database = await program.openSessions('shared');
    return database.object('Session', 'a')?.name;
  });
  expect(name).toBe('new');
});

test('a secret that is removed while it is being sealed stays away', async ({ page }) => {
  await open(page);
  const left = await page.evaluate(async () => {
    const { credentialStore } = program;
    // `remove` is called while `set` is still at work. The order of the calls has to count, not
    // which of them finishes first.
    await Promise.all([credentialStore.set('token', 'secret'), credentialStore.remove('token')]);
    return credentialStore.get('token');
  });
  expect(left).toBeNull();
});
