// Writes what the app and app.config.ts read of the chosen customer build to .build/, or to a folder
// in there for a web build or development server, which others may run beside.
import { Buffer } from 'node:buffer';
import { spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import path from 'node:path';

import { writeIconFonts } from './iconFonts.mjs';
import { buildEditor } from './buildEditor.mjs';
import { environment, root } from './processes.mjs';

const isRecord = (value) => typeof value === 'object' && value !== null && !Array.isArray(value);
const isText = (value) => typeof value === 'string';
const isFilled = (value) => isText(value) && value.trim() !== '';
const isSwitch = (value) => [true, false, 'true', 'false'].includes(value);
const isAddress = (value) => isText(value) && /^https?:\/\/[^/]/i.test(value);
const isColor = (value) => isText(value) && /^#[0-9a-f]{6}$/i.test(value);
const isHost = (value) => isText(value) && /^([a-z0-9-]+\.)+[a-z0-9-]+$/i.test(value);

const text = [isFilled, 'a text'];
const address = [isAddress, 'a web address'];
const color = [isColor, 'a colour such as "#12474d"'];

/** Members that the app cannot do without. */
const required = {
  'properties.app.id': [(id) => /^[0-9a-f]{24}$/.test(id), '24 lowercase hexadecimal characters'],
  'properties.app.name': text,
  'properties.app.bundleId': text,
  'properties.app.pravikUrl': address,
  'properties.app.chatHost': text,
  'properties.app.enableChat': [isSwitch, 'true or false'],
  'properties.app.branchDefaultShortUrlDomain': [
    (domain) => domain === '' || isHost(domain),
    'a host name such as "links.example.org", "" for none',
  ],
  'properties.server.url': address,
  'properties.build.version': text,
  'properties.build.buildVersion': text,
  'properties.oneSignal.appId': [isText, 'a text, "" for none'],
  'properties.google.firebaseEnabled': [(value) => typeof value === 'boolean', 'true or false'],
  'properties.datetime.default.longDateFormat': text,
  'properties.datetime.default.shortDateFormat': text,
  'properties.datetime.default.dayMonthDateFormat': text,
  'properties.datetime.default.dayMonthYearDateFormat': text,
  'properties.datetime.default.timeFormat': text,
  'properties.datetime.default.pickerDateFormat': text,
  'properties.color.primary': color,
  'properties.color.secondary': color,
  'properties.color.contrast': color,
  'properties.color.welcomeScreen': color,
  'properties.events': [
    (events) => isRecord(events) && isRecord(Object.values(events)[0]?.all),
    'at least one entry with a member "all"',
  ],
  'maker.studio.live': address,
  'maker.studio.staging': address,
  'maker.studio.development': address,
  'maker.backendHosts.staging': text,
  'maker.backendHosts.development': text,
  'maker.crashReportDsn': [isText, 'a text, "" for none'],
  'maker.videoHost': text,
  'maker.productPage': address,
  'maker.productDomain': text,
  'maker.termsPage': address,
  'maker.policyPage': address,
  'maker.social.facebook': address,
  'maker.social.twitter': address,
  'maker.social.linkedIn': address,
  'maker.social.youTube': address,
};

const requiredForSingleEvent = { 'singleEvent.id': text, 'singleEvent.name': text };

/** What only phone apps in a store need. */
const optional = {
  'properties.app.branchKey': text,
  'properties.app.teamID': [
    (id) => /^[A-Z0-9]{10}$/.test(id),
    'the ten letters and digits of the Apple developer team',
  ],
  'properties.app.signingFingerprint': [
    (value) => /^([0-9A-F]{2}:){31}[0-9A-F]{2}$/.test(value),
    'the SHA-256 fingerprint of the Android store\'s signing key, such as "0A:1B:..."',
  ],
};

/** Signing data and what else only build tools read: it must not ship with the app. */
const leftOut = {
  config: ['extends', 'profiles'],
  properties: [
    'android',
    'ios',
    'imagesSpecification',
    'scaleSpecification',
    'colorImages',
    'externalLoginOptions',
  ],
  app: ['teamID', 'branchKey', 'signingFingerprint'],
};

const memberAt = (config, place) => place.split('.').reduce((value, key) => value?.[key], config);

function check(config, file) {
  const single = String(config.properties?.app?.isSingleConference) === 'true';
  const needed = { ...required, ...(single && requiredForSingleEvent) };
  const faults = Object.entries({ ...needed, ...optional }).flatMap(
    ([place, [accepts, wanted]]) => {
      const value = memberAt(config, place);
      if (value === undefined) return place in needed ? [`"${place}" is missing: ${wanted}.`] : [];
      return accepts(value) ? [] : [`"${place}" must be ${wanted}.`];
    },
  );
  const { branchKey, branchDefaultShortUrlDomain } = config.properties?.app ?? {};
  if (branchKey && !branchDefaultShortUrlDomain)
    faults.push(
      '"properties.app.branchKey" is of no use without "properties.app.branchDefaultShortUrlDomain".',
    );
  if (faults.length) throw new Error([`${file} cannot be built:`, ...faults].join('\n  '));
}

const merge = (base, changes) =>
  isRecord(base) && isRecord(changes)
    ? Object.fromEntries(
        [...new Set([...Object.keys(base), ...Object.keys(changes)])].map((key) => [
          key,
          key in changes ? merge(base[key], changes[key]) : base[key],
        ]),
      )
    : changes;

function readConfig(file) {
  try {
    return JSON.parse(readFileSync(file, 'utf8'));
  } catch (error) {
    throw new Error(`${file} cannot be read: ${error.message}`);
  }
}

/** The build's folder and those of the builds that it extends, the base first. */
function readBuild(custom, name, seen = []) {
  const folder = path.join(custom, name);
  if (!/^[\w-]+$/.test(name) || !existsSync(folder))
    throw new Error(`There is no customer build "${name}": ${folder} does not exist.`);
  if (seen.includes(name)) throw new Error(`The customer build "${name}" extends itself.`);
  const config = readConfig(path.join(folder, 'config.json'));
  if (!config.extends) return { config, folders: [folder] };
  const base = readBuild(custom, config.extends, [...seen, name]);
  return { config: merge(base.config, config), folders: [...base.folders, folder] };
}

const without = (record, names) =>
  Object.fromEntries(Object.entries(record).filter(([name]) => !names.includes(name)));

function withoutToolData(config) {
  const properties = without(config.properties, leftOut.properties);
  return {
    ...without(config, leftOut.config),
    properties: { ...properties, app: without(properties.app, leftOut.app) },
    hasLinkService: !!config.properties.app.branchKey,
  };
}

/** Packages of services that the build has no account with: they stay out of it. */
const unusedPackages = ({ branchKey }, { ANALYTICS, VIDEO }) => [
  ...(ANALYTICS ? [] : ['@react-native-firebase/app', '@react-native-firebase/analytics']),
  ...(VIDEO ? [] : ['react-native-agora', 'agora-rtc-sdk-ng']),
  ...(branchKey ? [] : ['react-native-branch', '@config-plugins/react-native-branch']),
];

/** The app puts its paths right behind the addresses: some with a "/" of their own, some without. */
const endingWith = (end, url) => (isText(url) ? url.replace(/\/*$/, end) : url);

/** Other servers, named by the environment, to try the same app with them. */
function withReplacements(config, env) {
  const { server, app } = config.properties;
  const addresses = {
    socket: env.PRAVIK_SOCKET_URL,
    studio: endingWith('', env.ZUVO_STUDIO_URL),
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
      server: { ...server, url: endingWith('', env.CONFIGURATOR_URL || server?.url) },
      app: {
        ...app,
        pravikUrl: endingWith('/', env.PRAVIK_URL || app?.pravikUrl),
        chatHost: env.CHAT_HOST || app?.chatHost,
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

const pictures = ['icon.png', 'splash.png'];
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

function copyPictures(folders, target) {
  for (const name of pictures) {
    const file = findFile(folders, path.join('images', name));
    if (!file) throw new Error(`${folders.at(-1)} lacks the picture images/${name}.`);
    write(path.join(target, name), readFileSync(file));
  }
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

/** Makes app.config.ts and the bundler read the build that was prepared in this folder. */
export const environmentOf = (folder) => ({
  BUILD_FOLDER: folder,
  EXPO_PUBLIC_FOLDER: `${folder}/public`,
});

/** `folder` is relative to `outFolder`, which like `customFolder` is for tests. */
export async function prepareBuild({
  build,
  env = process.env,
  folder = '.build',
  customFolder = path.join(root, 'custom'),
  outFolder = root,
} = {}) {
  const target = path.join(outFolder, folder);
  const name = build ?? env.BUILD ?? 'demo';
  const { config, folders } = readBuild(customFolder, name);
  const replaced = isRecord(config.properties) ? withReplacements(config, env) : config;
  check(replaced, path.join(folders.at(-1), 'config.json'));
  const document = withoutToolData(replaced);
  copyPictures(folders, path.join(target, 'images'));
  copyInitialData(folders.at(-1), path.join(target, 'public', 'custom', 'initialData.json'));
  write(path.join(target, 'config.json'), `${JSON.stringify(document, undefined, 2)}\n`);
  copyNativeFiles(folders, path.join(target, 'native'));
  const { branchKey = '', teamID = '', signingFingerprint = '' } = replaced.properties.app;
  const unused = unusedPackages(replaced.properties.app, env);
  write(
    path.join(target, 'native.json'),
    JSON.stringify({ branchKey, teamID, signingFingerprint, unusedPackages: unused }),
  );
  // The same for every build.
  write(path.join(root, '.build', 'editorPage.json'), await buildEditor());
  await writeIconFonts(path.join(root, '.build', 'icons'));
  return document;
}
