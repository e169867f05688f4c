/*
 * Makes requests fail in many ways and checks what the app then tells its members. The first tests
 * walk through LISTS: they cut off each path before the sign-in, open the screen and follow it
 * through a lost network, useless answers and a held request until the content comes by itself.
 * The next walk through FORMS and expect what was typed to outlast each failed sending. Both put
 * standInFor between the app and its servers, and end each step with backToEvent, because the next
 * one starts from the tab "More". The last test counts the tries for a socket that is refused.
 */
import type { BrowserContext, Route } from '@playwright/test';

import { EVENT_IDS } from '../demo/society/events';
import {
  expect,
  historyRests,
  openApp,
  openWorkshop,
  session,
  test,
  type Demo,
  type Page,
} from './app';
import { join, openPersonalArea } from './members';

/**
 * Hidden matches are left out, because a tap on a locator that finds several elements fails.
 */
const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name }).filter({ visible: true });
const text = (page: Page, words: string) => page.getByText(words).filter({ visible: true });

const OFFLINE = 'Turn on WiFi or mobile data and try to reload this screen.';
const NO_SERVER = 'Not connected to server';

/** What servers and networks say in place of an answer is nothing for members to read. */
const PORTAL = '<!doctype html><title>Wi-Fi</title><h1>Please accept our terms</h1>';
/**
 * These go to route.fulfill as they stand. The second names no status and therefore counts as a
 * 200: a success whose body is a page where data was expected.
 */
const ANSWERS: Parameters<Route['fulfill']>[0][] = [
  { status: 500, json: { sqlMessage: 'ER_LOCK_DEADLOCK' } },
  { contentType: 'text/html', body: PORTAL },
  { status: 502, contentType: 'text/html', body: '<h1>502 Bad Gateway</h1>' },
];
/** A success of which nothing but its status has come. */
const EMPTY = { status: 200, body: '' };
/**
 * Held against the whole text of the page, in any case of letters: "502 Bad Gateway" is caught by
 * its "gateway", and raw JSON by its braces.
 */
const FOR_MACHINES = /ER_LOCK|accept our terms|status code|gateway|timeout|fetch|[{}]/i;

/** Stands in the servers' place for some requests, for as long as it is told what to say. */
async function standInFor(context: BrowserContext, path: string) {
  // Read anew at each request, so say() changes what the next one gets without another route.
  // While it is undefined, requests pass through.
  let answer: ((route: Route) => unknown) | undefined;
  let asked = 0;
  await context.route(
    (url) => url.href.includes(path),
    (route) => {
      // Counted before it is answered, so requests that are held or passed on count as well.
      asked += 1;
      // fallback, unlike continue, still gives handlers that were registered earlier their turn.
      return answer ? answer(route) : route.fallback();
    },
  );
  return {
    // Called without an argument, it takes the answer away and lets requests through again.
    say: (next?: typeof answer) => void (answer = next),
    count: () => asked,
  };
}

/**
 * `path` is looked for anywhere in the address, so it must not also fit a request that another
 * step of the group needs. `empty` is the text that must be absent during a failure, since a list
 * that could not be loaded must not pass for an empty one; where it is left out, `content` takes
 * its place in that check.
 */
type List = {
  path: string;
  open: (page: Page, demo: Demo) => Promise<void>;
  /** What it says when there is nothing in it. */
  empty?: string;
  /** What is in it. */
  content: string;
};

/**
 * Gives back a function instead of acting at once, so that it can stand as `open` in LISTS. The
 * leaderboard calls the result itself, to go one screen further.
 */
const inPersonalArea = (name: RegExp) => async (page: Page) => {
  await openPersonalArea(page);
  await button(page, name).tap();
};

/** From the tab "More". */
const openPage = (page: Page, name: string) => page.getByRole('link', { name }).tap();

async function openMember(page: Page) {
  await openPage(page, 'Members who are here');
  await page.getByRole('searchbox').fill('shiraishi');
  await button(page, /Yuki Shiraishi/).tap();
}

