/*
 * Runs the build script on a temporary copy of the customers' folder and checks the configuration
 * that it writes or the faults that it prints; the last cases check which scheme and host a server
 * address ends up with. `addBuild` writes a customer to disk and `prepare` starts the script
 * there, so `addBuild` has to come first. Every test starts with a new folder, and customers of
 * one test don't reach the next.
 */
import { spawnSync } from 'node:child_process';
import { cpSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';
import { NativeModules } from 'react-native';
import { toHttpAddress, toSocketAddress } from './serverAddress';

const root = path.join(__dirname, '../../..');
const script = path.join(root, 'scripts/prepareBuild.mjs');

let folder: string;
beforeEach(() => {
  // The copy brings the demo build along, which the added customers extend, and leaves the
  // repository's own folder untouched.
  folder = mkdtempSync(path.join(tmpdir(), 'build-'));
  cpSync(path.join(root, 'custom'), path.join(folder, 'custom'), { recursive: true });
});
afterEach(() => rmSync(folder, { recursive: true }));

/** The build step in a process of its own, as npm runs it. */
function prepare(build: string, env: Record<string, string> = {}, release = false) {
  // JSON is also a valid JavaScript literal, so the options can stand in the code below without
  // further escaping.
  const options = JSON.stringify({
    build,
    env,
    release,
    customFolder: path.join(folder, 'custom'),
    outFolder: folder,
  });
  // A rejection is printed to standard output, the only stream that is read back, and the exit
  // code 1 marks the run as failed.
  const code = `import { prepareBuild } from ${JSON.stringify(script)};
    await prepareBuild(${options}).catch((error) => { console.log(error.message); process.exit(1) });`;
  // The import statement and the top-level `await` need the text after `-e` to be read as an ES
  // module.
  const { status, stdout } = spawnSync('node', ['--input-type=module', '-e', code], {
    encoding: 'utf8',
  });
  // A successful run returns the parsed configuration, a failed one the printed text. Tests of
  // faults therefore search a string.
  return status === 0
    ? JSON.parse(readFileSync(path.join(folder, '.build/config.json'), 'utf8'))
    : stdout;
}

/** A customer that differs from the demo build in these members. */
function addBuild(name: string, config: object) {
  // Throws if the folder exists, so a name must differ from the copied customers and can be added
  // once per test.
  mkdirSync(path.join(folder, 'custom', name));
  const text = JSON.stringify({ extends: 'demo', ...config });
  writeFileSync(path.join(folder, 'custom', name, 'config.json'), text);
}

it('leaves the signing secrets out of what ships', () => {
  // The same word stands for every secret, so one search through the whole output finds any that
  // slipped through. The link domain is there because a `branchKey` without it is refused, as a
  // later test shows.
  addBuild('signed', {
    profiles: { demo: { ios: { certificatePassword: 'secret' } } },
    properties: {
      android: { keyStorePassword: 'secret' },
      ios: { certificatePassword: 'secret' },
      app: {
        name: 'Signed',
        branchKey: 'secret',
        branchDefaultShortUrlDomain: 'links.example.org',
      },
    },
  });
  const config = prepare('signed');
  // The id isn't set above: it comes from the demo, which shows that `app` is merged member by
  // member and not replaced.
  expect(config.properties.app).toMatchObject({ name: 'Signed', id: '6a11c0a57e0000000000f00d' });
  expect(JSON.stringify(config)).not.toContain('secret');
});

it('lays the environment’s servers over the configured ones', () => {
  addBuild('slashes', {
    properties: { server: { url: 'https://a.org/' }, app: { pravikUrl: 'https://b.org' } },
  });
  // The two addresses are brought into opposite forms: the server's loses its slash at the end,
  // the other one gains it.
  const own = prepare('slashes').properties;
  expect([own.server.url, own.app.pravikUrl]).toEqual(['https://a.org', 'https://b.org/']);
  const config = prepare('slashes', {
    CONFIGURATOR_URL: 'https://try.example.org/',
    PRAVIK_URL: 'https://backend.example.org',
    CHAT_URL: 'ws://localhost:5280/ws',
  });
  expect(config.properties.server.url).toBe('https://try.example.org');
  expect(config.properties.app.pravikUrl).toBe('https://backend.example.org/');
  expect(config.addresses).toEqual({ chat: 'ws://localhost:5280/ws' });
});

it('names what a wrong configuration lacks, and the settings that are meant', () => {
  // All these faults sit in one customer because the script has to report them together and not
  // stop at the first.
  addBuild('wrong', {
    propertis: {},
    linkTokenHost: ['members.example.org'],
    linkTokenHosts: 'members.example.org',
    color: { primary: '#aa0000' },
    properties: {
      app: { id: 'ORVANE', isSingleConference: 'yes', enable_chat: true, linkTokenHosts: [] },
      server: null,
      color: { primary: 'red', primry: '#aa0000' },
      calendar: 'Agenda',
      description: { defualt: 'Abstract' },
    },
  });
  const message = prepare('wrong');
  for (const fault of [
    '"propertis" must be called "properties"',
    '"linkTokenHost" must be called "linkTokenHosts"',
    '"linkTokenHosts" must be a list of host names',
    '"color" must stand at "properties.color"',
    '"properties.app.id" must be 24 lowercase hexadecimal characters',
    '"properties.app.isSingleConference" must be true or false',
    '"properties.app.enable_chat" must be called "enableChat"',
    '"properties.app.linkTokenHosts" must stand at "linkTokenHosts"',
    '"properties.server.url" is missing',
    '"properties.color.primary" must be a colour',
    '"properties.color.primry" must be called "primary"',
    '"properties.calendar" must be a text in the form',
  ])
    expect(message).toContain(fault);
  addBuild('keyOnly', { properties: { app: { branchKey: 'key_live_x' } } });
  expect(prepare('keyOnly')).toContain('without "properties.app.branchDefaultShortUrlDomain"');
  // The text "true" is a valid switch, unlike "yes" above; what is missing here is the event that
  // such an app needs.
  addBuild('alone', { properties: { app: { isSingleConference: 'true' } } });
  expect(prepare('alone')).toContain('"singleEvent" is missing');
  expect(prepare('nobody')).toContain('no customer build "nobody"');
});

it('lets older files keep what others read, and texts have any name', () => {
  // `servers` resembles the setting `server`, yet as a text with a `default` it must pass and not
  // count as a misspelling.
  const texts = { event: { default: 'Event' }, servers: { default: 'Waiters', de: 'Kellner' } };
  const unread = { child: 'x', guid: 'x', info: {}, enableVoting: 'true', pravikEnabled: true };
  addBuild('older', {
    notes: 'x',
    properties: { ...texts, app: unread, colorImages: [{ path: 'x' }], scaleSpecification: 'x' },
  });
  expect(prepare('older').properties).toMatchObject({ ...texts, app: unread });
});

it('releases no app that speaks to the demo’s servers or looks like the demo', () => {
  const own = { id: 'a'.repeat(24), name: 'Own', bundleId: 'org.example.own' };
  // Only the three members of `own` differ from the demo here; the two server addresses come from
  // the environment.
  addBuild('half', { properties: { app: own } });
  const servers = { CONFIGURATOR_URL: 'https://own.org', PRAVIK_URL: 'https://own.org' };
  const message = prepare('half', servers, true);
  expect(message).toContain('"properties.app.chatHost" is still that of the demo');
  expect(message).toContain('"maker.termsPage" is still that of the demo');
  expect(message).toContain('"images/icon.png" is still that of the demo');
  // These five were replaced, so none of them may be named as a leftover of the demo.
  expect(message).not.toMatch(/\.(id|name|bundleId|url|pravikUrl)"/);
  // A failed run would return a string, which has no `maker`. Without the release flag the same
  // customer builds, and the demo itself may be released.
  expect(prepare('half', servers)).toHaveProperty('maker');
  expect(prepare('demo', {}, true)).toHaveProperty('maker');
});

// The last host merely begins with "localhost": a dot follows in place of a colon, a slash or the
// end, so it is encrypted like any other.
it.each([
  ['http://orvane.org/a', 'https://orvane.org/a', 'wss://orvane.org/a'],
  ['https://orvane.org/', 'https://orvane.org/', 'wss://orvane.org/'],
  ['http://localhost:4400', 'http://localhost:4400', 'ws://localhost:4400'],
  ['http://127.0.0.1/', 'http://127.0.0.1/', 'ws://127.0.0.1/'],
  ['http://[::1]:1', 'http://[::1]:1', 'ws://[::1]:1'],
  ['http://localhost.orvane.org', 'https://localhost.orvane.org', 'wss://localhost.orvane.org'],
])('speaks to %s securely unless it is this computer', (address, http, socket) => {
  expect([toHttpAddress(address), toSocketAddress(address)]).toEqual([http, socket]);
});

it('reaches the servers beside a phone’s debug build', () => {
  const { SourceCode } = NativeModules;
  jest
    .spyOn(SourceCode, 'getConstants')
    .mockReturnValue({ scriptURL: 'http://192.168.1.5:8081/index.bundle?platform=android' });
  // The module was already loaded by the import at the top. A fresh copy is needed for the mocked
  // script address to have an effect.
  jest.isolateModules(() => {
    const { toHttpAddress: toReached } = jest.requireActual('./serverAddress');
    // Only the host is taken from the script's address; the port 4400 and the path stay.
    expect(toReached('http://localhost:4400/')).toBe('http://192.168.1.5:4400/');
  });
});
