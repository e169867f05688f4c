import { demo, runDemoServer } from '../../app/testing/demoServer';

import { waitFor } from '@testing-library/react-native';

import { buildConfig } from '../../app/build/buildConfig';

type Tell = (found: { error: null; params: object }) => void;

const mockService = { subscribe: jest.fn<void, [Tell]>() };
jest.mock('react-native-branch', () => ({ __esModule: true, default: mockService }));

runDemoServer();

const confirmation = (token: string) =>
  `https://links.example.org/account-confirmation?token=${token}`;

/** The app as it starts from a link, in a build with or without an account with the link service. */
async function start(hasLinkService: boolean, first: string) {
  let tell!: (url: string) => void;
  const showPage = jest.fn(async (_: string) => ({ type: 'opened' }));
  const { fetch } = globalThis;
  await jest.isolateModulesAsync(async () => {
    const load = <Module>(name: string) => jest.requireActual<Module & object>(name);
    const config = load<typeof import('../../app/build/buildConfig')>(
      '../../app/build/buildConfig',
    );
    Object.assign(config.buildConfig, buildConfig, { hasLinkService });
    const { Linking } = load<typeof import('react-native')>('react-native');
    jest.spyOn(Linking, 'getInitialURL').mockResolvedValue(first);
    const browser = load<typeof import('expo-web-browser')>('expo-web-browser');
    jest.spyOn(browser, 'openBrowserAsync').mockImplementation(showPage as never);
    const listen = jest.spyOn(Linking, 'addEventListener');
    const { createTestStore } = load<typeof import('../../root/testing/createTestStore')>(
      '../../root/testing/createTestStore',
    );
    const { followLinks } = load<typeof import('./followLinks')>('./followLinks');
    // Expo lays its native client over it.
    Object.defineProperty(globalThis, 'fetch', { value: fetch, configurable: true });
    await followLinks(createTestStore());
    tell = (url) => {
      listen.mock.calls.forEach(([, hear]) => hear({ url }));
      mockService.subscribe.mock.calls.forEach(([hear]) =>
        hear({ error: null, params: { '+non_branch_link': url } }),
      );
    };
  });
  return { tell, showPage };
}

it.each([
  ['the system', false],
  ['the link service, which repeats the first one', true],
])('follows each link once that comes from %s', async (_, hasLinkService) => {
  const { tell } = await start(hasLinkService, confirmation('first'));
  if (hasLinkService) tell(confirmation('first'));
  tell(confirmation('second'));
  await waitFor(async () => {
    const paths = (await demo.requests()).map(({ path }) => path.split(/[/?]/).at(-2));
    expect(paths).toEqual(['first', 'second']);
  });
});

it('shows the customer’s own home page, but none of the link service', async () => {
  const home = 'https://links.example.org/';
  const { showPage } = await start(false, home);
  expect(showPage.mock.calls.map(([url]) => url)).toEqual([home]);
  expect((await start(true, home)).showPage).not.toHaveBeenCalled();
});