/**
 * The search narrows the programme down first, so that the session can be tapped without scrolling
 * through the days.
 */
async function openCards(page: Page) {
  await openPage(page, 'Sessions by day');
  await page.getByRole('searchbox').fill('Salt marshes');
  await session(page, 'Salt marshes').tap();
  await page.getByRole('tab', { name: 'Interactive' }).tap();
}

/**
 * "Contact" is looked for as a tab, and whatever else is passed, such as "Representatives", as a
 * button.
 */
async function openBooth(page: Page, tab: string) {
  await openPage(page, 'People and partners');
  await page.getByRole('tab', { name: 'Exhibitors' }).tap();
  await text(page, 'Tarnholt Dredging').tap();
  await page.getByRole(tab === 'Contact' ? 'tab' : 'button', { name: tab }).tap();
}

/**
 * Needs invite() to have run before, as it taps the title of that notification.
 */
async function openInvitation(page: Page) {
  await page.getByRole('tab', { name: 'News' }).tap();
  await button(page, /^Notifications/).tap();
  await text(page, 'Coffee?').tap();
}

/**
 * The values hang together with other places: 7 is sent along with the notification and ends the
 * path "appointments/7" in LISTS, and 4711 is the user whom invite() notifies. Change them
 * together.
 */
const INVITATION = {
  ...{ id: 7, reference: 'ap-7', UserId: 4712, buddyId: 4711, status: 0, name: 'Coffee' },
  ...{ contentLocation: 'Foyer', ownerId: EVENT_IDS.workshop, start: 1804248000, end: 1804251600 },
};

async function invite(demo: Demo) {
  // `as never` switches off the type check for this record, so the compiler won't report a field
  // that is missing or misnamed.
  await demo.has({ meetings: [INVITATION as never] });
  const params = { appointmentId: INVITATION.id };
  await demo.notify({ user: 4711, type: 'appointment', title: 'Coffee?', params });
}

/** Back to the tabs of the event, from wherever a step has led. */
async function backToEvent(page: Page): Promise<void> {
  // A form that has been sent closes by itself.
  await historyRests(page);
  // isVisible answers at once without waiting, which is why the history has to rest first. As long
  // as the tab is not there, the function goes back one entry and calls itself; it has no limit of
  // its own, so a screen without a way back ends with the time limit of the test.
  if (await page.getByRole('tab', { name: 'More' }).isVisible()) return;
  await page.goBack();
  await backToEvent(page);
}

/** Each group after one sign-in. */
const LISTS: Record<string, List>[] = [
  {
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
      content: 'Coffee?',
    },
    attendees: {
      path: 'attendees/event',
      open: (page) => openPage(page, 'Members who are here'),
      empty: 'No search results',
      content: 'Chidi Adichukwu',
    },
    wall: {
      path: 'getopenfeed',
      open: (page) => openPage(page, 'Social wall'),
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
  },
  {
    conversations: {
      path: 'findRoomsPerUser',
      open: inPersonalArea(/^My conversations/),
      content: 'You are not talking to anybody yet',
    },
    member: { path: 'getFriendship/40000', open: openMember, content: 'Fisheries adviser' },
    messages: {
      path: 'chat/getmessages',
      // Passes through the member's page, whose own request is let through at the end of the step
      // before. Only the messages fail here, so the order of the two entries matters.
      async open(page) {
        await openMember(page);
        await button(page, 'Chat').tap();
      },
      content: 'No messages yet',
    },
    meeting: {
      path: 'appointments/7',
      open: openInvitation,
      empty: 'Appointment not found',
      content: 'Foyer',
    },
    representatives: {
      path: 'getFriendship/4712',
      open: (page) => openBooth(page, 'Representatives'),
      content: 'Tomás Keane',
    },
    leaderboard: {
      path: 'leaderboard',
      async open(page) {
        await inPersonalArea(/^My achievements/)(page);
        await text(page, 'Leaderboard').tap();
      },
      content: 'Emeka Okeke',
    },
  },
  {
    'a room’s card': { path: 'roomUsers', open: openCards, content: 'No messages yet' },
    captions: {
      path: 'VirtualEventCaption',
      async open(page, demo) {
        // The captions are switched on before the cards are opened, because the button that shows
        // them is tapped right afterwards.
        const { stage = '' } = await demo.rooms();
        await demo.changeSession(stage, { showCaptions: true });
        await openCards(page);
        await button(page, 'View captions').tap();
      },
      empty: 'No captions yet',
      content: 'Good morning and welcome',
    },
    questions: {
      path: 'questionSets',
      async open(page) {
        await openCards(page);
        await button(page, 'Enter virtual room').tap();
        await text(page, 'You can switch between').tap();
        await page.getByRole('tab', { name: 'Q&A' }).tap();
      },
      empty: 'There are no active questions',
      content: 'Do the loggers survive',
    },
  },
];

