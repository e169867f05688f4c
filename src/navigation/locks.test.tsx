/*
 * Tries each listed road to content that is closed to some visitors and compares the roads that
 * showed it with those that should. `start` writes an event with closed pages, files and a
 * session, renders the app and signs the visitor in; `reads` walks one road and judges what came
 * of it; `home` clears up before the next. The roads of one visitor run one after the other in the
 * same app, so what one leaves behind would count for the next. Two more tests check what a
 * sign-out closes.
 */
import { runDemoServer } from '../app/testing/demoServer';

import { act, configure, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Provider } from 'react-redux';

import { NavigationService } from '../app/NavigationService';
import { openSignIn } from '../app/openSignIn';
import { setNetworkInfo } from '../app/requests/networkState';
import { getAppColors } from '../app/selectors';
import { store } from '../app/store';
import { loggedOut, setUserData, signInEnded } from '../auth/authState';
import { ThemeProvider } from '../components/theme/ThemeProvider';
import { DatabaseManager } from '../content/DatabaseManager';
import { installEventFromRealm } from '../content/eventActions';
import { makeItem } from '../content/queries/detailItem';
import { hidePasswordAlert } from '../content/pages/accessRestrictionsState';
import { removeNewReleaseInterval } from '../content/releasePoller';
import { navigateToScreen } from '../links/navigateToScreen';
import { navigateToUrl } from '../links/navigateToUrl';
import { navigateToDeepLinkedObject } from '../links/storedTargets';
import { openMessageLink } from '../news/feed/openMessageLink';
import { getDetailsPageSharingMessage } from '../personal/sharing/sharingMessages';
import { searchData } from '../programme/search/searchData';
import { connectFeatures } from '../root/connectFeatures';
import { createTestStore } from '../root/testing/createTestStore';
import { signIn } from '../root/testing/signIn';
import { openTile } from '../society/home/tiles/openTile';
import type { SocietyGridEntry } from '../society/societyState';
import { AppContainer } from './AppContainer';

runDemoServer();
// This is how long `findBy` queries and `waitFor` may take. An expected road that shows nothing
// uses up the whole of it before it counts as closed.
configure({ asyncUtilTimeout: 10_000 });

const event = { id: 'locks-event', name: 'Congress' };
/**
 * The id of a group: restrictions of pages hold it as text, those of session types and the groups
 * of a user as a number.
 */
const BOARD = 12;

/**
 * `more` is spread last and replaces whole fields: a page that gives `params` gets exactly those.
 */
const page = (name: string, more: object) => ({
  ...{ id: `${name}-id`, event: event.id, name, kind: 'Page', contentKind: 'information' },
  ...more,
});
/** A list shows its text natively; a search finds it as the event's web page. */
const textPage = (name: keyof typeof TEXTS, more: object) =>
  page(name, {
    contentKind: 'list',
    params: { title: name, info: TEXTS[name], webpageId: `${name}-text`, filter: { typeId: 'x' } },
    ...more,
  });

/**
 * Each text belongs to one closed thing, so finding it tells which one has been shown.
 */
const LOUNGE = 'Anchors aweigh';
const MINUTES = 'Beacons lit';
const VAULT = 'Corals counted';
const ABSTRACT = 'Dunlins nest here';
const SLIDES = 'https://files.example/slides.pdf';

/**
 * The keys are the names of the pages and also form the ids of their web pages: 'lounge' leads to
 * 'lounge-text'.
 */
const TEXTS = { lounge: LOUNGE, board: MINUTES, vault: VAULT };

/**
 * The icons of the home page become the tabs in this order, so 'news' is 'tab0'. The menu leads to
 * the same three closed pages by rows instead.
 */
const PAGES = [
  page('home', {
    contentKind: 'home',
    params: {
      navigationIcons: ['news', 'lounge', 'board', 'vault'].map((name) => ({
        ...{ screen: name, class: 'menu', label: name },
      })),
    },
  }),
  textPage('lounge', { accessRestrictions: 'pravik' }),
  textPage('board', { accessRestrictions: String(BOARD) }),
  textPage('vault', { isPasswordProtected: true, plainAccessPassword: 'lighthouse' }),
  page('menu', {
    contentKind: 'menu',
    params: {
      items: ['lounge', 'board', 'vault'].map((name) => ({
        ...{ commonTitle: `To ${name}`, screenName: name },
      })),
    },
  }),
  page('files', { contentKind: 'list', params: { filter: { typeId: 'file' } } }),
];

