/*
 * Runs the whole app on a small event and checks where navigation ends: what lies in the stacks,
 * which alerts and password prompts come up and which pages read their data. Before each test the
 * event is written, the app rendered and the event installed, in that order, and the tab 'open'
 * tells that it is ready. The tests act by tabs, links and direct calls to the navigation. They
 * look at the result through `openScreens`, `alerts`, `prompt` and the shared list `loaded`.
 */
import { runDemoServer } from '../app/testing/demoServer';

import { act, configure, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';

import { connectSampleStore } from '../app/analytics/samples';
import { NavigationService } from '../app/NavigationService';
import { getAppColors } from '../app/selectors';
import { store } from '../app/store';
import { setUserData } from '../auth/authState';
import { GroupChatParticipants } from '../chat/rooms/GroupChatParticipants';
import { normalizeParticipants } from '../chat/chatRecords';
import { LOAD_GROUP_CHAT_PARTICIPANTS } from '../chat/talkActionTypes';
import { ThemeProvider } from '../components/theme/ThemeProvider';
import { DatabaseManager } from '../content/DatabaseManager';
import { installEventFromRealm } from '../content/eventActions';
import { updateFinished } from '../content/eventConfigurationState';
import { getPasswordAlert } from '../content/pages/accessRestrictionsState';
import { getPageWithName } from '../content/queries/pages';
import { readEventConfiguration } from '../content/readEventConfiguration';
import { removeNewReleaseInterval } from '../content/releasePoller';
import { navigateToScreen } from '../links/navigateToScreen';
import { navigateToUrl } from '../links/navigateToUrl';
import { navigateToSociety } from '../links/navigateToSociety';
import {
  navigateToDeepLinkedObject,
  navigateToLinkedUser,
  navigateToStoredRedirect,
} from '../links/storedTargets';
import { dialogQueue } from '../platform/dialogs/dialogQueue';
import { connectFeatures } from '../root/connectFeatures';
import { createTestStore } from '../root/testing/createTestStore';
import { signIn } from '../root/testing/signIn';
import { AppContainer } from './AppContainer';
import { ScreenRouter } from './router/ScreenRouter';

runDemoServer();
// The first test also loads the whole app, which may have to be compiled first.
configure({ asyncUtilTimeout: 30_000 });

const event = { id: 'navigation-event', name: 'Congress' };

/**
 * The default is a carousel because only carousels get into `loaded`. `more` replaces whole
 * fields: a page with `params` of its own has no `items` unless it names them.
 */
const page = (name: string, more = {}) => ({
  id: `${name}-id`,
  event: event.id,
  name,
  kind: 'Page',
  contentKind: 'carrousel',
  params: { title: name, items: [] },
  ...more,
});

const locked = (name: string, plainAccessPassword: string) =>
  page(name, { isPasswordProtected: true, plainAccessPassword });

/**
 * Tabs refer to their pages by id, so 'loop' becomes the page 'loop-id'.
 */
const tabsOf = (...names: string[]) => names.map((name) => ({ page: `${name}-id`, name }));

async function createEvent() {
  await DatabaseManager.setEventId(event.id);
  const database = await DatabaseManager.getInstance();
  // Their order numbers the tabs: 'news' is 'tab0' and 'open' is 'tab1', the names that
  // `openScreens` gives for their first screens.
  const navigationIcons = ['news', 'open', 'members', 'locked'].map((name) => ({
    screen: name,
    class: 'menu',
    label: name,
  }));
  // 'first' and 'second' have no tab, so nothing asks for their passwords until a test opens them.
  // The kind of 'strange' is a key that plain objects inherit, and 'loop' lists itself among its
  // tabs.
  const pages = [
    page('home', { contentKind: 'home', params: { navigationIcons } }),
    page('open'),
    page('members', { accessRestrictions: '12' }),
    locked('locked', 'lighthouse'),
    locked('first', 'harbour'),
    locked('second', 'pier'),
    page('strange', { contentKind: '__proto__', params: { title: 'Of no kind' } }),
    page('loop', { contentKind: 'tabs', params: { items: tabsOf('loop', 'strange') } }),
  ];
  database.write(() => pages.forEach((record) => database.create('Page', record)));
}

/** The pages that have read their data: carousels take a sample when they do. */
let loaded: string[] = [];

beforeEach(async () => {
  const appStore = createTestStore();
  connectFeatures();
  loaded = [];
  // Stands in for the store of samples and keeps just the ids of the pages. It has to be connected
  // before the app renders, or the first samples would be missed.
  connectSampleStore({
    getOwnerId: async () => event.id,
    // `arguments` cannot name a variable in a module, hence the other name. The samples write
    // 'carousel', the content 'carrousel'.
    save: async ({ name, object, arguments: given }) => {
      if (name === 'page' && given?.includes('carousel')) loaded.push(object ?? '');
    },
    getAll: async () => [],
    remove: async () => undefined,
  });
  await createEvent();
  await render(
    <Provider store={appStore}>
      <ThemeProvider colors={getAppColors(store.getState())}>
        <AppContainer />
      </ThemeProvider>
    </Provider>,
  );
  await act(() => store.dispatch(installEventFromRealm({ event })));
  await screen.findByRole('tab', { name: 'open' });
});

afterEach(removeNewReleaseInterval);

const press = (name: string) => fireEvent.press(screen.getByRole('tab', { name }));

/**
 * No sessions are written to the database. These tests look at the navigation state, for which an
 * id and a kind are enough.
 */
const openSession = (id: string) =>
  act(() =>
    NavigationService.navigate({
      screenName: 'detail',
      params: { item: { id, kind: 'Timeslot' } },
    }),
  );

/** What lies in the stack in front, from its first screen up. */
function openScreens(): string[] {
  // Follows the active route of each navigator down to the innermost one that has a state, and
  // lists its routes. A route with an item goes by the item's id, others by their name: session A
  // opened in the second tab gives 'tab1', 'A'.
  let navigator = NavigationService.getState();
  for (;;) {
    const inner = navigator?.routes[navigator.index]?.state as typeof navigator;
    if (!inner) break;
    navigator = inner;
  }
  const nameOf = ({ name, params }: { name: string; params?: object }) =>
    (params as { item?: { id: string } } | undefined)?.item?.id ?? name;
  return navigator?.routes.map(nameOf) ?? [];
}

const openModal = (children: ReactNode = null) =>
  act(() =>
    NavigationService.navigate({
      stackName: 'CommonModalStack',
      screenName: 'CommonModal',
      params: { title: 'Info', children },
    }),
  );

test('a tab keeps one screen for each session, in the order of the visits', async () => {
  await press('open');
  await openSession('A');
  await openSession('B');
  await openSession('A');
  // The second visit to A adds no copy, and B, which lay above it, is gone.
  expect(openScreens()).toEqual(['tab1', 'A']);
  await press('news');
  expect(openScreens()).toEqual(['tab0']);
  await press('open');
  expect(openScreens()).toEqual(['tab1', 'A']);
  // Pressing the tab that is already in front goes back to its first screen, while coming from
  // another tab, as above, keeps the stack.
  await press('open');
  await waitFor(() => expect(openScreens()).toEqual(['tab1']));
});

test('who leaves a recording is back in their own programme', async () => {
  const screenName = 'MyProgramme';
  await act(() => NavigationService.navigate({ stackName: 'PersonalScreenStack', screenName }));
  await openSession('A');
  await act(() =>
    NavigationService.navigate({ screenName: 'ViewRecording', params: { itemId: 'A' } }),
  );
  // Taken before going back, to show that the recording really was in front. It appears by its
  // route name, as its params hold an `itemId` and no `item`.
  const before = openScreens();
  await act(() => NavigationService.goBack());
  expect([before.at(-1), openScreens()]).toEqual(['ViewRecording', ['MyProgramme', 'A']]);
});

test('after an update every tab starts again, once', async () => {
  await press('open');
  await openSession('A');
  await press('news');
  await openSession('B');
  // Both tabs now have a session open, so the update has a stack to clear in front and one behind.
  const config = readEventConfiguration(await DatabaseManager.getInstance(), event, true);
  await act(() => store.dispatch(updateFinished({ config, eventId: event.id, currentRelease: 2 })));
  await press('open');
  expect(openScreens()).toEqual(['tab1']);
  // A session opened after the update has to survive the change of tabs below. If a tab started
  // again at each visit, A would be missing at the end.
  await openSession('A');
  await press('news');
  expect(openScreens()).toEqual(['tab0']);
  await press('open');
  expect(openScreens()).toEqual(['tab1', 'A']);
});

test('an update that was started in a modal ends on the first screen of the event', async () => {
  await openSession('A');
  await press('open');
  await openModal();
  // Both calls run before the app renders again. The session opened on the first tab at the start
  // must be gone as well, which navigating alone would not show.
  await act(() => {
    NavigationService.navigate({ screenName: 'tab0', params: { event } });
    NavigationService.reset('tab0');
  });
  expect(openScreens()).toEqual(['tab0']);
});

test('a page opens where the user is; a tab behind a modal closes it', async () => {
  await press('open');
  await openModal();
  await act(() => navigateToScreen({ screenName: 'open' }));
  expect(openScreens()).toEqual(['CommonModal', 'distributor']);
  // The page was opened within the stack of the modal, and this param tells its screen so.
  expect(NavigationService.getCurrentRoute()?.params).toMatchObject({ inModalStack: true });
  await act(() => NavigationService.navigate({ screenName: 'tab0' }));
  expect(openScreens()).toEqual(['tab0']);
});

/**
 * Empties the queue while reading it: without the removal `first` would return the same dialog for
 * ever. A second call gives only what has come since.
 */
const alerts = () => {
  const titles: string[] = [];
  for (let dialog = dialogQueue.first(); dialog; dialog = dialogQueue.first()) {
    titles.push(dialog.title ?? '');
    dialogQueue.remove(dialog.id);
  }
  return titles;
};

const setGroups = (userGroups: { id: number }[]) =>
  act(() => store.dispatch(setUserData({ userGroups })));

test('a page of a group shows as soon as the user belongs to it, after one alert', async () => {
  await act(() => signIn());
  await press('members');
  expect(await screen.findByText('No access')).toBeVisible();
  await press('open');
  await press('members');
  await setGroups([{ id: 7 }]);
  // Group 7 does not open the page. Only 'open' has read its data, although 'members' was visited
  // twice.
  expect(loaded).toEqual(['open-id']);
  await setGroups([{ id: 12 }]);
  // Nothing is pressed after the groups change: the page in front has to notice by itself that 12
  // matches its restriction, which is written as text.
  await waitFor(() => expect(loaded).toEqual(['open-id', 'members-id']));
  expect(alerts()).toEqual(['No access']);
});

/**
 * Read afresh at each use, because the callbacks belong to the prompt that is open at that moment.
 */
const prompt = () => getPasswordAlert(store.getState());
const enter = (password: string) => act(() => prompt().onSubmit?.(password));

test('a page whose prompt was left asks again: by its button, and when the user comes back', async () => {
  await press('locked');
  // Waiting for the password first makes sure that the prompt has come up again before it is
  // cancelled.
  const leavePrompt = async () => {
    await waitFor(() => expect(prompt().password).toBe('lighthouse'));
    await act(() => prompt().onCancel?.());
  };
  await leavePrompt();
  await fireEvent.press(await screen.findByRole('button', { name: 'Open' }));
  await leavePrompt();
  await press('open');
  await press('locked');
  await leavePrompt();
});

test('a page with a password reads nothing before it is given', async () => {
  await press('locked');
  await waitFor(() => expect(prompt().password).toBe('lighthouse'));
  // This is the password of another page, so it is a real one in this event and still must not
  // open this page.
  await enter('harbour');
  expect(loaded).toEqual([]);
  await enter('lighthouse');
  await waitFor(() => expect(loaded).toEqual(['locked-id']));
});

test('pages that open together ask for their passwords one after the other', async () => {
  const pages = await Promise.all(['first', 'second'].map(getPageWithName));
  // Both pages mount at the same time, so both want to ask at once, but the state holds a single
  // prompt.
  await openModal(
    pages.map((one) => <ScreenRouter key={one!.id} page={one!} accessRestrictionVerification />),
  );
  await waitFor(() => expect(prompt().password).toBe('harbour'));
  await enter('harbour');
  await waitFor(() => expect(prompt().password).toBe('pier'));
  // The first page reads its data while the second still waits for its password, so neither holds
  // up the other's content.
  await waitFor(() => expect(loaded).toEqual(['first-id']));
  await enter('pier');
  await waitFor(() => expect(loaded).toEqual(['first-id', 'second-id']));
});

test('a link by the name of a built-in member opens no part of the app', async () => {
  // Plain objects inherit these names, so a lookup that took them for registered screens would
  // find a function or an object. The link has to keep them as the name of a page instead.
  for (const name of ['constructor', 'toString', '__proto__']) {
    await act(() => navigateToUrl(`qz://${name}`));
    expect(NavigationService.getCurrentRoute()?.params).toMatchObject({ screenName: name });
  }
  // The same for the kind of a page: with '__proto__' nothing draws it, and its title still shows.
  await act(() => navigateToScreen({ screenName: 'strange' }));
  // In the header and on the page.
  await waitFor(() => expect(screen.getAllByText('Of no kind')).toHaveLength(2));
});

test('in the list of a room one finds the own profile behind the own name', async () => {
  await act(() => signIn());
  const people = [
    { id: 4711, firstName: 'Ada' },
    { id: 5, firstName: 'Ben' },
  ];
  const actionParams = { conversationId: 9, roomId: 'pier' };
  const response = normalizeParticipants(people);
  await act(() => store.dispatch(LOAD_GROUP_CHAT_PARTICIPANTS.SUCCESS({ actionParams, response })));
  const list = <GroupChatParticipants conversation={{ id: 9 }} />;
  // Ada is the one whose name must lead to the own profile, so this relies on the signed-in user
  // having her id, 4711. The list is opened anew for each name, because pressing one leads away
  // from it.
  for (const [name, route] of [
    ['Ben', 'UserDetails'],
    ['Ada', 'Profile'],
  ]) {
    await openModal(list);
    await fireEvent.press(await screen.findByText(name));
    expect(NavigationService.getCurrentRouteName()).toBe(route);
  }
});

test('a person whom a link names outside an event opens after the sign-in', async () => {
  await act(() => navigateToSociety());
  await act(() => navigateToLinkedUser('4712', true));
  const front = () => NavigationService.getCurrentRoute();
  await waitFor(() => expect(front()?.name).toBe('AuthMainScreen'));
  await act(() => signIn());
  // The sign-in screen took the place of the person, whose id was kept. The test follows the kept
  // target itself after signing in.
  await act(() => navigateToStoredRedirect());
  await waitFor(() =>
    expect(front()).toMatchObject({ name: 'UserDetails', params: { id: '4712' } }),
  );
});

test('a link may name a page by its id', async () => {
  await act(() => navigateToUrl('qz://open-id'));
  // That the page read its data shows that it was really found, not merely that some screen
  // opened.
  await waitFor(() => expect(loaded).toEqual(['open-id']));
});

test('a link from outside to what is no object, account or page opens nothing', async () => {
  await act(() => signIn());
  // Four keys by three types make twelve links, and none of them may leave the first tab.
  for (const key of ['constructor', 'toString', '../x', ''])
    for (const type of ['object-id', 'user-id', 'page'])
      await act(() => navigateToDeepLinkedObject({ isObject: type !== 'page', key, type }));
  // This id does exist in the event, but it belongs to a page and not to an object.
  await act(() =>
    navigateToDeepLinkedObject({ isObject: true, key: 'open-id', type: 'object-id' }),
  );
  await act(() => navigateToLinkedUser('__proto__'));
  expect(openScreens()).toEqual(['tab0']);
});

test('a page with tabs leaves itself out', async () => {
  await act(() => navigateToScreen({ screenName: 'loop' }));
  expect(await screen.findByText('Of no kind')).toBeVisible();
  expect(screen.getByRole('tab', { name: 'strange' })).toBeVisible();
  // A page that showed itself as a tab would contain itself again without end.
  expect(screen.queryByRole('tab', { name: 'loop' })).toBeNull();
});