// One test for each group. A step that fails ends its test, so the lists after it in the group are
// not tried.
for (const lists of LISTS)
  test(`what can’t be loaded says so, and comes by itself: ${Object.keys(lists).join(', ')}`, async ({
    page,
    context,
    demo,
  }) => {
    test.slow();
    // Installed before the app is loaded, so that the app's timers run on this clock and
    // fastForward can skip the waits between its tries.
    await page.clock.install();
    await demo.has({ friendships: [{ id: 1, users: [4711, 4712], status: 1, asker: 4712 }] });
    await invite(demo);
    const servers: Record<string, Awaited<ReturnType<typeof standInFor>>> = {};
    // All paths of the group are cut off before the sign-in. Otherwise something fetched on the
    // way could already be there when its screen is opened, and no failure would show.
    for (const [name, { path }] of Object.entries(lists)) {
      servers[name] = await standInFor(context, path);
      servers[name].say((route) => route.abort());
    }
    await join(page, 'ines.moreau@orvane.example.org');
    for (const [name, { open, empty, content }] of Object.entries(lists)) {
      await test.step(name, async () => {
        const server = servers[name];
        /** The next try, which comes by itself. */
        const nextTry = async () => {
          // The wait between tries is not known here, so the clock jumps five seconds at a time
          // until one more request has come. If the count is 3 and the next try is 12 seconds
          // away, the third jump passes it and the count becomes 4.
          const before = server.count();
          await expect(async () => {
            await page.clock.fastForward(5000);
            expect(server.count()).toBeGreaterThan(before);
          }).toPass({ timeout: 40_000 });
        };
        const expectFailure = async (words: string) => {
          // No alert says the same above it.
          await expect(text(page, words)).toHaveCount(1);
          // A failure must not look like an empty list, nor show content that has not come.
          await expect(text(page, empty ?? content)).toHaveCount(0);
          expect(await page.locator('body').innerText()).not.toMatch(FOR_MACHINES);
        };
        await page.getByRole('tab', { name: 'More' }).tap();
        await open(page, demo);
        // Requests are refused here while the browser still counts as online, so the server gets
        // the blame. Only after setOffline is the network named.
        await expectFailure(NO_SERVER);
        await context.setOffline(true);
        await button(page, /^reload screen$/i).tap();
        await expectFailure(OFFLINE);
        for (const answer of [...ANSWERS, EMPTY]) {
          // The answer is set before the network returns, so that the first try afterwards already
          // meets it.
          server.say((route) => route.fulfill(answer));
          await context.setOffline(false);
          await nextTry();
          await expectFailure(NO_SERVER);
        }
        // A route that is neither answered nor refused keeps its request open. The clock then
        // moves on 25 seconds, and the screen must still not claim that there is nothing.
        const held: Route[] = [];
        server.say((route) => held.push(route));
        await nextTry();
        await page.clock.fastForward(25_000);
        await expect(text(page, empty ?? content)).toHaveCount(0);
        // New tries are let through first, then those that were held. The app may have given up a
        // held request by then; the catch keeps that from failing the step.
        server.say();
        await Promise.all(held.map((route) => route.fallback().catch(() => undefined)));
        // Nothing is tapped here: the content has to come by the app's own next try. The short
        // inner limit leaves time to move the clock again, several times if need be.
        await expect(async () => {
          await page.clock.fastForward(5000);
          await expect(text(page, content).first()).toBeVisible({ timeout: 2000 });
        }).toPass({ timeout: 40_000 });
        await backToEvent(page);
      });
    }
  });