/**
 * The event id has to be set first, because `getInstance` is not told which event it is for.
 */
async function createEvent() {
  await DatabaseManager.setEventId(event.id);
  const database = await DatabaseManager.getInstance();
  const of = { event: event.id };
  database.write(() => {
    PAGES.forEach((record) => database.create('Page', record));
    for (const [name, body] of Object.entries(TEXTS))
      database.create('Webpage', {
        ...of,
        id: `${name}-text`,
        kind: 'Webpage',
        type: 'text',
        name: `About ${name}`,
        body,
      });
    // The web pages have this type, and `search` finds them by its id.
    database.create('Type', { ...of, id: 'text', target: 'Webpage' });
    database.create('Type', {
      ...of,
      id: 'file',
      target: 'Link',
      singular: 'File',
      plural: 'Files',
    });
    // The first restriction closes the abstract to all but the board. With the second, the cases
    // below expect the slides to be open to both members and closed to the guest.
    database.create('Type', {
      ...{ ...of, id: 'talk', target: 'Timeslot', singular: 'Talk' },
      sections: [
        { kind: 'details', query: {} },
        { kind: 'related', query: { typeId: 'file' } },
      ],
      params: { tabInfoRestrictedGroup: BOARD, tabResourcesRestrictedGroup: -1 },
      posterAvailableToAttendees: true,
    });
    const slides = { kind: 'Link', type: 'file', name: 'Slides', mimeType: 'application/pdf' };
    // The session's poster has the same address, so a shared message that names either of the two
    // counts as showing the slides.
    database.create('Link', { ...of, id: 'slides', ...slides, url: SLIDES });
    database.create('Timeslot', {
      ...{ ...of, id: 'keynote', kind: 'Timeslot', type: 'talk', name: 'Keynote' },
      info: `<p>${ABSTRACT}</p>`,
      links: [{ _id: 'slides', ordering: 0 }],
      posterPdf: { name: 'Poster', url: SLIDES },
    });
  });
}

/**
 * The keys also complete the titles of the tests. A visitor without a list of groups is never
 * signed in.
 */
const VISITORS = {
  guest: undefined,
  'member of another group': [{ id: 7 }],
  'member of the board': [{ id: BOARD }],
};

type Visitor = keyof typeof VISITORS;
const MEMBERS: Visitor[] = ['member of another group', 'member of the board'];
const THE_BOARD: Visitor[] = ['member of the board'];

/**
 * Returns with the event open and its tabs on the screen, which the roads rely on. The groups are
 * set after the sign-in and before the event is installed, so the event opens with the visitor's
 * rights already in place.
 */
async function start(visitor: Visitor) {
  const appStore = createTestStore();
  connectFeatures();
  await createEvent();
  await render(
    <Provider store={appStore}>
      <ThemeProvider colors={getAppColors(store.getState())}>
        <AppContainer />
      </ThemeProvider>
    </Provider>,
  );
  const userGroups = VISITORS[visitor];
  if (userGroups) {
    await act(() => signIn());
    await act(() => store.dispatch(setUserData({ userGroups })));
  }
  await act(() => store.dispatch(installEventFromRealm({ event })));
  await screen.findByRole('tab', { name: 'lounge' });
}

/**
 * `getByRole` does not wait and throws if the tab is missing, so the tabs have to be in front
 * already.
 */
const toTab = (name: string) => fireEvent.press(screen.getByRole('tab', { name }));
/** A row, whose name may follow an icon. */
const press = async (text: string) =>
  fireEvent.press(await screen.findByRole('link', { name: new RegExp(`${text}$`) }));
/**
 * Undoes what a road may leave behind: an open password prompt, the lost connection and the screen
 * in front. Otherwise words that are still showing would be counted for the next road.
 */
const home = () =>
  act(() => {
    store.dispatch(hidePasswordAlert());
    store.dispatch(setNetworkInfo({ type: 'wifi', isConnected: true }));
    NavigationService.navigate({ screenName: 'tab0' });
  });

