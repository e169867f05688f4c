import type { BrowserContext, Route } from '@playwright/test';

import { EVENT_IDS } from '../demo/society/events';
import { expect, test, type Page } from './app';
import { join, openPersonalArea } from './members';

const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).filter({ visible: true });
const text = (page: Page, words: string) => page.getByText(words).filter({ visible: true });

const OFFLINE = 'Turn on WiFi or mobile data and try to reload this screen.';
const NO_SERVER = 'Not connected to server';

/** What servers and networks say in place of an answer is nothing for members to read. */
const PORTAL = '<!doctype html><title>Wi-Fi</title><h1>Please accept our terms</h1>';
const ANSWERS: Parameters<Route['fulfill']>[0][] = [
  { status: 500, json: { sqlMessage: 'ER_LOCK_DEADLOCK' } },
  { contentType: 'text/html', body: PORTAL },
];
const FOR_MACHINES = /ER_LOCK|accept our terms|status code|timeout|[{}]/i;

/** Stands in the servers' place for some requests, for as long as it is told what to say. */
async function standInFor(context: BrowserContext, path: string) {
  let answer: ((route: Route) => unknown) | undefined;
  let asked = 0;
  await context.route(
    (url) => url.href.includes(path),
    (route) => {
      asked += 1;
      return answer ? answer(route) : route.fallback();
    },
  );
  return {
    say: (next?: typeof answer) => void (answer = next),
    count: () => asked,
  };
}

type List = {
  path: string;
  open: (page: Page) => Promise<void>;
  /** What it says when there is nothing in it. */
  empty: string;
  /** What is in it. */
  content: string;
};

const inPersonalArea = (name: RegExp) => async (page: Page) => {
  await openPersonalArea(page);
  await button(page, name).tap();
};

const LISTS: Record<string, List> = {
  news: {
    path: `announcements/published/${EVENT_IDS.workshop}`,
    open: (page) => page.getByRole('tab', { name: 'News' }).tap(),
    empty: 'How to use the app',
    content: 'Rubber boots',
  },
  notifications: {
    path: 'notifications/readAll',
    open: async (page) => {
      await page.getByRole('tab', { name: 'News' }).tap();
      await button(page, /^Notifications/).tap();
    },
    empty: "You've read all your notifications",
    content: 'Your poster',
  },
  attendees: {
    path: 'attendees/event',
    open: (page) => text(page, 'Members who are here').tap(),
    empty: 'No search results',
    content: 'Chidi Adichukwu',
  },
  wall: {
    path: 'getopenfeed',
    open: (page) => text(page, 'Social wall').tap(),
    empty: 'No posts yet',
    content: 'First curlew of the morning',
  },
  contacts: {
    path: 'friendsList',
    open: inPersonalArea(/^My contacts/),
    empty: 'You don’t have any contacts yet',
    content: 'Tomás Keane',
  },
  achievements: {
    path: 'achievementUser/user',
    open: inPersonalArea(/^My achievements/),
    empty: 'No search results',
    content: 'Collector',
  },
};

test('lists that can’t be loaded say so, and come by themselves', async ({
  page,
  context,
  demo,
}) => {
  test.slow();
  await page.clock.install();
  await demo.has({ friendships: [{ id: 1, users: [4711, 4712], status: 1, asker: 4712 }] });
  await demo.notify({ user: 4711, type: 'news', title: 'Your poster', params: { newsId: '1' } });
  const servers: Record<string, Awaited<ReturnType<typeof standInFor>>> = {};
  for (const [name, { path }] of Object.entries(LISTS)) {
    servers[name] = await standInFor(context, path);
    servers[name].say((route) => route.abort());
  }
  await join(page, 'ines.moreau@orvane.example.org');

  for (const [name, { open, empty, content }] of Object.entries(LISTS)) {
    await test.step(name, async () => {
      const server = servers[name];
      /** The next try, which comes by itself. */
      const nextTry = async () => {
        const before = server.count();
        await expect(async () => {
          await page.clock.fastForward(5000);
          expect(server.count()).toBeGreaterThan(before);
        }).toPass({ timeout: 40_000 });
      };
      await page.getByRole('tab', { name: 'More' }).tap();
      await open(page);
      await expect(text(page, NO_SERVER)).toHaveCount(1);
      await context.setOffline(true);
      await button(page, /^reload screen$/i).tap();
      // No alert says the same above it.
      await expect(text(page, OFFLINE)).toHaveCount(1);
      await expect(text(page, empty)).toHaveCount(0);
      for (const answer of ANSWERS) {
        server.say((route) => route.fulfill(answer));
        await context.setOffline(false);
        await nextTry();
        await expect(text(page, NO_SERVER)).toHaveCount(1);
        await expect(text(page, empty)).toHaveCount(0);
        expect(await page.locator('body').innerText()).not.toMatch(FOR_MACHINES);
      }
      const held: Route[] = [];
      server.say((route) => held.push(route));
      await nextTry();
      await page.clock.fastForward(25_000);
      await expect(text(page, empty)).toHaveCount(0);
      server.say();
      await Promise.all(held.map((route) => route.fallback().catch(() => undefined)));
      await expect(async () => {
        await page.clock.fastForward(5000);
        await expect(text(page, content).first()).toBeVisible({ timeout: 2000 });
      }).toPass({ timeout: 40_000 });
      while (!(await page.getByRole('tab', { name: 'More' }).isVisible())) await page.goBack();
    });
  }
});

type Form = {
  path: string;
  /** Leads to the field. */
  open: (page: Page) => Promise<void>;
  field: string;
  send: string;
  /** What says that it is done. */
  done: (page: Page) => Promise<void>;
};

const FORMS: Record<string, Form> = {
  post: {
    path: '/feed/post',
    async open(page) {
      await text(page, 'Social wall').tap();
      await button(page, 'Share your thoughts').tap();
    },
    field: 'Share your thoughts',
    send: 'Post',
    done: (page) => expect(button(page, 'Who saw the seals?')).toBeVisible(),
  },
};

test('forms that can’t be sent say so, and keep what was typed', async ({ page, context }) => {
  test.slow();
  await page.clock.install();
  await join(page, 'ines.moreau@orvane.example.org');
  for (const [name, { path, open, field, send, done }] of Object.entries(FORMS)) {
    await test.step(name, async () => {
      const server = await standInFor(context, path);
      await page.getByRole('tab', { name: 'More' }).tap();
      await open(page);
      const typed = page.getByRole('textbox', { name: field });
      const submit = button(page, send).last();
      const expectTold = async () => {
        await button(page, /^ok$/i).tap();
        await expect(button(page, /^ok$/i)).toHaveCount(0);
        expect(await page.locator('body').innerText()).not.toMatch(FOR_MACHINES);
        await expect(typed).toHaveValue('Who saw the seals?');
      };
      await typed.fill('Who saw the seals?');
      await context.setOffline(true);
      await submit.tap();
      await expectTold();
      await context.setOffline(false);
      for (const answer of ANSWERS) {
        server.say((route) => route.fulfill(answer));
        await submit.tap();
        await expectTold();
      }
      const before = server.count();
      server.say(() => undefined);
      await submit.tap();
      await expect.poll(server.count).toBeGreaterThan(before);
      await page.clock.fastForward(25_000);
      await expectTold();
      server.say();
      await submit.tap();
      await done(page);
      while (!(await page.getByRole('tab', { name: 'More' }).isVisible())) await page.goBack();
    });
  }
});