type Form = {
  path: string;
  open: (page: Page, demo: Demo) => Promise<void>;
  /** What is typed, by the names of the fields. */
  fields?: Record<string, string>;
  /**
   * The name of the button that sends. The last visible one is tapped, since the button that
   * opened the form can bear the same name, as "Send" does for a question.
   */
  send: string;
  /** What says that it is done. */
  done: string;
};

const openEditor = async (page: Page) => {
  await openPersonalArea(page);
  await text(page, 'View my profile').tap();
  await button(page, 'Edit my profile').tap();
};

async function openSignIn(page: Page) {
  await openPersonalArea(page);
  await text(page, 'Sign in').last().tap();
  await button(page, 'Continue with email').tap();
}

const SIGNED_OUT: Record<string, Form> = {
  address: {
    path: 'getAccountWithEmail',
    open: openSignIn,
    fields: { 'Email address': 'someone@orvane.example.org' },
    send: 'Continue',
    done: 'Create account',
  },
  registration: {
    path: 'local/register',
    // Sends the address again to get to this form. That works because the step before has ended
    // with its path let through.
    async open(page) {
      await openSignIn(page);
      await page.getByLabel('Email address').fill('someone@orvane.example.org');
      await button(page, 'Continue').last().tap();
    },
    fields: {
      ...{ 'First name': 'Some', 'Last name': 'One', Password: 'Lighthouse1' },
      ...{ 'Job title': 'Sailor', Company: 'Sea' },
    },
    send: 'Create account',
    done: "You've got mail!",
  },
};

/** Each group after one sign-in. */
const FORMS: Record<string, Form>[] = [
  SIGNED_OUT,
  {
    post: {
      path: '/feed/post',
      async open(page) {
        await openPage(page, 'Social wall');
        await button(page, 'Share your thoughts').tap();
      },
      fields: { 'Share your thoughts': 'Who saw the seals?' },
      send: 'Post',
      done: 'Who saw the seals?',
    },
    comment: {
      path: '/feed/comment',
      async open(page) {
        await openPage(page, 'Social wall');
        await button(page, /First curlew/).tap();
      },
      fields: { 'Add a comment': 'I did, at six.' },
      send: 'Post',
      done: 'I did, at six.',
    },
    'business card': {
      path: 'exhibitor/businessCard',
      open: (page) => openBooth(page, 'Contact'),
      fields: { '': 'Do you mend nets?' },
      send: 'Send',
      done: 'Business card sent',
    },
    question: {
      path: 'entities/questions',
      async open(page) {
        await openCards(page);
        await button(page, 'Send').tap();
      },
      fields: { '': 'Why is it salty?' },
      send: 'Send',
      done: 'Question was sent',
    },
  },
  {
    'contact request': {
      path: 'friendRequest',
      open: openMember,
      send: 'Connect',
      done: 'Cancel contact request',
    },
    invitation: {
      path: 'appointments/decline',
      open: openInvitation,
      send: 'Decline',
      done: 'Declined',
    },
    profile: {
      path: 'users/me',
      open: openEditor,
      fields: { Bio: 'Tides, and how to live with them' },
      send: 'Save',
      done: 'Edit my profile',
    },
    password: {
      path: 'users/password',
      async open(page) {
        await openEditor(page);
        await button(page, 'Change password').tap();
      },
      fields: { 'Current password': 'Tideline27', 'New password': 'Lighthouse1' },
      send: 'Save',
      done: 'ACCOUNT OPTIONS',
    },
  },
];