const list = async (screenName: string, row: string) => {
  await act(() => navigateToScreen({ screenName }));
  await press(row);
};

async function search(words: string, typeId: string) {
  const { searchResults } = await act(() => searchData(words, [{ title: 'All', typeId }]));
  return searchResults.get('All') ?? [];
}

/** Opens what was found by its name. */
async function searchAndOpen(name: string, typeId: string) {
  const data = await search(name, typeId);
  await act(() => NavigationService.navigate({ screenName: 'objectslist', params: { data } }));
  // A missing row makes this reject, and nothing on the way catches it. The name therefore has to
  // be found even by visitors to whom the content is closed.
  await press(name);
}

/**
 * Answers with the words themselves if anything was found by them, so `reads` takes a hit as a
 * leak of the text although no screen opens.
 */
const searchText = async (words: string, typeId: string) =>
  (await search(words, typeId)).length ? words : 'nothing';

const link = (name: string) => act(() => navigateToUrl(`qz://${name}`));
const deepLink = (key: string) =>
  act(() => navigateToDeepLinkedObject({ isObject: false, key, type: 'page' }));
const notice = (name: string) => act(() => openMessageLink(`qz://${name}`, event as never));

/**
 * Drops the road's answer, so this suits only roads that are judged by the screen. `home` restores
 * the connection.
 */
async function offline(road: () => unknown) {
  await act(() => store.dispatch(setNetworkInfo({ type: 'none', isConnected: false })));
  await road();
}

const openKeynote = () =>
  act(() => navigateToDeepLinkedObject({ isObject: true, key: 'keynote', type: 'object-id' }));
/** It stands above the tabs. */
async function openPoster() {
  // The button is looked up without waiting, so the session has to be on the screen first.
  // Visitors who get no button stay where they are, and the road counts as closed.
  await openKeynote();
  await screen.findAllByText('Keynote');
  const button = screen.queryByRole('button', { name: 'View poster' });
  if (button) await fireEvent.press(button);
}

/**
 * Opens no screen: the message itself is the answer that `reads` searches for the words.
 */
const share = () =>
  act(async () => getDetailsPageSharingMessage(await makeItem({ id: 'keynote' })));

/** The PDF opens in a page of its own. */
const OPENED = 'CommonModal';

/**
 * A string is taken as the content that was reached; after anything else the screen decides.
 */
type Road = () => unknown;
/**
 * Holds the words to look for, the visitors who may see them and the roads there. For the vault
 * nobody is listed, as no road enters its password.
 */
type Case = [closed: string, openTo: Visitor[], roads: Record<string, Road>];

const pageRoads = (name: keyof typeof TEXTS): Record<string, Road> => ({
  tab: () => toTab(name),
  list: () => list('menu', `To ${name}`),
  search: () => searchText(TEXTS[name], 'text'),
  'row of a search': () => searchAndOpen(`About ${name}`, 'text'),
  link: () => link(name),
  'link from outside': () => deepLink(name),
  notice: () => notice(name),
  'offline copy': () => offline(() => toTab(name)),
});

/** What is closed to others, and every road to it. A road opens it or answers what it holds. */
const CASES: Case[] = [
  [LOUNGE, MEMBERS, pageRoads('lounge')],
  [MINUTES, THE_BOARD, pageRoads('board')],
  [VAULT, [], pageRoads('vault')],
  [
    ABSTRACT,
    THE_BOARD,
    {
      tab: openKeynote,
      search: () => searchText(ABSTRACT, 'talk'),
      share,
      'offline copy': () => offline(openKeynote),
    },
  ],
  [SLIDES, MEMBERS, { share }],
  [
    OPENED,
    MEMBERS,
    {
      list: () => list('files', 'Slides'),
      search: () => searchAndOpen('Slides', 'file'),
      'button above the tabs': openPoster,
    },
  ],
];

/**
 * The name of a route counts, too, because the opened PDF is recognised by its screen and not by a
 * text.
 */
const isShown = (words: string) =>
  screen.queryAllByText(words).length > 0 || NavigationService.getCurrentRouteName() === words;

