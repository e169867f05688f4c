// Writes what the app and app.config.ts read of the chosen customer build to .build/, or to a folder
// in there for a web build or development server, which others may run beside.
import { Buffer } from 'node:buffer';
import { spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';

import { writeIconFonts } from './iconFonts.mjs';
import { buildEditor } from './buildEditor.mjs';
import { checkRelease, checkSettings, isRecord } from './customers/checkSettings.mjs';
import { readCustomer } from './customers/readCustomer.mjs';
import { settings } from './customers/settings.mjs';
import { environment, root } from './processes.mjs';

/** Leaves out what only build tools read, such as signing data: it must not ship with the app. */
const withoutToolData = (value, { members }) =>
  members && isRecord(value)
    ? Object.fromEntries(
        Object.entries(value)
          .filter(([name]) => !members[name]?.forTools)
          .map(([name, member]) => [name, withoutToolData(member, members[name] ?? {})]),
      )
    : value;

/** Packages of services that the build has no account with: they stay out of it. */
const unusedPackages = ({ branchKey }, { ANALYTICS, VIDEO }) => [
  ...(ANALYTICS ? [] : ['@react-native-firebase/app', '@react-native-firebase/analytics']),
  ...(VIDEO ? [] : ['react-native-agora', 'agora-rtc-sdk-ng']),
  ...(branchKey ? [] : ['react-native-branch', '@config-plugins/react-native-branch']),
];

/** The app puts its paths right behind the addresses: some with a "/" of their own, some without. */
const endingWith = (end, url) => url.replace(/\/*$/, end);

/** Other servers, named by the environment, to try the same app with them. */
function withReplacements(config, env) {
  const { server, app } = config.properties;
  const addresses = {
    socket: env.PRAVIK_SOCKET_URL,
    studio: endingWith('', env.ZUVO_STUDIO_URL ?? ''),
    chat: env.CHAT_URL,
    push: env.PUSH_URL,
    video: env.VIDEO_SIGNALS_URL,
  };
  const given = Object.fromEntries(Object.entries(addresses).filter(([, value]) => value));
  const shots = (env.SCREENSHOTS ?? '').split(',');
  return {
    ...config,
    properties: {
      ...config.properties,
      server: { ...server, url: endingWith('', env.CONFIGURATOR_URL || server.url) },
      app: {
        ...app,
        pravikUrl: endingWith('/', env.PRAVIK_URL || app.pravikUrl),
        chatHost: env.CHAT_HOST || app.chatHost,
      },
    },
    addresses: { ...config.addresses, ...given },
    screenshotting: { ios: shots.includes('ios'), android: shots.includes('android') },
  };
}

/** Leaves a file alone that holds the text already: a running Metro would bundle anew. */
function write(file, content) {
  mkdirSync(path.dirname(file), { recursive: true });
  if (!existsSync(file) || !readFileSync(file).equals(Buffer.from(content)))
    writeFileSync(file, content);
}

const pictures = ['images/icon.png', 'images/splash.png'];
/** For the phone apps of those who have them. */
const nativeFiles = [
  'images/adaptiveIcon.png',
  'images/notificationIcon.png',
  'google-services.json',
  'GoogleService-Info.plist',
];

/** The last folder that has a file wins. */
const findFile = (folders, name) =>
  folders.map((folder) => path.join(folder, name)).findLast((file) => existsSync(file));

function readPicture(folders, name) {
  const file = findFile(folders, name);
  if (!file) throw new Error(`${folders.at(-1)} lacks the picture ${name}.`);
  return readFileSync(file);
}

function checkOwn(config, folders, heading) {
  const demo = readCustomer('demo');
  const same = pictures.filter((name) =>
    readPicture(folders, name).equals(readPicture(demo.folders, name)),
  );
  checkRelease(config, demo.config, same, heading);
}

function copyNativeFiles(folders, target) {
  for (const name of nativeFiles) {
    const file = findFile(folders, name);
    const copy = path.join(target, path.basename(name));
    if (file) write(copy, readFileSync(file));
    else rmSync(copy, { force: true });
  }
}

function readInitialData(folder) {
  const file = path.join(folder, 'initialData.json');
  if (existsSync(file)) return readFileSync(file);
  const program = path.join(folder, 'initialData.mjs');
  if (!existsSync(program)) return undefined;
  const options = { env: environment(), maxBuffer: 2 ** 30, shell: process.platform === 'win32' };
  const { status, stdout, stderr } = spawnSync('node', [program], options);
  if (status !== 0) throw new Error(`${program} failed:\n${stderr}`);
  return stdout;
}

/**
 * The change file that a single-event build brings along, for a first start without a network:
 * `initialData.json`, or what the program `initialData.mjs` prints.
 */
function copyInitialData(folder, target) {
  const content = readInitialData(folder);
  if (content) write(target, content);
  else rmSync(target, { force: true });
}

/** Editors and the compiler know the settings by these files, whichever build was the first. */
function showTypes(target) {
  for (const name of ['config.json', 'native.json']) {
    const file = path.join(root, '.build', name);
    if (!existsSync(file)) write(file, readFileSync(path.join(target, name)));
  }
}

/** Makes app.config.ts and the bundler read the build that was prepared in this folder. */
export const environmentOf = (folder) => ({
  BUILD_FOLDER: folder,
  EXPO_PUBLIC_FOLDER: `${folder}/public`,
});

/** These two are the demo's own. */
const ofDemo = ['demo', 'single'];

/**
 * A `release` must have all that is the customer's own. `folder` is relative to `outFolder`, which like
 * `customFolder` is for tests.
 */
export async function prepareBuild({
  build,
  env = process.env,
  folder = '.build',
  release = false,
  customFolder = path.join(root, 'custom'),
  outFolder = root,
} = {}) {
  const target = path.join(outFolder, folder);
  const name = build || env.BUILD || 'demo';
  const { config, folders } = readCustomer(name, customFolder);
  const replaced = withReplacements(config, env);
  checkSettings(replaced, 'The environment names wrong servers');
  if (release && !ofDemo.includes(name))
    checkOwn(replaced, folders, `"${name}" cannot be released`);
  const { branchKey = '', teamID = '', signingFingerprint = '' } = replaced.properties.app;
  const document = { ...withoutToolData(replaced, settings), hasLinkService: !!branchKey };
  for (const picture of pictures) write(path.join(target, picture), readPicture(folders, picture));
  copyInitialData(folders.at(-1), path.join(target, 'public', 'custom', 'initialData.json'));
  write(path.join(target, 'config.json'), `${JSON.stringify(document, undefined, 2)}\n`);
  copyNativeFiles(folders, path.join(target, 'native'));
  const unused = unusedPackages(replaced.properties.app, env);
  write(
    path.join(target, 'native.json'),
    JSON.stringify({ branchKey, teamID, signingFingerprint, unusedPackages: unused }),
  );
  showTypes(target);
  // The same for every build.
  write(path.join(root, '.build', 'editorPage.json'), (await buildEditor()).page);
  await writeIconFonts(path.join(root, '.build', 'icons'));
  return document;
}