/**
 * Either message will do after any failure. Unlike the tests of the lists, those of the forms
 * don't check which of the two it is.
 */
const TOLD = /^(Something went wrong on our side|No internet connection found)/;

for (const forms of FORMS)
  test(`what can’t be sent says so, and keeps what was typed: ${Object.keys(forms).join(', ')}`, async ({
    page,
    context,
    demo,
  }) => {
    test.slow();
    await page.clock.install();
    await invite(demo);
    // Compared by identity: the group in FORMS has to be this very object, as a copy of it would
    // be tested after a sign-in.
    if (forms === SIGNED_OUT) await openWorkshop(page);
    else await join(page, 'ines.moreau@orvane.example.org');
    for (const [name, { path, open, fields = {}, send, done }] of Object.entries(forms)) {
      await test.step(name, async () => {
        // No answer is set yet, so whatever the form loads from this path while it opens gets
        // through. Failures begin with sendTo.
        const server = await standInFor(context, path);
        await page.getByRole('tab', { name: 'More' }).tap();
        await open(page, demo);
        const typed = Object.entries(fields).map(([label, value]) => {
          const field = page.getByRole('textbox', { name: label }).filter({ visible: true }).last();
          return { field, value };
        });
        // Filled in once for the whole step. Each later sending relies on the values that have
        // survived the failure before it.
        for (const { field, value } of typed) await field.fill(value);
        const submit = button(page, send).last();
        await submit.waitFor();
        const expectTold = async () => {
          await expect(page.getByText(TOLD).filter({ visible: true })).not.toHaveCount(0);
          expect(await page.locator('body').innerText()).not.toMatch(FOR_MACHINES);
          // Some failures may be told in a dialog and others on the screen itself, so "OK" is
          // tapped only if it is there. The fields are compared once it has gone.
          const ok = button(page, /^ok$/i);
          if (await ok.isVisible()) await ok.tap();
          await expect(ok).toHaveCount(0);
          for (const { field, value } of typed) await expect(field).toHaveValue(value);
        };
        await context.setOffline(true);
        await submit.tap();
        await expectTold();
        await context.setOffline(false);
        const sendTo = async (answer: (route: Route) => unknown) => {
          // Waiting for the count to rise proves that this tap has sent something. Otherwise
          // expectTold could be content with a message left from the previous failure.
          const before = server.count();
          server.say(answer);
          await submit.tap();
          await expect.poll(server.count).toBeGreaterThan(before);
        };
        for (const answer of ANSWERS) {
          await sendTo((route) => route.fulfill(answer));
          await expectTold();
        }
        // This handler settles nothing, so the request stays open. After 25 seconds on the page's
        // clock the app must have given up by itself and said so.
        await sendTo(() => undefined);
        await page.clock.fastForward(25_000);
        await expectTold();
        server.say();
        await submit.tap();
        await expect(text(page, done).first()).toBeVisible();
        await backToEvent(page);
      });
    }
  });

test('a server that fails is asked less and less', async ({ page, context }) => {
  await page.clock.install();
  let asked = 0;
  await context.route(/\/socket\.io\//, (route) => {
    asked += 1;
    return route.abort();
  });
  await openApp(page);
  await expect.poll(() => asked).toBe(1);
  // Sixty steps of two seconds make two minutes. Between them real time passes, in which a refusal
  // can reach the page and start the next wait. Waits that double from two seconds would give
  // tries at 0, 2, 6, 14, 30 and 62 seconds, six in all and within the bounds below; a steady wait
  // of five seconds would give 25 and fail.
  for (let seconds = 0; seconds < 120; seconds += 2) await page.clock.runFor(2000);
  expect(asked).toBeGreaterThan(2);
  expect(asked).toBeLessThan(12);
});