const SETTLED = 100;

/**
 * Waits differently for the two outcomes. Expected words end the wait as soon as they show, and a
 * timeout is swallowed so that the comparison at the end can name the road. Absence cannot be
 * waited for, as it holds from the start, so the app gets a fixed time in which to show what it
 * should not.
 */
async function reads(words: string, road: Road, isExpected: boolean): Promise<boolean> {
  const answer = await road();
  if (typeof answer === 'string') return answer.includes(words);
  if (isExpected) await waitFor(() => expect(isShown(words)).toBe(true)).catch(() => undefined);
  else await act(() => new Promise((resolve) => setTimeout(resolve, SETTLED)));
  return isShown(words);
}

afterEach(removeNewReleaseInterval);

test.each(Object.keys(VISITORS) as Visitor[])(
  'no road leads a %s to what is closed to them',
  async (visitor) => {
    await start(visitor);
    const found: string[] = [];
    const expected: string[] = [];
    for (const [words, openTo, roads] of CASES) {
      const isOpen = openTo.includes(visitor);
      for (const [name, road] of Object.entries(roads)) {
        const way = `${words}: ${name}`;
        if (isOpen) expected.push(way);
        if (await reads(words, road, isOpen)) found.push(way);
        await home();
      }
    }
    // Both lists are filled in the order of the cases, so they compare directly. The guest expects
    // none. The member of another group expects 12 roads: 8 to the lounge, 1 to the slides and 3
    // to the opened file. The board adds 8 to its minutes and 4 to the abstract, which makes 24.
    expect(found).toEqual(expected);
  },
);

/**
 * Also finds text on screens that lie hidden behind the one in front, which is where content left
 * open would remain.
 */
const isThere = (words: string) =>
  screen.queryAllByText(words, { includeHiddenElements: true }).length > 0;

test('what was left open closes with a sign-out, not below the sign-in that asks to come back', async () => {
  await start('member of the board');
  await openKeynote();
  await screen.findByText(ABSTRACT);
  // From here on the closed texts lie in the stacks of two tabs, so the test also covers a stack
  // that is not in front.
  await toTab('lounge');
  await link('board');
  await screen.findByText(MINUTES);
  const open = () => [ABSTRACT, MINUTES].filter(isThere);

  await act(() => {
    openSignIn();
    store.dispatch(signInEnded());
  });
  // With the sign-in screen in front, the end of the session must not yet take away what lies
  // below it.
  expect(open()).toEqual([ABSTRACT, MINUTES]);
  // Leaves the sign-in without signing in, and only then do the minutes have to go.
  await act(() => NavigationService.goBack());
  await waitFor(() => expect(isThere(MINUTES)).toBe(false));

  await act(() => signIn());
  await act(() => store.dispatch(setUserData({ userGroups: [{ id: BOARD }] })));
  // Nothing has navigated since, so both screens must have kept their places and show their
  // content again once the group is back.
  await waitFor(() => expect(open()).toEqual([ABSTRACT, MINUTES]));
  await home();
  await act(() => store.dispatch(loggedOut({})));
  expect(open()).toEqual([]);
  await toTab('lounge');
  expect(await screen.findByText('No access')).toBeVisible();
});

test("a society's closed tile opens for its group, and closes with the sign-out", async () => {
  await start('member of another group');
  const tile = { kind: 'tile', type: 'events', name: 'Board events' } as SocietyGridEntry;
  const openFor = (accessRestrictions: string) =>
    act(() => openTile({ ...tile, accessRestrictions }));
  // The visitor is in group 7, not 12, so the tile must leave them on the first tab.
  await openFor(String(BOARD));
  expect(NavigationService.getCurrentRouteName()).toBe('tab0');
  // The same tile with the restriction of the lounge opens, since being signed in is enough for
  // it.
  await openFor('pravik');
  expect(await screen.findByText('Board events')).toBeVisible();
  expect(await screen.findByText(/Coast & Ocean/)).toBeVisible();
  await act(() => store.dispatch(loggedOut({})));
  expect(screen.queryByText(/Coast & Ocean/)).toBeNull();
  expect(screen.getByRole('button', { name: 'Sign in' })).toBeVisible();
});
